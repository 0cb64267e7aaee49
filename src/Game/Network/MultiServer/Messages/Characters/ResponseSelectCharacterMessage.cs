namespace Vantrel.MMO;

/// <summary>The scene and the map server of the selected character's map.</summary>
public sealed class ResponseSelectCharacterMessage : MMOResponse<ResponseSelectCharacterMessage.Error>
{
    public string sceneName = "";
    public string networkAddress = "";
    public int networkPort;

    public enum Error : byte
    {
        None = 0,
        NotLoggedin = 1,
        AlreadySelectCharacter = 2,
        InvalidCharacterData = 3,
        MapNotReady = 4,
    }

    protected override void SerializeData(ByteWriter writer)
    {
        writer.Text(sceneName);
        writer.Text(networkAddress);
        writer.Int32(networkPort);
    }

    protected override void DeserializeData(ByteReader reader)
    {
        sceneName = reader.Text();
        networkAddress = reader.Text();
        networkPort = reader.Int32();
    }
}
