namespace Vantrel.Game.UI;

/// <summary>Shows objects while the repair dialog is open.</summary>
public sealed class RepairItemUIActivator : DialogActivator
{
    protected override bool IsDialogVisible(BaseUISceneGameplay hud) => hud.IsRepairItemDialogVisible();
}
