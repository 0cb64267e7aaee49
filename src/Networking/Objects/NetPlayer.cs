namespace Vantrel.Networking.Objects;

/// <summary>One connection that plays, as the server knows it.</summary>
public sealed class NetPlayer
{
    internal NetPlayer(Peer peer, bool isLocal)
    {
        Peer = peer;
        IsLocal = isLocal;
    }

    public long ConnectionId => Peer.Id;

    /// <summary>Its scene has loaded and the game let it in: it sees objects, and its calls count.</summary>
    public bool IsReady { get; internal set; }

    /// <summary>What it owns, in the order of spawning.</summary>
    public IReadOnlyList<NetIdentity> Objects => ObjectList;

    internal List<NetIdentity> ObjectList { get; } = [];

    internal Peer Peer { get; }

    /// <summary>The host's own: it shares the server's objects, so nothing about them is sent to it.</summary>
    public bool IsLocal { get; }

    /// <summary>Real time by which its client has to say that it is ready.</summary>
    internal double ReadyDeadline { get; set; }

    /// <summary>Said by a client whose scene came in before the server's own.</summary>
    internal ByteReader? EarlyReadyData { get; set; }
}
