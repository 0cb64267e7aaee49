namespace Vantrel.Engine.Tests.Worlds;

public class FaultTests
{
    [Test]
    public void AnExceptionAbortsOnlyItsCallAndNotTheFrame()
    {
        var logged = new List<string>();
        void Collect(LogLine line) => logged.Add(line.Text.Split('\n')[0]);
        Log.Written += Collect;
        using var world = new World();
        using var entry = world.Enter();
        world.ReadContent("""<content><scene name="Moor"/></content>""");
        new SceneObject("Thrower").Add<Thrower>();
        var field = new SceneObject("Field", new SceneObject("Canvas").Add<Canvas>().SceneObject).Add<InputField>();
        world.Frame(0.1);
        field.onValueChanged.Add(static _ => throw new InvalidOperationException("typed"));
        field.BeginEdit();
        world.Input.Next.Typed = "a";
        world.ActiveSceneChanged += static () => throw new InvalidOperationException("changed");
        var loading = world.LoadScene("Moor");
        for (int i = 0; i < 5; i++)
            world.Frame(0.1);
        Log.Written -= Collect;
        Assert.That(logged.Select(static line => line.Split(": ")[^1]).Distinct(),
            Is.EqualTo(new[] { "frame", "typed", "changed" }));
        Assert.That((field.text, loading.IsDone), Is.EqualTo(("a", true)));
    }

    private sealed class Thrower : Component
    {
        protected internal override void OnFrame() => throw new InvalidOperationException("frame");
    }
}
