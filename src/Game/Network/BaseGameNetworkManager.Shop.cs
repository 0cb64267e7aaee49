namespace Vantrel.Game.Network;

// The cash shop. Modes of play that have one answer for themselves.
public abstract partial class BaseGameNetworkManager
{
    /// <summary>The answer comes to the callback alone, within 30 seconds. False: it never comes.</summary>
    public virtual bool RequestCashShopInfo(ResponseHandler<ResponseCashShopInfoMessage> callback) =>
        Client.SendRequest(ReqTypes.CASH_SHOP_INFO, default(EmptyMessage), callback);

    /// <inheritdoc cref="RequestCashShopInfo"/>
    public virtual bool RequestCashShopBuy(int dataId, ResponseHandler<ResponseCashShopBuyMessage> callback) =>
        Client.SendRequest(ReqTypes.CASH_SHOP_BUY, new RequestCashShopBuyMessage { dataId = dataId }, callback);

    protected virtual void HandleRequestCashShopInfo(
        long connectionId, EmptyMessage request, Answer<ResponseCashShopInfoMessage> answer) =>
        answer(AckResponseCode.Error, new ResponseCashShopInfoMessage { error = ResponseCashShopInfoMessage.Error.NotAvailable });

    protected virtual void HandleRequestCashShopBuy(
        long connectionId, RequestCashShopBuyMessage request, Answer<ResponseCashShopBuyMessage> answer) =>
        answer(AckResponseCode.Error, new ResponseCashShopBuyMessage { error = ResponseCashShopBuyMessage.Error.NotAvailable });
}
