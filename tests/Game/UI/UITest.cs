namespace Vantrel.Game.Tests.UI;

/// <summary>Screens made from a few lines of layout, on a canvas that fills 800 × 600 pixels.</summary>
public abstract class UITest : GameTest
{
    protected SceneObject Canvas { get; private set; } = null!;

    protected Hand Hand { get; private set; } = null!;

    [SetUp]
    public void MakeCanvas()
    {
        World.ScreenSize = new Vector2(800, 600);
        Canvas = new SceneObject("Canvas").Add<Canvas>().SceneObject;
        Hand = new Hand(World, Frame);
    }

    /// <summary>Puts a template named "Shown" on the canvas.</summary>
    protected SceneObject Show(string content)
    {
        World.ReadContent($"<content>{content}</content>");
        var shown = World.Instantiate(World.Asset<SceneObject>("Shown"), Canvas);
        Frame();
        return shown;
    }

    protected void Frame() => World.Frame(0.02);
}
