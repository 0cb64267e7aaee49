namespace Vantrel.Game.UI;

/// <summary>Searches characters by name, and adds the selected one to the friends.</summary>
public class UIFindCharacters : CharacterListPanel
{
    public InputFieldWrapper? inputCharacterName;

    public void OnClickFindCharacters() => OwningCharacter?.CallServerFindCharacters(inputCharacterName?.text ?? "");

    public void OnClickAddFriend() => ConfirmForSelected(
        UITextKeys.UI_FRIEND_ADD, UITextKeys.UI_FRIEND_ADD_DESCRIPTION,
        static (player, id) => player.CallServerAddFriend(id));

    public void UpdateFoundCharactersUIs(SocialGroupData? found)
    {
        if (found != null)
            FillMembers(found.GetMembers());
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        BaseGameNetworkManager.Singleton.onClientUpdateFoundCharacters += UpdateFoundCharactersUIs;
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        BaseGameNetworkManager.Singleton.onClientUpdateFoundCharacters -= UpdateFoundCharactersUIs;
    }
}
