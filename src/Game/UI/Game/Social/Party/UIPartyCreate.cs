namespace Vantrel.Game.UI;

/// <summary>Founds a party.</summary>
public class UIPartyCreate : PartySharingDialog
{
    public void OnClickCreate()
    {
        BasePlayerCharacterController.OwningCharacter?.CallServerCreateParty(ShareExp, ShareItem);
        Hide();
    }
}
