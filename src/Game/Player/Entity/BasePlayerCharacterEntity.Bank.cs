namespace Vantrel.Game.Player;

// The player's own gold bank. Each play mode has its own implementation.
public abstract partial class BasePlayerCharacterEntity
{
    public bool CallServerDepositGold(int amount) => Call(ServerDepositGold, amount);

    [ToServer]
    protected void ServerDepositGold(int amount) => CurrentGameManager.DepositGold(this, amount);

    public bool CallServerWithdrawGold(int amount) => Call(ServerWithdrawGold, amount);

    [ToServer]
    protected void ServerWithdrawGold(int amount) => CurrentGameManager.WithdrawGold(this, amount);
}
