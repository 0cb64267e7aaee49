namespace Vantrel.MMO;

/// <summary>The identity that the client shows to map servers.</summary>
public sealed class ResponseUserLoginMessage : MMOResponse<ResponseUserLoginMessage.Error>
{
    public string userId = "";
    public string accessToken = "";

    public enum Error : byte
    {
        None = 0,
        InvalidUsernameOrPassword = 1,
        AlreadyLogin = 2,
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
