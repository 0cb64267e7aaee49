namespace Vantrel.Game.UI;

/// <summary>Shows a bank's gold and moves gold between it and the purse. The server checks the balances.</summary>
public abstract class UIBaseBank : UIBase
{
    public UILocaleKeySetting formatKeyAmount = UIFormatKeys.UI_FORMAT_GOLD;
    public TextWrapper? uiTextAmount;

    private ShownValue<int> shownAmount;

    protected static BasePlayerCharacterEntity? OwningCharacter => BasePlayerCharacterController.OwningCharacter;

    public void OnClickDeposit() =>
        AskAmount(UITextKeys.UI_BANK_DEPOSIT, UITextKeys.UI_BANK_DEPOSIT_DESCRIPTION, OnDepositConfirm);

    public void OnClickWithdraw() =>
        AskAmount(UITextKeys.UI_BANK_WITHDRAW, UITextKeys.UI_BANK_WITHDRAW_DESCRIPTION, OnWithdrawConfirm);

    public abstract void OnDepositConfirm(int amount);

    public abstract void OnWithdrawConfirm(int amount);

    /// <summary>The balance.</summary>
    public abstract int GetAmount();

    protected override void OnFrame()
    {
        int amount = GetAmount();
        if (shownAmount.Change(amount))
            uiTextAmount?.text = formatKeyAmount.Format(amount.ToText());
    }

    private void AskAmount(UITextKeys title, UITextKeys description, Action<int> onConfirm)
    {
        if (UISceneGlobal.Singleton is not { uiInputDialog: { } dialog })
            return;
        dialog.Show(LanguageManager.GetText(title), LanguageManager.GetText(description), onConfirm, minAmount: 0);
        dialog.CloseUnless(() => this.IsAlive() && SceneObject.ActiveInHierarchy);
    }
}
