namespace Vantrel.Game.Tests.Presentation;

public class EquipmentTests : GameTest
{
    private const string CONTENT = """
        <content>
          <ArmorType name="Hat"/>
          <ArmorItem name="Cap" armorType="Hat"><equipmentModels><item equipSocket="Head" model="CapModel" localScale="0 0 0"/></equipmentModels></ArmorItem>
          <ArmorItem name="Charm" armorType="Hat"/>
          <WeaponItem name="Lamp">
            <equipmentModels>
              <item equipSocket="Hand" useInstantiatedObject="true" instantiatedObjectIndex="1"/>
              <item equipSocket="Hand" useInstantiatedObject="true" instantiatedObjectIndex="2"/>
            </equipmentModels>
          </WeaponItem>
          <WeaponItem name="Club">
            <equipmentModels><item equipSocket="Hand" model="ClubModel"/><item equipSocket="Hand" model="ClubModel"/></equipmentModels>
          </WeaponItem>
          <ShieldItem name="Lid"><equipmentModels><item equipSocket="Hand" model="ClubModel"/></equipmentModels></ShieldItem>
          <template name="CapModel">
            <EquipmentEntity><effects><item level="6" effectObjects="#Plume"/><item level="3" effectObjects="#Band"/></effects></EquipmentEntity>
            <SphereCollider/><object name="Band"/><object name="Plume"/>
          </template>
          <template name="ClubModel"><EquipmentEntity missileDamageTransform="#Tip"/><object name="Tip"/></template>
          <template name="Body">
            <Puppet>
              <equipmentContainers>
                <item equipSocket="Head" transform="#Head" defaultModel="#Head/Hair"/>
                <item equipSocket="Hand" transform="#Hand" defaultModel="#Hand/Glove" instantiatedObjects="#Hand/Candle #Hand/Lantern"/>
              </equipmentContainers>
            </Puppet>
            <object name="Head"><object name="Hair"/></object>
            <object name="Hand"><object name="Glove"/><object name="Candle" active="false"/><object name="Lantern" active="false"/></object>
          </template>
        </content>
        """;

    private BaseCharacterModel body = null!;

    [SetUp]
    public void MakeBody()
    {
        World.ReadContent(CONTENT);
        GameInstance.AddItems(World.Assets<BaseItem>());
        body = World.Instantiate(World.Asset<BaseCharacterModel>("Body"));
    }

    [Test]
    public void ACapHidesTheHairAndChangesWithItsLevel()
    {
        Wear(Make("Cap", 1));
        var cap = body.SceneObject.Find("Head/CapModel(Clone)")!;
        Assert.That((Shown("Head"), Shown("Head/CapModel(Clone)")), Is.EqualTo(("CapModel(Clone)", "")));
        Assert.That((cap.Get<Collider>(), cap.Transform.LocalScale), Is.EqualTo((default(Collider), Vector3.One)));
        Assert.That(((short[])[4, 9, 2]).Select(level =>
        {
            Wear(Make("Cap", level));
            return Shown("Head/CapModel(Clone)");
        }), Is.EqualTo(new[] { "Band", "Plume", "" }));
        Assert.That(body.SceneObject.Find("Head/CapModel(Clone)"), Is.SameAs(cap), "the same item is not made anew");

        Wear(Make("Charm", 1));
        Assert.That(Shown("Head"), Is.EqualTo("Hair"));
    }

    [Test]
    public void HandsShowWhatTheyHoldAndArmourStaysOn()
    {
        Wear(Make("Cap", 1));
        body.SetEquipWeapons(new EquipWeapons { leftHand = Make("Lid", 1) });
        Hold("Lamp");
        Assert.That(Shown("Hand"), Is.EqualTo("Lantern"), "in the socket that the shield has left; its second model isn't there");
        Hold("Club");
        Assert.That(Shown("Hand"), Is.EqualTo("ClubModel(Clone) ClubModel(Clone)"));
        Assert.That(body.GetRightHandMissileDamageTransform()?.SceneObject.Name, Is.EqualTo("Tip"));
        body.SetEquipWeapons(null);
        Assert.That((Shown("Hand"), Shown("Head")), Is.EqualTo(("Glove", "CapModel(Clone)")));
        Assert.That(body.GetRightHandMissileDamageTransform(), Is.Null);
    }

    private string Shown(string path) => string.Join(' ',
        body.SceneObject.Find(path)!.Children.Where(child => child.IsActive && child.IsAlive()).Select(child => child.Name));

    private void Wear(params CharacterItem[] items) => body.SetEquipItems(items);

    private void Hold(string weapon) => body.SetEquipWeapons(new EquipWeapons { rightHand = Make(weapon, 1) });

    private CharacterItem Make(string name, short level) => CharacterItem.Create(World.Asset<BaseItem>(name), level);
}
