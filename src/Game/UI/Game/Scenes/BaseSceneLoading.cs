namespace Vantrel.Game.UI;

/// <summary>The loading screen with its progress. It persists across scenes.</summary>
public abstract class BaseSceneLoading : Component
{
    /// <summary>Milliseconds that it stays after loading, so that the full progress can be seen.</summary>
    private const int HIDE_DELAY = 250;

    /// <summary>Active only while loading.</summary>
    public SceneObject? rootObject;
    public TextWrapper? uiTextProgress;
    public Image? imageGage;

    private int loads;

    protected void Begin()
    {
        loads++;
        rootObject?.SetActive(true);
        Show(0);
    }

    protected void Show(float progress)
    {
        uiTextProgress?.text = (progress * 100).ToText("N2") + "%";
        imageGage?.fill = progress;
    }

    /// <summary>Waits in real time, so that it also finishes while game time is paused.</summary>
    /// <param name="isMap">A map has no camera until the player's character has spawned. A home screen needs none.</param>
    protected async Task Finish(bool isMap)
    {
        Show(1);
        int load = loads;
        await World.Delay(HIDE_DELAY, Clock.Real);
        while (isMap && load == loads && World.Rendering.MainCamera == null && World.HasGraphics)
            await World.NextFrame();
        // Another load may have started meanwhile.
        if (load == loads)
            rootObject?.SetActive(false);
    }

    protected void KeepHidden()
    {
        World.KeepAcrossScenes(SceneObject);
        rootObject?.SetActive(false);
    }
}
