namespace Vantrel.MMO;

/// <summary>Whether the process of the map server was started.</summary>
public sealed class ResponseSpawnMapMessage : MMOResponse<ResponseSpawnMapMessage.Error>
{
    public string instanceId = "";
    public string requestId = "";

    public enum Error : byte
    {
        None = 0,
        NotReady = 1,
        Unauthorized = 2,
        EmptySceneName = 3,
        CannotExecute = 4,
        Unknow = 5,
    }

    protected override void SerializeData(ByteWriter writer)
    {
        writer.Text(instanceId);
        writer.Text(requestId);
    }

    protected override void DeserializeData(ByteReader reader)
    {
        instanceId = reader.Text();
        requestId = reader.Text();
    }
}
