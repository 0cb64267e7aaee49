namespace Vantrel.MMO;

/// <summary>An app server's entry in the central server's directory.</summary>
public struct CentralServerPeerInfo : NetSerializable
{
    /// <summary>The central server's id of the connection. It isn't sent.</summary>
    public long connectionId;
    public CentralServerPeerType peerType;
    public string networkAddress;
    public int networkPort;

    /// <summary>The map id of a map server, the instance id of an instance map server; else empty.</summary>
    public string extra;

    public readonly void Serialize(ByteWriter writer)
    {
        writer.Value(peerType);
        writer.Text(networkAddress);
        writer.Int32(networkPort);
        writer.Text(extra);
    }

    public void Deserialize(ByteReader reader)
    {
        peerType = reader.Value<CentralServerPeerType>();
        networkAddress = reader.Text();
        networkPort = reader.Int32();
        extra = reader.Text();
    }
}
