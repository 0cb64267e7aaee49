/*
 * Puts a server and up to four clients through 400 steps of random changes to Creature objects,
 * then compares the clients' copies with the originals. The loop spawns creatures, lets Change
 * alter them on the server or on an owner's copy, and runs a frame in only some of the steps, over
 * a link with loss and jitter. After ten seconds without changes, each client must hold just the
 * creatures it may see, in equal state. The seed feeds both the PeerGroup and the Random, and even
 * seeds make the server a host.
 */
namespace Vantrel.Networking.Tests.Objects;

public class AgreementTests
{
    private const int CLIENTS = 4;
    /// <summary>
    /// Teleports go to multiples of this, from 0 to 9 times, and so mostly far beyond the 0 to 4
    /// units of an ordinary move.
    /// </summary>
    private static readonly Vector3 Far = new(1000, 0, 1000);

    /// <summary>
    /// Objects spawn, change in every way, move, teleport, hide from some players and despawn, over a link that loses,
    /// delays and reorders, while players join. Once all has settled, every copy equals the original in the form for its
    /// reader.
    /// </summary>
    [Test]
    public void CopiesAgreeOnceTheObjectsRest([Range(1, 30)] int seed)
    {
        using var game = new PeerGroup<NetGameManager>(clients: 1, isHost: seed % 2 == 0, seed, peer =>
        {
            peer.World.ReadContent(Creature.CONTENT);
            peer.Manager.Assets.Register(peer.World.Asset<Creature>("Wolf").Identity);
        });
        (game.Network.Delay, game.Network.Jitter, game.Network.Loss) = (0.04, 0.3, 0.3);
        var random = new Random(seed);
        var creatures = new List<Creature>();
        for (int step = 0; step < 400; step++)
        {
            // Clients join at steps 50, 150 and 250, which brings the one from the start up to
            // CLIENTS; step 350 adds none. The late ones must catch up with creatures that have
            // already changed.
            if (step % 100 == 50 && game.Clients.Count < CLIENTS)
                game.AddClient();
            if (creatures.Count < 3 || random.Next(20) == 0)
                creatures.Add(game.Server.Spawn<Creature>("Wolf", RandomOwner(game, random)));
            int count = creatures.Count;
            // The count stays valid during the loop, because creatures that leave remain in the
            // list until RemoveAll. Change skips them.
            for (int i = 0; i < count; i++)
                game.Server.Do(() => Change(game, creatures[random.Next(count)], random));
            creatures.RemoveAll(creature => !creature.IsAlive());
            // About half of the steps run no frame, so the changes of several steps can fall into
            // the same one.
            if (random.Next(2) == 0)
                game.Run(game.FrameSeconds);
        }
        // Time for lost data to be sent again while nothing new is changed.
        game.Run(10);

        foreach (var client in game.Clients)
        {
            // Matches the nth client with the nth remote player, which relies on players being
            // listed in the order they joined. The local player is left out, as it has no entry in
            // Clients.
            long id = game.Server.Manager.Players.Where(player => !player.IsLocal)
                .ElementAt(IndexOf(game, client)).ConnectionId;
            // An owner sees its creature even when its id is in Blind; others see it only when
            // theirs isn't.
            var seen = creatures.Where(creature => creature.ConnectionId == id || !creature.Blind.Contains(id)).ToList();
            // Whole ordered lists are compared, so a missing copy, a duplicate or one left over
            // from a despawned creature fails.
            Assert.That(
                client.Manager.Assets.Spawned.Select(copy => copy.ObjectId).Order(),
                Is.EqualTo(seen.Select(creature => creature.ObjectId).Order()), $"{client.Name} sees");
            foreach (var creature in seen)
            {
                bool isOwner = creature.ConnectionId == id;
                Assert.That(client.CopyOf(creature).Describe(isOwner), Is.EqualTo(creature.Describe(isOwner)), client.Name);
                Assert.That(client.CopyOf(creature).IsOwnerClient, Is.EqualTo(isOwner));
            }
        }
    }

    private static int IndexOf(PeerGroup<NetGameManager> game, PeerWorld<NetGameManager> client) =>
        game.Clients.ToList().IndexOf(client);

    /// <summary>
    /// The appended -1 stands behind the players: with three of them, Next(4) yields 0 to 3, and 3
    /// picks it.
    /// </summary>
    private static long RandomOwner(PeerGroup<NetGameManager> game, Random random) =>
        game.Server.Manager.Players.Select(player => player.ConnectionId).Append(-1).ElementAt(
            random.Next(game.Server.Manager.Players.Count + 1));

    private static void Change(PeerGroup<NetGameManager> game, Creature creature, Random random)
    {
        if (!creature.IsAlive())
            return;
        var transform = creature.SceneObject.Get<NetTransform>()!;
        var things = random.Next(2) == 0 ? creature.Worn : creature.Bag;
        // A case whose guard fails does nothing, as there is no default. Guards keep removals off
        // empty lists and make some changes rare: clearing comes up about once in 24 * 5 = 120
        // draws.
        switch (random.Next(24))
        {
            case 0:
                creature.Health.Value = random.Next(100);
                break;
            case 1:
                creature.Title.Value = $"title {random.Next(100)}";
                break;
            case 2:
                creature.Speed.Value = random.Next(10);
                break;
            case 3:
                creature.Gold.Value += random.Next(10);
                break;
            case 4:
                creature.Target.Value = random.Next(10);
                break;
            case 5:
                creature.Aim.Value = random.Next(10) * Vector3.One;
                break;
            case 6 or 7:
                // The owner writes on its own copy, perhaps while the server does.
                foreach (var client in game.Clients)
                {
                    // A client may have no copy, as when the spawn hasn't reached it yet, and the
                    // owner may be no client at all. Then nothing is written.
                    if (client.Manager.Assets.TryGet<Creature>(creature.ObjectId, out var copy) && copy.IsOwnerClient)
                        client.Do(() =>
                            (copy.Target.Value, copy.Aim.Value) = (random.Next(10), random.Next(10) * Vector3.UnitX));
                }
                break;
            case 8:
                creature.Buffs.Add(random.Next(10));
                break;
            case 9 when creature.Buffs.Count > 0:
                creature.Buffs.RemoveAt(random.Next(creature.Buffs.Count));
                break;
            case 10:
                // Count + 1 as the bound lets the index equal Count, which appends and also works
                // on an empty list.
                creature.Buffs.Insert(random.Next(creature.Buffs.Count + 1), random.Next(10));
                break;
            case 11:
                creature.Buffs.AddRange([1, 2, 3]);
                break;
            case 12 when random.Next(5) == 0:
                creature.Buffs.Clear();
                things.Clear();
                break;
            case 13 when creature.Buffs.Count > 0:
                creature.Buffs.RemoveFirst();
                break;
            case 14 or 15:
                things.Add(new Thing { Kind = random.Next(10), Wear = random.Next(10) });
                break;
            case 16 or 17 when things.Count > 0:
                int index = random.Next(things.Count);
                things[index].Wear++;
                things[index].Kind += random.Next(2);
                // The Thing was changed in place, which assigns nothing to the list, so the list
                // has to be told the index. Kind may have grown by 0, but Wear did change.
                things.Dirty(index);
                break;
            case 18 when things.Count > 0:
                things.RemoveAt(random.Next(things.Count));
                break;
            case 19 or 20:
                creature.Transform.Position += random.Next(5) * Vector3.UnitX;
                creature.Transform.EulerAngles = new Vector3(0, random.Next(360), 0);
                break;
            case 21:
                transform.Teleport(random.Next(10) * Far, Quaternion.Identity);
                break;
            case 22:
                long player = game.Server.Manager.Players
                    .ElementAt(random.Next(game.Server.Manager.Players.Count)).ConnectionId;
                // A toggle: Remove returns false when the player wasn't in Blind, and only then is
                // it added.
                if (!creature.Blind.Remove(player))
                    creature.Blind.Add(player);
                creature.Identity.Rebuild();
                break;
            case 23 when random.Next(4) == 0:
                // About one draw in 96 comes here. The creature is then no longer alive, and
                // RemoveAll takes it off the list at the end of the step's changes.
                creature.Identity.Leave();
                break;
        }
    }
}
