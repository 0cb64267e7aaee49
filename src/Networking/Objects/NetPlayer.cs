namespace Vantrel.Networking.Objects;

/// <summary>The server's record of a connected player.</summary>
public sealed class NetPlayer
{
    internal NetPlayer(Peer peer, bool isLocal)
    {
        Peer = peer;
        IsLocal = isLocal;
    }

    public long ConnectionId => Peer.Id;

    /// <summary>
    /// Its scene has loaded and the game has admitted it: it receives objects, and its calls are accepted.
    /// </summary>
    public bool IsReady { get; internal set; }

    /// <summary>What it owns, in the order of spawning.</summary>
    public IReadOnlyList<NetIdentity> Objects => ObjectList;

    internal List<NetIdentity> ObjectList { get; } = [];

    internal Peer Peer { get; }

    /// <summary>The host's own: it shares the server's objects, so nothing about them is sent to it.</summary>
    public bool IsLocal { get; }

    /// <summary>The real time by which its client must report ready.</summary>
    internal double ReadyDeadline { get; set; }

    /// <summary>What its client has sent on reporting ready, until it is let in.</summary>
    internal ByteReader? ReadyData { get; set; }
}
