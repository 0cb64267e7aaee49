namespace Vantrel.Game.Network;

/// <summary>A response with the mail's state after it was read or claimed.</summary>
public abstract class ResponseMailMessage<TError> : ServiceResponse<TError> where TError : struct, Enum
{
    public Mail mail = new();

    protected override void SerializeData(ByteWriter writer) => mail.Serialize(writer);

    protected override void DeserializeData(ByteReader reader) => mail.Deserialize(reader);
}

public sealed class ResponseReadMailMessage : ResponseMailMessage<ResponseReadMailMessage.Error>
{
    public enum Error : byte
    {
        None = 0,
        NotAvailable = 1,
        NotAllowed = 2,
    }
}

public sealed class ResponseClaimMailItemsMessage : ResponseMailMessage<ResponseClaimMailItemsMessage.Error>
{
    public enum Error : byte
    {
        None = 0,
        NotAvailable = 1,
        NotAllowed = 2,
        AlreadyClaimed = 3,
        CannotCarry = 4,
    }
}
