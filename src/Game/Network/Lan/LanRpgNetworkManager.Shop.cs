namespace Vantrel.Game.Network;

// The cash shop, open to all players.
public partial class LanRpgNetworkManager
{
    protected override void HandleRequestCashShopInfo(
        long connectionId, EmptyMessage request, Answer<ResponseCashShopInfoMessage> answer)
    {
        var response = new ResponseCashShopInfoMessage();
        if (TryGetPlayerCharacter(connectionId, out var buyer))
            (response.cash, response.cashShopItemIds) = (buyer.UserCash, [.. GameInstance.CashShopItems.Keys]);
        else
            response.error = ResponseCashShopInfoMessage.Error.UserNotFound;
        answer(buyer != null ? AckResponseCode.Success : AckResponseCode.Error, response);
    }

    protected override void HandleRequestCashShopBuy(
        long connectionId, RequestCashShopBuyMessage request, Answer<ResponseCashShopBuyMessage> answer)
    {
        var error = Buy(connectionId, request.dataId, out int cash);
        answer(
            error == ResponseCashShopBuyMessage.Error.None ? AckResponseCode.Success : AckResponseCode.Error,
            new ResponseCashShopBuyMessage { error = error, dataId = request.dataId, cash = cash });
    }

    private ResponseCashShopBuyMessage.Error Buy(long connectionId, int dataId, out int cash)
    {
        cash = 0;
        if (!TryGetPlayerCharacter(connectionId, out var buyer))
            return ResponseCashShopBuyMessage.Error.UserNotFound;
        if (!GameInstance.CashShopItems.TryGetValue(dataId, out var offer))
            return ResponseCashShopBuyMessage.Error.ItemNotFound;
        if (buyer.UserCash < offer.sellPrice)
            return ResponseCashShopBuyMessage.Error.NotEnoughCash;
        if (buyer.IncreasingItemsWillOverwhelming(offer.receiveItems))
            return ResponseCashShopBuyMessage.Error.CannotCarryAllRewards;
        buyer.UserCash -= offer.sellPrice;
        buyer.Gold = buyer.Gold.Increase(offer.receiveGold);
        buyer.IncreaseItems(offer.receiveItems);
        buyer.FillEmptySlots();
        cash = buyer.UserCash;
        return ResponseCashShopBuyMessage.Error.None;
    }
}
