namespace Vantrel.Game.Tests.Entities;

public class DeathTests
{
    [Test]
    public void AllPeersSeeADeathAndARespawnOnce()
    {
        using var arena = new Arena(clients: 2);
        var (killer, victim) = (arena.Spawn(0, Vector3.Zero), arena.Spawn(1, new Vector3(0, 0, 1.5f)));
        arena.Game.Run(0.3);
        var seen = new List<string>();
        foreach (var peer in arena.Game.Clients.Prepend(arena.Game.Server))
        {
            peer.CopyOf(victim).onDead.Add(() => seen.Add($"dead on {peer.Name}"));
            peer.CopyOf(victim).onRespawn.Add(() => seen.Add($"back on {peer.Name}"));
        }
        victim.CurrentHp = 5;
        (arena.Game.Network.Delay, arena.Game.Network.Loss) = (0.1, 0.05);
        // The victim strikes too, but dies before its blow lands.
        arena.SetHits(killer, 0.2f, 0.4f);
        arena.Game.Server.Do(() =>
        {
            killer.ServerAttack(false);
            victim.ServerAttack(false);
            victim.ApplyBuff(1, BuffType.SpawnBuff, 1, null);
        });
        arena.Game.Run(1.5);
        Assert.That((victim.CurrentHp, killer.CurrentHp, victim.Deaths, victim.Buffs.Count), Is.EqualTo((0, 100, 1, 0)));
        Assert.That(victim.CanDoActions(), Is.False);
        arena.Game.Server.Do(victim.Respawn);
        arena.Game.Server.Do(victim.Respawn);
        arena.Game.Run(1.5);
        Assert.That(seen, Is.EquivalentTo(new[]
        {
            "dead on server", "dead on client 0", "dead on client 1",
            "back on server", "back on client 0", "back on client 1",
        }));
        foreach (var client in arena.Game.Clients)
            Assert.That((client.CopyOf(victim).CurrentHp, client.CopyOf(victim).CanDoActions()), Is.EqualTo((100, true)));
    }

    // Falls of 5 m do nothing, one of 20 m is deadly.
    [TestCase(4, ExpectedResult = "100 HP, died 0 times")]
    [TestCase(12.5f, ExpectedResult = "50 HP, died 0 times")]
    [TestCase(30, ExpectedResult = "0 HP, died 1 times")]
    [TestCase(150, ExpectedResult = "0 HP, died 1 times", Description = "below the world")]
    [TestCase(12.5f, MovementState.IsUnderWater, ExpectedResult = "100 HP, died 0 times", Description = "it swims ashore")]
    public string FallDamageGrowsWithHeight(float height, MovementState end = MovementState.IsGrounded)
    {
        using var arena = new Arena(clients: 0);
        var faller = arena.Spawn(-1, Vector3.Zero);
        faller.MovementSecure = MovementSecure.ServerAuthoritative;
        arena.Game.Run(0.2);
        Step(MovementState.IsGrounded, 0);
        Step(MovementState.None, height / 2);
        Step(end, height);
        // A corpse may fall further.
        Step(MovementState.None, height);
        Step(MovementState.IsGrounded, height + 4);
        return $"{faller.CurrentHp} HP, died {faller.Deaths} times";

        void Step(MovementState state, float depth)
        {
            arena.Game.Server.Do(() => faller.SetMovement(state));
            faller.Transform.Position = new Vector3(0, -depth, 0);
            arena.Game.Run(0.1);
        }
    }

    [TestCase(false, false, ExpectedResult = "NormalDamage 7")]
    [TestCase(true, false, ExpectedResult = "CriticalDamage 15")]
    [TestCase(false, true, ExpectedResult = "BlockedDamage 3")]
    [TestCase(true, true, ExpectedResult = "BlockedDamage 7", Description = "raised first, then halved")]
    [TestCase(null, true, ExpectedResult = "Miss 0")]
    public string CriticalAndBlockedHitsScaleTheDamage(bool? isCritical, bool isBlocked)
    {
        using var arena = new Arena(clients: 0, rule: new FixedRule(isCritical, isBlocked));
        var (attacker, victim) = (arena.Spawn(-1, Vector3.Zero), arena.Spawn(-1, Vector3.UnitZ));
        arena.Game.Run(0.2);
        string result = "";
        victim.onReceivedDamage += (_, _, type, damage, _, _, _) => result = $"{type} {damage}";
        arena.Game.Server.Do(() => victim.HitBoxes[0].ReceiveDamage(
            Vector3.Zero, attacker, new() { [arena.Game.Server.World.Asset<DamageElement>("Blow")] = new(7.5f, 7.5f) },
            null, null, 0));
        Assert.That(100 - victim.CurrentHp, Is.EqualTo(int.Parse(result.Split(' ')[1])));
        return result;
    }

    private sealed class FixedRule(bool? isCritical, bool isBlocked) : SureRule
    {
        public override bool RandomAttackHitOccurs(
            BaseCharacterEntity? attacker, BaseCharacterEntity damageReceiver, out bool isCriticalHit, out bool isBlockedHit)
        {
            (isCriticalHit, isBlockedHit) = (isCritical == true, isBlocked);
            return isCritical != null;
        }

        public override float GetCriticalDamage(
            BaseCharacterEntity attacker, BaseCharacterEntity damageReceiver, float damage) =>
            damage * 2;

        public override float GetBlockDamage(
            BaseCharacterEntity attacker, BaseCharacterEntity damageReceiver, float damage) =>
            damage / 2;
    }
}
