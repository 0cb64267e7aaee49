namespace Vantrel.Game.UI;

/// <summary>What member entries and buttons ask of the panel of a party, a guild or a list of characters.</summary>
public abstract class UISocialGroup : UIBase
{
    /// <summary>Of the local player's group; 0 or less: none.</summary>
    public abstract int GetSocialId();

    /// <summary>Below 1: no limit.</summary>
    public abstract int GetMaxMemberAmount();

    public abstract bool IsLeader(string characterId);

    /// <summary>Whether that member may kick others.</summary>
    public abstract bool CanKick(string characterId);

    public abstract bool OwningCharacterIsLeader();

    public abstract bool OwningCharacterCanKick();
}
