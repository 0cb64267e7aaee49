namespace Vantrel.Game.UI;

/// <summary>Shows objects while the refine dialog is open.</summary>
public sealed class RefineItemUIActivator : DialogActivator
{
    protected override bool IsDialogVisible(BaseUISceneGameplay hud) => hud.IsRefineItemDialogVisible();
}
