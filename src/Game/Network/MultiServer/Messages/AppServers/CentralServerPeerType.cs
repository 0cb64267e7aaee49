namespace Vantrel.MMO;

/// <summary>The kinds of app server. The values are sent and the names are hashed: change neither.</summary>
public enum CentralServerPeerType : byte
{
    MapSpawnServer = 0,
    MapServer = 1,
    InstanceMapServer = 2,
    Chat = 3,
}
