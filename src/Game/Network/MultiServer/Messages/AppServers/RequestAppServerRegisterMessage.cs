namespace Vantrel.MMO;

/// <summary>Enters an app server in the central server's directory.</summary>
public sealed class RequestAppServerRegisterMessage : NetSerializable
{
    public CentralServerPeerInfo peerInfo;

    /// <summary>Unix seconds. Writing the record sets it and the hash.</summary>
    public int time;
    public string hash = "";

    /// <summary>Catches peers that speak another protocol. It proves no identity: nothing secret is hashed.</summary>
    public bool ValidateHash() =>
        !string.IsNullOrEmpty(hash) && hash == CentralNetworkManager.GetAppServerRegisterHash(peerInfo.peerType, time);

    public void Serialize(ByteWriter writer)
    {
        time = unchecked((int)DateTimeOffset.UtcNow.ToUnixTimeSeconds());
        hash = CentralNetworkManager.GetAppServerRegisterHash(peerInfo.peerType, time);
        peerInfo.Serialize(writer);
        writer.Int32(time);
        writer.Text(hash);
    }

    public void Deserialize(ByteReader reader)
    {
        peerInfo.Deserialize(reader);
        time = reader.Int32();
        hash = reader.Text();
    }
}
