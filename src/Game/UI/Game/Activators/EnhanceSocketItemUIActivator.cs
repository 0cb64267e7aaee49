namespace Vantrel.Game.UI;

/// <summary>Shows objects while the socket dialog is open.</summary>
public sealed class EnhanceSocketItemUIActivator : DialogActivator
{
    protected override bool IsDialogVisible(BaseUISceneGameplay hud) => hud.IsEnhanceSocketItemDialogVisible();
}
