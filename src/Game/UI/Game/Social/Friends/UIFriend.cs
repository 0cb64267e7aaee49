namespace Vantrel.Game.UI;

/// <summary>The local player's friends. It asks the server for them each time it is shown.</summary>
public class UIFriend : CharacterListPanel
{
    public void OnClickRemoveFriend() => ConfirmForSelected(
        UITextKeys.UI_FRIEND_REMOVE, UITextKeys.UI_FRIEND_REMOVE_DESCRIPTION,
        static (player, id) => player.CallServerRemoveFriend(id));

    public void UpdateFriendsUIs(SocialGroupData? friends)
    {
        if (friends != null)
            FillMembers(friends.GetMembers());
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        BaseGameNetworkManager.Singleton.onClientUpdateFriends += UpdateFriendsUIs;
        OwningCharacter?.CallServerGetFriends();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        BaseGameNetworkManager.Singleton.onClientUpdateFriends -= UpdateFriendsUIs;
    }
}
