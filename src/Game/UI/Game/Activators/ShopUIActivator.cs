namespace Vantrel.Game.UI;

/// <summary>Shows objects while a shop is open.</summary>
public sealed class ShopUIActivator : DialogActivator
{
    protected override bool IsDialogVisible(BaseUISceneGameplay hud) => hud.IsShopDialogVisible();
}
