namespace Vantrel.Game.UI;

/// <summary>The gold of the player's guild; 0 without a guild.</summary>
public class UIGuildBank : UIBaseBank
{
    public override void OnDepositConfirm(int amount) => OwningCharacter?.CallServerDepositGuildGold(amount);

    public override void OnWithdrawConfirm(int amount) => OwningCharacter?.CallServerWithdrawGuildGold(amount);

    public override int GetAmount() => BaseGameNetworkManager.ClientGuild?.gold ?? 0;
}
