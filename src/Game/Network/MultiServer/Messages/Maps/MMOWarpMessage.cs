namespace Vantrel.MMO;

/// <summary>From a map server to a client: the map server to go on with.</summary>
public struct MMOWarpMessage : NetSerializable
{
    public string networkAddress;
    public int networkPort;

    public readonly void Serialize(ByteWriter writer)
    {
        writer.Text(networkAddress);
        writer.Int32(networkPort);
    }

    public void Deserialize(ByteReader reader)
    {
        networkAddress = reader.Text();
        networkPort = reader.Int32();
    }
}
