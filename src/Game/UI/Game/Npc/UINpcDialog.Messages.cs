namespace Vantrel.Game.UI;

// The captions of the dialog's menu entries.
public partial class UINpcDialog
{
    public string messageQuestAccept = "Accept";
    public List<LanguageData> messageQuestAcceptTitles = [];
    public string messageQuestDecline = "Decline";
    public List<LanguageData> messageQuestDeclineTitles = [];
    public string messageQuestAbandon = "Abandon";
    public List<LanguageData> messageQuestAbandonTitles = [];
    public string messageQuestComplete = "Complete";
    public List<LanguageData> messageQuestCompleteTitles = [];
    public string messageCraftItemConfirm = "Craft";
    public List<LanguageData> messageCraftItemConfirmTitles = [];
    public string messageCraftItemCancel = "Cancel";
    public List<LanguageData> messageCraftItemCancelTitles = [];
    public string messageSaveRespawnPointConfirm = "Confirm";
    public List<LanguageData> messageSaveRespawnPointConfirmTitles = [];
    public string messageSaveRespawnPointCancel = "Cancel";
    public List<LanguageData> messageSaveRespawnPointCancelTitles = [];
    public string messageWarpConfirm = "Confirm";
    public List<LanguageData> messageWarpConfirmTitles = [];
    public string messageWarpCancel = "Cancel";
    public List<LanguageData> messageWarpCancelTitles = [];
    public string messageRefineItemConfirm = "Refine Item";
    public List<LanguageData> messageRefineItemConfirmTitles = [];
    public string messageRefineItemCancel = "Cancel";
    public List<LanguageData> messageRefineItemCancelTitles = [];
    public string messageDismantleItemConfirm = "Dismantle Item";
    public List<LanguageData> messageDismantleItemConfirmTitles = [];
    public string messageDismantleItemCancel = "Cancel";
    public List<LanguageData> messageDismantleItemCancelTitles = [];
    public string messagePlayerStorageConfirm = "Open Storage";
    public List<LanguageData> messagePlayerStorageConfirmTitles = [];
    public string messagePlayerStorageCancel = "Cancel";
    public List<LanguageData> messagePlayerStorageCancelTitles = [];
    public string messageGuildStorageConfirm = "Open Storage";
    public List<LanguageData> messageGuildStorageConfirmTitles = [];
    public string messageGuildStorageCancel = "Cancel";
    public List<LanguageData> messageGuildStorageCancelTitles = [];
    public string messageRepairItemConfirm = "Repair Item";
    public List<LanguageData> messageRepairItemConfirmTitles = [];
    public string messageRepairItemCancel = "Cancel";
    public List<LanguageData> messageRepairItemCancelTitles = [];

    public string MessageQuestAccept => Language.GetText(messageQuestAcceptTitles, messageQuestAccept);
    public string MessageQuestDecline => Language.GetText(messageQuestDeclineTitles, messageQuestDecline);
    public string MessageQuestAbandon => Language.GetText(messageQuestAbandonTitles, messageQuestAbandon);
    public string MessageQuestComplete => Language.GetText(messageQuestCompleteTitles, messageQuestComplete);
    public string MessageCraftItemConfirm => Language.GetText(messageCraftItemConfirmTitles, messageCraftItemConfirm);
    public string MessageCraftItemCancel => Language.GetText(messageCraftItemCancelTitles, messageCraftItemCancel);
    public string MessageSaveRespawnPointConfirm =>
        Language.GetText(messageSaveRespawnPointConfirmTitles, messageSaveRespawnPointConfirm);
    public string MessageSaveRespawnPointCancel =>
        Language.GetText(messageSaveRespawnPointCancelTitles, messageSaveRespawnPointCancel);
    public string MessageWarpConfirm => Language.GetText(messageWarpConfirmTitles, messageWarpConfirm);
    public string MessageWarpCancel => Language.GetText(messageWarpCancelTitles, messageWarpCancel);
    public string MessageRefineItemConfirm => Language.GetText(messageRefineItemConfirmTitles, messageRefineItemConfirm);
    public string MessageRefineItemCancel => Language.GetText(messageRefineItemCancelTitles, messageRefineItemCancel);
    public string MessageDismantleItemConfirm =>
        Language.GetText(messageDismantleItemConfirmTitles, messageDismantleItemConfirm);
    public string MessageDismantleItemCancel =>
        Language.GetText(messageDismantleItemCancelTitles, messageDismantleItemCancel);
    public string MessagePlayerStorageConfirm =>
        Language.GetText(messagePlayerStorageConfirmTitles, messagePlayerStorageConfirm);
    public string MessagePlayerStorageCancel =>
        Language.GetText(messagePlayerStorageCancelTitles, messagePlayerStorageCancel);
    public string MessageGuildStorageConfirm =>
        Language.GetText(messageGuildStorageConfirmTitles, messageGuildStorageConfirm);
    public string MessageGuildStorageCancel => Language.GetText(messageGuildStorageCancelTitles, messageGuildStorageCancel);
    public string MessageRepairItemConfirm => Language.GetText(messageRepairItemConfirmTitles, messageRepairItemConfirm);
    public string MessageRepairItemCancel => Language.GetText(messageRepairItemCancelTitles, messageRepairItemCancel);
}
