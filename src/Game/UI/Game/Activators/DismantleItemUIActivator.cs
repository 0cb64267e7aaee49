namespace Vantrel.Game.UI;

/// <summary>Shows objects while the single or the bulk dismantle dialog is open.</summary>
public sealed class DismantleItemUIActivator : ObjectActivator
{
    protected override bool? ShouldActivate => BaseUISceneGameplay.Singleton?.IsDismantleItemDialogVisible();
}
