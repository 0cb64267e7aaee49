namespace Vantrel.Game.Tests.Presentation;

public class EquipmentTests : GameTest
{
    private const string CONTENT = """
        <content>
          <ArmorType name="Hat"/>
          <ArmorItem name="Cap" armorType="Hat">
            <equipmentModels><item equipSocket="Head" model="CapModel" localScale="0 0 0"/></equipmentModels>
          </ArmorItem>
          <ArmorItem name="Charm" armorType="Hat"/>
          <ArmorType name="Mask"/>
          <ArmorItem name="Visor" armorType="Mask">
            <equipmentModels><item equipSocket="Head" model="ClubModel"/></equipmentModels>
          </ArmorItem>
          <ArmorType name="Coat"/>
          <ArmorItem name="Scarf" armorType="Coat">
            <equipmentModels><item equipSocket="Neck" model="ClubModel"/></equipmentModels>
          </ArmorItem>
          <WeaponItem name="Lamp">
            <equipmentModels>
              <item equipSocket="Hand" useInstantiatedObject="true" instantiatedObjectIndex="1"/>
              <item equipSocket="Hand" useInstantiatedObject="true" instantiatedObjectIndex="2"/>
            </equipmentModels>
            <offHandEquipmentModels>
              <item equipSocket="Hand" useInstantiatedObject="true" instantiatedObjectIndex="0"/>
            </offHandEquipmentModels>
          </WeaponItem>
          <WeaponItem name="Club">
            <equipmentModels>
              <item equipSocket="Hand" model="ClubModel"/><item equipSocket="Hand" model="ClubModel"/>
            </equipmentModels>
          </WeaponItem>
          <ShieldItem name="Lid"><equipmentModels><item equipSocket="Hand" model="ClubModel"/></equipmentModels></ShieldItem>
          <template name="CapModel">
            <EquipmentEntity>
              <effects><item level="6" effectObjects="#Plume"/><item level="3" effectObjects="#Band"/></effects>
            </EquipmentEntity>
            <SphereCollider/><object name="Band"/><object name="Plume"/>
          </template>
          <template name="ClubModel"><EquipmentEntity missileDamageTransform="#Tip"/><object name="Tip"/></template>
          <Item name="Dirk" itemType="Weapon">
            <equipmentModels><item equipSocket="Hand" model="ClubModel"/></equipmentModels>
            <subEquipmentModels><item equipSocket="Head" model="ClubModel" localEulerAngles="0 40 0"/></subEquipmentModels>
          </Item>
          <WeaponItem name="Gun"><equipmentModels><item equipSocket="Hand" model="GunModel"/></equipmentModels></WeaponItem>
          <template name="GunModel">
            <EquipmentEntity weaponLaunchEffects="#Pan">
              <poolingWeaponLaunchEffects><item container="#" template="Flash"/></poolingWeaponLaunchEffects>
            </EquipmentEntity>
            <object name="Pan"><GameEffect lifeTime="0.2"/></object>
          </template>
          <template name="Flash"><GameEffect lifeTime="0.2"/></template>
          <template name="Aura"><GameEffect effectSocket="Head" isLoop="true" lifeTime="0.2"/></template>
          <PotionItem name="Tonic"><buff effects="Aura"/></PotionItem>
          <template name="Gulp"><GameEffect effectSocket="Head" lifeTime="0.6"/></template>
          <PotionItem name="Water"/><PotionItem name="Ale"><buff effects="Gulp"/></PotionItem>
          <PotionItem name="Mead"><buff effects="Gulp"><duration baseAmount="20"/></buff></PotionItem>
          <PotionItem name="Veil"><buff isHide="true"/></PotionItem>
          <template name="Body">
            <Puppet>
              <effectContainers><item transform="#Head"/><item effectSocket="Head" transform="#Head"/></effectContainers>
              <equipmentContainers>
                <item transform="#Hand"/>
                <item equipSocket="Head" transform="#Head" defaultModel="#Head/Hair"/>
                <item equipSocket="Hand" transform="#Hand" defaultModel="#Hand/Glove"
                    instantiatedObjects="#Hand/Candle #Hand/Lantern"/>
                <item equipSocket="Neck" transform="#Head"/>
              </equipmentContainers>
            </Puppet>
            <object name="Head"><object name="Hair"/></object>
            <object name="Hand">
              <object name="Glove"/><object name="Candle" active="false"/><object name="Lantern" active="false"/>
            </object>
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

        Wear(Make("Cap", 1), Make("Visor", 1));
        Wear(Make("Cap", 1));
        Assert.That(Shown("Head"), Is.EqualTo("CapModel(Clone)"), "without the visor there is still no hair");
        Wear(Make("Charm", 1));
        Assert.That(Shown("Head"), Is.EqualTo("Hair"));
        Wear(Make("Cap", 1), Make("Scarf", 1));
        Wear(Make("Scarf", 1));
        Assert.That(Shown("Head"), Is.EqualTo("Hair ClubModel(Clone)"), "a socket at the same place doesn't count");
    }

    [Test]
    public void HandsShowWhatTheyHoldAndArmourStaysOn()
    {
        Wear(Make("Cap", 1));
        body.SetEquipWeapons(new EquipWeapons { leftHand = Make("Lid", 1) });
        Hold("Lamp");
        Assert.That(Shown("Hand"),
            Is.EqualTo("Lantern"), "in the socket that the shield has left; its second model isn't there");
        body.SetEquipWeapons(new EquipWeapons { leftHand = Make("Lamp", 1) });
        body.SetEquipWeapons(new EquipWeapons { rightHand = Make("Lamp", 1), leftHand = Make("Dirk", 1) });
        Assert.That(Shown("Hand"), Is.EqualTo("Lantern"), "the other hand's candle has gone");
        body.SetEquipWeapons(new EquipWeapons { rightHand = Make("Lamp", 1), leftHand = Make("Lamp", 1) });
        Hold("Lamp");
        Assert.That(Shown("Hand"), Is.EqualTo("Lantern"), "the candle has hidden it");
        Hold("Club");
        Assert.That(Shown("Hand"), Is.EqualTo("ClubModel(Clone) ClubModel(Clone)"));
        Assert.That(body.GetRightHandMissileDamageTransform()?.SceneObject.Name, Is.EqualTo("Tip"));
        body.SetEquipWeapons(null);
        Assert.That((Shown("Hand"), Shown("Head")), Is.EqualTo(("Glove", "CapModel(Clone)")));
        Assert.That(body.GetRightHandMissileDamageTransform(), Is.Null);
    }

    [Test]
    public void AWeaponInTheLeftHandShowsItsOffHandModel()
    {
        body.SetEquipWeapons(new EquipWeapons { leftHand = Make("Dirk", 1) });
        Assert.That((Shown("Hand"), Shown("Head")), Is.EqualTo(("Glove", "ClubModel(Clone)")));
        Assert.That(body.GetLeftHandEquipmentEntity()!.Transform.EulerAngles.Y, Is.EqualTo(40).Within(0.01));
    }

    [TestCase(AnimActionType.AttackRightHand, ExpectedResult = 2)]
    [TestCase(AnimActionType.AttackLeftHand, ExpectedResult = 0)]
    [TestCase(AnimActionType.SkillRightHand, ExpectedResult = 0)]
    public int OnlyTheAttackingWeaponShowsItsLaunchEffects(AnimActionType action)
    {
        Hold("Gun");
        body.PlayWeaponLaunchEffect(action);
        int shown = CountEffectsAfter(0.1);
        Assert.That(CountEffectsAfter(0.3), Is.Zero);
        body.PlayWeaponLaunchEffect(action);
        Assert.That(CountEffectsAfter(0.1), Is.EqualTo(shown), "the next shot");
        return shown;
    }

    /// <summary>The mead was drunk twenty seconds ago.</summary>
    [Test]
    public void ABuffsEffectShowsOnceAndEndsWithIt()
    {
        string[][] drunk =
        [
            ["Water"], ["Water", "Tonic"], ["Tonic"], [], ["Tonic", "Veil"], ["Tonic", "Veil", "Ale"], ["Tonic", "Ale"],
            ["Mead"],
        ];
        Assert.That(drunk.Select(potions =>
        {
            SetBuffs(potions);
            return CountEffectsAfter(0.4);
        }).ToArray(), Is.EqualTo(new[] { 0, 1, 1, 0, 0, 1, 1, 0 }));
    }

    [Test]
    public void AModelCanRemoveWhatWasHandedOverToIt()
    {
        Wear(Make("Cap", 1));
        Hold("Club");
        SetBuffs("Tonic");
        var next = World.Instantiate(World.Asset<BaseCharacterModel>("Body"));
        body.CopyCacheDataTo(next);
        Assert.That(next.GetEquipmentEntities(GameDataConst.EQUIP_POSITION_RIGHT_HAND), Has.Count.EqualTo(2));
        next.DestroyCacheModels();
        next.DestroyCacheEffects();
        Assert.That((CountEffectsAfter(0.4), Shown("Head"), Shown("Hand")), Is.EqualTo((0, "Hair", "Glove")));
    }

    [Test]
    public void ASetterRenamesTheContainerOfItsObject()
    {
        var setter = body.SceneObject.Find("Head")!.Add<EquipmentContainerSetter>();
        setter.SceneObject.Name = "Brow";
        setter.ApplyToCharacterModel(body);
        new SceneObject("Belt", body.SceneObject).Add<EquipmentContainerSetter>().ApplyToCharacterModel(body);
        Assert.That(body.equipmentContainers.Select(container => container.equipSocket),
            Is.EqualTo(new[] { null, "Brow", "Hand", "Neck", "Belt" }));
    }

    private void SetBuffs(params string[] potions) =>
        body.SetBuffs([.. potions.Select(name =>
            CharacterBuff.Create(BuffType.PotionBuff, BaseGameData.MakeDataId(name), 1))]);

    private int CountEffectsAfter(double seconds)
    {
        for (; seconds > 0.001; seconds -= 0.05)
            World.Frame(0.05);
        return World.FindAll<GameEffect>().Count;
    }

    private string Shown(string path) => string.Join(' ',
        body.SceneObject.Find(path)!.Children.Where(child => child.IsActive && child.IsAlive()).Select(child => child.Name));

    private void Wear(params CharacterItem[] items) => body.SetEquipItems(items);

    private void Hold(string weapon) => body.SetEquipWeapons(new EquipWeapons { rightHand = Make(weapon, 1) });

    private CharacterItem Make(string name, short level) => CharacterItem.Create(World.Asset<BaseItem>(name), level);
}
