namespace Vantrel.Game.Network;

/// <summary>Where a game is found, and how many may join it.</summary>
public sealed class NetworkSetting : DataAsset
{
    public string networkAddress = "127.0.0.1";
    public int networkPort = 7770;
    public int maxConnections = 4;
}
