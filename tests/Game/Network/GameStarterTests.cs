namespace Vantrel.Game.Tests.Network;

/// <summary>Programs as they are started, with real sockets.</summary>
public class GameStarterTests
{
    private readonly List<World> worlds = [];
    private readonly List<string> complaints = [];

    /// <summary>Others on this machine may play as well: the host takes any free port.</summary>
    private int discoveryPort;

    [SetUp]
    public void Listen()
    {
        complaints.Clear();
        discoveryPort = 0;
        Log.Written += Collect;
        NetLog.Written += Collect;
    }

    [TearDown]
    public void EndAll()
    {
        foreach (var world in worlds)
        {
            world.Dispose();
            if (Directory.Exists(world.Folder))
                Directory.Delete(world.Folder, recursive: true);
        }
        worlds.Clear();
        Log.Written -= Collect;
        NetLog.Written -= Collect;
    }

    [TestCase("Candlewharf")]
    [TestCase("Reedmoor")]
    public void TheGameIsPlayedWithoutAFault(string map)
    {
        var (world, starter) = Start(
            new GameStarter { StartType = GameStartType.SinglePlayer, MapName = map },
            static world => world.LoadContent(World.FindContentFolder()));
        for (int i = 0; i < 300; i++)
            world.Frame(1 / 30.0);
        Assert.That((starter.Failure, string.Join('\n', complaints)), Is.EqualTo(((string?)null, "")));
        var character = Find(world);
        Assert.That((world.ActiveScene.Name, character!.MovementState), Is.EqualTo((map, MovementState.IsGrounded)));
    }

    [Test]
    public void HostAndGuestFindEachOtherAndAThirdFindsNoRoom()
    {
        var (host, _) = Start(new GameStarter { StartType = GameStartType.Host, Port = 0, CharacterName = "Ann" });
        RunUntil(() => Find(host) != null);
        var manager = ManagerOf(host);
        int port = manager.Server.Port;
        discoveryPort = manager.CacheDiscovery.broadcastPort;
        var (guest, _) = Start(new GameStarter { Port = port, CharacterName = "Bob" });
        RunUntil(() => Find(guest)?.CharacterName == "Bob");
        var (_, late) = Start(new GameStarter { Address = "127.0.0.1", Port = port, CharacterName = "Cid" });
        RunUntil(() => late.Failure != null);
        Assert.That(late.Failure, Is.EqualTo($"The game at 127.0.0.1:{port} is full."));
        var (_, second) = Start(new GameStarter { StartType = GameStartType.Host, Port = port });
        RunUntil(() => second.Failure != null);
        Assert.That(second.Failure, Does.Contain($"Port {port} is taken"));
    }

    [TestCase("Moon", null, ExpectedResult = "There is no map \"Moon\". Known: Moor, Fen.")]
    [TestCase(null, "Baker", ExpectedResult = "There is no class \"Baker\". Known: Warden.")]
    public string? WhatDoesntExistIsNamed(string? map, string? className)
    {
        var (_, starter) = Start(new GameStarter { StartType = GameStartType.SinglePlayer, MapName = map, ClassName = className });
        RunUntil(() => starter.Failure != null);
        return starter.Failure;
    }

    private static BasePlayerCharacterEntity? Find(World world)
    {
        using (world.Enter())
            return BasePlayerCharacterController.OwningCharacter;
    }

    private static LanRpgNetworkManager ManagerOf(World world)
    {
        using (world.Enter())
            return (LanRpgNetworkManager)BaseGameNetworkManager.Singleton;
    }

    /// <param name="read">Brings other content than the small one.</param>
    private (World World, GameStarter Starter) Start(GameStarter starter, Action<World>? read = null)
    {
        var world = new World
        {
            Random = new RandomStream(worlds.Count),
            Folder = Path.Combine(Path.GetTempPath(), $"vantrel-test-{Guid.NewGuid():N}"),
        };
        worlds.Add(world);
        if (read == null)
            world.ReadContent(Hamlet.CONTENT);
        else
            read(world);
        using (world.Enter())
        {
            world.ActiveSceneChanged += Prepare;
            starter.Begin("Start");
        }
        return (world, starter);

        void Prepare()
        {
            world.ActiveSceneChanged -= Prepare;
            GameInstance.Singleton.NetworkSetting.maxConnections = 2;
            var manager = ManagerOf(world);
            manager.CacheDiscovery.broadcastPort = discoveryPort;
            var transports = manager.SceneObject.Add<UdpTransportFactory>();
            transports.patience = RealTime.LONGEST_WAIT;
            manager.transportFactory = transports;
        }
    }

    private void RunUntil(Func<bool> isSo) => RealTime.Until(isSo, seconds =>
    {
        foreach (var world in worlds)
            world.Frame(seconds);
    });

    private void Collect(LogLine line)
    {
        // Where nothing may grow or hop at the first try, it is tried again.
        if (line.Kind != LogKind.Info && !line.Text.Contains("pending"))
            complaints.Add(line.Text);
    }
}
