namespace Vantrel.Game.UI;

/// <summary>Shows objects while the repair dialog is open.</summary>
public sealed class RepairItemUIActivator : ObjectActivator
{
    protected override bool? ShouldActivate => BaseUISceneGameplay.Singleton?.IsRepairItemDialogVisible();
}
