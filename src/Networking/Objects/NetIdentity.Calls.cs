namespace Vantrel.Networking.Objects;

// Sending and receiving remote calls. A reliable call is sent after the state that it may read.
public sealed partial class NetIdentity
{
    private readonly List<RepeatedCall> repeatedCalls = [];

    internal ByteWriter BeginCall(NetBehaviour part, RemoteCall call, bool isReliable, out int start)
    {
        if (isReliable)
            Inform();
        var frame = Begin(isReliable ? EntryKind.Call : EntryKind.RepeatedCall, out start);
        frame.Byte(part.Index);
        frame.Byte(call.Id);
        return frame;
    }

    internal void EndCall(NetBehaviour part, RemoteCall call, bool isReliable, int start)
    {
        var audience = call.Mark is ToOwnerAttribute ? Audience.Owner : Audience.All;
        EndCall(part, call, audience, isReliable, start);
    }

    internal void ReadCall(uint tick, EntryKind kind, ByteReader entry)
    {
        byte index = entry.Byte();
        if (index >= behaviours.Length)
            throw new MalformedPacketException($"{this} has no component {index}");
        var part = behaviours[index];
        var call = part.FindCall(entry.Byte(), isFromClient: IsServer);
        bool isRepeated = kind == EntryKind.RepeatedCall;
        if (isRepeated && !FindRepeated(part, call).NewestTick.Admit(tick))
            return;
        var arguments = entry.Rest;
        call.Run(part, entry);
        if (!IsServer || call.Mark is not ToAllAttribute || Assets == null)
            return;
        // The owner has already run it; the others get exactly the bytes that were parsed here.
        var frame = BeginCall(part, call, !isRepeated, out int start);
        frame.Bytes(arguments[..^entry.Remaining]);
        EndCall(part, call, Audience.Others, !isRepeated, start);
    }

    private void EndCall(NetBehaviour part, RemoteCall call, Audience audience, bool isReliable, int start)
    {
        if (isReliable)
            Share(start, audience, isReliable: true);
        else if (FindRepeated(part, call).IsChange(side.Frame.Written[start..], audience))
            Share(start, audience, isReliable: false);
        else
            side.Frame.Rewind(start);
        if (!isReliable)
            Assets!.MarkBusy(this);
    }

    private RepeatedCall FindRepeated(NetBehaviour part, RemoteCall call)
    {
        foreach (var known in repeatedCalls)
        {
            if (known.Part == part && known.Call == call)
                return known;
        }
        var added = new RepeatedCall(part, call);
        repeatedCalls.Add(added);
        return added;
    }

    /// <returns>Whether any call is still repeating.</returns>
    private bool RepeatCalls()
    {
        bool isActive = false;
        foreach (var call in repeatedCalls)
        {
            if (call.NextRound(out bool isLast))
            {
                int start = side.Frame.Length;
                side.Frame.Bytes(call.Entry);
                Share(start, call.Audience, isReliable: isLast);
            }
            isActive |= call.IsActive;
        }
        return isActive;
    }

    /// <summary>
    /// A call made every frame. New arguments are sent at once, unchanged ones ten times a second, and the last ones once
    /// more, reliably, when the calls stop.
    /// </summary>
    private sealed class RepeatedCall(NetBehaviour part, RemoteCall call)
    {
        public NewestTick NewestTick;

        private readonly ByteWriter newest = new();
        private bool isCalled;
        private bool isSent;

        public NetBehaviour Part => part;

        public RemoteCall Call => call;

        public ReadOnlySpan<byte> Entry => newest.Written;

        public Audience Audience { get; private set; }

        public bool IsActive { get; private set; }

        public bool IsChange(ReadOnlySpan<byte> entry, Audience audience)
        {
            isCalled = true;
            if (IsActive && entry.SequenceEqual(newest.Written))
                return false;
            IsActive = isSent = true;
            Audience = audience;
            newest.Clear();
            newest.Bytes(entry);
            return true;
        }

        /// <returns>Whether it has to be sent again.</returns>
        public bool NextRound(out bool isLast)
        {
            bool isDue = IsActive && !isSent;
            isLast = !isCalled;
            IsActive &= isCalled;
            isCalled = isSent = false;
            return isDue;
        }
    }
}
