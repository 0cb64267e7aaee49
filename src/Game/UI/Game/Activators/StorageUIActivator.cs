namespace Vantrel.Game.UI;

/// <summary>Shows objects while a storage or a campfire is open.</summary>
public sealed class StorageUIActivator : ObjectActivator
{
    protected override bool? ShouldActivate => BaseUISceneGameplay.Singleton?.IsStorageDialogVisible();
}
