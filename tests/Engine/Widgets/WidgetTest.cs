namespace Vantrel.Engine.Tests.Widgets;

/// <summary>A screen of 400 × 300 pixels built from a layout, with simulated input.</summary>
public abstract class WidgetTest
{
    private readonly List<string> faults = [];
    private World.Entry entry;

    protected World World { get; private set; } = null!;

    protected SceneObject Screen { get; private set; } = null!;

    protected Hand Hand { get; private set; } = null!;

    [SetUp]
    public void MakeWorld()
    {
        faults.Clear();
        Log.Written += Collect;
        World = new World { ScreenSize = new Vector2(400, 300) };
        entry = World.Enter();
        Hand = new Hand(World, Frame);
    }

    [TearDown]
    public void EndWorld()
    {
        entry.Dispose();
        World.Dispose();
        Log.Written -= Collect;
        Assert.That(faults, Is.Empty);
    }

    /// <param name="content">The widgets on a canvas that fills the screen.</param>
    /// <param name="templates">What they refer to.</param>
    protected void Show(string content, string templates = "")
    {
        World.ReadContent($"""
            <content>
              {templates}
              <screen name="Screen">
                <RectTransform anchorMin="0 0" anchorMax="1 1" sizeDelta="0 0"/>
                {content}
              </screen>
            </content>
            """);
        Screen = World.Instantiate(World.Asset<SceneObject>("Screen"));
        Frame();
    }

    protected SceneObject Find(string path) =>
        Screen.Find(path) ?? throw new InvalidOperationException($"There is no widget {path}.");

    protected T Get<T>(string path) where T : class =>
        Find(path).Get<T>() ?? throw new InvalidOperationException($"{path} is no {typeof(T).Name}.");

    protected Rect Area(string path)
    {
        var rect = Get<RectTransform>(path);
        var corner = rect.Transform.Position;
        return new Rect(
            corner.X - rect.pivot.X * rect.Size.X, corner.Y - rect.pivot.Y * rect.Size.Y, rect.Size.X, rect.Size.Y);
    }

    protected void Frame() => World.Frame(0.02);

    private void Collect(LogLine line)
    {
        if (line.Kind is LogKind.Error or LogKind.Exception)
            faults.Add(line.Text);
    }
}
