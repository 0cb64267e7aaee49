namespace Vantrel.MMO;

/// <summary>The name and password of an account.</summary>
public abstract class CredentialsMessage : NetSerializable
{
    public string username = "";
    public string password = "";

    public void Serialize(ByteWriter writer)
    {
        writer.Text(username);
        writer.Text(password);
    }

    public void Deserialize(ByteReader reader)
    {
        username = reader.Text();
        password = reader.Text();
    }
}
