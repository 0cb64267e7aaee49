namespace Vantrel.Game.UI;

/// <summary>For the lists of objects that a layout wants switched on and off together.</summary>
internal static class SceneObjectLists
{
    /// <summary>Skips unset entries.</summary>
    public static void SetActive(this List<SceneObject?> sceneObjects, bool isActive)
    {
        foreach (var sceneObject in sceneObjects)
            sceneObject?.SetActive(isActive);
    }
}
