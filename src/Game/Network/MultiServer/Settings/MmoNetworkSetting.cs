namespace Vantrel.MMO;

/// <summary>A central server that the server list offers.</summary>
public sealed class MmoNetworkSetting : DataAsset
{
    /// <summary>Also the key of its translations.</summary>
    public string title = "Local Server";
    public string networkAddress = "127.0.0.1";
    public int networkPort = 6000;
}
