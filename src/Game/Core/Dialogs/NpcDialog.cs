namespace Vantrel.Game.Core;

/// <summary>A page of any kind; its <see cref="type"/> decides which of the fields count.</summary>
public partial class NpcDialog : BaseNpcDialog
{
    public NpcDialogType type;

    // Normal
    public List<NpcDialogMenu> menus = [];

    // Quest
    public Quest? quest;
    public BaseNpcDialog? questAcceptedDialog;
    public BaseNpcDialog? questDeclinedDialog;
    public BaseNpcDialog? questAbandonedDialog;
    public BaseNpcDialog? questCompletedDialog;

    // Shop
    public List<NpcSellItem> sellItems = [];

    // CraftItem
    public ItemCraft itemCraft = new();
    public BaseNpcDialog? craftDoneDialog;
    public BaseNpcDialog? craftItemWillOverwhelmingDialog;
    public BaseNpcDialog? craftNotMeetRequirementsDialog;
    public BaseNpcDialog? craftCancelDialog;

    // SaveRespawnPoint
    public BaseMapInfo? saveRespawnMap;
    public Vector3 saveRespawnPosition;
    public BaseNpcDialog? saveRespawnConfirmDialog;
    public BaseNpcDialog? saveRespawnCancelDialog;

    // Warp
    public WarpPortalType warpPortalType;
    public BaseMapInfo? warpMap;
    public Vector3 warpPosition;
    public BaseNpcDialog? warpCancelDialog;

    // RefineItem, DismantleItem, storages and RepairItem
    public BaseNpcDialog? refineItemCancelDialog;
    public BaseNpcDialog? dismantleItemCancelDialog;
    public BaseNpcDialog? storageCancelDialog;
    public BaseNpcDialog? repairItemCancelDialog;

    public override bool IsShop => type == NpcDialogType.Shop;

    public override bool IsPassMenuCondition(IPlayerCharacterData character) =>
        type != NpcDialogType.Quest || quest != null && quest.CanReceiveQuest(character);

    public override void PrepareRelatesData()
    {
        GameInstance.AddNpcDialogs(menus.Select(menu => menu.dialog));
        GameInstance.AddNpcDialogs(
        [
            questAcceptedDialog, questDeclinedDialog, questAbandonedDialog, questCompletedDialog,
            craftDoneDialog, craftItemWillOverwhelmingDialog, craftNotMeetRequirementsDialog, craftCancelDialog,
            saveRespawnConfirmDialog, saveRespawnCancelDialog, warpCancelDialog,
            refineItemCancelDialog, dismantleItemCancelDialog, storageCancelDialog, repairItemCancelDialog,
        ]);
        GameInstance.AddItems(sellItems.Select(sellItem => sellItem.item));
        GameInstance.AddCurrencies(sellItems.SelectMany(sellItem => sellItem.sellPrices));
        GameInstance.AddItems([itemCraft.craftingItem]);
        GameInstance.AddItems(itemCraft.craftRequirements);
        GameInstance.AddQuests([quest]);
    }
}

public enum NpcDialogType : byte
{
    Normal = 0,
    Quest = 1,
    Shop = 2,
    CraftItem = 3,
    SaveRespawnPoint = 4,
    Warp = 5,
    RefineItem = 6,
    PlayerStorage = 7,
    GuildStorage = 8,
    DismantleItem = 9,
    RepairItem = 10,
}

/// <summary>What a player may answer.</summary>
public sealed class NpcDialogMenu
{
    public string title = "";
    public List<LanguageData> titles = [];

    /// <summary>All must hold, or the player doesn't see it.</summary>
    public List<NpcDialogCondition> showConditions = [];

    /// <summary>Ends the conversation, even when a dialog is set.</summary>
    public bool isCloseMenu;
    public BaseNpcDialog? dialog;

    public string Title => Language.GetText(titles, title);

    public bool IsPassConditions(IPlayerCharacterData character) =>
        dialog?.IsPassMenuCondition(character) != false
        && showConditions.TrueForAll(condition => condition.IsPass(character));
}

public sealed class NpcSellItem
{
    public BaseItem? item;

    /// <summary>In gold.</summary>
    public int sellPrice;

    /// <summary>Prices in other currencies, in addition to the gold.</summary>
    public List<CurrencyAmount> sellPrices = [];
}
