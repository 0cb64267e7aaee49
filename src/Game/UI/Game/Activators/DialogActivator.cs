namespace Vantrel.Game.UI;

/// <summary>Keeps objects active exactly while one kind of the HUD's dialogs is open.</summary>
public abstract class DialogActivator : Component
{
    /// <summary>Not the activator's own object, which would never be switched on again.</summary>
    public List<SceneObject?> activateObjects = [];

    protected abstract bool IsDialogVisible(BaseUISceneGameplay hud);

    protected override void OnAfterFrame()
    {
        if (BaseUISceneGameplay.Singleton is not { } hud)
            return;
        bool isVisible = IsDialogVisible(hud);
        foreach (var sceneObject in activateObjects)
            sceneObject?.SetActive(isVisible);
    }
}
