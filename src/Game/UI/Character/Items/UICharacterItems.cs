namespace Vantrel.Game.UI;

/// <summary>
/// A list of item slots with details of the selected one; the caller refills it. With a slot limit, empty slots are
/// shown too unless the list is filtered.
/// </summary>
public class UICharacterItems : UIBase
{
    public UICharacterItem? uiItemDialog;

    // An empty filter allows everything. Items without a category always pass the category filter.
    public List<string> filterCategories = [];
    public List<ItemType> filterItemTypes = [];
    public UICharacterItem? uiTemplate;
    public Transform? uiContainer;

    public virtual ICharacterData? Character { get; protected set; }

    /// <summary>The bulk panels switch it to multi-select.</summary>
    public UICharacterItemSelectionManager CacheItemSelectionManager =>
        SceneObject.GetOrAdd<UICharacterItemSelectionManager>();

    protected DetailList<UICharacterItem> List => field ??=
        new DetailList<UICharacterItem>(this, CacheItemSelectionManager, uiTemplate, uiContainer)
        {
            Dialog = uiItemDialog,
            FillDialog = entry => uiItemDialog!.SetupAsDetailsOf(entry),
            Key = static entry => entry.RecordId,
            CanSelect = static entry => entry.CharacterItem.NotEmptySlot(),
            Listeners = (OnSelectCharacterItem, OnDeselectCharacterItem, OnItemDialogHide),
        };

    public virtual void UpdateData(ICharacterData? character, IList<CharacterItem>? characterItems)
    {
        Character = character;
        List.Fill(character == null ? null : characterItems, (index, characterItem, entry) =>
        {
            if (!IsListed(characterItem.GetItem()))
                return false;
            entry.Setup(new UICharacterItemData(characterItem, InventoryType.NonEquipItems), character, index);
            entry.SceneObject.GetInChildren<UICharacterItemDragHandler>()?.SetupForNonEquipItems(entry);
            return true;
        });
    }

    /// <summary>Also runs when a refill selects the same item again.</summary>
    protected virtual void OnSelectCharacterItem(UICharacterItem ui) => List.Open(ui);

    protected virtual void OnDeselectCharacterItem(UICharacterItem ui) => List.HideDialog();

    protected virtual void OnItemDialogHide() => CacheItemSelectionManager.DeselectSelectedUI();

    protected override void OnActivated() => List.OnActivated();

    protected override void OnDeactivated() => List.OnDeactivated();

    protected override void OnFrame() => List.OnFrame();

    private bool IsListed(BaseItem? item)
    {
        if (item == null)
            return GameInstance.Singleton.IsLimitInventorySlot && filterCategories.Count == 0 && filterItemTypes.Count == 0;
        return (item.category.Length == 0 || filterCategories.Count == 0 || filterCategories.Contains(item.category))
            && (filterItemTypes.Count == 0 || filterItemTypes.Contains(item.ItemType));
    }
}
