namespace Vantrel.Game.UI;

/// <summary>Covers the screen while a scene is read, and shows how far that is. It outlives every scene.</summary>
public abstract class BaseSceneLoading : Component
{
    /// <summary>It stays so long after the end, or nobody could read that all is there.</summary>
    private const int LAST_LOOK = 250;

    /// <summary>What is seen of it, and only while something loads.</summary>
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

    /// <summary>In real time: a game that stands still has to appear too.</summary>
    protected async Task Finish()
    {
        Show(1);
        int load = loads;
        await World.Delay(LAST_LOOK, Clock.Real);
        // In a game there is nothing to see before the player's character is there, and brings a camera.
        while (load == loads && World.Rendering.MainCamera == null && World.HasGraphics)
            await World.NextFrame();
        // The next one may have begun meanwhile.
        if (load == loads)
            rootObject?.SetActive(false);
    }

    protected void KeepHidden()
    {
        World.KeepAcrossScenes(SceneObject);
        rootObject?.SetActive(false);
    }
}
