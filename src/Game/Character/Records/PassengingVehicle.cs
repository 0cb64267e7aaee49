namespace Vantrel.Game.Character;

/// <summary>The vehicle seat that an entity occupies; object id 0 for none.</summary>
public record struct PassengingVehicle : NetSerializable
{
    public uint objectId;
    public byte seatIndex;

    public readonly void Serialize(ByteWriter writer)
    {
        writer.PackedUInt(objectId);
        writer.Byte(seatIndex);
    }

    public void Deserialize(ByteReader reader)
    {
        objectId = reader.PackedUInt<uint>();
        seatIndex = reader.Byte();
    }
}
