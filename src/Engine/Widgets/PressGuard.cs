namespace Vantrel.Engine.Widgets;

/// <summary>
/// Refuses the second press of a double click where something else has come under the pointer: it was meant for what was
/// there before. What comes up by itself waits as long, so that nobody presses it unseen.
/// </summary>
/// <param name="reach">The pixels by which a second click may miss the first one's place.</param>
internal sealed class PressGuard(World world, float reach = 0)
{
    private (SceneObject? Control, int Subjects) seen;
    private Vector2 changedAt;
    private double pressedAt = double.NegativeInfinity;
    private double waitsSince = double.NegativeInfinity;

    /// <summary>Where the pointer was last.</summary>
    public Vector2 Place { get; private set; }

    public bool IsOpen => !IsPause(waitsSince);

    public bool IsOnWorld => seen.Control == null;

    /// <summary>The player has moved the pointer or what lies under it: whatever is there now may be pressed.</summary>
    /// <param name="top">The front-most object there.</param>
    public void Follow(Vector2 place, SceneObject? top)
    {
        (Place, seen) = (place, Identify(top));
        if (Vector2.Distance(place, changedAt) > reach)
            waitsSince = double.NegativeInfinity;
    }

    /// <summary>Notices what has changed at <see cref="Place"/> by itself.</summary>
    public void Look(SceneObject? top)
    {
        var now = Identify(top);
        if (now == seen)
            return;
        // What covers the world or a control that is still there, such as an invitation, comes by itself.
        bool isCovering = now.Control != null && (IsOnWorld || seen.Control.IsAlive() && seen.Control.ActiveInHierarchy
            && SubjectsOf(seen.Control) == seen.Subjects);
        (seen, changedAt) = (now, Place);
        // The world behind a window or a thing that has passed by is wanted at once, unless a click has just closed it.
        if (!isCovering && IsPause(pressedAt))
            waitsSince = pressedAt;
        else
            waitsSince = IsOnWorld ? double.NegativeInfinity : world.RealTime;
    }

    /// <summary>Whether a press may act. One that may not doesn't prolong the waiting.</summary>
    public bool TryPress()
    {
        if (!IsOpen)
            return false;
        if (!IsOnWorld)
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
        if (!IsOpen || now != seen && IsPause(pressedAt))
            return false;
        (seen, pressedAt) = (now, world.RealTime);
        return true;
    }

    /// <summary>Refuses the second press also where nothing changes.</summary>
    public void RefuseSecondPress() => (changedAt, waitsSince) = (Place, Math.Max(waitsSince, pressedAt));

    /// <summary>What a press at that object is meant for, with a hash of what it acts on.</summary>
    public static (SceneObject? Control, int Subjects) Identify(SceneObject? top)
    {
        // On-screen controls, which only know when they are held, belong to the world.
        var control = top?.GetInParents<Selectable>()?.SceneObject ?? PointerHandlers.Find(top, PointerHooks.OnPointerClick);
        // Rows of a list that don't say what they act on may take each other's place.
        if (control?.Get<ISubjectHolder>() is { Subject: null })
            control = control.Parent;
        return (control, SubjectsOf(control));
    }

    /// <summary>A hash of what the control acts on.</summary>
    private static int SubjectsOf(SceneObject? control)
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

    /// <summary>
    /// The second press of a double click comes up to 0.25 s after the first, and a press may be as old as the last frame,
    /// which takes long on a slow machine. At usual frame rates the next press counts after 0.3 s.
    /// </summary>
    private bool IsPause(double since) => world.RealTime - since < 0.25 + Math.Max(world.FrameSeconds, 0.04);
}
