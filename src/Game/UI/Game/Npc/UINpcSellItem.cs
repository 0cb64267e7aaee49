namespace Vantrel.Game.UI;

/// <summary>One thing that somebody sells.</summary>
public class UINpcSellItem : UISelectionEntry<NpcSellItem>
{
    /// <summary>Its place in the shop, by which it is bought.</summary>
    public int IndexOfData { get; private set; }

    public void Setup(NpcSellItem data, int indexOfData)
    {
        IndexOfData = indexOfData;
        Data = data;
    }

    protected override void UpdateData() { } // not built yet
}

public sealed class NpcSellItemEvent : ContentEvent<NpcSellItem>;

public sealed class UINpcSellItemEvent : ContentEvent<UINpcSellItem>;

public sealed class UINpcSellItemSelectionManager
    : UISelectionManager<NpcSellItem, UINpcSellItem, NpcSellItemEvent, UINpcSellItemEvent>;
