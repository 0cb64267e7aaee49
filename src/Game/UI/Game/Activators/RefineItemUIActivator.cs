namespace Vantrel.Game.UI;

/// <summary>Shows objects while the refine dialog is open.</summary>
public sealed class RefineItemUIActivator : ObjectActivator
{
    protected override bool? ShouldActivate => BaseUISceneGameplay.Singleton?.IsRefineItemDialogVisible();
}
