namespace Vantrel.Game.Network;

/// <summary>Tells a client the map that the server plays, by its data name, and which items the server knows.</summary>
public struct UpdateMapInfoMessage : NetSerializable
{
    public string mapId;

    /// <summary>Their data ids; none from older servers.</summary>
    public int[] itemIds;

    public readonly void Serialize(ByteWriter writer)
    {
        writer.Text(mapId);
        foreach (int item in itemIds ?? [])
            writer.Int32(item);
    }

    public void Deserialize(ByteReader reader)
    {
        mapId = reader.Text();
        itemIds = new int[reader.Remaining / sizeof(int)];
        for (int i = 0; i < itemIds.Length; i++)
            itemIds[i] = reader.Int32();
    }
}
