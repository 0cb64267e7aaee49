namespace Vantrel.Networking.Objects;

// What objects send at the end of a frame and receive at its beginning.
public sealed partial class NetAssets
{
    private const double ROUND = 0.1;

    /// <summary>A frame that ends this much before a send round is due still runs it.</summary>
    private const double ROUND_TOLERANCE = 0.005;

    private readonly List<NetIdentity> busy = [];
    private readonly List<NetTransform> transforms = [];
    private double nextRound;

    /// <summary>Objects that got new subscribers in this frame.</summary>
    internal List<NetIdentity> Fresh { get; } = [];

    /// <summary>Objects with a delayed despawn.</summary>
    internal List<NetIdentity> Leaving { get; } = [];

    /// <summary>Transforms that are interpolating between received positions.</summary>
    internal List<NetTransform> Interpolating { get; } = [];

    /// <summary>Scratch set for rebuilding an object's subscribers.</summary>
    internal HashSet<NetPlayer> Seeing { get; } = [];

    internal void MarkBusy(NetIdentity identity)
    {
        if (identity.IsBusy)
            return;
        identity.IsBusy = true;
        busy.Add(identity);
    }

    /// <summary>Subscribes a player that has become ready to all spawned objects that accept it.</summary>
    internal void Welcome(NetPlayer player)
    {
        // A copy, since a host's hooks may spawn or despawn objects.
        foreach (var identity in spawned.Values.ToArray())
        {
            if (identity.Assets == this && identity.Accepts(player))
                identity.Subscribe(player);
        }
    }

    /// <param name="notify">False when the player's whole scene is unloaded anyway.</param>
    internal void Dismiss(NetPlayer player, bool notify)
    {
        foreach (var identity in spawned.Values.ToArray())
            identity.Unsubscribe(player, notify);
    }

    internal void Walk()
    {
        for (int i = Interpolating.Count - 1; i >= 0; i--)
        {
            if (!Interpolating[i].Walk())
                Interpolating.RemoveAt(i);
        }
    }

    internal void WriteState()
    {
        for (int i = Leaving.Count - 1; i >= 0; i--)
        {
            if (Leaving[i].LeaveIfDue())
                Leaving.RemoveAt(i);
        }
        foreach (var transform in transforms)
            transform.SendToOwner();
        double now = World.RealTime;
        if (now >= nextRound - ROUND_TOLERANCE)
        {
            nextRound = now < nextRound + ROUND ? nextRound + ROUND : now + ROUND;
            SendRound();
        }
        foreach (var identity in Fresh)
        {
            Write(identity, static identity =>
            {
                identity.Inform();
                return true;
            });
        }
        Fresh.Clear();
    }

    /// <summary>Accepts entries only from an object's ready owner. Those for despawned objects are ignored.</summary>
    internal void ReadFromClient(Peer from, uint tick, EntryKind kind, ByteReader entry)
    {
        if (kind is not (EntryKind.Fields or EntryKind.Call or EntryKind.RepeatedCall or EntryKind.Placement))
            throw new MalformedPacketException($"no client may send entries of kind {kind}");
        if (spawned.TryGetValue(entry.PackedUInt<uint>(), out var identity) && identity.Player is { IsReady: true } player
            && player.Peer == from)
        {
            Read(from, identity, tick, kind, entry);
        }
    }

    internal void ReadFromServer(Peer from, uint tick, EntryKind kind, ByteReader entry)
    {
        uint objectId = entry.PackedUInt<uint>();
        if (kind == EntryKind.Spawn)
            ReadSpawn(from, objectId, tick, entry);
        else if (spawned.TryGetValue(objectId, out var identity))
            Read(from, identity, tick, kind, entry);
    }

    private static void Read(Peer from, NetIdentity identity, uint tick, EntryKind kind, ByteReader entry)
    {
        switch (kind)
        {
            case EntryKind.Fields:
                identity.ReadFields(tick, entry);
                break;
            case EntryKind.List:
                identity.ReadList(entry);
                break;
            case EntryKind.Call or EntryKind.RepeatedCall:
                identity.ReadCall(tick, kind, entry);
                break;
            case EntryKind.Placement:
                identity.NetTransform?.ReadPlacement(from, tick, entry);
                break;
            case EntryKind.Teleport:
                identity.NetTransform?.ReadTeleport(tick, entry);
                break;
            case EntryKind.Owner:
                identity.ChangeOwner(null, entry.Bool());
                break;
            case EntryKind.Leave:
                identity.Exit((LeaveReason)entry.Byte());
                break;
            default:
                throw new MalformedPacketException($"no entries of kind {kind} are known");
        }
    }

    /// <summary>An object whose state can't be written must not block all others.</summary>
    private static bool Write(NetIdentity identity, Func<NetIdentity, bool> write)
    {
        try
        {
            return write(identity);
        }
        catch (Exception fault)
        {
            NetLog.Exception(identity, fault);
            return false;
        }
    }

    private void SendRound()
    {
        int kept = 0;
        for (int i = 0; i < busy.Count; i++)
        {
            var identity = busy[i];
            identity.IsBusy = identity.Assets == this && Write(identity, static identity => identity.SendRound());
            if (identity.IsBusy)
                busy[kept++] = identity;
        }
        busy.RemoveRange(kept, busy.Count - kept);
        foreach (var transform in transforms)
            transform.SendRound();
    }

    private void ReadSpawn(Peer from, uint objectId, uint tick, ByteReader entry)
    {
        int place = entry.PackedUInt<int>();
        if (place > placed.Length)
            throw new MalformedPacketException($"the scene has only {placed.Length} networked objects, not {place}");
        int templateId = place > 0 ? 0 : entry.Int32();
        bool isMine = entry.Bool();
        byte teleportNumber = entry.Byte();
        var (position, rotation) = (entry.Vector3(), entry.Value<Quaternion>());
        if (spawned.TryGetValue(objectId, out var old))
            old.Exit(LeaveReason.OutOfSight);
        NetIdentity identity;
        if (place > 0)
        {
            identity = placed[place - 1];
            if (!identity.SceneObject.IsAlive())
                return;
            (identity.Transform.Position, identity.Transform.Rotation) = (position, rotation);
        }
        else if (templates.TryGetValue(templateId, out var template))
        {
            identity = World.Instantiate(template, position, rotation);
            // Its creation hooks must have run before its state is read.
            identity.SceneObject.SetActive(true);
        }
        else
        {
            from.LogBadInput($"It spawned a template ({templateId}) that isn't registered here.");
            Manager.OnUnknownSpawn();
            return;
        }
        identity.Bind();
        try
        {
            identity.ReadState(tick, entry);
        }
        catch (MalformedPacketException)
        {
            if (!identity.IsSceneObject)
                World.Destroy(identity.SceneObject);
            throw;
        }
        identity.NetTransform?.Begin(teleportNumber, tick);
        identity.Enter(this, objectId, null, isMine);
    }
}
