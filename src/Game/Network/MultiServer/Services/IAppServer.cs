namespace Vantrel.MMO;

/// <summary>A server that registers with the central server: a map server, a map-spawn service or the chat relay.</summary>
public interface IAppServer
{
    string CentralNetworkAddress { get; }

    int CentralNetworkPort { get; }

    /// <summary>Under which others reach this server.</summary>
    string AppAddress { get; }

    int AppPort { get; }

    /// <summary>What it serves: a map id, an instance id, or empty.</summary>
    string AppExtra { get; }

    CentralServerPeerType PeerType { get; }
}
