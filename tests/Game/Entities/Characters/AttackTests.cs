namespace Vantrel.Game.Tests.Entities;

public class AttackTests
{
    [TestCase("Blade", 0, 0, ExpectedResult = "at 0.3 s, at 0.6 s")]
    [TestCase("Blade", 0.1, 0.05, ExpectedResult = "at 0.3 s, at 0.6 s")]
    [TestCase("Gun", 0.1, 0.05, ExpectedResult = "at 0.3 s, at 0.6 s")]
    [TestCase("Bow", 0.1, 0.05, ExpectedResult = "at 0.5 s, at 0.8 s", Description = "the arrow flies for 0.2 s")]
    public string AWeaponHitsAtItsAnimationsHitTimes(string weapon, double delay, double loss)
    {
        using var arena = new Arena(clients: 2);
        var (attacker, victim) =
            (arena.Spawn(0, Vector3.Zero, weapon, 5, 5), arena.Spawn(1, new Vector3(0, 0, weapon == "Bow" ? 4.4f : 1.5f)));
        arena.Game.Run(0.3);
        arena.SetHits(attacker, 0.3f, 0.6f);
        (arena.Game.Network.Delay, arena.Game.Network.Loss) = (delay, loss);
        Assert.That(arena.Ask(attacker, duellist => duellist.CallServerAttack(false)), Is.True);
        arena.Game.Until(() => attacker.IsAttackingOrUsingSkill, "the server has the request");
        var hits = new List<string>();
        double start = arena.Game.Network.Now;
        victim.onCurrentHpChange += _ => hits.Add($"at {arena.Game.Network.Now - start:0.0} s");
        arena.Game.Run(3);
        Assert.That(attacker.IsAttackingOrUsingSkill, Is.False);
        foreach (var client in arena.Game.Clients)
        {
            Assert.That(client.CopyOf(victim).CurrentHp, Is.EqualTo(victim.CurrentHp));
            Assert.That(client.CopyOf(attacker).IsAttackingOrUsingSkill, Is.False);
        }
        return string.Join(", ", hits);
    }

    [Test]
    public void AHostsAttackIsAppliedOnce()
    {
        using var arena = new Arena(clients: 1, isHost: true);
        var (host, guest) = (arena.Spawn(0, Vector3.Zero), arena.Spawn(1, Vector3.UnitZ));
        arena.Game.Run(0.3);
        arena.Game.Server.Do(() => host.CallServerAttack(false));
        arena.Game.Run(2);
        Assert.That((guest.CurrentHp, arena.Game.Clients[0].CopyOf(guest).CurrentHp), Is.EqualTo((90, 90)));
        Assert.That(guest.SceneObject.Get<Puppet>()!.Shown, Is.EqualTo(new[] { "hit" }));
        Assert.That(host.SceneObject.Get<Puppet>()!.Shown, Is.EqualTo(new[] { "AttackRightHand at 1" }));
        host.PartyId = guest.PartyId = 1;
        arena.Game.Server.Do(() => host.CallServerAttack(false));
        arena.Game.Run(2);
        Assert.That(guest.CurrentHp, Is.EqualTo(90), "an ally is spared");
    }

    /// <summary>Each begins on the server as soon as the last has ended, which a client may notice later.</summary>
    [Test]
    public void ClientsSeeEveryBlowOfASeries()
    {
        using var arena = new Arena(clients: 1);
        var attacker = arena.Spawn(-1, Vector3.Zero);
        arena.Game.Run(0.3);
        int blows = 0;
        attacker.onAttackRoutine += (_, _, _, _, _, _, _) => blows++;
        arena.Game.Until(
            () =>
            {
                arena.Game.Server.Do(() => attacker.ServerAttack(false));
                return blows == 10;
            },
            "it has struck ten times");
        arena.Game.Run(1);
        Assert.That(arena.Game.Clients[0].CopyOf(attacker).SceneObject.Get<Puppet>()!.Shown, Has.Count.EqualTo(10));
    }

    [Test]
    public void AllPeersMakeTheSameShots()
    {
        using var arena = new Arena(clients: 2);
        var attacker = arena.Spawn(0, Vector3.Zero, "Scatter");
        arena.Game.Run(0.3);
        arena.SetHits(attacker, 0.1f, 0.2f);
        (arena.Game.Network.Delay, arena.Game.Network.Loss) = (0.1, 0.05);
        arena.Ask(attacker, duellist => duellist.CallServerAttack(false));
        arena.Game.Run(2);
        var shots = arena.Game.Server.World.Asset<ShotBook>("Book").Shots;
        Assert.That(shots, Has.Count.EqualTo(10), "five at each of two hits");
        Assert.That(shots[..5], Is.Unique.And.EqualTo(shots[5..]));
        Assert.That(shots, Has.All.Matches<(Vector3, Vector3 Stagger)>(
            shot => MathF.Abs(shot.Stagger.X) <= 2 && MathF.Abs(shot.Stagger.Y) <= 1 && shot.Stagger.Z == 0));
        foreach (var client in arena.Game.Clients)
            Assert.That(client.World.Asset<ShotBook>("Book").Shots, Is.EqualTo(shots));
    }

    // Three stand in a line at 1.2, 2.2 and 3.2 m.
    [TestCase("Blade", 0, -1, ExpectedResult = "90 90 100")]
    [TestCase("Blade", 59, -1, ExpectedResult = "90 90 100")]
    [TestCase("Blade", 61, -1, ExpectedResult = "100 100 100", Description = "outside the hit angle")]
    [TestCase("Knife", 0, 0, ExpectedResult = "90 100 100", Description = "the selected one alone")]
    [TestCase("Knife", 0, -1, ExpectedResult = "100 100 90", Description = "the farthest, when none is selected")]
    [TestCase("Gun", 0, -1, ExpectedResult = "90 90 100", Description = "it goes through one")]
    [TestCase("Bow", 0, -1, ExpectedResult = "88 100 100", Description = "the arrow adds its own damage")]
    [TestCase("Seeker", 0, 1, ExpectedResult = "100 88 100", Description = "past all but the selected one")]
    [TestCase("Burst", 0, -1, ExpectedResult = "88 88 100", Description = "within a metre of the first")]
    [TestCase("Censer", 180, -1, ExpectedResult = "90 90 100", Description = "all round, within the wave's range")]
    [TestCase("Breath", 44, -1, ExpectedResult = "90 90 100")]
    [TestCase("Breath", 46, -1, ExpectedResult = "100 100 100")]
    public string WhoIsHit(string weapon, float turn, int selected)
    {
        using var arena = new Arena(clients: 0);
        return arena.AttackThree(weapon, turn, selected);
    }

    [TestCase("Blade", 0, ExpectedResult = "90 90 100")]
    [TestCase("Blade", 61, ExpectedResult = "100 100 100")]
    [TestCase("Gun", 0, ExpectedResult = "90 90 100")]
    [TestCase("Gun", 90, ExpectedResult = "100 100 100")]
    [TestCase("FlatBow", 0, ExpectedResult = "88 100 100")]
    public string WhoIsHitOnAFlatMap(string weapon, float turn)
    {
        using var arena = new Arena(clients: 0, isFlat: true);
        return arena.AttackThree(weapon, turn);
    }

    /// <summary>Also on a server that shows nothing.</summary>
    [TestCase(0, -1, ExpectedResult = 1)]
    [TestCase(1, 0, ExpectedResult = 2)]
    public float OnAFlatMapABlowLastsAsLongAsTheClipOfItsSide(float x, float y)
    {
        using var arena = new Arena(
            clients: 0, """<template name="Painted"><Duellist/><CharacterModel2D/></template>""", isFlat: true);
        var attacker = arena.Game.Server.Spawn<Duellist>("Painted", set: static copy =>
        {
            copy.Begin("Warden", "Blade");
            copy.MovementSecure = MovementSecure.ServerAuthoritative;
            copy.SceneObject.Get<CharacterModel2D>()!.defaultAttackAnimation2D =
                new() { down = new Clip { Length = 1 }, right = new Clip { Length = 2 } };
        });
        arena.Game.Server.Do(() => attacker.SetDirection2D(new Vector2(x, y)));
        arena.Game.Run(0.1);
        return arena.Game.Server.Do(() => attacker.GetAnimationData(AnimActionType.AttackRightHand, 0, 0).TotalDuration);
    }

    [TestCase("Gun", "<BoxCollider size='4 4 0.02'/>", 1.7f, "Default",
        ExpectedResult = "90 100 100", Description = "a thin wall")]
    [TestCase("Bow", "<BoxCollider size='4 4 0.02'/>", 0.6f, "Default", ExpectedResult = "100 100 100")]
    [TestCase("Gun", "<BoxCollider size='4 4 1' isTrigger='true'/>", 1.7f, "Water", ExpectedResult = "90 100 100")]
    [TestCase("Bow", "<BoxCollider size='4 4 0.2' isTrigger='true'/>", 0.6f, "Water", ExpectedResult = "88 100 100")]
    [TestCase("Gun", "<BoxCollider size='4 4 0.02'/><UnHittable/>", 0.6f, "Default", ExpectedResult = "90 90 100")]
    [TestCase("Gun", "<BoxCollider size='4 4 0.02'/>", 1.7f, "Default", false,
        ExpectedResult = "90 100 100", Description = "no layer for drops")]
    public string ObstaclesBlockShots(string weapon, string obstacle, float distance, string layer, bool hasDropLayer = true)
    {
        using var arena = new Arena(0, scene: $"<object layer='{layer}' position='0 1 {distance}'>{obstacle}</object>");
        if (!hasDropLayer)
            arena.Game.Server.Do(static () => GameInstance.Singleton.itemDropLayer = default);
        return arena.AttackThree(weapon);
    }

    [TestCase("Gun", 5, 9, ExpectedResult = "loaded 4, carried 9")]
    [TestCase("Gun", 0, 9, ExpectedResult = "loaded 0, carried 9", Description = "it has to be loaded first")]
    [TestCase("Bow", 0, 9, ExpectedResult = "loaded 0, carried 8")]
    [TestCase("Bow", 0, 0, ExpectedResult = "loaded 0, carried 0")]
    public string AShotUsesOneRound(string weapon, short loaded, short carried)
    {
        using var arena = new Arena(clients: 1);
        var attacker = arena.Spawn(0, Vector3.Zero, weapon, loaded, carried);
        arena.Game.Run(0.3);
        bool canShoot = arena.Ask(attacker, duellist => duellist.CallServerAttack(false));
        arena.Ask(attacker, duellist => duellist.ForgeAttack());
        arena.Game.Run(2);
        var client = arena.Game.Clients[0];
        Assert.That(canShoot, Is.EqualTo((weapon == "Gun" ? loaded : carried) > 0));
        Assert.That(client.CopyOf(attacker).EquipWeapons.rightHand.ammo, Is.EqualTo(attacker.EquipWeapons.rightHand.ammo));
        return Describe(attacker);
    }

    [TestCase(1, 9, 1, ExpectedResult = "loaded 5, carried 5")]
    [TestCase(2, 2, 1, ExpectedResult = "loaded 4, carried 0")]
    [TestCase(0, 5, 2, ExpectedResult = "loaded 5, carried 0", Description = "2 at the first moment and 3 at the last")]
    [TestCase(2, 1, 2, ExpectedResult = "loaded 3, carried 0")]
    [TestCase(2, 0, 1, ExpectedResult = "loaded 2, carried 0")]
    [TestCase(5, 9, 1, ExpectedResult = "loaded 5, carried 9")]
    public string ReloadingFillsAFiveRoundMagazine(short loaded, short carried, int steps)
    {
        using var arena = new Arena(clients: 1);
        var gunner = arena.Spawn(0, Vector3.Zero, "Gun", loaded, carried);
        arena.Game.Run(0.3);
        arena.SetHits(gunner, Enumerable.Repeat(0.2f, steps));
        Assert.That(arena.Ask(gunner, duellist => duellist.CallServerReload(false)), Is.EqualTo(loaded < 5));
        arena.Ask(gunner, duellist => duellist.ForgeReload());
        arena.Game.Run(2);
        return Describe(gunner);
    }

    [Test]
    public void SwappingTheWeaponCancelsTheReload()
    {
        using var arena = new Arena(clients: 0);
        var gunner = arena.Spawn(-1, Vector3.Zero, "Gun", 1, 9);
        arena.Game.Server.Do(() => gunner.ServerReload(false));
        arena.Game.Run(0.1);
        var knife = arena.Game.Server.Do(() => CharacterItem.Create(BaseGameData.MakeDataId("Knife")));
        arena.Game.Server.Do(() => gunner.EquipWeapons = new EquipWeapons { rightHand = knife });
        arena.Game.Run(2);
        Assert.That(gunner.EquipWeapons.rightHand, Is.SameAs(knife));
        Assert.That(Describe(gunner), Is.EqualTo("loaded 0, carried 9"));
    }

    private static string Describe(Duellist duellist) =>
        $"loaded {duellist.EquipWeapons.rightHand.ammo}, carried {duellist.NonEquipItems.Sum(item => item.amount)}";
}
