namespace Vantrel.Game.Network;

// Mail. The default handlers answer that there is none to be had; a server that stores mail overrides them.
public abstract partial class BaseGameNetworkManager
{
    // The response goes to the callback within 30 seconds. False: the request wasn't sent, and the callback won't run.

    public virtual bool RequestMailList(bool onlyNewMails, ResponseHandler<ResponseMailListMessage> callback) =>
        Client.SendRequest(ReqTypes.MAIL_LIST, new RequestMailListMessage { onlyNewMails = onlyNewMails }, callback);

    public virtual bool RequestReadMail(string mailId, ResponseHandler<ResponseReadMailMessage> callback) =>
        Client.SendRequest(ReqTypes.READ_MAIL, new RequestReadMailMessage { id = mailId }, callback);

    public virtual bool RequestClaimMailItems(string mailId, ResponseHandler<ResponseClaimMailItemsMessage> callback) =>
        Client.SendRequest(ReqTypes.CLAIM_MAIL_ITEMS, new RequestClaimMailItemsMessage { id = mailId }, callback);

    public virtual bool RequestDeleteMail(string mailId, ResponseHandler<ResponseDeleteMailMessage> callback) =>
        Client.SendRequest(ReqTypes.DELETE_MAIL, new RequestDeleteMailMessage { id = mailId }, callback);

    public virtual bool RequestSendMail(
        string receiverName, string title, string content, int gold, ResponseHandler<ResponseSendMailMessage> callback) =>
        Client.SendRequest(
            ReqTypes.SEND_MAIL,
            new RequestSendMailMessage { receiverName = receiverName, title = title, content = content, gold = gold },
            callback);

    protected virtual void HandleRequestMailList(
        long connectionId, RequestMailListMessage request, Answer<ResponseMailListMessage> answer) =>
        answer(AckResponseCode.Error, new ResponseMailListMessage());

    protected virtual void HandleRequestReadMail(
        long connectionId, RequestReadMailMessage request, Answer<ResponseReadMailMessage> answer) =>
        answer(AckResponseCode.Error, new ResponseReadMailMessage { error = ResponseReadMailMessage.Error.NotAvailable });

    protected virtual void HandleRequestClaimMailItems(
        long connectionId, RequestClaimMailItemsMessage request, Answer<ResponseClaimMailItemsMessage> answer) =>
        answer(
            AckResponseCode.Error,
            new ResponseClaimMailItemsMessage { error = ResponseClaimMailItemsMessage.Error.NotAvailable });

    protected virtual void HandleRequestDeleteMail(
        long connectionId, RequestDeleteMailMessage request, Answer<ResponseDeleteMailMessage> answer) =>
        answer(
            AckResponseCode.Error,
            new ResponseDeleteMailMessage { error = ResponseDeleteMailMessage.Error.NotAvailable });

    protected virtual void HandleRequestSendMail(
        long connectionId, RequestSendMailMessage request, Answer<ResponseSendMailMessage> answer) =>
        answer(AckResponseCode.Error, new ResponseSendMailMessage { error = ResponseSendMailMessage.Error.NotAvailable });
}
