namespace Vantrel.Game.Network;

// The cash shop. Play modes that have one override the handlers.
public abstract partial class BaseGameNetworkManager
{
    /// <summary>
    /// The response goes to the callback within 30 seconds. False: the request wasn't sent, and the callback won't run.
    /// </summary>
    public virtual bool RequestCashShopInfo(ResponseHandler<ResponseCashShopInfoMessage> callback) =>
        Client.SendRequest(ReqTypes.CASH_SHOP_INFO, default(EmptyMessage), callback);

    /// <inheritdoc cref="RequestCashShopInfo"/>
    public virtual bool RequestCashShopBuy(int dataId, ResponseHandler<ResponseCashShopBuyMessage> callback) =>
        Client.SendRequest(ReqTypes.CASH_SHOP_BUY, new RequestCashShopBuyMessage { dataId = dataId }, callback);

    protected virtual void HandleRequestCashShopInfo(
        long connectionId, EmptyMessage request, Answer<ResponseCashShopInfoMessage> answer) =>
        answer(
            AckResponseCode.Error,
            new ResponseCashShopInfoMessage { error = ResponseCashShopInfoMessage.Error.NotAvailable });

    protected virtual void HandleRequestCashShopBuy(
        long connectionId, RequestCashShopBuyMessage request, Answer<ResponseCashShopBuyMessage> answer) =>
        answer(
            AckResponseCode.Error,
            new ResponseCashShopBuyMessage { error = ResponseCashShopBuyMessage.Error.NotAvailable });
}
