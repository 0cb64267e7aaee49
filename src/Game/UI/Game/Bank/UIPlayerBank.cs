namespace Vantrel.Game.UI;

/// <summary>The gold in the account's bank.</summary>
public class UIPlayerBank : UIBaseBank
{
    public override void OnDepositConfirm(int amount) => OwningCharacter?.CallServerDepositGold(amount);

    public override void OnWithdrawConfirm(int amount) => OwningCharacter?.CallServerWithdrawGold(amount);

    public override int GetAmount() => OwningCharacter?.UserGold ?? 0;
}
