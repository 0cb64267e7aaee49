namespace Vantrel.Game.Network;

/// <summary>A response that holds either data or an error code.</summary>
/// <typeparam name="TError">One byte, with 0 for none.</typeparam>
public abstract class ServiceResponse<TError> : NetSerializable where TError : struct, Enum
{
    public TError error;

    protected virtual bool HasData => EqualityComparer<TError>.Default.Equals(error, default);

    public void Serialize(ByteWriter writer)
    {
        writer.Value(error);
        if (HasData)
            SerializeData(writer);
    }

    public void Deserialize(ByteReader reader)
    {
        error = reader.Value<TError>();
        if (HasData)
            DeserializeData(reader);
    }

    protected virtual void SerializeData(ByteWriter writer) { }

    protected virtual void DeserializeData(ByteReader reader) { }
}
