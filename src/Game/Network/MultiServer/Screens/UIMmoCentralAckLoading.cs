namespace Vantrel.MMO;

/// <summary>A sign that the central server's answer is still to come. It outlives every scene.</summary>
public class UIMmoCentralAckLoading : Component
{
    /// <summary>Seconds of real time; quick answers come and go between two looks.</summary>
    private const double UPDATE_INTERVAL = 0.5;

    public SceneObject? rootObject;

    private double lastUpdateTime;

    public static UIMmoCentralAckLoading? Singleton => World.Current.Singleton<UIMmoCentralAckLoading>();

    public void UpdateUI() => rootObject?.SetActive(
        MMOClientInstance.Singleton.CentralNetworkManager.Client is { IsConnected: true, WaitingRequests: > 0 });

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
