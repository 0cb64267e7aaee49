namespace Vantrel.Engine.Widgets;

/// <summary>
/// Refuses presses for a moment where something else has come under a pointer that hasn't moved: they were meant for what
/// was there before.
/// </summary>
/// <param name="reach">The pixels by which a second click may miss the first one's place.</param>
internal sealed class PressGuard(World world, float reach = 0)
{
    /// <summary>In seconds. The second click of a pair comes up to 0.25 s after the first.</summary>
    private const double PAUSE = 0.3;

    private (SceneObject? Control, int Subjects) seen;
    private Vector2 changedAt;
    private double pressedAt = double.NegativeInfinity;
    private double openAt = double.NegativeInfinity;

    /// <summary>A press may be as old as the last frame, which takes long on a slow machine.</summary>
    private bool HasJustPressed => world.RealTime - world.RealDelta < pressedAt + PAUSE;

    /// <summary>Where the pointer was last.</summary>
    public Vector2 Place { get; private set; }

    /// <summary>The player has moved the pointer or what lies under it: whatever is there now may be pressed.</summary>
    /// <param name="top">The front-most object there.</param>
    public void Follow(Vector2 place, SceneObject? top)
    {
        (Place, seen) = (place, Identify(top));
        if (Vector2.Distance(place, changedAt) > reach)
            openAt = world.RealTime;
    }

    /// <summary>Notices what has changed at <see cref="Place"/> by itself.</summary>
    public void Look(SceneObject? top)
    {
        var now = Identify(top);
        if (now == seen)
            return;
        seen = now;
        // The world behind a window or a thing that has passed by is wanted at once, unless a click has just closed it.
        bool waits = now.Control != null || HasJustPressed;
        (changedAt, openAt) = (Place, world.RealTime + (waits ? PAUSE : 0));
    }

    /// <summary>Whether a press may act. One that may not doesn't prolong the waiting.</summary>
    public bool TryPress()
    {
        if (world.RealTime < openAt)
            return false;
        if (seen.Control != null)
            pressedAt = world.RealTime;
        return true;
    }

    /// <summary>
    /// For a key that presses whatever is focused or in front: it waits only if its last press has just brought that there.
    /// </summary>
    /// <param name="control">Null if the game gets the key.</param>
    public bool TryPressKey(SceneObject? control)
    {
        var now = Identify(control);
        if (now != seen && HasJustPressed)
            return false;
        (seen, pressedAt) = (now, world.RealTime);
        return true;
    }

    /// <summary>A hash of what the control acts on.</summary>
    public static int SubjectsOf(SceneObject? control)
    {
        var subjects = new HashCode();
        for (var holder = control; holder != null; holder = holder.Parent)
        {
            foreach (var component in holder.ComponentList)
            {
                if (component is ISubjectHolder subject)
                    subjects.Add(subject.Subject);
            }
        }
        return subjects.ToHashCode();
    }

    private static (SceneObject? Control, int Subjects) Identify(SceneObject? top)
    {
        // On-screen controls, which only know when they are held, belong to the world.
        var control = top?.GetInParents<Selectable>()?.SceneObject ?? PointerHandlers.Find(top, PointerHooks.OnPointerClick);
        return (control, SubjectsOf(control));
    }
}
