namespace Vantrel.Game.Core;

/// <summary>
/// One page of an NPC conversation. The server tracks each player's current page; the client looks it up by its data id and
/// shows it.
/// </summary>
public abstract class BaseNpcDialog : BaseGameData
{
    /// <summary>Whether this page is a shop.</summary>
    public abstract bool IsShop { get; }

    /// <summary>Whether entries that lead here are shown.</summary>
    public virtual bool IsPassMenuCondition(IPlayerCharacterData character) => true;

    /// <summary>Fills the screen of the local player.</summary>
    public abstract void RenderUI(UINpcDialog uiNpcDialog);

    public abstract void UnrenderUI(UINpcDialog uiNpcDialog);

    /// <summary>False for a misconfigured page; the reason is logged.</summary>
    public abstract bool ValidateDialog(BasePlayerCharacterEntity characterEntity);

    /// <summary>Applies the player's choice on the server and returns the next page; null ends the conversation.</summary>
    /// <param name="menuIndex">Untrusted: as the client sent it.</param>
    public abstract BaseNpcDialog? GetNextDialog(BasePlayerCharacterEntity characterEntity, byte menuIndex);
}
