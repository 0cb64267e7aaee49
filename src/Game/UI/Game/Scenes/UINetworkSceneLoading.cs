namespace Vantrel.Game.UI;

/// <summary>Shows what the network manager loads: its events are bound to the methods here.</summary>
public class UINetworkSceneLoading : BaseSceneLoading
{
    public static UINetworkSceneLoading? Singleton => World.Current.Singleton<UINetworkSceneLoading>();

    public void OnLoadSceneStart(SceneProgress progress) => Begin();

    public void OnLoadSceneProgress(SceneProgress progress) => Show(progress.Progress);

    public void OnLoadSceneFinish(SceneProgress progress) => World.Start(this, () => Finish(progress.IsOnline));

    protected override void OnCreate()
    {
        if (World.ClaimSingleton(this))
            KeepHidden();
    }
}
