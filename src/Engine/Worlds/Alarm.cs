namespace Vantrel.Engine.Worlds;

/// <summary>
/// Calls back once after a delay, and can be set again. Unlike a <see cref="Routine"/> it allocates nothing when it is set,
/// so it suits what starts many times a second. It runs while its owner is switched off, but not once that is gone.
/// </summary>
public sealed class Alarm
{
    private readonly Component owner;
    private readonly Action ring;
    private readonly Action wake;
    private Wait? current;

    public Alarm(Component owner, Action ring)
    {
        (this.owner, this.ring) = (owner, ring);
        wake = Wake;
    }

    /// <summary>Replaces the time that was set before.</summary>
    public void Set(double seconds, Clock clock)
    {
        current = new Wait(owner.World, seconds, clock, context: null);
        current.Value.OnCompleted(wake);
    }

    public void Cancel() => current = null;

    /// <summary>Replaced waits end here too, and find the current one not yet due.</summary>
    private void Wake()
    {
        if (current is not { IsDue: true } || owner.IsGone || owner.World.IsEnding)
            return;
        current = null;
        World.Try(ring);
    }
}
