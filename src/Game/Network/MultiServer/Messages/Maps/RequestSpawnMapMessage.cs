namespace Vantrel.MMO;

/// <summary>From the central server to a map-spawn service: start a server for an instance of a map.</summary>
public sealed class RequestSpawnMapMessage : NetSerializable
{
    public string mapId = "";
    public string instanceId = "";
    public Vector3 instanceWarpPosition;
    public bool instanceWarpOverrideRotation;

    /// <summary>Euler angles.</summary>
    public Vector3 instanceWarpRotation;

    /// <summary>Comes back in the response.</summary>
    public string requestId = "";

    public void Serialize(ByteWriter writer)
    {
        writer.Text(mapId);
        writer.Text(instanceId);
        writer.Vector3(instanceWarpPosition);
        writer.Bool(instanceWarpOverrideRotation);
        writer.Vector3(instanceWarpRotation);
        writer.Text(requestId);
    }

    public void Deserialize(ByteReader reader)
    {
        mapId = reader.Text();
        instanceId = reader.Text();
        instanceWarpPosition = reader.Vector3();
        instanceWarpOverrideRotation = reader.Bool();
        instanceWarpRotation = reader.Vector3();
        requestId = reader.Text();
    }
}
