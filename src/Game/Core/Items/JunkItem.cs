namespace Vantrel.Game.Core;

/// <summary>For recipes, for quests and for sale.</summary>
public class JunkItem : BaseItem
{
    public override ItemType ItemType => ItemType.Junk;
}
