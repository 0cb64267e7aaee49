namespace Vantrel.MMO;

/// <summary>Asks the central server where an app server is.</summary>
public sealed class RequestAppServerAddressMessage : NetSerializable
{
    public CentralServerPeerType peerType;

    /// <summary>As it has registered: a map id, an instance id or empty.</summary>
    public string extra = "";

    public void Serialize(ByteWriter writer)
    {
        writer.Value(peerType);
        writer.Text(extra);
    }

    public void Deserialize(ByteReader reader)
    {
        peerType = reader.Value<CentralServerPeerType>();
        extra = reader.Text();
    }
}
