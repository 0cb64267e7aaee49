namespace Vantrel.Networking.Objects;

// State replication: changes ten times a second, and the full state for new subscribers.
public sealed partial class NetIdentity
{
    private readonly List<SyncElement> changed = [];

    /// <summary>The server or client that the object sends with.</summary>
    private NetSide side = null!;

    /// <summary>In the list of objects that have something to send with the next round.</summary>
    internal bool IsBusy { get; set; }

    /// <summary>Sends the pending changes in this frame instead of in the next of the ten rounds a second.</summary>
    public void SendNow() => SendChanges(isRound: false);

    /// <summary>
    /// Whether a change must be sent to anybody. Subscribers still waiting for the spawn get the full state anyway.
    /// </summary>
    internal bool HasReceivers(SyncElement element)
    {
        if (Assets == null)
            return false;
        if (!IsServer)
            return IsOwnerClient && element.Mode == SyncMode.ClientMulticast;
        return element.Mode == SyncMode.ServerToOwner ? IsOwnerInformed : informed > 0;
    }

    internal void MarkChanged(SyncElement element, bool isByOwner = false)
    {
        if (!HasReceivers(element))
            return;
        element.IsByOwner = isByOwner;
        element.IsFresh = true;
        element.Causer = side.Acting ?? element.Causer;
        if (element.IsWaiting)
            return;
        element.IsWaiting = true;
        changed.Add(element);
        Assets!.MarkBusy(this);
    }

    /// <returns>Whether there will be something to send in the next round too.</returns>
    internal bool SendRound()
    {
        SendChanges(isRound: true);
        return RepeatCalls() | changed.Count > 0;
    }

    /// <param name="isRound">
    /// In a send round, unreliable fields that are still changing may be lost. Outside the rounds all are sent reliably,
    /// since the next entry depends on them.
    /// </param>
    internal void SendChanges(bool isRound)
    {
        if (changed.Count == 0)
            return;
        try
        {
            var readers = default(Audience);
            foreach (var element in changed)
                readers |= ReadersOf(element);
            WriteChanges(readers & Audience.All, isRound);
            WriteChanges(readers & Audience.Owner, isRound);
            WriteChanges(readers & Audience.Others, isRound);
        }
        finally
        {
            // Also after a failed write, or that change would block all later ones.
            ForgetChanges(isRound);
        }
    }

    /// <summary>
    /// Sends changes to the old subscribers, then the spawn to the new ones: in the other order those would apply the
    /// changes twice.
    /// </summary>
    internal void Inform()
    {
        SendChanges(isRound: false);
        if (informed == subscribers.Count)
            return;
        try
        {
            WriteSpawn(Audience.Owner);
            WriteSpawn(Audience.Others);
        }
        finally
        {
            informed = subscribers.Count;
        }
    }

    /// <summary>On a client: reads the initial values, without raising events.</summary>
    internal void ReadState(uint tick, ByteReader entry)
    {
        ForgetTicks();
        while (entry.Remaining > 0)
        {
            var element = ReadElement(entry);
            element.Read(entry);
            element.NewestTick.Admit(tick);
        }
    }

    internal void ReadFields(uint tick, ByteReader entry)
    {
        while (entry.Remaining > 0)
        {
            var element = ReadElement(entry);
            if (element.IsList || IsServer && element.Mode != SyncMode.ClientMulticast)
                throw new MalformedPacketException($"element {element.Index} of {this} can't be written like this");
            bool isStale = !element.NewestTick.Admit(tick);
            // The server relays what the owner wrote. The owner echoes what the server wrote, since an older value of its
            // own may still be in flight.
            if (element.ReadChange(entry, isStale) && element.Mode == SyncMode.ClientMulticast)
                MarkChanged(element, isByOwner: IsServer);
        }
    }

    internal void ReadList(ByteReader entry)
    {
        var element = ReadElement(entry);
        if (!element.IsList || IsServer)
            throw new MalformedPacketException($"element {element.Index} of {this} is no list that can be written");
        element.ReadChange(entry, isStale: false);
    }

    /// <summary>Begins an entry about this object.</summary>
    internal ByteWriter Begin(EntryKind kind, out int start)
    {
        start = side.Begin(kind);
        side.Frame.PackedUInt(ObjectId);
        return side.Frame;
    }

    /// <summary>Ends the entry and sends it to the subscribers that have the spawn; from a client, to the server.</summary>
    internal void Share(int start, Audience audience, bool isReliable)
    {
        var entry = side.End(start);
        if (!IsServer)
            Assets!.Manager.Client.ServerPeer?.Add(entry, isReliable);
        for (int i = 0; i < informed; i++)
        {
            if (audience == Audience.All || subscribers[i] == Player == (audience == Audience.Owner))
                subscribers[i].Peer.Add(entry, isReliable);
        }
    }

    /// <summary>Clears the list of changes, except for unreliable fields that are still changing.</summary>
    private void ForgetChanges(bool isRound)
    {
        int kept = 0;
        for (int i = 0; i < changed.Count; i++)
        {
            var element = changed[i];
            bool isMoving = isRound && !element.IsReliable && element.IsFresh;
            element.IsFresh = false;
            if (isMoving)
            {
                changed[kept++] = element;
                continue;
            }
            element.IsWaiting = false;
            element.Causer = null;
            element.ForgetChange();
        }
        changed.RemoveRange(kept, changed.Count - kept);
    }

    private SyncElement ReadElement(ByteReader entry)
    {
        byte index = entry.Byte();
        return index < elements.Length
            ? elements[index]
            : throw new MalformedPacketException($"{this} has no element {index}");
    }

    /// <summary>What an owner's client writes is for the server, which sees everything.</summary>
    private Audience ReadersOf(SyncElement element) => IsServer ? element.Readers : Audience.All;

    private void WriteChanges(Audience audience, bool isRound)
    {
        if (audience == default)
            return;
        WriteFields(audience, isRound, isReliable: true);
        if (isRound)
            WriteFields(audience, isRound, isReliable: false);
        WriteLists(audience);
    }

    private void WriteFields(Audience audience, bool isRound, bool isReliable)
    {
        int start = -1;
        foreach (var element in changed)
        {
            bool mustArrive = !isRound || element.IsReliable || !element.IsFresh;
            if (element.IsList || mustArrive != isReliable || !ReadersOf(element).HasFlag(audience))
                continue;
            if (start < 0)
                Begin(EntryKind.Fields, out start);
            side.Frame.Byte(element.Index);
            element.IsForOwner = audience == Audience.Owner || !IsServer;
            WriteChange(element);
        }
        if (start >= 0)
            Share(start, audience, isReliable);
    }

    private void WriteLists(Audience audience)
    {
        foreach (var element in changed)
        {
            if (!element.IsList || !ReadersOf(element).HasFlag(audience))
                continue;
            var frame = Begin(EntryKind.List, out int start);
            frame.Byte(element.Index);
            int empty = frame.Length;
            element.IsForOwner = audience == Audience.Owner;
            WriteChange(element);
            if (frame.Length > empty)
                Share(start, audience, isReliable: true);
        }
    }

    private void WriteChange(SyncElement element)
    {
        int start = side.Frame.Length;
        element.WriteChange(side.Frame);
        element.Causer?.Account.AddBytes(side.Frame.Length - start);
    }

    private void WriteSpawn(Audience audience)
    {
        Entry? entry = null;
        for (int i = informed; i < subscribers.Count; i++)
        {
            if (subscribers[i] == Player == (audience == Audience.Owner))
                subscribers[i].Peer.Add(entry ??= WriteSpawnEntry(audience == Audience.Owner), isReliable: true);
        }
    }

    private Entry WriteSpawnEntry(bool isForOwner)
    {
        var frame = Begin(EntryKind.Spawn, out int start);
        frame.PackedUInt((uint)Place);
        if (Place == 0)
            frame.Int32(TemplateId);
        frame.Bool(isForOwner);
        frame.Byte(NetTransform?.TeleportNumber ?? 0);
        frame.Vector3(Transform.Position);
        frame.Value(Transform.Rotation);
        foreach (var element in elements)
        {
            if (element.Mode == SyncMode.ServerToOwner && !isForOwner)
                continue;
            frame.Byte(element.Index);
            element.IsForOwner = isForOwner;
            element.Write(frame);
        }
        return side.End(start);
    }

    /// <summary>Resets the tick filters, after a change of sender or a respawn.</summary>
    private void ForgetTicks()
    {
        foreach (var element in elements)
            element.NewestTick.Forget();
        repeatedCalls.Clear();
        NetTransform?.ForgetTicks();
    }
}
