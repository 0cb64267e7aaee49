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
          <template name="Arms">
            <Puppet><effectContainers><item effectSocket="Hand" transform="#Hand"/></effectContainers></Puppet>
            <object name="Hand"/>
          </template>
          <template name="Glow"><GameEffect effectSocket="Hand" isLoop="true"/></template>
          <template name="Ring"><GameEffect effectSocket="Feet" isLoop="true"/></template>
          <template name="Traveller">
            <Duellist/>
            <CharacterModelManager mainModel="#Body" fpsModelTemplate="Arms" fpsModelPositionOffsets="0 -1 0">
              <vehicleModels><item vehicleType="Punt" modelsForEachSeats="#Rower #Passenger"/></vehicleModels>
            </CharacterModelManager>
            <object name="Body">
              <Puppet hiddingObjects="#Body/Skin">
                <effectContainers>
                  <item effectSocket="Hand" transform="#Body/Hand"/><item effectSocket="Feet" transform="#Body"/>
                </effectContainers>
              </Puppet>
              <ModelSockets>
                <equipmentContainers><item equipSocket="Hand" transform="#Body/Hand"/></equipmentContainers>
              </ModelSockets>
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
        Assert.That(club.IsAlive(), Is.False);
        manager.ActiveModel.SetEquipWeapons(weapons);
        manager.UpdatePassengingVehicle(null, 0);
        Assert.That(manager.SceneObject.Find("Body/Hand/ClubModel(Clone)"), Is.Not.Null, "drawn in the seat");
    }

    [Test]
    public void AManagerWithoutAModelIsAnError()
    {
        new SceneObject("Bare").Add<CharacterModelManager>().SetupMainModel();
        Assert.That(TakeErrors(), Is.EqualTo(new[] { "Can't find main model" }));
    }

    /// <summary>An extension may choose any number for itself.</summary>
    [Test]
    public void TheModelIsHiddenWhileAnySetterHidesIt([Values(CharacterModelManager.HIDE_SETTER_CONTROLLER, 32)] byte setter)
    {
        manager.SetIsHide(setter, true);
        manager.SetIsHide(CharacterModelManager.HIDE_SETTER_ENTITY, false);
        Assert.That(manager.MainModel!.VisibleState, Is.EqualTo(EVisibleState.Invisible));
        var arms = manager.InstantiateFpsModel(manager.Transform)!;
        manager.SetIsFps(true);
        manager.SetIsHide(setter, false);
        Assert.That((manager.MainModel.VisibleState, arms.SceneObject.IsActive), Is.EqualTo((EVisibleState.Fps, true)));
        manager.SetIsFps(false);
        Assert.That((manager.MainModel.VisibleState, arms.SceneObject.IsActive), Is.EqualTo((EVisibleState.Visible, false)));
    }

    /// <summary>The arms have no feet.</summary>
    [Test]
    public void EffectsAtTheHandsAreWhereTheHandsAreSeen()
    {
        manager.SceneObject.Get<BaseGameEntity>()!.IsEnabled = false;
        manager.SceneObject.Find("Body/Hand")!.Transform.Position = Vector3.UnitY;
        manager.InstantiateFpsModel(new SceneObject("Camera") { Transform = { Position = Vector3.UnitZ * 9 } }.Transform);
        var effects = manager.MainModel!.InstantiateEffect(
            [World.Asset<GameEffect>("Glow"), World.Asset<GameEffect>("Ring")])!;
        foreach (bool isFps in new[] { false, true, false })
        {
            manager.SetIsFps(isFps);
            World.Frame(0.02);
            Assert.That(effects.Select(static effect => effect.Transform.Position),
                Is.EqualTo(new[] { isFps ? new Vector3(0, -1, 9) : Vector3.UnitY, Vector3.Zero }));
        }
    }
}
