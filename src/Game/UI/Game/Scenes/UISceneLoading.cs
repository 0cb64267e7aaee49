namespace Vantrel.Game.UI;

/// <summary>Loads a scene while showing the loading screen.</summary>
public class UISceneLoading : BaseSceneLoading
{
    public static UISceneLoading? Singleton => World.Current.Singleton<UISceneLoading>();

    /// <summary>Does nothing if the scene is already active.</summary>
    public Routine LoadScene(string sceneName) => World.Start(this, async () =>
    {
        if (World.ActiveScene.Name == sceneName)
            return;
        Begin();
        await World.NextFrame();
        var loading = World.LoadScene(sceneName);
        while (!loading.IsDone)
        {
            Show(loading.Progress);
            await World.NextFrame();
        }
        await World.NextFrame();
        await Finish(isMap: false);
    });

    protected override void OnCreate()
    {
        if (World.ClaimSingleton(this))
            KeepHidden();
    }
}
