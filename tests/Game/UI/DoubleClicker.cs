namespace Vantrel.Game.Tests.UI;

/// <summary>
/// Finds the buttons by clicking its way through the windows, and clicks each of them twice in one place, as quickly as many
/// people click everything.
/// </summary>
/// <param name="run">Runs so many seconds.</param>
public sealed class DoubleClicker(World world, Hand hand, Action<double> run)
{
    private const double BETWEEN_CLICKS = 0.05;

    /// <summary>Enough for a request, its answer and the screen's refresh.</summary>
    private const double ANSWER = 0.2;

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
    public void Explore(Action open, params string[] way) => Explore(open, way, []);

    /// <param name="others">Buttons that a shorter way leads to; they are tried from there.</param>
    private void Explore(Action open, string[] way, HashSet<string> others)
    {
        while (Reach(open, way) is var shown && shown.Find(IsNew) is { } button)
        {
            string name = NameOf(button);
            HashSet<string> seen = [.. others, .. shown.Select(NameOf)];
            tried.Add(name);
            if (ClickTwice(button).Exists(next => !seen.Contains(next) && !tried.Contains(next)))
                Explore(open, [.. way, name], seen);
        }

        bool IsNew(SceneObject button) => !others.Contains(NameOf(button)) && !tried.Contains(NameOf(button));
    }

    /// <returns>The buttons that are there.</returns>
    private List<SceneObject> Reach(Action open, string[] way)
    {
        Reset();
        open();
        run(ANSWER);
        foreach (string name in way)
        {
            if (Find().Find(button => NameOf(button) == name) is not { } next)
                return [];
            hand.Click(next);
            run(ANSWER);
        }
        return Find();
    }

    /// <returns>The buttons that are there after either click.</returns>
    private List<string> ClickTwice(SceneObject button)
    {
        var (name, place) = (NameOf(button), Hand.MiddleOf(button));
        Listen();
        pressed.Clear();
        hand.Click(button);
        run(BETWEEN_CLICKS);
        string once = Belongings();
        var shown = Find().ConvertAll(NameOf);
        Listen();
        hand.Press(place);
        hand.Release();
        run(ANSWER);
        if (pressed.Find(other => other != button) is { } other)
            Slips.Add($"{name}: {NameOf(other)}");
        else if (Belongings() != once)
            Slips.Add(name);
        return [.. shown, .. Find().Select(NameOf)];
    }

    private void Listen()
    {
        using var entry = world.Enter();
        foreach (var button in world.FindAll<Button>())
        {
            if (heard.Add(button))
                button.onClick.Add(() => pressed.Add(button.SceneObject));
        }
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
