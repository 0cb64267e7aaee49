namespace Vantrel.MMO;

/// <summary>The central server's record of a client that is logged in.</summary>
public struct CentralUserPeerInfo : NetSerializable
{
    /// <summary>The central server's id of the connection. It isn't sent.</summary>
    public long connectionId;
    public string userId;
    public string accessToken;

    public readonly void Serialize(ByteWriter writer)
    {
        writer.Text(userId);
        writer.Text(accessToken);
    }

    public void Deserialize(ByteReader reader)
    {
        userId = reader.Text();
        accessToken = reader.Text();
    }
}
