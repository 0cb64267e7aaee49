namespace Vantrel.Game.UI;

/// <summary>A list of characters that are no group: it always shows, and has neither a leader nor a limit.</summary>
public abstract class CharacterListPanel : UISocialGroup<UISocialCharacter>
{
    public override int GetSocialId() => 1;

    public override int GetMaxMemberAmount() => 0;

    public override bool IsLeader(string characterId) => false;

    public override bool CanKick(string characterId) => false;
}
