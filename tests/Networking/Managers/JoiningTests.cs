/*
 * Checks how guests follow a server from scene to scene, when they are let in, and how they leave
 * when they can't follow. Start gives each peer the same scenes and template, with Moor to play in
 * and Home to return to. The tests then act on a peer, let the group run, and compare spawned
 * objects, active scenes and the lines in each Diarist's diary. Some send the scene message by
 * hand, to announce what ChangeScene isn't asked for.
 */
using Vantrel.Networking.Tests.Objects;

namespace Vantrel.Networking.Tests.Managers;

public class JoiningTests
{
    /// <summary>The message in which a server announces its scene.</summary>
    private const ushort SCENE = 60000;

    /// <summary>
    /// The wolves are told apart by name: Moor has one, Fen two and Home none, so names and counts
    /// show which scene a peer is in.
    /// </summary>
    private const string CONTENT = """
        <content>
          <template name="Wolf"><Creature/></template>
          <scene name="Home"><object name="Menu"/></scene>
          <scene name="Moor"><use template="Wolf" name="Moor wolf"/></scene>
          <scene name="Fen"><use template="Wolf" name="Fen wolf"/><use template="Wolf" name="Fen fox"/></scene>
        </content>
        """;

    [Test]
    public void ClientsFollowTheirServerFromSceneToScene()
    {
        using var game = Start(clients: 2);
        var wolf = game.Server.World.FindAll<Creature>().Single();
        var copy = game.Clients[0].CopyOf(wolf);
        var cub = game.Server.Spawn<Creature>("Wolf", game.Server.Manager.Players.First().ConnectionId);
        game.Run(0.2);
        Assert.That(copy.SceneObject.Name, Is.EqualTo("Moor wolf"));

        game.Server.Do(() => game.Server.Manager.ChangeScene("Fen"));
        // Read right after the order, before the group runs on: cub goes only with the old scene,
        // but its subscribers are gone already.
        Assert.That((cub.IsAlive(), cub.Identity.SubscriberCount), Is.EqualTo((true, 0)), "it stays, without subscribers");
        game.Until(() => game.Server.Manager.Players.All(player => player.IsReady), "all have followed");
        game.Run(0.2);
        Assert.That((wolf.IsAlive(), cub.IsAlive()), Is.EqualTo((false, false)));
        Assert.That((wolf.Diary[^1], copy.Diary[^1]), Is.EqualTo(("begin", "begin")), "a scene change runs no despawn hook");
        foreach (var peer in game.Clients.Append(game.Server))
        {
            // The numbers go on across scenes: Moor wolf and cub took two, so Fen's creatures get
            // 3 and 4, the same on each peer.
            var names = peer.Manager.Assets.Spawned.Select(identity => (identity.ObjectId, identity.SceneObject.Name));
            Assert.That(names, Is.EquivalentTo(new[] { (3u, "Fen wolf"), (4u, "Fen fox") }), peer.Name);
        }

        game.Server.Do(game.Server.Manager.StopServer);
        game.Until(() => game.Clients.All(client => client.World.ActiveScene.Name == "Home"), "guests are home");
        Assert.That(game.Clients[0].Manager.Assets.Spawned, Is.Empty);
    }

    /// <summary>A guest that has loaded first waits, and receives nothing from the old scene.</summary>
    [Test]
    public void AClientMayBeFasterThanItsServer([Values] bool changesTwice)
    {
        using var game = Start(clients: 1);
        // The server has more to load than its guest.
        game.Server.World.ReadContent(
            $"""
            <content><scene name="Town">
              <use template="Wolf" name="Town wolf"/>
              {string.Concat(Enumerable.Repeat("<object><AudioSource/></object>", 10_000))}
            </scene></content>
            """);
        game.Clients[0].World.ReadContent(
            "<content><scene name=\"Town\"><use template=\"Wolf\" name=\"Town wolf\"/></scene></content>");
        var guest = game.Clients[0];
        guest.Manager.Diary.Clear();
        game.Server.Do(() => game.Server.Manager.ChangeScene("Town"));
        game.Until(() => guest.Manager.Diary.Contains("client scene Town"), "the guest is there");
        game.Run(0.2);
        // The guest stands in Town while the server is still in Moor, and must not get Moor's
        // wolf.
        Assert.That((game.Server.World.ActiveScene.Name, guest.Manager.Assets.Spawned.Count), Is.EqualTo(("Moor", 0)));
        if (changesTwice)
            game.Server.Do(() => game.Server.Manager.ChangeScene("Fen"));
        game.Until(() => game.Server.Manager.Players.Single().IsReady, "the guest is in");
        game.Run(0.2);
        Assert.That(guest.Manager.Assets.Spawned.Select(identity => identity.SceneObject.Name), Is.EqualTo(
            changesTwice ? new[] { "Fen wolf", "Fen fox" } : ["Town wolf"]));
        // One line is from joining Moor and one from the scene where both end up. When the scene
        // changes twice, the guest's stay in Town adds none.
        Assert.That(game.Server.Manager.Diary.Count(line => line == "ready Ann"), Is.EqualTo(2), "once a scene");
    }

    [Test]
    public void ARefusedPlayerSeesNothingUntilItIsSetReady()
    {
        using var game = Start(clients: 0);
        // Set before the guest exists, as its first ready check already reads it.
        game.Server.Manager.LetsIn = false;
        var guest = game.AddClient();
        game.Until(() => game.Server.Manager.Diary.Contains("ready Ann"), "it has asked");
        // The line is written before the check returns its answer, so the refusal needs more time
        // to take effect.
        game.Run(0.5);
        var player = game.Server.Manager.Players.Single();
        Assert.That((player.IsReady, guest.Manager.Assets.Spawned.Count), Is.EqualTo((false, 0)));
        game.Server.Do(() => game.Server.Manager.SetReady(player.ConnectionId));
        game.Run(0.2);
        Assert.That(guest.Manager.Assets.Spawned, Has.Count.EqualTo(1));
    }

    [Test]
    public void LoadingIsReportedOnlineAndOffline()
    {
        var reports = new List<string>();
        using var game = Start(clients: 1, peer =>
        {
            // Only the guest's loads are listed; the server loads Moor too and would mix in its
            // own reports.
            if (peer.Name == "server")
                return;
            peer.Manager.onLoadSceneStart.Add(load => reports.Add($"start {load.Scene} {load.IsOnline} {load.Progress}"));
            peer.Manager.onLoadSceneFinish.Add(load => reports.Add($"finish {load.Scene} {load.IsOnline} {load.Progress}"));
        });
        game.Clients[0].Do(game.Clients[0].Manager.StopHost);
        game.Run(1);
        Assert.That(reports, Is.EqualTo(
            new[] { "start Moor True 0", "finish Moor True 1", "start Home False 0", "finish Home False 1" }));
    }

    /// <summary>
    /// A scene that the guest lacks is told apart from one that is never announced: the first ends
    /// the connection as a protocol error, the second only when readyTimeout runs out.
    /// </summary>
    [TestCase("Nowhere", ExpectedResult = "disconnected InvalidProtocol")]
    [TestCase(null, ExpectedResult = "disconnected Timeout", Description = "it announces none at all")]
    public string AGuestLeavesAServerThatItCantFollow(string? scene)
    {
        using var game = Start(clients: 0);
        var (server, guest) = (game.Server.Manager.Server, game.AddClient(isStarted: false));
        guest.Manager.readyTimeout = 5;
        guest.Do(() =>
        {
            guest.Manager.StartClient();
            // Set after StartClient, in the same step, so that it takes the place of the manager's
            // handler before an announcement is handled.
            if (scene == null)
                guest.Manager.Client.Handle(SCENE, static (_, _) => { });
        });
        game.Run(1);
        if (scene != null)
        {
            game.Server.Do(() => server.Send(server.ConnectionIds.Single(), SCENE, writer =>
            {
                writer.UInt32(9);
                writer.Text(scene);
            }));
        }
        game.Until(() => !guest.Manager.IsClient, "it leaves");
        return guest.Manager.Diary.Last(static line => line.StartsWith("disconnected"));
    }

    /// <summary>
    /// The server orders Moor 99 times and then Fen, all in one step. Each order reports the start
    /// of a load, but only the last may become the active scene; a guest that leaves during the
    /// hundredth start must end in Home without passing through Fen.
    /// </summary>
    [Test]
    public void AGuestLoadsOnlyTheLastSceneThatItIsSentTo([Values] bool isLeaving)
    {
        const int last = 100;
        using var game = Start(clients: 1);
        var (server, guest) = (game.Server.Manager.Server, game.Clients[0]);
        var scenes = new List<string>();
        guest.World.ActiveSceneChanged += () => scenes.Add(guest.World.ActiveScene.Name);
        int sent = 0;
        guest.Manager.onLoadSceneStart.Add(_ =>
        {
            if (++sent == last && isLeaving)
                guest.Manager.StopClient();
        });
        game.Server.Do(() =>
        {
            for (uint i = 1; i <= last; i++)
            {
                server.Send(server.ConnectionIds.Single(), SCENE, writer =>
                {
                    writer.UInt32(9 + i);
                    writer.Text(i < last ? "Moor" : "Fen");
                });
            }
        });
        game.Run(0.5);
        Assert.That(scenes, Is.EqualTo(new[] { isLeaving ? "Home" : "Fen" }));
    }

    [Test]
    public void UnknownTemplatesCantFillAGuestsLog()
    {
        using var game = Start(clients: 1);
        game.Server.World.ReadContent("<content><template name=\"Yeti\"><Creature/></template></content>");
        // Only the server registers Yeti, so each of the 30 spawns is unknown to the guest, and
        // the log stops at 20 lines.
        game.Server.Do(() => game.Server.Manager.Assets.Register(game.Server.World.Asset<Creature>("Yeti").Identity));
        int lines = 0;
        void Count(LogLine line) => lines += line.Text.Contains("isn't registered") ? 1 : 0;
        NetLog.Written += Count;
        for (int i = 0; i < 30; i++)
            game.Server.Spawn<Creature>("Yeti");
        game.Run(0.5);
        // Written is static and outlives the test, so Count has to be taken off again.
        NetLog.Written -= Count;
        Assert.That(lines, Is.EqualTo(20));
    }

    /// <summary>
    /// Calls prepare last for each peer, so a test finds the scenes and the Wolf in place and can
    /// add to them or override them.
    /// </summary>
    private static PeerGroup<Diarist> Start(int clients, Action<PeerWorld<Diarist>>? prepare = null) =>
        new(clients, prepare: peer =>
        {
            peer.World.ReadContent(CONTENT);
            (peer.Manager.onlineScene, peer.Manager.offlineScene) = ("Moor", "Home");
            peer.Manager.Assets.Register(peer.World.Asset<Creature>("Wolf").Identity);
            prepare?.Invoke(peer);
        });
}
