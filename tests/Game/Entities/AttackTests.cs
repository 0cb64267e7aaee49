namespace Vantrel.Game.Tests.Entities;

public class AttackTests
{
    /// <summary>The movement lasts a second at speed 1 and hits at 0.3 and 0.6 seconds.</summary>
    private static readonly List<float> Twice = [0.3f, 0.6f];

    [TestCase("Blade", 0, 0, ExpectedResult = "80 after 0.6 s")]
    [TestCase("Blade", 0.1, 0.05, ExpectedResult = "80 after 0.6 s")]
    public string AWeaponHitsWhenItsMovementDoes(string weapon, double delay, double loss)
    {
        using var arena = new Arena(clients: 2);
        var (attacker, victim) = (arena.Spawn(0, Vector3.Zero, weapon, 5), arena.Spawn(1, new Vector3(0, 0, 1.5f)));
        arena.Game.Run(0.3);
        arena.Game.Server.Do(() => attacker.SceneObject.Get<Puppet>()!.hits = Twice);
        (arena.Game.Network.Delay, arena.Game.Network.Loss) = (delay, loss);
        Assert.That(arena.Ask(attacker, fighter => fighter.CallServerAttack(false)), Is.True);
        arena.Game.Until(() => attacker.IsAttackingOrUsingSkill, "the server has heard");
        double start = arena.Game.Network.Now;
        double last = 0;
        victim.onCurrentHpChange += _ => last = arena.Game.Network.Now;
        arena.Game.Run(3);
        foreach (var client in arena.Game.Clients)
            Assert.That(client.CopyOf(victim).CurrentHp, Is.EqualTo(victim.CurrentHp));
        return $"{victim.CurrentHp} after {last - start:0.0} s";
    }
}
