namespace Vantrel.Game.UI;

/// <summary>Covers the screen while a scene is read, and shows how far that is.</summary>
public class UISceneLoading : Component // not built yet
{
    public static UISceneLoading? Singleton => World.Current.Singleton<UISceneLoading>();

    public void LoadScene(string sceneName) => World.LoadScene(sceneName); // not built yet
}
