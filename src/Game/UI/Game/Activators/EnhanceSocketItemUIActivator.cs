namespace Vantrel.Game.UI;

/// <summary>Shows objects while the socket dialog is open.</summary>
public sealed class EnhanceSocketItemUIActivator : ObjectActivator
{
    protected override bool? ShouldActivate => BaseUISceneGameplay.Singleton?.IsEnhanceSocketItemDialogVisible();
}
