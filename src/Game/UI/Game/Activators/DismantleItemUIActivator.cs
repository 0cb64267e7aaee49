namespace Vantrel.Game.UI;

/// <summary>Shows objects while the single or the bulk dismantle dialog is open.</summary>
public sealed class DismantleItemUIActivator : DialogActivator
{
    protected override bool IsDialogVisible(BaseUISceneGameplay hud) => hud.IsDismantleItemDialogVisible();
}
