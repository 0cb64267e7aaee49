namespace Vantrel.Game.UI;

/// <summary>What is in the storage that the player has open. Closing the panel closes the storage.</summary>
public class UIStorageItems : UIBase
{
    public UILocaleKeySetting formatKeyWeightLimit = UIFormatKeys.UI_FORMAT_CURRENT_WEIGHT;
    public UILocaleKeySetting formatKeySlotLimit = UIFormatKeys.UI_FORMAT_CURRENT_SLOT;
    public UICharacterItem? uiItemDialog;
    public UICharacterItem? uiCharacterItemTemplate;
    public Transform? uiCharacterItemContainer;
    public TextWrapper? uiTextWeightLimit;
    public TextWrapper? uiTextSlotLimit;

    private BasePlayerCharacterEntity? player;

    /// <summary>None while it is closed.</summary>
    public StorageType StorageType { get; private set; }

    /// <summary>The storage building, if there is one.</summary>
    public BaseGameEntity? TargetEntity { get; private set; }

    /// <summary>0 and less: no limit.</summary>
    public short WeightLimit { get; private set; }

    public short SlotLimit { get; private set; }

    public float TotalWeight { get; private set; }

    public short UsedSlots { get; private set; }

    public UICharacterItemSelectionManager CacheItemSelectionManager =>
        UISelectionManager.Of<UICharacterItemSelectionManager>(this, UISelectionMode.SelectSingle);

    private DetailList<UICharacterItem> List => field ??=
        new DetailList<UICharacterItem>(this, CacheItemSelectionManager, uiCharacterItemTemplate, uiCharacterItemContainer)
        {
            Dialog = uiItemDialog,
            FillDialog = entry => uiItemDialog!.SetupAsDetailsOf(entry),
            Key = static entry => entry.RecordId,
            CanSelect = static entry => entry.CharacterItem.NotEmptySlot(),
        };

    public void Show(StorageType storageType, BaseGameEntity? targetEntity, short weightLimit, short slotLimit)
    {
        (StorageType, TargetEntity, WeightLimit, SlotLimit) = (storageType, targetEntity, weightLimit, slotLimit);
        Show();
    }

    /// <summary>
    /// Hides without a close request, which would close the storage that the server has just opened instead.
    /// </summary>
    public void GiveWay()
    {
        StorageType = StorageType.None;
        Hide();
    }

    public void UpdateData()
    {
        if (StorageType == StorageType.None || BasePlayerCharacterController.OwningCharacter is not { } owner)
            return;
        (TotalWeight, UsedSlots) = (0, 0);
        List.Fill(owner.StorageItems, (index, item, entry) =>
        {
            entry.Setup(new UICharacterItemData(item, InventoryType.StorageItems), owner, index);
            entry.SceneObject.GetInChildren<UICharacterItemDragHandler>()?.SetupForStorageItems(entry);
            if (item.NotEmptySlot())
            {
                TotalWeight += (item.GetItem()?.Weight ?? 0) * item.amount;
                UsedSlots++;
            }
            return true;
        });
        ShowSums();
    }

    protected override void OnActivated()
    {
        List.OnActivated();
        UpdateData();
        player = BasePlayerCharacterController.OwningCharacter;
        if (player != null)
            player.onStorageItemsChange += OnStorageItemsChange;
    }

    /// <summary>Closes with a box that is torn down, whoever has done it.</summary>
    protected override void OnFrame()
    {
        if (StorageType == StorageType.Building && (TargetEntity is not StorageEntity box || !box.IsAlive() || box.IsDead()))
            Hide();
    }

    protected override void OnDeactivated()
    {
        if (player != null)
            player.onStorageItemsChange -= OnStorageItemsChange;
        if (StorageType != StorageType.None && player.IsAlive())
            player.CallServerCloseStorage();
        (StorageType, TargetEntity, WeightLimit, SlotLimit, player) = (StorageType.None, null, 0, 0, null);
        List.OnDeactivated();
    }

    protected internal override void OnLanguageChange() => ShowSums();

    private void OnStorageItemsChange(CharacterItem[] storageItems) => World.Ui.BeforeLayout(this, UpdateData);

    private void ShowSums()
    {
        uiTextWeightLimit?.text = WeightLimit <= 0
            ? LanguageManager.GetText(UITextKeys.UI_LABEL_UNLIMIT_WEIGHT)
            : formatKeyWeightLimit.Format(TotalWeight.ToText("N2"), WeightLimit.ToText("N2"));
        uiTextSlotLimit?.text = SlotLimit <= 0
            ? LanguageManager.GetText(UITextKeys.UI_LABEL_UNLIMIT_SLOT)
            : formatKeySlotLimit.Format(UsedSlots.ToText(), SlotLimit.ToText());
    }
}
