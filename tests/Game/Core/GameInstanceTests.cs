namespace Vantrel.Game.Tests.Core;

public class GameInstanceTests : GameTest
{
    [Test]
    public void ASecondInstanceIsDestroyedAndTheFirstKeepsItsSettings()
    {
        var second = new SceneObject("Second").Add<GameInstance>();
        Assert.That(second.IsAlive(), Is.False);
        Assert.That(GameInstance.Singleton, Is.SameAs(Game));
    }

    [Test]
    public void AHandIsNeverWithoutAWeapon()
    {
        Game.defaultWeaponItem = new JunkItem { Name = "Reed" };
        var weapon = Game.DefaultWeaponItem;
        Assert.That(weapon.DataId, Is.EqualTo(BaseGameData.MakeDataId(GameDataConst.DEFAULT_WEAPON_ID)));
        Assert.That(weapon.IsWeapon());
        Assert.That(weapon.WeaponType, Is.SameAs(Game.DefaultWeaponType));
        Game.defaultWeaponItem = new WeaponItem { Name = "BareFists" };
        Assert.That(Game.DefaultWeaponItem, Is.SameAs(Game.defaultWeaponItem));
    }

    [Test]
    public void ThereIsAlwaysASetOfWeapons()
    {
        World.ReadContent("""<content><template name="Game"><GameInstance maxEquipWeaponSet="0"/></template></content>""");
        Assert.That(World.Asset<GameInstance>("Game")!.maxEquipWeaponSet, Is.EqualTo(1));
    }

    [Test]
    public void WithoutATableThereIsOneLevel()
    {
        Assert.That(Game.ExpTree, Is.EqualTo(new[] { 0 }));
        Assert.That(Game.ExpTree, Is.SameAs(Game.ExpTree));
    }

    /// <summary>Else nothing could grow in a game without structures, or be built in one where nothing grows.</summary>
    [Test]
    public void KindsWithoutALayerLeaveTheGround() =>
        Assert.That(Game.GetHarvestableSpawnGroundDetectionLayerMask() & Game.GetBuildLayerMask() & 1, Is.EqualTo(1));

    [Test]
    public void EachSearchLeavesOutItsLayers()
    {
        Game.characterLayer.Set(8);
        Game.itemDropLayer.Set(9);
        Game.buildingLayer.Set(10);
        Game.harvestableLayer.Set(11);
        var hidden = new LayerReference();
        hidden.Set(12);
        Game.ignoreRaycastLayers = [hidden];
        Assert.Multiple(() =>
        {
            Assert.That(LeftOut(Game.GetTargetLayerMask()), Is.EqualTo(new[] { 1, 2, 4, 12 }));
            Assert.That(LeftOut(Game.GetBuildLayerMask()), Is.EqualTo(new[] { 1, 2, 4, 8, 9, 11 }));
            Assert.That(LeftOut(Game.GetItemDropGroundDetectionLayerMask()), Is.EqualTo(new[] { 1, 2, 4, 8, 9, 12 }));
            Assert.That(LeftOut(Game.GetMonsterSpawnGroundDetectionLayerMask()), Is.EqualTo(new[] { 1, 2, 4, 10, 11, 12 }));
            Assert.That(LeftOut(Game.GetHarvestableSpawnGroundDetectionLayerMask()),
                Is.EqualTo(new[] { 1, 2, 4, 8, 9, 10, 11, 12 }));
            Assert.That(LeftOut(Game.GetAreaSkillGroundDetectionLayerMask()), Is.EqualTo(new[] { 1, 2, 4, 8, 9, 11, 12 }));
            Assert.That(LeftOut(~Game.GetDamageableLayerMask()), Is.EqualTo(new[] { 8, 10, 11 }));
            Assert.That(Game.IsDamageableLayer(9), Is.False);
        });

        static IEnumerable<int> LeftOut(int mask) => Enumerable.Range(0, 32).Where(layer => (mask & 1 << layer) == 0);
    }
}
