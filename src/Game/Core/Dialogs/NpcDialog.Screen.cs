namespace Vantrel.Game.Core;

// What the local player sees.
public partial class NpcDialog
{
    public override void RenderUI(UINpcDialog uiNpcDialog)
    {
        UnrenderUI(uiNpcDialog);
        if (BasePlayerCharacterController.OwningCharacter is not { } player)
            return;
        GetSwitchEvent(uiNpcDialog).Invoke();
        var actions = type switch
        {
            NpcDialogType.Normal => GetMenuActions(player),
            NpcDialogType.Quest => RenderQuest(uiNpcDialog, player),
            NpcDialogType.Shop => RenderShop(uiNpcDialog),
            NpcDialogType.CraftItem => RenderCraft(uiNpcDialog),
            _ => RenderService(uiNpcDialog),
        };
        uiNpcDialog.uiMenuRoot?.SetActive(actions.Count > 0);
        uiNpcDialog.CacheMenuList.Generate(actions, (_, action, row) =>
        {
            if (row?.Get<UINpcDialogMenu>() is not { } entry)
                return;
            entry.Data = action;
            entry.uiNpcDialog = uiNpcDialog;
            entry.Show();
        });
    }

    public override void UnrenderUI(UINpcDialog uiNpcDialog)
    {
        uiNpcDialog.uiMenuRoot?.SetActive(false);
        uiNpcDialog.uiSellItemRoot?.SetActive(false);
        uiNpcDialog.uiSellItemDialog?.Hide();
        uiNpcDialog.uiCharacterQuest?.Hide();
        uiNpcDialog.uiCraftItem?.Hide();
    }

    /// <summary>The visible entries; each keeps its index in the full menu.</summary>
    internal List<UINpcDialogMenuAction> GetMenuActions(IPlayerCharacterData character) =>
    [
        .. menus.Select((menu, index) => (menu, index))
            .Where(entry => entry.menu.IsPassConditions(character))
            .Select(entry => new UINpcDialogMenuAction(entry.menu.Title, entry.index)),
    ];

    private List<UINpcDialogMenuAction> RenderQuest(UINpcDialog uiNpcDialog, IPlayerCharacterData character)
    {
        if (uiNpcDialog.uiCharacterQuest is not { } uiCharacterQuest)
            return [];
        uiCharacterQuest.Show();
        if (quest == null)
            return [];
        int index = character.IndexOfQuest(quest.DataId);
        var record = index < 0 ? CharacterQuest.Create(quest) : character.Quests[index];
        uiCharacterQuest.Setup(record, character, index);
        if (index < 0)
        {
            return
            [
                new(uiNpcDialog.MessageQuestAccept, QUEST_ACCEPT_MENU_INDEX),
                new(uiNpcDialog.MessageQuestDecline, QUEST_DECLINE_MENU_INDEX),
            ];
        }
        // A talk may begin on this page.
        if (record.isComplete)
            return [];
        return record.IsAllTasksDone(character)
            ? [new(uiNpcDialog.MessageQuestComplete, QUEST_COMPLETE_MENU_INDEX)]
            :
            [
                new(
                    uiNpcDialog.MessageQuestAbandon, QUEST_ABANDON_MENU_INDEX,
                    string.Format(LanguageManager.GetText("GiveUpQuest"), quest.Title)),
            ];
    }

    private List<UINpcDialogMenuAction> RenderShop(UINpcDialog uiNpcDialog)
    {
        uiNpcDialog.uiSellItemRoot?.SetActive(true);
        var manager = uiNpcDialog.CacheSellItemSelectionManager;
        manager.Clear();
        uiNpcDialog.CacheSellItemList.Generate(sellItems, (index, sellItem, row) =>
        {
            if (row?.Get<UINpcSellItem>() is not { } entry)
                return;
            entry.Setup(sellItem, index);
            entry.Show();
            manager.Add(entry);
        });
        return [];
    }

    private List<UINpcDialogMenuAction> RenderCraft(UINpcDialog uiNpcDialog)
    {
        if (uiNpcDialog.uiCraftItem is not { } uiCraftItem)
            return [];
        uiCraftItem.Show();
        if (itemCraft.craftingItem == null)
            return [];
        uiCraftItem.Setup(CrafterType.Npc, null, itemCraft);
        return Choice(uiNpcDialog.MessageCraftItemConfirm, uiNpcDialog.MessageCraftItemCancel);
    }

    /// <summary>Service dialogs (respawn point, warp, smith, storage) only offer confirm and cancel.</summary>
    private List<UINpcDialogMenuAction> RenderService(UINpcDialog uiNpcDialog) => type switch
    {
        NpcDialogType.SaveRespawnPoint =>
            Choice(uiNpcDialog.MessageSaveRespawnPointConfirm, uiNpcDialog.MessageSaveRespawnPointCancel),
        NpcDialogType.Warp => Choice(uiNpcDialog.MessageWarpConfirm, uiNpcDialog.MessageWarpCancel),
        NpcDialogType.RefineItem => Choice(uiNpcDialog.MessageRefineItemConfirm, uiNpcDialog.MessageRefineItemCancel),
        NpcDialogType.PlayerStorage =>
            Choice(uiNpcDialog.MessagePlayerStorageConfirm, uiNpcDialog.MessagePlayerStorageCancel),
        NpcDialogType.GuildStorage =>
            Choice(uiNpcDialog.MessageGuildStorageConfirm, uiNpcDialog.MessageGuildStorageCancel),
        NpcDialogType.DismantleItem =>
            Choice(uiNpcDialog.MessageDismantleItemConfirm, uiNpcDialog.MessageDismantleItemCancel),
        _ => Choice(uiNpcDialog.MessageRepairItemConfirm, uiNpcDialog.MessageRepairItemCancel),
    };

    private static List<UINpcDialogMenuAction> Choice(string confirm, string cancel) =>
        [new(confirm, CONFIRM_MENU_INDEX), new(cancel, CANCEL_MENU_INDEX)];

    private ContentEvent GetSwitchEvent(UINpcDialog uiNpcDialog) => type switch
    {
        NpcDialogType.Quest => uiNpcDialog.onSwitchToQuestDialog,
        NpcDialogType.Shop => uiNpcDialog.onSwitchToSellItemDialog,
        NpcDialogType.CraftItem => uiNpcDialog.onSwitchToCraftItemDialog,
        NpcDialogType.SaveRespawnPoint => uiNpcDialog.onSwitchToSaveRespawnPointDialog,
        NpcDialogType.Warp => uiNpcDialog.onSwitchToWarpDialog,
        NpcDialogType.RefineItem => uiNpcDialog.onSwitchToRefineItemDialog,
        NpcDialogType.PlayerStorage => uiNpcDialog.onSwitchToPlayerStorageDialog,
        NpcDialogType.GuildStorage => uiNpcDialog.onSwitchToGuildStorageDialog,
        NpcDialogType.DismantleItem => uiNpcDialog.onSwitchToDismantleItemDialog,
        NpcDialogType.RepairItem => uiNpcDialog.onSwitchToRepairItemDialog,
        _ => uiNpcDialog.onSwitchToNormalDialog,
    };
}
