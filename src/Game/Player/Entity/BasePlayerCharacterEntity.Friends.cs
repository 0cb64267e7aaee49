namespace Vantrel.Game.Player;

// Character search and the friend list. Each play mode has its own implementation.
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
}
