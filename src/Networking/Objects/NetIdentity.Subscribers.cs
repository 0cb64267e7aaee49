namespace Vantrel.Networking.Objects;

// The players that see the object. Server only.
public sealed partial class NetIdentity
{
    /// <summary>Without the host's own player. Those that have the spawn come first, then those waiting for it.</summary>
    private readonly List<NetPlayer> subscribers = [];
    private int informed;
    private bool isSeenByHost;

    /// <summary>Includes a host's own player. Objects without subscribers can skip their AI.</summary>
    public int SubscriberCount => subscribers.Count + (isSeenByHost ? 1 : 0);

    /// <summary>Whether other processes know the object, or will with the next call.</summary>
    internal bool HasGuests => subscribers.Count > 0;

    private bool IsOwnerInformed =>
        Player != null && subscribers.IndexOf(Player) is var index && index >= 0 && index < informed;

    /// <summary>Rebuilds the set of subscribers.</summary>
    public void Rebuild() => Rebuild(initialize: false);

    internal void Rebuild(bool initialize)
    {
        if (!IsServer || Assets == null)
            return;
        var seeing = Assets.Seeing;
        seeing.Clear();
        bool isChosen = false;
        try
        {
            foreach (var part in behaviours)
                isChosen |= part.OnRebuildSubscribers(seeing, initialize);
        }
        catch (Exception fault)
        {
            NetLog.Exception(this, fault);
        }
        if (!isChosen)
        {
            foreach (var player in Assets.Manager.PlayerList)
                seeing.Add(player);
        }
        if (Player != null)
            seeing.Add(Player);
        seeing.RemoveWhere(static player => !player.IsReady);
        for (int i = subscribers.Count - 1; i >= 0; i--)
        {
            if (!seeing.Remove(subscribers[i]))
                Unsubscribe(subscribers[i]);
        }
        bool isSeen = false;
        foreach (var player in seeing)
        {
            if (player.IsLocal)
                isSeen = true;
            else
                Subscribe(player);
        }
        if (isSeen != isSeenByHost || initialize && IsClient)
            ShowToHost(isSeen);
    }

    /// <summary>Whether a player that has just become ready sees this object.</summary>
    internal bool Accepts(NetPlayer player)
    {
        if (player == Player)
            return true;
        try
        {
            foreach (var part in behaviours)
            {
                if (!part.ShouldAddSubscriber(player))
                    return false;
            }
        }
        catch (Exception fault)
        {
            NetLog.Exception(this, fault);
        }
        return true;
    }

    internal void Subscribe(NetPlayer player)
    {
        if (player.IsLocal)
        {
            if (!isSeenByHost)
                ShowToHost(true);
        }
        else if (!subscribers.Contains(player))
        {
            if (informed == subscribers.Count)
                Assets!.Fresh.Add(this);
            subscribers.Add(player);
        }
    }

    /// <param name="notify">False when the player's whole scene is unloaded anyway.</param>
    internal void Unsubscribe(NetPlayer player, bool notify = true)
    {
        if (player.IsLocal)
        {
            if (isSeenByHost)
                ShowToHost(false);
            return;
        }
        int index = subscribers.IndexOf(player);
        if (index < 0)
            return;
        subscribers.RemoveAt(index);
        if (index >= informed)
            return;
        informed--;
        if (!notify)
            return;
        var frame = Begin(EntryKind.Leave, out int start);
        frame.Byte((byte)LeaveReason.OutOfSight);
        player.Peer.Add(side.End(start), isReliable: true);
    }

    private void ShowToHost(bool isSeen)
    {
        isSeenByHost = isSeen;
        if (isSeen)
            ForAll(static part => part.OnServerSubscribingAdded());
        else
            ForAll(static part => part.OnServerSubscribingRemoved());
    }

    private void WriteLeave()
    {
        var frame = Begin(EntryKind.Leave, out int start);
        frame.Byte((byte)LeaveReason.Requested);
        Share(start, Audience.All, isReliable: true);
    }

    private void ForgetSubscribers()
    {
        subscribers.Clear();
        informed = 0;
        isSeenByHost = false;
    }
}
