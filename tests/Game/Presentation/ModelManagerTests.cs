namespace Vantrel.Game.Tests.Presentation;

public class ModelManagerTests : GameTest
{
    private const string CONTENT = """
        <content>
          <VehicleType name="Punt"/><VehicleType name="Cart"/>
          <WeaponItem name="Club">
            <equipmentModels><item equipSocket="Hand" model="ClubModel"/></equipmentModels>
          </WeaponItem>
          <template name="ClubModel"/>
          <template name="Arms"><Puppet/></template>
          <template name="Traveller">
            <Duellist/>
            <CharacterModelManager mainModel="#Body" fpsModelTemplate="Arms" fpsModelPositionOffsets="0 -1 0">
              <vehicleModels><item vehicleType="Punt" modelsForEachSeats="#Rower #Passenger"/></vehicleModels>
            </CharacterModelManager>
            <object name="Body">
              <Puppet hiddingObjects="#Body/Skin">
                <equipmentContainers><item equipSocket="Hand" transform="#Body/Hand"/></equipmentContainers>
              </Puppet>
              <object name="Skin"/><object name="Hand"/>
            </object>
            <object name="Rower"><Puppet/></object>
            <object name="Passenger"><Puppet/></object>
          </template>
        </content>
        """;

    private CharacterModelManager manager = null!;

    [SetUp]
    public void MakeTraveller()
    {
        World.ReadContent(CONTENT);
        GameInstance.AddItems(World.Assets<BaseItem>());
        manager = World.Instantiate(World.Asset<CharacterModelManager>("Traveller"));
    }

    [TestCase("Punt", 0, ExpectedResult = "Rower")]
    [TestCase("Punt", 1, ExpectedResult = "Passenger")]
    [TestCase("Punt", 5, ExpectedResult = "Body", Description = "no such seat")]
    [TestCase("Cart", 0, ExpectedResult = "Body", Description = "no such vehicle")]
    [TestCase(null, 0, ExpectedResult = "Body", Description = "out of the punt again")]
    public string EachSeatHasItsModel(string? vehicle, byte seat)
    {
        manager.UpdatePassengingVehicle(World.Asset<VehicleType>("Punt"), 0);
        manager.UpdatePassengingVehicle(vehicle == null ? null : World.Asset<VehicleType>(vehicle), seat);
        return manager.ActiveModel!.SceneObject.Name;
    }

    /// <summary>The next model keeps the equipment instances and the weapons, which select its animations.</summary>
    [Test]
    public void EquipmentCarriesOverToTheNextModel()
    {
        var weapons = new EquipWeapons { rightHand = CharacterItem.Create(World.Asset<BaseItem>("Club")) };
        manager.ActiveModel!.SetEquipWeapons(weapons);
        var club = manager.SceneObject.Find("Body/Hand/ClubModel(Clone)");
        manager.UpdatePassengingVehicle(World.Asset<VehicleType>("Punt"), 0);
        Assert.That(manager.ActiveModel.EquipWeapons, Is.SameAs(weapons));
        Assert.That(manager.SceneObject.Find("Body/Hand")!.Children, Is.EqualTo(new[] { club }));

        manager.ActiveModel.SetEquipWeapons(null);
        manager.UpdatePassengingVehicle(null, 0);
        Assert.That(club.IsAlive(), Is.False);
    }

    [Test]
    public void AManagerWithoutAModelIsAnError()
    {
        new SceneObject("Bare").Add<CharacterModelManager>().SetupMainModel();
        Assert.That(TakeErrors(), Is.EqualTo(new[] { "Can't find main model" }));
    }

    [Test]
    public void TheModelIsHiddenWhileAnySetterHidesIt()
    {
        manager.SetIsHide(CharacterModelManager.HIDE_SETTER_CONTROLLER, true);
        manager.SetIsHide(CharacterModelManager.HIDE_SETTER_ENTITY, false);
        Assert.That(manager.MainModel!.VisibleState, Is.EqualTo(EVisibleState.Invisible));
        var arms = manager.InstantiateFpsModel(manager.Transform)!;
        manager.SetIsFps(true);
        manager.SetIsHide(CharacterModelManager.HIDE_SETTER_CONTROLLER, false);
        Assert.That((manager.MainModel.VisibleState, arms.SceneObject.IsActive), Is.EqualTo((EVisibleState.Fps, true)));
        manager.SetIsFps(false);
        Assert.That((manager.MainModel.VisibleState, arms.SceneObject.IsActive), Is.EqualTo((EVisibleState.Visible, false)));
    }
}
