namespace Vantrel.Game.Player;

// NPC dialogs. The server keeps the current dialog and sends its data id to the owner.
public abstract partial class BasePlayerCharacterEntity
{
    /// <summary>On the server. Walking away doesn't close the dialog.</summary>
    public BaseNpcDialog? CurrentNpcDialog { get; private set; }

    public bool CallServerNpcActivate(uint objectId) => !this.IsDead() && Call(ServerNpcActivate, objectId);

    /// <param name="menuIndex">In the whole menu, whatever of it is shown.</param>
    public bool CallServerSelectNpcDialogMenu(byte menuIndex) =>
        !this.IsDead() && MayNameIndex() && Call(ServerSelectNpcDialogMenu, menuIndex);

    /// <param name="dialogDataId">0 ends the talk.</param>
    public bool CallOwnerShowNpcDialog(int dialogDataId) => !this.IsDead() && Call(TargetShowNpcDialog, dialogDataId);

    public bool CallOwnerShowNpcRefineItem() => !this.IsDead() && Call(TargetShowNpcRefineItem);

    public bool CallOwnerShowNpcDismantleItem() => !this.IsDead() && Call(TargetShowNpcDismantleItem);

    public bool CallOwnerShowNpcRepairItem() => !this.IsDead() && Call(TargetShowNpcRepairItem);

    [ToServer]
    protected virtual void ServerNpcActivate(uint objectId)
    {
        if (!CanDoActions() || !TryReach<NpcEntity>(objectId, out var npc))
            return;
        CurrentNpcDialog = npc.StartDialog;
        TalkForQuests(npc);
        if (CurrentNpcDialog != null)
            CallOwnerShowNpcDialog(CurrentNpcDialog.DataId);
    }

    [ToServer]
    protected virtual void ServerSelectNpcDialogMenu(byte menuIndex)
    {
        if (CurrentNpcDialog == null)
            return;
        CurrentNpcDialog = CurrentNpcDialog.GetNextDialog(this, menuIndex);
        CallOwnerShowNpcDialog(CurrentNpcDialog?.DataId ?? 0);
    }

    [ToOwner]
    protected void TargetShowNpcDialog(int dialogDataId)
    {
        if (dialogDataId != 0 && !GameInstance.NpcDialogs.ContainsKey(dialogDataId))
            QueueGameMessage(GameMessage.Type.UnknownHere);
        onShowNpcDialog?.Invoke(dialogDataId);
    }

    // These close the dialog and open their own window.

    [ToOwner]
    protected void TargetShowNpcRefineItem()
    {
        onShowNpcDialog?.Invoke(0);
        onShowNpcRefineItem?.Invoke();
    }

    [ToOwner]
    protected void TargetShowNpcDismantleItem()
    {
        onShowNpcDialog?.Invoke(0);
        onShowNpcDismantleItem?.Invoke();
    }

    [ToOwner]
    protected void TargetShowNpcRepairItem()
    {
        onShowNpcDialog?.Invoke(0);
        onShowNpcRepairItem?.Invoke();
    }

    /// <summary>An NPC named by a talk task shows the task's dialog in place of its usual one.</summary>
    private void TalkForQuests(NpcEntity npc)
    {
        // A copy: a quest that is done by talking may leave the list.
        foreach (var record in Quests.ToArray())
        {
            if (record.GetQuest() is not { } quest
                || !quest.HaveToTalkToNpc(this, npc, out int taskIndex, out var dialog, out bool completeAfterTalked))
                continue;
            CurrentNpcDialog = dialog;
            record.CompletedTasks.Add(taskIndex);
            Quests[this.IndexOfQuest(record.dataId)] = record;
            if (completeAfterTalked)
                CompleteQuest(record.dataId);
        }
    }
}
