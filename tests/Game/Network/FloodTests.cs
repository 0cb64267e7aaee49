using System.Reflection;
using static Vantrel.Game.Network.BaseGameNetworkManager;

namespace Vantrel.Game.Tests.Network;

/// <summary>The game's own content on a small map. Bob has a full bag and stands among many drops, Cid beside him.</summary>
public class FloodTests
{
    private const string YARD = """
        <content>
          <scene name="Yard">
            <object name="Ground">
              <Terrain size="120 20 120"><shape><TerrainWaves height="4" width="40"/></shape></Terrain><TerrainCollider/>
            </object>
            <object name="Ways" position="60 10 60"><NavigationMesh size="110 30 110"/></object>
          </scene>
          <MapInfo name="Yard" scene="Yard" startPosition="60 10 60"/>
          <template name="Trader"><NpcEntity graph="Trade"/><SphereCollider isTrigger="true"/></template>
          <NpcDialogGraph name="Trade"><nodes><NpcDialog name="Wares" type="Shop"/></nodes></NpcDialogGraph>
        </content>
        """;

    private const int STACKS = 1400;
    private const int DROPS = 500;
    private const int CALLS = 2000;

    private const int PACKETS = 8;

    /// <summary>
    /// In seconds of processor time, whatever else the machine does. If the server did all at once, some of it would take
    /// many times as long.
    /// </summary>
    private const double HANG = 3;

    private static readonly string[] Names = ["Ann", "Bob", "Cid"];

    private readonly Random random = new(1);
    private PeerGroup<LanManager> game = null!;
    private BaseItem[] items = [];
    private int joined;

    private PeerWorld<LanManager> Host => game.Server;

    private BasePlayerCharacterEntity Bob => Find("Bob");

    [SetUp]
    public void Begin()
    {
        joined = 0;
        game = new PeerGroup<LanManager>(clients: 2, isHost: true, prepare: Prepare) { FrameSeconds = 1 / 30.0 };
        game.Until(() => Host.Manager.GetPlayerCharacters().Count == Names.Length, "all play");
        game.Run(2); // until they stand on the ground
        items = Host.Do(static () => GameInstance.Items.Values.ToArray());
        Host.MeasuresWork = true;
    }

    [TearDown]
    public void End() => game.Dispose();

    [Test]
    public void NobodyWaitsForAnothersRequests()
    {
        Host.Do(() =>
        {
            for (int i = 0; i < DROPS; i++)
                ItemDropEntity.DropItem(Bob, CharacterItem.Create(items[0], 1, 1), []);
        });
        game.Run(1);
        var flooder = game.Clients[0];
        // It only sends.
        flooder.Manager.IsEnabled = false;
        var delayed = new List<string>();
        foreach (var (name, add) in FindRequests())
        {
            Host.Do(() => Restore(isTrading: name.Contains("SetDealing")));
            var packet = new ForgedPacket();
            for (int i = 0; i < CALLS; i++)
                add(packet);
            for (int i = 0; i < PACKETS; i++)
                packet.Send(flooder.Manager.Client);
            var start = Environment.CpuUsage.TotalTime;
            int frames = CountFramesToAnAnswer();
            double seconds = (Environment.CpuUsage.TotalTime - start).TotalSeconds;
            if (frames > 3 || seconds > HANG)
                delayed.Add($"{name}: {frames} frames, {seconds:N1} s");
            Host.DropWaiting();
            Rest();
        }
        Assert.That(delayed, Is.Empty);
        Assert.That(Find("Cid").IsAlive());
    }

    /// <summary>
    /// His connection stands still while he walks about at a trader's, and all that he did arrives at once, last the sale of
    /// his whole bag.
    /// </summary>
    [Test]
    public void AnHonestGuestNoticesNothing()
    {
        const double standstill = 4;
        var (guest, bob) = (game.Clients[0], Bob);
        Host.Do(() => Restore(isTrading: false));
        var trader = Host.Spawn<NpcEntity>("Trader", set: npc => npc.Transform.Position = bob.Transform.Position);
        game.Run(1);
        var own = Hamlet.OwnOf(guest)!;
        short[] all = [.. Enumerable.Range(0, bob.NonEquipItems.Count).Select(static index => (short)index)];
        guest.Do(() => own.CallServerNpcActivate(trader.ObjectId));
        for (double end = game.Network.Now + standstill; game.Network.Now < end - game.FrameSeconds;)
        {
            game.Network.Delay = end - game.Network.Now;
            guest.Do(() =>
            {
                own.KeyMovement(Vector3.UnitX, MovementState.Forward);
                own.CallServerAttack(isLeftHand: false);
                own.CallServerPickupNearbyItems();
            });
            game.Run(game.FrameSeconds);
        }
        guest.Do(() => own.CallServerSellItems(all));
        game.Network.Delay = 0;
        int gold = bob.Gold;
        game.Run(1);
        Assert.That(bob.NonEquipItems.Count(static item => !item.IsEmptySlot()), Is.Zero);
        Assert.That(bob.Gold, Is.GreaterThan(gold));
        Assert.That(own.Gold, Is.EqualTo(bob.Gold));
    }

    /// <summary>All that a client may ask of this server, by name, with how to add one such entry to a packet.</summary>
    private IEnumerable<(string Name, Action<ForgedPacket> Add)> FindRequests()
    {
        var found = new List<(string, Action<ForgedPacket>)>();
        var known = new HashSet<string>();
        // Bob's body first, then templates with further components, such as vehicles and other ways to move.
        var templates = Host.World.Assets<BaseGameEntity>()
            .Where(static template => template is not BaseMonsterCharacterEntity { CharacterDatabase: null });
        AddCalls(Bob);
        foreach (var template in templates)
        {
            if (PartsOf(template).SelectMany(CallsOf).Any(call => !known.Contains(NameOf(call))))
                AddCalls(Host.Spawn<BaseGameEntity>(template.SceneObject.Name, Bob.ConnectionId));
        }
        var all = typeof(BaseGameEntity).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(NetBehaviour)))
            .SelectMany(ForgedPacket.CallsOf).Select(NameOf);
        Assert.That(all.Except(known), Is.Empty, "no template has these calls");

        var (messages, requests) = ForgedPacket.HandledBy(Host.Manager.Server);
        found.AddRange(messages.Select(id => ($"message {id}", (Action<ForgedPacket>)(packet =>
            packet.AddMessage(id, writer => WriteMessage(id, writer))))));
        found.AddRange(requests.Select(type => ($"request {type}", (Action<ForgedPacket>)(packet =>
            packet.AddRequest(type, WriteTexts)))));
        return found;

        void AddCalls(BaseGameEntity entity)
        {
            foreach (var part in PartsOf(entity))
            {
                foreach (var call in CallsOf(part).Where(call => known.Add(NameOf(call))))
                {
                    found.Add((NameOf(call), packet => packet.AddCall(
                        part, call, call.GetParameters().Select(parameter => Pick(parameter.ParameterType)))));
                }
            }
        }
    }

    private static IEnumerable<NetBehaviour> PartsOf(BaseGameEntity entity) =>
        entity.SceneObject.GetAllInChildren<NetBehaviour>(includeInactive: true);

    private static IEnumerable<MethodInfo> CallsOf(NetBehaviour part) => ForgedPacket.CallsOf(part.GetType());

    private static string NameOf(MethodInfo call) => $"{call.DeclaringType!.Name}.{call.Name}";

    private static void WriteTexts(ByteWriter writer)
    {
        for (int i = 0; i < 4; i++)
            writer.Text("Cid");
    }

    private static void WriteMessage(ushort id, ByteWriter writer)
    {
        if (id == MsgTypes.CHAT)
            writer.Byte((byte)ChatChannel.Global);
        WriteTexts(writer);
    }

    /// <summary>Plausible values, since many requests cost most when they succeed.</summary>
    private object Pick(Type type) =>
        type == typeof(bool) ? random.Next(2) == 0
        : type == typeof(byte) ? (byte)random.Next(3)
        : type == typeof(short) ? (short)(random.Next(2) == 0 ? 1 : random.Next(STACKS))
        : type == typeof(int) ? items[random.Next(items.Length)].DataId
        : type == typeof(uint) ? (uint)random.Next((int)Bob.ObjectId - 3, (int)Bob.ObjectId + DROPS)
        : type == typeof(string) ? "id-Cid"
        : type == typeof(short[]) ? Enumerable.Range(0, 100).Select(static i => (short)i).ToArray()
        : type == typeof(Vector3) ? Bob.Transform.Position + new Vector3(random.Next(-20, 20), 0, random.Next(-20, 20))
        : type == typeof(Quaternion) ? Quaternion.Identity
        : type.IsEnum ? Enum.ToObject(type, (byte)random.Next(3))
        : Activator.CreateInstance(type)!;

    private void Restore(bool isTrading)
    {
        if (Bob.DealingState != DealingState.None)
            Bob.CallServerCancelDealing();
        Bob.CurrentHp = 100;
        for (int i = Bob.NonEquipItems.Count; i < STACKS; i++)
            Bob.NonEquipItems.Add(CharacterItem.Create(items[i % items.Length], 1, 1));
        if (!isTrading)
            return;
        Bob.CallServerSendDealingRequest(Find("Cid").ObjectId);
        Find("Cid").CallServerAcceptDealingRequest();
    }

    private int CountFramesToAnAnswer()
    {
        bool isAnswered = false;
        var guest = game.Clients[1];
        guest.Do(() => guest.Manager.Client.SendRequest<EmptyMessage>(
            ReqTypes.CASH_SHOP_INFO, default(EmptyMessage), (code, _) => isAnswered = code == AckResponseCode.Success));
        int frames = 0;
        for (; !isAnswered && frames < 100; frames++)
            game.Run(game.FrameSeconds);
        return frames;
    }

    /// <summary>So long that nobody owes anything.</summary>
    private void Rest()
    {
        double frame = game.FrameSeconds;
        game.FrameSeconds = 60;
        game.Run(60);
        game.FrameSeconds = frame;
    }

    private BasePlayerCharacterEntity Find(string name)
    {
        Assert.That(Host.Manager.TryGetPlayerCharacterByName(name, out var character), $"{name} isn't here.");
        return character!;
    }

    private void Prepare(PeerWorld<LanManager> peer)
    {
        peer.World.LoadContent(World.FindContentFolder());
        peer.World.ReadContent(YARD);
        peer.World.Instantiate(peer.World.Asset<GameInstance>("Game")).DoNotLoadHomeScene = true;
        peer.World.Frame(0); // loads the game data
        GameInstance.AddMapInfos([peer.World.Asset<MapInfo>("Yard")]);
        foreach (var template in peer.World.Assets<BaseGameEntity>())
            peer.Manager.Assets.Register(template.Identity);
        string name = Names[joined++];
        peer.Manager.SelectedCharacter = new PlayerCharacterData { Id = $"id-{name}" }.SetNewPlayerCharacterData(
            name, BaseGameData.MakeDataId("Warden"), BaseGameData.MakeDataId("HillWayfarer"));
        GameInstance.AddMapInfos([peer.World.Asset<MapInfo>("Yard")]);
        peer.Manager.SetMapInfo("Yard");
        peer.Manager.onlineScene = "Yard";
    }
}
