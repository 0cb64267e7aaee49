using System.Diagnostics;
using System.Net;

namespace Vantrel.Networking.Messages;

/// <summary>
/// Decides when a server handles what its clients send, since each may ask for any amount of work. Entries are handled as
/// they arrive, until the frame's time for them is used up. The others wait, in order, and those who have asked for the
/// least come first. Who has asked for much gets only a part of each frame, however many they are. Who leaves too much
/// waiting is disconnected.
/// </summary>
internal sealed class Turns(NetServer server)
{
    // In seconds. Of a frame's length a sixth each goes to entries as they arrive, to others of the same clients, and to
    // those of clients who have asked for much.
    private const double SHORTEST_SHARE = 0.003;
    private const double LONGEST_SHARE = 0.016;

    /// <summary>After this long another connection may be due.</summary>
    private const double TURN = 0.001;

    /// <summary>Unpaid work that counts as much: some hundred times what a player's requests take in a second.</summary>
    private const double MUCH_WORK = 0.05;

    /// <summary>How long the last entries of an ended connection may take.</summary>
    private const double LONGEST_END = 5;

    /// <summary>What seems to take longer is checked by the processor's time: the machine may have stood still.</summary>
    private const double LONG_WORK = 0.02;

    /// <summary>Seconds that nobody has to wait before joining again: those that pay back some ordinary joins.</summary>
    private const double FREE_WAIT = 0.5;

    /// <summary>Others may share the address, so nobody is kept out for longer.</summary>
    private const double LONGEST_WAIT = 5;

    private readonly List<Peer> waiting = [];

    /// <summary>
    /// By address, the real time at which the work for its ended connections is paid back. Who joins again has a new one.
    /// </summary>
    private readonly Dictionary<IPAddress, double> paidBack = [];

    private double frameStart;
    private double processorStart;
    private double share;

    /// <summary>What is left for entries that arrive.</summary>
    private double left;

    /// <summary>
    /// What is left for clients who have asked for much. One entry can take more than a frame's share; the next frames then
    /// have less.
    /// </summary>
    private double leftForMuch;

    /// <summary>Seconds by which work is measured. Tests that need the same run each time stop it.</summary>
    public Func<double> Clock { get; set; } = static () => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    /// <summary>Seconds that all threads of this process have worked. Slow to read.</summary>
    public Func<double> ProcessorClock { get; set; } = static () => Environment.CpuUsage.TotalTime.TotalSeconds;

    /// <summary>The connection for which the server is working right now.</summary>
    public Peer? Acting { get; private set; }

    private double Now => server.Now;

    public void BeginFrame()
    {
        double now = Clock();
        share = Math.Clamp((now - frameStart) / 6, SHORTEST_SHARE, LONGEST_SHARE);
        (frameStart, left, leftForMuch) = (now, share, share + Math.Min(leftForMuch, 0));
        processorStart = ProcessorClock();
    }

    public void Receive(Peer from, ByteReader packet)
    {
        if (!from.IsOpen)
            return;
        var account = from.Account;
        uint tick = server.BeginPacket(from, packet);
        if (left > 0 && !account.IsWaiting && packet.Remaining > 0 && account.MayAsk(Now) && account.Work < MUCH_WORK)
            left -= Handle(from, tick, packet, left);
        if (packet.Remaining == 0 || !from.IsOpen)
            return;
        if (!account.IsWaiting)
            waiting.Add(from);
        if (account.TryAdd(tick, packet))
            return;
        NetLog.Warning(from, "Dropped: it asks for more than its share of the server's work.");
        Forget(from);
        from.Drop();
    }

    /// <summary>True when the connection's end has to wait until its last entries are handled.</summary>
    public bool PutOffEnd(Peer ended, DisconnectInfo info)
    {
        if (!ended.Account.IsWaiting || !ended.IsOpen)
        {
            Forget(ended);
            return false;
        }
        (ended.Account.End, ended.Account.EndDue) = (info, Now + LONGEST_END);
        return true;
    }

    /// <summary>Handles what waits, until the frame's share is used up.</summary>
    public void ServeWaiting()
    {
        left = share;
        while (FindNext() is { } next)
        {
            var account = next.Account;
            ref double budget = ref (account.Work < MUCH_WORK ? ref left : ref leftForMuch);
            if (budget <= 0)
                break;
            var (tick, packet, _) = account.First;
            budget -= Handle(next, tick, packet, Math.Min(budget, TURN));
            if (packet.Remaining == 0 && account.IsWaiting)
                account.RemoveFirst();
            if (!account.IsWaiting || !next.IsOpen)
                Finish(next);
        }
        for (int i = waiting.Count - 1; i >= 0 && i < waiting.Count; i--)
        {
            if (waiting[i].Account is { End: not null } account && (account.EndDue <= Now || !waiting[i].IsOpen))
                Finish(waiting[i]);
        }
    }

    /// <summary>Runs something that earlier entries of the connection have led to, at its cost.</summary>
    public void RunFor(Peer peer, Action work)
    {
        var (start, sent, outer) = (Clock(), server.Written, Acting);
        Acting = peer;
        try
        {
            work();
        }
        finally
        {
            Acting = outer;
            peer.Account.AddBytes(server.Written - sent);
            peer.Account.AddWork(WithoutStandstill(Clock() - start));
        }
    }

    /// <summary>
    /// False while it, or ended connections from the same address, have cost too much. Those may go on for ever, so who has
    /// waited long enough himself is let in.
    /// </summary>
    public bool MayJoin(Peer peer)
    {
        peer.Account.JoinDue ??= Now + LONGEST_WAIT;
        return peer.Account.MayAsk(Now)
            && (peer.Account.JoinDue <= Now || paidBack.GetValueOrDefault(peer.Connection.Address) <= Now + FREE_WAIT);
    }

    /// <summary>The connection has ended, and its address answers for what it has cost.</summary>
    public void Leave(Peer peer)
    {
        foreach (var (address, time) in paidBack)
        {
            if (time <= Now)
                paidBack.Remove(address);
        }
        double wait = peer.Account.PaidBack - Now;
        if (wait <= 0)
            return;
        double start = paidBack.GetValueOrDefault(peer.Connection.Address, Now);
        paidBack[peer.Connection.Address] = Math.Min(start + wait, Now + LONGEST_WAIT);
    }

    public void Clear()
    {
        foreach (var peer in waiting)
            peer.Account.Clear();
        waiting.Clear();
        paidBack.Clear();
    }

    private void Forget(Peer peer)
    {
        peer.Account.Clear();
        waiting.Remove(peer);
    }

    /// <summary>Nothing of it waits any more, so its end may be due.</summary>
    private void Finish(Peer peer)
    {
        var end = peer.Account.End;
        Forget(peer);
        if (end != null)
            server.Remove(peer, end.Value);
    }

    private Peer? FindNext()
    {
        Peer? next = null;
        foreach (var peer in waiting)
        {
            if (peer.IsOpen && peer.Account.MayAsk(Now) && (next == null || peer.Account.Work < next.Account.Work))
                next = peer;
        }
        return next;
    }

    /// <summary>Handles at least one entry, and more while there is time.</summary>
    /// <returns>The seconds that it took.</returns>
    private double Handle(Peer from, uint tick, ByteReader packet, double seconds)
    {
        double start = Clock();
        double used;
        Acting = from;
        do
        {
            long sent = server.Written;
            server.HandleNext(from, tick, packet);
            from.Account.AddBytes(server.Written - sent);
            used = Clock() - start;
        }
        while (packet.Remaining > 0 && from.IsOpen && used < seconds && from.Account.MayAsk(Now));
        Acting = null;
        used = WithoutStandstill(used);
        from.Account.AddWork(used);
        return used;
    }

    private double WithoutStandstill(double seconds) =>
        seconds < LONG_WORK ? seconds : Math.Min(seconds, Math.Max(LONG_WORK, ProcessorClock() - processorStart));
}
