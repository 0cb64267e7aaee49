namespace Vantrel.Game.Network;

/// <summary>Sets a client's clock: hours from 0 to 24.</summary>
public struct UpdateTimeOfDayMessage : NetSerializable
{
    public float timeOfDay;

    public readonly void Serialize(ByteWriter writer) => writer.Single(timeOfDay);

    public void Deserialize(ByteReader reader) => timeOfDay = reader.Single();
}
