namespace Vantrel.Game.Network;

public sealed class ResponseSendMailMessage : ServiceResponse<ResponseSendMailMessage.Error>
{
    public enum Error : byte
    {
        None = 0,
        NotAvailable = 1,
        NotAllowed = 2,
        NoReceiver = 3,
        NotEnoughGold = 4,
    }
}
