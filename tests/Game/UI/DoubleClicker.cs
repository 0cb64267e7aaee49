namespace Vantrel.Game.Tests.UI;

/// <summary>
/// Finds the buttons by clicking its way through the windows, and clicks each of them twice in one place, as quickly as many
/// people click everything.
/// </summary>
/// <param name="run">Runs so many seconds.</param>
public sealed class DoubleClicker(World world, Hand hand, Action<double> run)
{
    private const double BETWEEN_CLICKS = 0.05;

    /// <summary>Until what has newly come under the pointer can be pressed.</summary>
    private const double LOOK = 0.35;

    private readonly HashSet<string> tried = [];
    private readonly HashSet<Button> heard = [];
    private readonly List<SceneObject> pressed = [];

    /// <summary>Closes all windows and gives back what the last clicks have taken.</summary>
    public required Action Reset { get; init; }

    /// <summary>What the player has, in words.</summary>
    public required Func<string> Belongings { get; init; }

    /// <summary>The buttons that lead out of these screens, by their names.</summary>
    public required string[] Exits { get; init; }

    public IReadOnlyCollection<string> Tried => tried;

    /// <summary>Buttons whose second click has taken something too, or hit another button.</summary>
    public List<string> Slips { get; } = [];

    /// <param name="open">Shows the first window.</param>
    /// <param name="way">The buttons to click from there.</param>
    public void Explore(Action open, params string[] way)
    {
        while (Reach(open, way).Find(button => tried.Add(NameOf(button))) is { } button)
        {
            string name = NameOf(button);
            ClickTwice(button);
            if (Find().Exists(next => !tried.Contains(NameOf(next))))
                Explore(open, [.. way, name]);
        }
    }

    /// <returns>The buttons that are there.</returns>
    private List<SceneObject> Reach(Action open, string[] way)
    {
        Reset();
        open();
        run(LOOK);
        foreach (string name in way)
        {
            if (Find().Find(button => NameOf(button) == name) is not { } next)
                return [];
            hand.Click(next);
            run(LOOK);
        }
        return Find();
    }

    private void ClickTwice(SceneObject button)
    {
        var (name, place) = (NameOf(button), Hand.MiddleOf(button));
        pressed.Clear();
        Click(place);
        run(BETWEEN_CLICKS);
        string once = Belongings();
        Click(place);
        run(LOOK);
        if (pressed.Find(other => other != button) is { } other)
            Slips.Add($"{name}: {NameOf(other)}");
        else if (Belongings() != once)
            Slips.Add(name);
    }

    private void Click(Vector2 place)
    {
        using (world.Enter())
        {
            foreach (var button in world.FindAll<Button>())
            {
                if (heard.Add(button))
                    button.onClick.Add(() => pressed.Add(button.SceneObject));
            }
        }
        hand.Press(place);
        hand.Release();
    }

    /// <summary>Those that a click reaches.</summary>
    private List<SceneObject> Find()
    {
        using var entry = world.Enter();
        return
        [
            .. from canvas in world.Ui.ScreenCanvases
               from button in canvas.SceneObject.GetAllInChildren<Button>()
               where button.interactable && !Exits.Contains(NameOf(button.SceneObject))
                   && world.Ui.HitsAt(Hand.MiddleOf(button.SceneObject)) is [var top, ..]
                   && top.SceneObject.GetInParents<Selectable>() == button
               select button.SceneObject,
        ];
    }

    /// <summary>Its path. Rows of one list have the same, except for answers, which lead to different pages.</summary>
    private static string NameOf(SceneObject button)
    {
        string name = button.Get<UINpcDialogMenu>()?.Data.title ?? button.Name;
        for (var holder = button.Parent; holder?.Parent != null; holder = holder.Parent)
            name = $"{holder.Name}/{name}";
        return name;
    }
}
