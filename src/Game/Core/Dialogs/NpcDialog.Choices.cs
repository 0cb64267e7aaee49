namespace Vantrel.Game.Core;

// What a player's choice does, on the server.
public partial class NpcDialog
{
    public const byte QUEST_ACCEPT_MENU_INDEX = 0;
    public const byte QUEST_DECLINE_MENU_INDEX = 1;
    public const byte QUEST_ABANDON_MENU_INDEX = 2;
    public const byte QUEST_COMPLETE_MENU_INDEX = 3;
    public const byte CONFIRM_MENU_INDEX = 0;
    public const byte CANCEL_MENU_INDEX = 1;

    public override bool ValidateDialog(BasePlayerCharacterEntity characterEntity)
    {
        string? fault = type switch
        {
            NpcDialogType.Quest when quest == null => "Quest dialog's quest is empty",
            NpcDialogType.CraftItem when itemCraft.craftingItem == null => "Item craft dialog's crafting item is empty",
            NpcDialogType.SaveRespawnPoint when saveRespawnMap == null =>
                "Save respawn point dialog's save respawn map is empty",
            NpcDialogType.Warp when warpMap == null => "Warp dialog's warp map is empty",
            _ => null,
        };
        if (fault != null)
            NetLog.Warning(this, fault);
        return fault == null;
    }

    public override BaseNpcDialog? GetNextDialog(BasePlayerCharacterEntity characterEntity, byte menuIndex)
    {
        // An invalid menu index, or a quest that can't be completed yet, keeps the player on this page.
        if (type == NpcDialogType.Normal && menuIndex >= menus.Count
            || type == NpcDialogType.Quest && menuIndex == QUEST_COMPLETE_MENU_INDEX && !CompleteQuest(characterEntity))
            return this;
        var next = type switch
        {
            NpcDialogType.Normal => ChooseMenu(characterEntity, menus[menuIndex]),
            NpcDialogType.Quest => ChooseQuest(characterEntity, menuIndex),
            NpcDialogType.Shop => null,
            _ when menuIndex == CONFIRM_MENU_INDEX => Confirm(characterEntity),
            _ when menuIndex == CANCEL_MENU_INDEX => GetCancelDialog(),
            _ => null,
        };
        return next != null && next.ValidateDialog(characterEntity) ? next : null;
    }

    private static BaseNpcDialog? ChooseMenu(BasePlayerCharacterEntity characterEntity, NpcDialogMenu menu) =>
        !menu.isCloseMenu && menu.IsPassConditions(characterEntity) ? menu.dialog : null;

    private bool CompleteQuest(BasePlayerCharacterEntity characterEntity) =>
        quest != null && characterEntity.CompleteQuest(quest.DataId);

    private BaseNpcDialog? ChooseQuest(BasePlayerCharacterEntity characterEntity, byte menuIndex)
    {
        switch (menuIndex)
        {
            case QUEST_ACCEPT_MENU_INDEX when quest != null:
                characterEntity.AcceptQuest(quest.DataId);
                return questAcceptedDialog;
            case QUEST_DECLINE_MENU_INDEX:
                return questDeclinedDialog;
            case QUEST_ABANDON_MENU_INDEX when quest != null:
                characterEntity.AbandonQuest(quest.DataId);
                return questAbandonedDialog;
            case QUEST_COMPLETE_MENU_INDEX:
                return questCompletedDialog;
            default:
                return null;
        }
    }

    private BaseNpcDialog? Confirm(BasePlayerCharacterEntity characterEntity)
    {
        switch (type)
        {
            case NpcDialogType.CraftItem:
                return Craft(characterEntity);
            case NpcDialogType.SaveRespawnPoint when saveRespawnMap != null:
                characterEntity.RespawnMapName = saveRespawnMap.Id;
                characterEntity.RespawnPosition = saveRespawnPosition;
                return saveRespawnConfirmDialog;
            case NpcDialogType.Warp when warpMap != null:
                BaseGameNetworkManager.Singleton.WarpCharacter(
                    warpPortalType, characterEntity, warpMap.Id, warpPosition, false, Vector3.Zero);
                break;
            case NpcDialogType.RefineItem:
                characterEntity.CallOwnerShowNpcRefineItem();
                break;
            case NpcDialogType.DismantleItem:
                characterEntity.CallOwnerShowNpcDismantleItem();
                break;
            case NpcDialogType.RepairItem:
                characterEntity.CallOwnerShowNpcRepairItem();
                break;
            case NpcDialogType.PlayerStorage:
                characterEntity.OpenStorage(StorageType.Player, null);
                break;
            case NpcDialogType.GuildStorage:
                characterEntity.OpenStorage(StorageType.Guild, null);
                break;
        }
        return null;
    }

    private BaseNpcDialog? Craft(BasePlayerCharacterEntity characterEntity)
    {
        if (!itemCraft.CanCraft(characterEntity, out var gameMessageType))
        {
            return gameMessageType == GameMessage.Type.CannotCarryAnymore
                ? craftItemWillOverwhelmingDialog
                : craftNotMeetRequirementsDialog;
        }
        itemCraft.CraftItem(characterEntity);
        return craftDoneDialog;
    }

    private BaseNpcDialog? GetCancelDialog() => type switch
    {
        NpcDialogType.CraftItem => craftCancelDialog,
        NpcDialogType.SaveRespawnPoint => saveRespawnCancelDialog,
        NpcDialogType.Warp => warpCancelDialog,
        NpcDialogType.RefineItem => refineItemCancelDialog,
        NpcDialogType.DismantleItem => dismantleItemCancelDialog,
        NpcDialogType.RepairItem => repairItemCancelDialog,
        _ => storageCancelDialog,
    };
}
