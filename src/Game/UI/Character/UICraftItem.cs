namespace Vantrel.Game.UI;

/// <summary>A recipe, and whether the player can pay for it.</summary>
public class UICraftItem : UISelectionEntry<ItemCraft>
{
    public CrafterType CrafterType { get; private set; }

    /// <summary>The workbench, if it is one.</summary>
    public BaseGameEntity? TargetEntity { get; private set; }

    public void Setup(CrafterType crafterType, BaseGameEntity? targetEntity, ItemCraft data)
    {
        (CrafterType, TargetEntity) = (crafterType, targetEntity);
        Data = data;
    }

    protected override void UpdateData() { } // not built yet
}

public enum CrafterType : byte
{
    Character = 0,
    Npc = 1,
    Workbench = 2,
}
