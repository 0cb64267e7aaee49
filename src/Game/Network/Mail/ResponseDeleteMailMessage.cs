namespace Vantrel.Game.Network;

public sealed class ResponseDeleteMailMessage : ServiceResponse<ResponseDeleteMailMessage.Error>
{
    public enum Error : byte
    {
        None = 0,
        NotAvailable = 1,
        NotAllowed = 2,
    }
}
