namespace Vantrel.Game.UI;

/// <summary>What the server sells for cash, with details of the selected offer. Opening it asks the server anew.</summary>
public class UICashShop : UIBase
{
    public UILocaleKeySetting formatKeyCash = UIFormatKeys.UI_FORMAT_CASH;

    /// <summary>The layout sets its <see cref="UICashShopItem.uiCashShop"/>.</summary>
    public UICashShopItem? uiCashShopItemDialog;
    public UICashShopItem? uiCashShopItemTemplate;
    public Transform? uiCashShopItemContainer;
    public TextWrapper? uiTextCash;

    private int cash;
    private bool isBuying;

    public UICashShopSelectionManager CacheCashShopSelectionManager =>
        UISelectionManager.Of<UICashShopSelectionManager>(this, UISelectionMode.SelectSingle);

    /// <summary>A refill keeps the position that is selected.</summary>
    private DetailList<UICashShopItem> List => field ??=
        new DetailList<UICashShopItem>(this, CacheCashShopSelectionManager, uiCashShopItemTemplate, uiCashShopItemContainer)
        {
            Dialog = uiCashShopItemDialog,
            FillDialog = entry =>
            {
                uiCashShopItemDialog!.selectionManager = entry.selectionManager;
                uiCashShopItemDialog.Data = entry.Data;
            },
            Key = static entry => entry.SceneObject.SiblingIndex,
            OpensBefore = true,
        };

    public void RefreshCashShopInfo() => BaseGameNetworkManager.Singleton.RequestCashShopInfo(ResponseCashShopInfo);

    /// <summary>A second click before the answer would pay twice, so it does nothing.</summary>
    public void Buy(int dataId)
    {
        if (isBuying)
            return;
        isBuying = true;
        // A play mode may answer at once.
        isBuying = BaseGameNetworkManager.Singleton.RequestCashShopBuy(dataId, ResponseCashShopBuy) && isBuying;
    }

    protected override void OnActivated()
    {
        List.OnActivated();
        RefreshCashShopInfo();
    }

    protected override void OnDeactivated() => List.OnDeactivated();

    protected internal override void OnLanguageChange() => ShowCash();

    private static UITextKeys? Describe(ResponseCashShopBuyMessage.Error error) => error switch
    {
        ResponseCashShopBuyMessage.Error.NotAvailable => UITextKeys.UI_ERROR_SERVICE_NOT_AVAILABLE,
        ResponseCashShopBuyMessage.Error.UserNotFound => UITextKeys.UI_ERROR_USER_NOT_FOUND,
        ResponseCashShopBuyMessage.Error.ItemNotFound => UITextKeys.UI_ERROR_ITEM_NOT_FOUND,
        ResponseCashShopBuyMessage.Error.NotEnoughCash => UITextKeys.UI_ERROR_NOT_ENOUGH_CASH,
        ResponseCashShopBuyMessage.Error.CannotCarryAllRewards => UITextKeys.UI_ERROR_CANNOT_CARRY_ALL_REWARDS,
        _ => null,
    };

    private void ShowCash() => uiTextCash?.text = formatKeyCash.Format(cash.ToText());

    private void ResponseCashShopInfo(AckResponseCode code, ResponseCashShopInfoMessage? response)
    {
        if (!this.IsAlive()
            || ServiceAnswers.ReportFailure(code, response, static _ => UITextKeys.UI_ERROR_CANNOT_GET_CASH_SHOP_INFO))
            return;
        cash = response.cash;
        ShowCash();
        var offers = response.cashShopItemIds.Select(GameInstance.CashShopItems.GetValueOrDefault).OfType<CashShopItem>();
        List.Fill(offers, (_, offer, entry) =>
        {
            entry.uiCashShop = this;
            entry.Data = offer;
            return true;
        });
    }

    private void ResponseCashShopBuy(AckResponseCode code, ResponseCashShopBuyMessage? response)
    {
        isBuying = false;
        if (ServiceAnswers.ReportFailure(code, response, Describe))
            return;
        ServiceAnswers.ReportSuccess(UITextKeys.UI_SUCCESS_CASH_SHOP_BUY);
        RefreshCashShopInfo();
    }
}
