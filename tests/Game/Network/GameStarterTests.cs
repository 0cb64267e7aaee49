namespace Vantrel.Game.Tests.Network;

/// <summary>Starts whole games as the program does, with real sockets.</summary>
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
        worlds.ForEach(world => world.Dispose());
        foreach (var world in worlds.Where(world => Directory.Exists(world.Folder)))
            Directory.Delete(world.Folder!, recursive: true);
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
        var (crowded, second) = Start(new GameStarter { StartType = GameStartType.Host, Port = port });
        crowded.ReadContent("""
            <content>
              <template name="Dialogs">
                <UISceneGlobal uiMessageDialog="#Message"/>
                <object name="Message" active="false">
                  <UIMessageDialog uiTextDescription="#Message/Text"/>
                  <object name="Text"><Text/><TextWrapper/></object>
                </object>
              </template>
            </content>
            """);
        UIMessageDialog dialog;
        using (crowded.Enter())
            dialog = crowded.Instantiate(crowded.Asset<UISceneGlobal>("Dialogs")).uiMessageDialog!;
        RunUntil(() => second.Failure != null);
        Assert.That(second.Failure, Does.Contain($"Port {port} is taken"));
        Assert.That(dialog.Description, Does.Contain($"Port {port} is taken"), "in the menus");
    }

    [TestCase("Moon", null, ExpectedResult = "There is no map \"Moon\". Known: Moor, Fen.")]
    [TestCase(null, "Baker", ExpectedResult = "There is no class \"Baker\". Known: Warden.")]
    public string? AnUnknownMapOrClassIsReported(string? map, string? className)
    {
        var (_, starter) =
            Start(new GameStarter { StartType = GameStartType.SinglePlayer, MapName = map, ClassName = className });
        RunUntil(() => starter.Failure != null);
        return starter.Failure;
    }

    [Test]
    public void TwoProgramsShareAFolderButNoCharacter()
    {
        var (first, _) = Start(new GameStarter { StartType = GameStartType.SinglePlayer, CharacterName = "Ann" });
        RunUntil(() => Find(first) != null);
        var (_, twin) = Start(new GameStarter { StartType = GameStartType.SinglePlayer }, folder: first.Folder);
        RunUntil(() => twin.Failure != null);
        Assert.That(twin.Failure, Does.StartWith("Ann is in play in another running game."));
        var (other, _) =
            Start(new GameStarter { StartType = GameStartType.SinglePlayer, CharacterName = "Bob" }, folder: first.Folder);
        RunUntil(() => Find(other) != null);

        // The other program listed Ann before her gold changed and the clock was put back.
        var listed = new PlayerCharacterData();
        using (first.Enter())
        {
            // A backup, which comes before Ann's own file.
            string own = $"{Find(first)!.Id}.sav";
            first.Files.ReplaceFile("- backup.sav", first.Files.Read(own));
            Find(first)!.CloneTo(listed).LastUpdate = int.MaxValue;
            Find(first)!.Gold = 77;
            ManagerOf(first).StopHost();
        }
        using (other.Enter())
        {
            ManagerOf(other).StopHost();
            ManagerOf(other).SelectedCharacter = listed;
            Assert.That(ManagerOf(other).StartGame(), Is.True);
        }
        RunUntil(() => Find(other)?.CharacterName == "Ann");
        Assert.That(Find(other)!.Gold, Is.EqualTo(77));
    }

    [Test]
    public void ASaveThatCantBeSentEndsTheStartWithItsReason()
    {
        var (world, starter) = Start(new GameStarter { StartType = GameStartType.SinglePlayer });
        using (world.Enter())
        {
            new PlayerCharacterData
            {
                Id = "far",
                DataId = BaseGameData.MakeDataId("Warden"),
                EntityId = BaseGameData.MakeDataId("Body"),
                CurrentPosition = new Vector3(2e6f, 0, 0),
            }.SavePersistentCharacterData();
        }
        RunUntil(() => starter.Failure != null);
        Assert.That(starter.Failure, Does.StartWith("This character's save can't be played"));
    }

    [Test]
    public void ANewCharacterThatCantBeSavedEndsTheStart()
    {
        var (world, starter) = Start(new GameStarter { StartType = GameStartType.SinglePlayer });
        File.WriteAllText(world.Folder!, "a file where the folder belongs");
        RunUntil(() => starter.Failure != null);
        File.Delete(world.Folder!);
        Assert.That(starter.Failure, Does.StartWith("Saves can't be kept in"));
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

    /// <param name="read">Loads content in place of the small fixture.</param>
    private (World World, GameStarter Starter) Start(GameStarter starter, Action<World>? read = null, string? folder = null)
    {
        var world = new World
        {
            Random = new RandomStream(worlds.Count),
            Folder = folder ?? Path.Combine(Path.GetTempPath(), $"vantrel-test-{Guid.NewGuid():N}"),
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
            manager.CacheDiscovery.Targets = [System.Net.IPAddress.Loopback];
            manager.secondsToAskAgain = 0;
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
        // A spawn that finds no place is retried, so its "pending" warning is no fault.
        if (line.Kind != LogKind.Info && !line.Text.Contains("pending"))
            complaints.Add(line.Text);
    }
}
