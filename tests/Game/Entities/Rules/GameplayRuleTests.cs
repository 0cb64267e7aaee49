namespace Vantrel.Game.Tests.Entities;

public class GameplayRuleTests
{
    private const string GEAR = """
        <ArmorType name="Coat"/>
        <ShieldItem name="Lid" maxDurability="1" destroyIfBroken="true"/>
        <ArmorItem name="Coat" armorType="Coat" maxDurability="1"/>
        <ArmorItem name="Rags" armorType="Coat" maxDurability="0.1" destroyIfBroken="true"/>
        """;

    // Levels need 100, 200 and 300; there are four.
    [TestCase(50, 1, ExpectedResult = "level 1 with 50, 0 points")]
    [TestCase(100, 1, ExpectedResult = "level 2 with 0, 5 points")]
    [TestCase(450, 1, ExpectedResult = "level 3 with 150, 10 points")]
    [TestCase(50, 1.1f, ExpectedResult = "level 1 with 55, 0 points")]
    [TestCase(1, 0.2f, ExpectedResult = "level 1 with 1, 0 points", Description = "rounded up")]
    [TestCase(int.MaxValue, 2, ExpectedResult = "level 4 with 0, 15 points", Description = "the last level has no next one")]
    public string Experience(int exp, float multiplier)
    {
        using var arena = new Arena(clients: 1, GEAR);
        var player = arena.Spawn(0, Vector3.Zero);
        int levelUps = 0;
        arena.Game.Run(0.3);
        arena.Game.Clients[0].CopyOf(player).onLevelUp.Add(() => levelUps++);
        arena.Game.Server.Do(() =>
        {
            GameInstance.Singleton.expTree = [100, 200, 300];
            player.RewardExp(new Reward { exp = exp }, multiplier, RewardGivenType.KillMonster);
        });
        arena.Game.Run(0.3);
        Assert.That(levelUps, Is.EqualTo(player.Level > 1 ? 1 : 0), "one event, however many levels");
        return $"level {player.Level} with {player.Exp}, {player.StatPoint} points";
    }

    [Test]
    public void ResistanceIsCappedByItsElementAndABlockTakesAtLeastATwentieth()
    {
        using var arena = new Arena(clients: 0, """<DamageElement name="Frost" maxResistanceAmount="0.5"/>""");
        var (attacker, victim) = (arena.Spawn(-1, Vector3.Zero), arena.Spawn(-1, Vector3.UnitZ));
        var left = arena.Game.Server.Do(() =>
        {
            var frost = World.Current.Asset<DamageElement>("Frost")!;
            var rule = new DefaultGameplayRule();
            return (rule.GetDamageReducedByResistance(new() { [frost] = 0.9f }, [], 100, frost),
                rule.GetBlockDamage(attacker, victim, 100));
        });
        Assert.That(left, Is.EqualTo((50, 95)));
    }

    [TestCase(100, ExpectedResult = 50)]
    [TestCase(-50, ExpectedResult = 200)]
    [TestCase(-120, ExpectedResult = 10_000, Description = "two debuffs don't protect")]
    public float ArmorDividesTheDamage(float armor)
    {
        using var arena = new Arena(clients: 0);
        return arena.Game.Server.Do(() =>
        {
            var blow = World.Current.Asset<DamageElement>("Blow");
            return new DefaultGameplayRule().GetDamageReducedByResistance([], new() { [blow] = armor }, 100, blow);
        });
    }

    [Test]
    public void ALevelUpRefillsOnlyTheChosenGauge([Values] CharacterGauge chosen)
    {
        using var arena = new Arena(clients: 0, rule: new SureRule
        {
            recoverHpWhenLevelUp = chosen == CharacterGauge.Hp,
            recoverMpWhenLevelUp = chosen == CharacterGauge.Mp,
            recoverStaminaWhenLevelUp = chosen == CharacterGauge.Stamina,
            recoverFoodWhenLevelUp = chosen == CharacterGauge.Food,
            recoverWaterWhenLevelUp = chosen == CharacterGauge.Water,
        });
        var player = arena.Spawn(-1, Vector3.Zero);
        arena.Game.Server.Do(() =>
        {
            GameInstance.Singleton.expTree = [100];
            foreach (var gauge in BaseCharacterEntity.Gauges)
                player.SetGauge(gauge, 1);
            player.RewardExp(new Reward { exp = 100 }, 1, RewardGivenType.KillMonster);
        });
        Assert.That(Enum.GetValues<CharacterGauge>().Where(gauge => player.GetGauge(gauge) == 100),
            Is.EqualTo(new[] { chosen }));
    }

    [TestCase(CombatAmountType.NormalDamage, ExpectedResult = "blade 99.5, lid 0.5, coat 0.9")]
    [TestCase(CombatAmountType.CriticalDamage, ExpectedResult = "blade 99.25, lid 0.5, coat 0.85")]
    [TestCase(CombatAmountType.BlockedDamage, ExpectedResult = "blade 99.5, lid 0.25, coat 0.85")]
    [TestCase(CombatAmountType.Miss, ExpectedResult = "blade 100, lid 1, rags 0.1, coat 1")]
    public string WearOfAHit(CombatAmountType type)
    {
        using var arena = new Arena(clients: 0, GEAR);
        var (attacker, victim) = (arena.Spawn(-1, Vector3.Zero), arena.Spawn(-1, Vector3.UnitZ));
        arena.Game.Server.Do(() =>
        {
            victim.EquipWeapons = new EquipWeapons { leftHand = Create("Lid") };
            victim.EquipItems = [Create("Rags", slot: 1), Create("Coat")];
            GameInstance.Singleton.GameplayRule.OnCharacterReceivedDamage(attacker, victim, type, 1, null, null, 0);
        });
        string worn = string.Join(
            ", ", victim.EquipItems.Select(item => $"{item.GetItem()!.Name.ToLowerInvariant()} {item.durability:0.##}"));
        return $"blade {attacker.EquipWeapons.rightHand.durability}, lid {victim.EquipWeapons.leftHand.durability}, {worn}";
    }

    [Test]
    public void BrokenItemsAreDestroyedOnlyWhenSetToAndToldOfOnce()
    {
        using var arena = new Arena(clients: 1, GEAR);
        var (attacker, victim) = (arena.Spawn(-1, Vector3.Zero), arena.Spawn(0, Vector3.UnitZ));
        var told = new List<string>();
        arena.Game.Clients[0].Manager.onNotifyRewardItem +=
            (item, amount) => told.Add($"{GameInstance.Items[item].Id} {amount}");
        arena.Game.Server.Do(() =>
        {
            victim.EquipWeapons = new EquipWeapons { leftHand = Create("Lid") };
            victim.EquipItems = [Create("Coat"), Create("Rags", slot: 1)];
            for (int i = 0; i < 20; i++)
                GameInstance.Singleton.GameplayRule.OnCharacterReceivedDamage(
                    attacker, victim, CombatAmountType.NormalDamage, 1, null, null, 0);
        });
        Assert.That(victim.EquipWeapons.leftHand.IsEmpty(), Is.True);
        Assert.That(victim.EquipItems.Select(item => item.durability), Is.EqualTo(new[] { 0f }), "the coat can be repaired");
        arena.Game.Run(0.3);
        Assert.That(told, Is.EquivalentTo(new[] { "Lid -1", "Coat -1", "Rags -1" }));
    }

    private static CharacterItem Create(string name, byte slot = 0)
    {
        var item = CharacterItem.Create(BaseGameData.MakeDataId(name));
        item.equipSlotIndex = slot;
        return item;
    }
}
