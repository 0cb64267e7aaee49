namespace Vantrel.Game.Tests.Entities;

public class BuffTests
{
    private const string BUFFS = """
        <PotionItem name="Balm"><buff><duration baseAmount="10"/><recoveryHp baseAmount="50"/></buff></PotionItem>
        <PotionItem name="Draught"><buff><recoveryHp baseAmount="30"/></buff></PotionItem>
        <PotionItem name="Rot"><buff><duration baseAmount="10"/><recoveryHp baseAmount="-25"/></buff></PotionItem>
        <PotionItem name="Tonic"><buff><recoveryHp baseAmount="-25"/></buff></PotionItem>
        <PotionItem name="Ember"><buff>
          <duration baseAmount="10"/>
          <damageOverTimes>
            <item damageElement="Blow"><amount><baseAmount min="40" max="40"/></amount></item>
          </damageOverTimes>
        </buff></PotionItem>
        <PotionItem name="Scald"><buff>
          <damageOverTimes>
            <item damageElement="Blow"><amount><baseAmount min="40" max="40"/></amount></item>
          </damageOverTimes>
        </buff></PotionItem>
        """;

    // Of 100 HP, from 40; after 5 s and after 12 s.
    [TestCase("Balm", ExpectedResult = "65, 92", Description = "it works for one more tick")]
    [TestCase("Balm Balm", ExpectedResult = "65, 92", Description = "the second one restarts the buff")]
    [TestCase("Draught", ExpectedResult = "70, 70")]
    [TestCase("Rot", ExpectedResult = "28, 14")]
    [TestCase("Tonic", ExpectedResult = "40, 40", Description = "negative instant recovery is ignored")]
    [TestCase("Ember", ExpectedResult = "20, 0")]
    [TestCase("Scald", ExpectedResult = "0, 0")]
    public string BuffsChangeHpOverTime(string potions)
    {
        using var arena = new Arena(clients: 0, BUFFS);
        var (drinker, poisoner) = (arena.Spawn(-1, Vector3.Zero), arena.Spawn(-1, Vector3.UnitZ * 9));
        drinker.CurrentHp = 40;
        arena.Game.Run(0.2);
        arena.Game.Server.Do(() =>
        {
            foreach (string potion in potions.Split(' '))
                drinker.ApplyBuff(BaseGameData.MakeDataId(potion), BuffType.PotionBuff, 1, poisoner);
        });
        arena.Game.Run(5);
        int half = drinker.CurrentHp;
        arena.Game.Run(7);
        Assert.That(drinker.Buffs, Is.Empty);
        Assert.That(poisoner.EquipWeapons.rightHand.durability, Is.EqualTo(100), "a tick doesn't wear the weapon");
        if (drinker.CurrentHp == 0)
            Assert.That((drinker.Deaths, drinker.Killer), Is.EqualTo((1, poisoner)), "the buff's applier gets the kill");
        return $"{half}, {drinker.CurrentHp}";
    }

    [Test]
    public void NobodyDiesOfAStandstill()
    {
        using var arena = new Arena(clients: 0, BUFFS);
        var drinker = arena.Spawn(-1, Vector3.Zero);
        (drinker.CurrentHp, drinker.CurrentFood, drinker.CurrentWater) = (50, 100, 100);
        arena.Game.Run(0.2);
        arena.Game.Server.Do(() => drinker.ApplyBuff(BaseGameData.MakeDataId("Ember"), BuffType.PotionBuff, 1, null));
        double frame = arena.Game.FrameSeconds;
        arena.Game.FrameSeconds = 3600;
        arena.Game.Run(3600);
        arena.Game.FrameSeconds = frame;
        arena.Game.Run(1);
        Assert.That(drinker.CurrentHp, Is.InRange(40, 60));
        Assert.That((drinker.CurrentFood, drinker.CurrentWater), Is.GreaterThan((90, 90)));
    }

    /// <summary>Some maps respawn the dead at once, in the middle of the buff tick that killed them.</summary>
    [Test]
    public void AnImmediateRespawnClearsAllBuffs()
    {
        using var arena = new Arena(clients: 0, BUFFS);
        var drinker = arena.Spawn(-1, Vector3.Zero);
        drinker.CurrentHp = 1;
        arena.Game.Run(0.2);
        arena.Game.Server.Do(() =>
        {
            drinker.onDead.Add(drinker.Respawn);
            foreach (string potion in (string[])["Rot", "Balm", "Ember"])
                drinker.ApplyBuff(BaseGameData.MakeDataId(potion), BuffType.PotionBuff, 1, null);
        });
        arena.Game.Run(2);
        Assert.That((drinker.Deaths, drinker.CurrentHp, drinker.Buffs.Count), Is.EqualTo((1, 100, 0)));
    }

    [Test]
    public void APetGoesBackIntoItsItem()
    {
        using var arena = new Arena(clients: 1, """
            <MonsterCharacter name="Hound"><stats><baseStats hp="30"/></stats></MonsterCharacter>
            <template name="Hound">
              <MonsterCharacterEntity characterDatabase="Hound"/><InstantModel/><RigidBodyEntityMovement/>
            </template>
            <PetItem name="Whistle" petEntity="Hound"/>
            """);
        var master = arena.Spawn(0, Vector3.Zero);
        var summon = CharacterSummon.Create(SummonType.Pet, BaseGameData.MakeDataId("Whistle"));
        arena.Game.Server.Do(() =>
        {
            summon.Summon(master, 3, 0);
            master.Summons.Add(summon);
        });
        arena.Game.Run(0.5);
        var hound = summon.CacheEntity!;
        Assert.That((hound.Transform.Position with { Y = 0 }).Length(), Is.InRange(2, 5), "2 to 3 m along both axes");
        arena.Ask(master, duellist => duellist.CallServerUnSummon(duellist.Summons[0].objectId));
        arena.Game.Run(0.5);
        Assert.That((master.Summons.Count, hound.IsAlive()), Is.EqualTo((0, false)));
        Assert.That((master.NonEquipItems[0].level, master.NonEquipItems[0].IsLock()), Is.EqualTo(((short)3, true)));
        arena.Ask(master, duellist => duellist.CallServerUseItem(0));
        arena.Game.Run(0.5);
        Assert.That(master.Summons, Is.Empty, "it has to rest");
    }

    // Hunger begins below 40; every gauge has a maximum of 100.
    [TestCase(50, 100, 100, 100, ExpectedResult = "65 HP, 65 MP, 88 food, 94 water")]
    [TestCase(50, 100, 20, 100, ExpectedResult = "35 HP, 50 MP, 8 food, 94 water", Description = "hungry")]
    [TestCase(50, 100, 20, 20, ExpectedResult = "20 HP, 20 MP, 8 food, 14 water", Description = "and thirsty")]
    [TestCase(100, 100, 100, 100, ExpectedResult = "100 HP, 100 MP, 88 food, 94 water")]
    [TestCase(100, 5, 100, 100, ExpectedResult = "100 HP, 100 MP, 88 food, 94 water, out of breath")]
    public string GaugesRecoverAndDrainInASprintOfThreeSeconds(int gauges, int stamina, int food, int water)
    {
        using var arena = new Arena(clients: 0, rule: new DefaultGameplayRule { staminaDecreasePerSeconds = 10 });
        var walker = arena.Spawn(-1, Vector3.Zero);
        (walker.CurrentHp, walker.CurrentMp, walker.CurrentStamina) = (gauges, gauges, stamina);
        (walker.CurrentFood, walker.CurrentWater) = (food, water);
        walker.MovementSecure = MovementSecure.ServerAuthoritative;
        arena.Game.Server.Do(() =>
        {
            walker.SetMovement(MovementState.Forward | MovementState.IsGrounded);
            walker.SetExtraMovement(ExtraMovementState.IsSprinting);
        });
        arena.Game.Run(3.2);
        Assert.That(walker.EquipWeapons.rightHand.durability, Is.EqualTo(100), "hunger wears no equipment");
        return $"{walker.CurrentHp} HP, {walker.CurrentMp} MP, {walker.CurrentFood} food, {walker.CurrentWater} water"
            + (walker.CanSprint() ? "" : ", out of breath");
    }

    [Test]
    public void AFullGaugeSavesNoRecoveryForLater()
    {
        using var arena = new Arena(clients: 0, rule: new DefaultGameplayRule());
        var walker = arena.Spawn(-1, Vector3.Zero);
        arena.Game.Run(10);
        walker.CurrentHp = 50;
        arena.Game.Run(1.2);
        Assert.That(walker.CurrentHp, Is.InRange(55, 60));
    }
}
