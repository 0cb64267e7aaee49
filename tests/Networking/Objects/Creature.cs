namespace Vantrel.Networking.Tests.Objects;

/// <summary>An object with one field or list of each kind. Its owner sees more of it than others.</summary>
public class Creature : NetBehaviour
{
    public const string CONTENT = """
        <content>
          <template name="Wolf"><Creature/><NetTransform/></template>
        </content>
        """;

    public readonly SyncField<int> Health = new(10);
    public readonly SyncField<string> Title = new("");
    public readonly SyncField<float> Speed = new() { Reliable = false };
    public readonly SyncField<int> Gold = new() { Mode = SyncMode.ServerToOwner };
    public readonly SyncField<int> Target = new() { Mode = SyncMode.ClientMulticast };
    public readonly SyncField<Vector3> Aim = new() { Mode = SyncMode.ClientMulticast, Reliable = false };
    public readonly SyncList<int> Buffs = new();
    public readonly SyncList<Thing> Worn = new();
    public readonly SyncList<Thing> Bag = new() { Mode = SyncMode.ServerToOwner };

    /// <summary>What happened to this copy, in order.</summary>
    public readonly List<string> Diary = [];

    /// <summary>Connections that don't see it.</summary>
    public readonly HashSet<long> Blind = [];

    /// <summary>As its owner or as somebody else sees it.</summary>
    public string Describe(bool asOwner)
    {
        string own = asOwner ? $" gold {Gold.Value} bag {string.Join(' ', Bag.Select(thing => thing.Describe(true)))}" : "";
        return $"{Health.Value} {Title.Value} speed {Speed.Value} target {Target.Value} aim {Aim.Value} "
            + $"buffs {string.Join(' ', Buffs)} worn {string.Join(' ', Worn.Select(thing => thing.Describe(asOwner)))}{own} "
            + $"at {Transform.Position} {MathF.Round(Transform.Forward.X, 2)}";
    }

    protected internal override void OnSetup()
    {
        Diary.Add("set up");
        Health.Changed -= OnHealthChanged;
        Health.Changed += OnHealthChanged;
        Buffs.Changed -= OnBuffsChanged;
        Buffs.Changed += OnBuffsChanged;
    }

    protected internal override void OnSetOwnerClient() => Diary.Add(IsOwnerClient ? "mine" : "not mine");

    protected override void OnBegin() => Diary.Add("begin");

    protected internal override void OnNetworkDestroy(LeaveReason reason) => Diary.Add(reason.ToString());

    protected internal override bool ShouldAddSubscriber(NetPlayer player) => !Blind.Contains(player.ConnectionId);

    protected internal override bool OnRebuildSubscribers(HashSet<NetPlayer> subscribers, bool initialize)
    {
        if (Blind.Count == 0)
            return false;
        subscribers.UnionWith(SceneObject.World.FindAll<NetGameManager>()[0].Players.Where(ShouldAddSubscriber));
        return true;
    }

    protected internal override void OnServerSubscribingAdded() => Diary.Add("shown to host");

    protected internal override void OnServerSubscribingRemoved() => Diary.Add("hidden from host");

    private void OnHealthChanged(bool isInitial, int health) => Diary.Add($"{(isInitial ? "first " : "")}health {health}");

    private void OnBuffsChanged(SyncListOperation operation, int index) => Diary.Add($"buffs {operation} {index}");
}

/// <summary>Others see the kind, the owner also how worn it is.</summary>
public class Thing : ElementSerializable
{
    public int Kind;
    public int Wear;

    public string Describe(bool asOwner) => asOwner ? $"{Kind}/{Wear}" : $"{Kind}";

    public void Serialize(ByteWriter writer, SyncElement? element)
    {
        bool isFull = element is not { IsForOwner: false };
        writer.Bool(isFull);
        writer.PackedInt(Kind);
        if (isFull)
            writer.PackedInt(Wear);
    }

    public void Deserialize(ByteReader reader, SyncElement? element)
    {
        bool isFull = reader.Bool();
        Kind = reader.PackedInt<int>();
        if (isFull)
            Wear = reader.PackedInt<int>();
    }
}
