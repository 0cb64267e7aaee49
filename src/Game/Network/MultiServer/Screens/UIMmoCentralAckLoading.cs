namespace Vantrel.MMO;

/// <summary>A busy indicator for pending requests to the central server. It survives scene changes.</summary>
public class UIMmoCentralAckLoading : Component
{
    /// <summary>Real seconds between updates, so that quick responses rarely show the indicator.</summary>
    private const double UPDATE_INTERVAL = 0.5;

    public SceneObject? rootObject;

    private double lastUpdateTime;

    public static UIMmoCentralAckLoading? Singleton => World.Current.Singleton<UIMmoCentralAckLoading>();

    public void UpdateUI() => rootObject?.SetActive(
        MMOClientInstance.Singleton!.CentralNetworkManager.Client is { IsConnected: true, WaitingRequests: > 0 });

    protected override void OnCreate()
    {
        if (!World.ClaimSingleton(this))
            return;
        World.KeepAcrossScenes(SceneObject);
        rootObject?.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (World.RealTime - lastUpdateTime < UPDATE_INTERVAL)
            return;
        lastUpdateTime = World.RealTime;
        UpdateUI();
    }
}
