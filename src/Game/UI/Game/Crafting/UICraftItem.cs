namespace Vantrel.Game.UI;

/// <summary>A recipe, and whether the player can pay for it.</summary>
public class UICraftItem : UISelectionEntry<ItemCraft>
{
    // {0}: what the player has, {1}: what it costs.
    public UILocaleKeySetting formatKeyRequireGold = UIFormatKeys.UI_FORMAT_REQUIRE_GOLD;
    public UILocaleKeySetting formatKeyRequireGoldNotEnough = UIFormatKeys.UI_FORMAT_REQUIRE_GOLD_NOT_ENOUGH;
    public UICharacterItem? uiCraftingItem;
    public UIItemAmounts? uiRequireItemAmounts;
    public TextWrapper? uiTextRequireGold;

    private ShownValue<int> gold;

    public CrafterType CrafterType { get; private set; }

    /// <summary>The workbench, if the crafter is one.</summary>
    public BaseGameEntity? TargetEntity { get; private set; }

    public static BasePlayerCharacterEntity? OwningCharacter => BasePlayerCharacterController.OwningCharacter;

    public ItemCraft ItemCraft => Data ?? ItemCraft.Empty;

    public BaseItem? CraftingItem => ItemCraft.craftingItem;

    public short Amount => ItemCraft.Amount;

    public override object? Subject => Data;

    private PlayerWatch Watch => field ??= new PlayerWatch(this, PlayerParts.NonEquipItems, ShowCosts);

    public void Setup(CrafterType crafterType, BaseGameEntity? targetEntity, ItemCraft data)
    {
        (CrafterType, TargetEntity) = (crafterType, targetEntity);
        Data = data;
    }

    /// <summary>Only for workbenches: NPCs craft through their dialog menu, and characters by using the skill.</summary>
    public void OnClickCraft()
    {
        if (CrafterType != CrafterType.Workbench || !TargetEntity.IsAlive() || ItemCraft.craftingItem is not { } item)
            return;
        World.Ui.RefuseSecondPress();
        OwningCharacter?.CallServerCraftItemByWorkbench(TargetEntity.ObjectId, item.DataId);
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        Watch.Begin();
        ShowCosts();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        Watch.End();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (gold.Change(OwningCharacter?.Gold ?? 0))
            ShowCosts();
    }

    protected override void UpdateData()
    {
        var item = ItemCraft.craftingItem;
        uiCraftingItem?.ShowIf(item != null, item == null ? default : new UICharacterItemData(
            CharacterItem.Create(item, 1, ItemCraft.Amount), InventoryType.NonEquipItems));
        ShowCosts();
    }

    private void ShowCosts()
    {
        bool isRecipe = ItemCraft.craftingItem != null;
        uiRequireItemAmounts?.showAsRequirement = true;
        uiRequireItemAmounts?.ShowIf(isRecipe, ItemCraft.CacheCraftRequirements);
        int owned = isRecipe ? OwningCharacter?.Gold ?? 0 : 0;
        int price = isRecipe ? ItemCraft.requireGold : 0;
        uiTextRequireGold.ShowPrice(owned, price, formatKeyRequireGold, formatKeyRequireGoldNotEnough);
        uiTextRequireGold?.SetSceneObjectActive(price != 0);
    }
}
