namespace Vantrel.Game.UI;

/// <summary>Shows objects while a storage or a campfire is open.</summary>
public sealed class StorageUIActivator : DialogActivator
{
    protected override bool IsDialogVisible(BaseUISceneGameplay hud) => hud.IsStorageDialogVisible();
}
