namespace Vantrel.Game.UI;

/// <summary>Lets the leader change what the party shares.</summary>
public class UIPartySetting : PartySharingDialog
{
    public void OnClickSetting()
    {
        BasePlayerCharacterController.OwningCharacter?.CallServerPartySetting(ShareExp, ShareItem);
        Hide();
    }
}
