namespace Vantrel.Game.Player;

// Who else plays, who is a friend, and the player's own bank. Each mode of play answers in its own way.
public abstract partial class BasePlayerCharacterEntity
{
    public bool CallServerFindCharacters(string characterName) => Call(ServerFindCharacters, characterName);

    [ToServer]
    protected void ServerFindCharacters(string characterName) => CurrentGameManager.FindCharacters(this, characterName);

    public bool CallServerAddFriend(string friendCharacterId) => Call(ServerAddFriend, friendCharacterId);

    [ToServer]
    protected void ServerAddFriend(string friendCharacterId) => CurrentGameManager.AddFriend(this, friendCharacterId);

    public bool CallServerRemoveFriend(string friendCharacterId) => Call(ServerRemoveFriend, friendCharacterId);

    [ToServer]
    protected void ServerRemoveFriend(string friendCharacterId) => CurrentGameManager.RemoveFriend(this, friendCharacterId);

    public bool CallServerGetFriends() => Call(ServerGetFriends);

    [ToServer]
    protected void ServerGetFriends() => CurrentGameManager.GetFriends(this);

    public bool CallServerDepositGold(int amount) => Call(ServerDepositGold, amount);

    [ToServer]
    protected void ServerDepositGold(int amount) => CurrentGameManager.DepositGold(this, amount);

    public bool CallServerWithdrawGold(int amount) => Call(ServerWithdrawGold, amount);

    [ToServer]
    protected void ServerWithdrawGold(int amount) => CurrentGameManager.WithdrawGold(this, amount);
}
