namespace Vantrel.Game.UI;

/// <summary>Shows objects while a shop is open.</summary>
public sealed class ShopUIActivator : ObjectActivator
{
    protected override bool? ShouldActivate => BaseUISceneGameplay.Singleton?.IsShopDialogVisible();
}
