namespace Vantrel.MMO;

/// <summary>The identity to use from now on, which may differ from the one sent.</summary>
public sealed class ResponseValidateAccessTokenMessage : MMOResponse<ResponseValidateAccessTokenMessage.Error>
{
    public string userId = "";
    public string accessToken = "";

    public enum Error : byte
    {
        None = 0,
        InvalidAccessToken = 1,
    }

    protected override void SerializeData(ByteWriter writer)
    {
        writer.Text(userId);
        writer.Text(accessToken);
    }

    protected override void DeserializeData(ByteReader reader)
    {
        userId = reader.Text();
        accessToken = reader.Text();
    }
}
