/*
 * Checks which component hooks the engine runs, on which objects and in what order. Each entry in
 * the table is a list of steps, an action on the world and the log text it must leave, and the
 * steps of a case share one world, so a later step builds on the state the earlier ones left.
 * Probe components in the content write their hooks to the world's HookLog, which the test clears
 * before an action and compares as text after it. The content must be read before a step can name
 * its templates and scenes.
 */
namespace Vantrel.Engine.Tests.Objects;

public class HookOrderTests
{
    private const string TREE = """
        <content>
          <template name="A"><Probe/><object name="B"><Probe/></object><object name="C"><Probe/></object></template>
          <template name="Hidden"><Probe hides="true"/><object name="B"><Probe/></object></template>
          <template name="Late"><Probe/><object name="B" active="false"><Probe/></object></template>
          <scene name="One">
            <object name="P"><Probe/></object>
            <object name="Q"><EarlyProbe/></object>
            <object name="K"><Probe keeps="true"/></object>
          </scene>
          <scene name="Two"><object name="R"><Probe/></object></scene>
        </content>
        """;

    /// <summary>
    /// Names in the expected text follow run order, so Q stands before P although the content lists
    /// P first: EarlyProbe has order -1. An empty string means that the step must run no hook at
    /// all, as when LoadScene only asks for a change that a later frame carries out.
    /// </summary>
    private static readonly TestCaseData[] Cases =
    [
        Case("a template is created and activated inside the call, and begins in the next frame",
            (world => world.Instantiate(world.Asset<Probe>("A")), "create A B C, activate A B C"),
            (world => world.Frame(0.01), "begin A B C, frame A B C, after A B C"),
            (world => world.Frame(0.01), "frame A B C, after A B C")),
        Case("what hides itself while it is created is never activated",
            (world => world.Instantiate(world.Asset<Probe>("Hidden")), "create Hidden"),
            (world => world.Frame(0.01), ""),
            (world => world.Asset<Probe>("Hidden").SceneObject.SetActive(false), "")),
        Case("an inactive child waits for its first activation",
            (world => world.Instantiate(world.Asset<Probe>("Late")), "create Late, activate Late"),
            (world => world.Frame(0.01), "begin Late, frame Late, after Late"),
            (world => Find(world, "Late").Children[0].SetActive(true), "create B, activate B"),
            (world => Find(world, "Late").SetActive(false), "deactivate Late B"),
            (world => Find(world, "Late").SetActive(true), "activate Late B"),
            (world => world.Frame(0.01), "begin B, frame Late B, after Late B")),
        Case("a disabled component gets no frame hooks",
            (world => world.Instantiate(world.Asset<Probe>("Late")), "create Late, activate Late"),
            (world => Find(world, "Late").Get<Probe>()!.IsEnabled = false, "deactivate Late"),
            (world => world.Frame(0.01), ""),
            (world => Find(world, "Late").Get<Probe>()!.IsEnabled = true, "activate Late")),
        Case("destruction runs at the end of the frame, and not where nothing was created",
            (world => world.Instantiate(world.Asset<Probe>("Late")), "create Late, activate Late"),
            (world => world.Destroy(Find(world, "Late")), ""),
            (world => world.Frame(0.01), "deactivate Late, destroy Late")),
        Case("destruction at once",
            (world => world.Instantiate(world.Asset<Probe>("A")), "create A B C, activate A B C"),
            (world => world.DestroyNow(Find(world, "A").Children[0]), "deactivate B, destroy B"),
            (world => world.DestroyNow(Find(world, "A").Get<Probe>()!), "deactivate A, destroy A"),
            (world => world.Frame(0.01), "begin C, frame C, after C")),
        Case("a scene change destroys the old and creates the new in one order; kept objects get no hooks",
            (world => world.LoadScene("One"), ""),
            (world => Run(world, 5), "create Q P K, activate Q P K, changed One, begin Q P K, frame Q P K, after Q P K"),
            (world => world.LoadScene("Two"), ""),
            (world => Run(world, 5),
                "frame Q P K, after Q P K, deactivate Q P, destroy Q P, "
                + "create R, activate R, changed Two, begin R, frame K R, after K R")),
    ];

    [TestCaseSource(nameof(Cases))]
    public void HooksRunInTheirFixedOrder((Action<World> Act, string Expected)[] steps)
    {
        using var world = new World();
        var log = world.Get<HookLog>();
        // Hooked up before the first step so that a scene change gets its place among the hooks;
        // the name is read when the event fires, and by then it must be the new scene's.
        world.ActiveSceneChanged += () => log.Add("changed", world.ActiveScene.Name);
        world.ReadContent(TREE);
        using var entry = world.Enter();
        foreach (var (act, expected) in steps)
        {
            log.Clear();
            act(world);
            Assert.That(log.ToString(), Is.EqualTo(expected));
        }
    }

    /// <summary>
    /// The cast hands the whole array over as one argument, to fit the one parameter of the test
    /// method.
    /// </summary>
    private static TestCaseData Case(string name, params (Action<World>, string)[] steps) =>
        new((object)steps) { TestName = name };

    /// <summary>
    /// Matches by prefix because a copy's name may carry the suffix "(Clone)", which HookLog
    /// strips.
    /// </summary>
    private static SceneObject Find(World world, string name) =>
        world.ActiveScene.Roots.First(root => root.Name.StartsWith(name));

    private static void Run(World world, int frames)
    {
        for (int i = 0; i < frames; i++)
            world.Frame(0.01);
    }
}

/// <summary>Records the hooks that ran, each with the objects it ran on; repeated frames count once.</summary>
public sealed class HookLog
{
    private readonly List<(string Hook, List<string> Names)> entries = [];

    public void Add(string hook, string name)
    {
        // Opens an entry only when the hook changes: create A, create B, activate A gives "create
        // A B, activate A".
        if (entries.Count == 0 || entries[^1].Hook != hook)
            entries.Add((hook, []));
        entries[^1].Names.Add(name.Replace("(Clone)", ""));
    }

    public void Clear() => entries.Clear();

    /// <summary>
    /// Distinct compares finished entries, so five equal frames shrink to one "frame Q P K", while
    /// "frame K R" stays because its names differ.
    /// </summary>
    public override string ToString() =>
        string.Join(", ", entries.Select(entry => $"{entry.Hook} {string.Join(' ', entry.Names)}").Distinct());
}

public class Probe : Component
{
    public bool hides;
    public bool keeps;

    protected internal override void OnCreate()
    {
        // Noted before the object hides itself, so the log shows "create Hidden" and then no
        // activation, nor any hook of its child B.
        Note("create");
        if (hides)
            SceneObject.SetActive(false);
        // Asked for during creation, so K is already exempt when scene Two replaces One.
        if (keeps)
            World.KeepAcrossScenes(SceneObject);
    }

    protected internal override void OnActivated() => Note("activate");

    protected internal override void OnBegin() => Note("begin");

    protected internal override void OnFrame() => Note("frame");

    protected internal override void OnAfterFrame() => Note("after");

    protected internal override void OnDeactivated() => Note("deactivate");

    protected internal override void OnDestroyed() => Note("destroy");

    private void Note(string hook) => World.Get<HookLog>().Add(hook, SceneObject.Name);
}

[Vantrel.Engine.Objects.Order(-1)]
public sealed class EarlyProbe : Probe;
