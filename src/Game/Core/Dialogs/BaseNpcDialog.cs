namespace Vantrel.Game.Core;

/// <summary>
/// One page of a talk. The server keeps which one a player is on; its client looks it up by its data id and shows it.
/// </summary>
public abstract class BaseNpcDialog : BaseGameData
{
    /// <summary>Whether the player reads prices here.</summary>
    public abstract bool IsShop { get; }

    /// <summary>Whether entries that lead here are shown.</summary>
    public virtual bool IsPassMenuCondition(IPlayerCharacterData character) => true;

    /// <summary>Fills the screen of the local player.</summary>
    public abstract void RenderUI(UINpcDialog uiNpcDialog);

    public abstract void UnrenderUI(UINpcDialog uiNpcDialog);

    /// <summary>False for a page that cannot work; why is in the log.</summary>
    public abstract bool ValidateDialog(BasePlayerCharacterEntity characterEntity);

    /// <summary>Does what the player chose, on the server, and answers the next page; none ends the talk.</summary>
    /// <param name="menuIndex">As the client sent it: it may be anything.</param>
    public abstract BaseNpcDialog? GetNextDialog(BasePlayerCharacterEntity characterEntity, byte menuIndex);
}
