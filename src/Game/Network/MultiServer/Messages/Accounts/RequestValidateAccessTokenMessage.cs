namespace Vantrel.MMO;

/// <summary>Resumes an earlier login on a new connection.</summary>
public sealed class RequestValidateAccessTokenMessage : NetSerializable
{
    public string userId = "";
    public string accessToken = "";

    public void Serialize(ByteWriter writer)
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
