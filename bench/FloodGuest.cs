using System.Diagnostics;
using Vantrel.Peers;

namespace Vantrel.Bench;

/// <summary>A guest of <see cref="Flood"/>'s host, without a window.</summary>
internal sealed class FloodGuest : IDisposable
{
    private const double FRAME = 0.01;

    private readonly World world = new() { Folder = Directory.CreateTempSubdirectory("vantrel-bench").FullName };
    private readonly LanRpgNetworkManager manager;
    private readonly string name;
    private readonly int port;

    public FloodGuest(string name, int port)
    {
        (this.name, this.port) = (name, port);
        using var entry = world.Enter();
        world.LoadContent(World.FindContentFolder());
        world.Instantiate(world.Asset<GameInstance>("Game")).DoNotLoadHomeScene = true;
        manager = new SceneObject("Network").Add<LanRpgNetworkManager>();
        world.Frame(0); // loads the game data
    }

    public uint ObjectId { get; private set; }

    /// <summary>With which the host's game recognises its own version.</summary>
    public byte[] Greeting => BitConverter.GetBytes(manager.Version!.Value);

    public bool IsConnected => manager.Client.IsConnected;

    private static BasePlayerCharacterEntity? Own => BasePlayerCharacterController.OwningCharacter;

    /// <summary>Returns when its character stands on the host's map.</summary>
    public void Join(IEnumerable<string> bag)
    {
        using var entry = world.Enter();
        var character = MakeCharacter(name);
        character.NonEquipItems = [.. bag.Select(static item => CharacterItem.Create(BaseGameData.MakeDataId(item)))];
        manager.SelectedCharacter = character;
        while (Own == null)
        {
            if (!manager.IsClient)
                manager.StartClient("127.0.0.1", port);
            Play(0.1);
        }
        ObjectId = Own!.ObjectId;
        Play(1);
    }

    /// <summary>Makes the record of a character that needn't be possible, as it is sent on joining.</summary>
    public byte[] ForgeRecord(string owner, Action<PlayerCharacterData> change)
    {
        using var entry = world.Enter();
        var character = MakeCharacter(owner);
        change(character);
        var writer = new ByteWriter();
        character.SerializeCharacterData(writer);
        return writer.Written.ToArray();
    }

    public void Do(Action<BasePlayerCharacterEntity> action)
    {
        using var entry = world.Enter();
        if (Own is { } own)
            action(own);
    }

    /// <summary>Makes a packet of requests, which needn't pass the client's own checks.</summary>
    public ForgedPacket Forge(int count, Action<ForgedPacket, BasePlayerCharacterEntity> add)
    {
        using var entry = world.Enter();
        var packet = new ForgedPacket();
        for (int i = 0; i < count; i++)
            add(packet, Own!);
        return packet;
    }

    public void Send(ForgedPacket packet)
    {
        if (IsConnected)
            packet.Send(manager.Client);
    }

    /// <summary>In real time; one frame at least.</summary>
    public void Play(double seconds)
    {
        var watch = Stopwatch.StartNew();
        do
        {
            Step();
        }
        while (watch.Elapsed.TotalSeconds < seconds);
    }

    /// <summary>Asks the host for something small again and again.</summary>
    /// <returns>The seconds until each answer.</returns>
    public List<double> MeasureAnswers(double seconds)
    {
        using var entry = world.Enter();
        var times = new List<double>();
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalSeconds < seconds;)
        {
            bool isAnswered = false;
            double start = watch.Elapsed.TotalSeconds;
            manager.Client.SendRequest<ResponseCashShopInfoMessage>(
                BaseGameNetworkManager.ReqTypes.CASH_SHOP_INFO, default(EmptyMessage), (_, _) => isAnswered = true);
            while (!isAnswered && IsConnected)
                Step();
            if (!isAnswered)
                throw new InvalidOperationException($"{name} has lost its connection.");
            times.Add(watch.Elapsed.TotalSeconds - start);
        }
        return times;
    }

    public void Dispose()
    {
        world.Dispose();
        Directory.Delete(world.Folder!, recursive: true);
    }

    private static PlayerCharacterData MakeCharacter(string name) =>
        new PlayerCharacterData { Id = $"bench{name}" }.SetNewPlayerCharacterData(
            name, BaseGameData.MakeDataId("Warden"), BaseGameData.MakeDataId("HillWayfarer"));

    private void Step()
    {
        using var entry = world.Enter();
        world.Frame(FRAME);
        Thread.Sleep(TimeSpan.FromSeconds(FRAME));
    }
}
