using System.Runtime.InteropServices;

namespace Vantrel.Game.UI;

/// <summary>
/// While it is open the inventory is in multi-select mode, and the panel shows the selection's total return.
/// </summary>
public abstract class BulkItemsPanel : UIBase
{
    public UILocaleKeySetting formatKeyReturnGold = UIFormatKeys.UI_FORMAT_GOLD;

    /// <summary>The first active one in the scene when unset.</summary>
    public UINonEquipItems? uiNonEquipItems;
    public TextWrapper? uiTextReturnGold;

    /// <summary>Usable while anything is selected.</summary>
    public Button? buttonConfirm;

    private List<SelectedStack> shown = [];
    private List<SelectedStack> selected = [];
    private ShownValue<long> shownGold;

    /// <summary>In inventory order.</summary>
    protected short[] GetSelectedIndexes()
    {
        FindSelected();
        return [.. selected.Select(static stack => (short)stack.Index)];
    }

    /// <summary>False for items that the server would skip.</summary>
    protected virtual bool Accepts(CharacterItem item) => true;

    protected abstract int GetGoldPerUnit(BaseItem item);

    /// <summary>Runs when the selection has changed.</summary>
    protected virtual void ShowSelection(IEnumerable<CharacterItem> items) { }

    protected override void OnActivated()
    {
        shown.Clear();
        ShowSelection([]);
    }

    protected override void OnDeactivated() => SetMode(UISelectionMode.SelectSingle);

    protected override void OnFrame() => SetMode(UISelectionMode.SelectMultiple);

    protected override void OnAfterFrame()
    {
        uiNonEquipItems ??= World.FindAll<UINonEquipItems>().FirstOrDefault();
        FindSelected();
        buttonConfirm?.interactable = selected.Count > 0;
        long gold = 0;
        foreach (var stack in selected)
            gold += (long)GetGoldPerUnit(stack.Item.GetItem()!) * stack.Amount;
        if (shownGold.Change(gold))
            uiTextReturnGold?.text = formatKeyReturnGold.Format(gold.ToText());
        if (CollectionsMarshal.AsSpan(selected).SequenceEqual(CollectionsMarshal.AsSpan(shown)))
            return;
        (shown, selected) = (selected, shown);
        ShowSelection(shown.Select(static stack => stack.Item));
    }

    private void SetMode(UISelectionMode mode)
    {
        if (uiNonEquipItems.IsAlive())
            uiNonEquipItems.CacheItemSelectionManager.selectionMode = mode;
    }

    private void FindSelected()
    {
        selected.Clear();

        // A closed inventory panel keeps its entries, but they aren't updated.
        if (!uiNonEquipItems.IsAlive() || !uiNonEquipItems.SceneObject.ActiveInHierarchy)
            return;
        var entries = uiNonEquipItems.CacheItemSelectionManager;
        for (int i = 0; i < entries.Count; i++)
        {
            if (entries.Get(i) is { IsSelected: true, InventoryType: InventoryType.NonEquipItems } entry
                && entry.CharacterItem.NotEmptySlot() && Accepts(entry.CharacterItem))
                selected.Add(new SelectedStack(entry.IndexOfData, entry.CharacterItem, entry.CharacterItem.amount));
        }
    }

    private readonly record struct SelectedStack(int Index, CharacterItem Item, short Amount);
}
