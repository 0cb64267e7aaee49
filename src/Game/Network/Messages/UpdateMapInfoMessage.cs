namespace Vantrel.Game.Network;

/// <summary>Tells a client the map that the server plays, by its data name.</summary>
public struct UpdateMapInfoMessage : NetSerializable
{
    public string mapId;

    public readonly void Serialize(ByteWriter writer) => writer.Text(mapId);

    public void Deserialize(ByteReader reader) => mapId = reader.Text();
}
