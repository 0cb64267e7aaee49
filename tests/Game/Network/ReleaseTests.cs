using System.Runtime.CompilerServices;

namespace Vantrel.Game.Tests.Network;

/// <summary>What has left the game is free for garbage collection.</summary>
public class ReleaseTests
{
    private const string HOG = """
        <MonsterCharacter name="Hog"><stats><baseStats hp="500"/></stats></MonsterCharacter>
        <template name="Hog" layer="Character">
          <MonsterCharacterEntity characterDatabase="Hog"/><InstantModel/>
          <CapsuleCollider radius="0.3" height="0.8" center="0 0.4 0"/><RigidBodyEntityMovement/>
          <object name="Head" layer="Character"><SphereCollider radius="0.2"/><CharacterHitBox/></object>
        </template>
        """;

    [Test]
    public void NoPeerKeepsAMapThatWasLeft()
    {
        using var hamlet = new Hamlet(guests: 1);
        var (game, host) = (hamlet.Game, hamlet.Host);
        foreach (var peer in game.Clients.Prepend(host))
            peer.Do(() => Hamlet.OwnOf(peer)!.CallServerAttack(isLeftHand: false));
        game.Run(2);
        var left = game.Clients.Prepend(host).SelectMany(static peer => Watch(peer.World.ActiveScene.Roots)).ToArray();
        host.Do(() => host.Manager.WarpCharacter(hamlet.Find("Ann"), "Fen", Vector3.Zero, false, Vector3.Zero));
        hamlet.WaitFor(players: 2);
        game.Run(4);
        Assert.That(FindKept(left), Is.Empty);
    }

    [Test]
    public void ThoseWhomAGuestHasHitDontKeepItOnceItLeaves()
    {
        using var hamlet = StartWithHogs();
        var left = HitAll(hamlet);
        var guest = hamlet.Game.Clients[0];
        guest.Do(guest.Manager.StopClient);
        hamlet.WaitFor(players: 1);
        Assert.That(FindKept(left), Is.Empty);
    }

    [Test]
    public void NobodyKeepsACreatureThatHasStoodNearby()
    {
        using var hamlet = StartWithHogs();
        var left = PassBy(hamlet);
        hamlet.Game.Run(1);
        Assert.That(FindKept(left), Is.Empty);
    }

    private static Hamlet StartWithHogs() => new(guests: 1, HOG, prepare: static peer =>
    {
        GameInstance.AddCharacterEntities([peer.World.Asset<MonsterCharacterEntity>("Hog")]);
        peer.World.Asset<MapInfo>("Moor").pvpMode = PvpMode.Pvp;
    });

    // Not inlined, as the locals of the test's own method live until its end.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference<Component>[] HitAll(Hamlet hamlet)
    {
        var bob = hamlet.Find("Bob");
        BaseCharacterEntity[] victims = [hamlet.Find("Ann"), hamlet.Host.Spawn<MonsterCharacterEntity>("Hog")];
        hamlet.Host.Do(() =>
        {
            foreach (var victim in victims)
            {
                int before = victim.CurrentHp;
                victim.HitBoxes[0].ReceiveDamage(
                    Vector3.Zero, bob, new() { [World.Current.Asset<DamageElement>("Blow")] = new(10, 10) }, null, null, 0);
                Assert.That(victim.CurrentHp, Is.EqualTo(before - 10));
            }
        });
        return Watch([bob.SceneObject]);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference<Component>[] PassBy(Hamlet hamlet)
    {
        var hog = hamlet.Host.Spawn<MonsterCharacterEntity>(
            "Hog", set: hog => hog.Transform.Position = hamlet.Find("Ann").Transform.Position + Vector3.UnitX);
        hamlet.Game.Run(1);
        var left = Watch([hog.SceneObject, hamlet.Game.Clients[0].CopyOf(hog).SceneObject]);
        hamlet.Host.World.Destroy(hog.SceneObject);
        return left;
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference<Component>[] Watch(IEnumerable<SceneObject> roots)
    {
        var components = new List<Component>();
        foreach (var root in roots)
            root.GetAllInChildren(components);
        return [.. components.Select(static component => new WeakReference<Component>(component))];
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static string?[] FindKept(WeakReference<Component>[] left)
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        return [.. left.Where(static reference => reference.TryGetTarget(out _)).Select(static reference =>
            reference.TryGetTarget(out var kept) ? kept.ToString() : null)];
    }
}
