namespace Vantrel.Engine.Worlds;

/// <summary>
/// A reusable one-shot timer. Unlike a <see cref="Routine"/> it doesn't allocate when set, so it suits timers that start
/// many times a second. It runs while its owner is inactive, but not once that is destroyed.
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

    /// <summary>Replaced waits call this too, and find the current one not yet due.</summary>
    private void Wake()
    {
        if (current is not { IsDue: true } || owner.IsGone || owner.World.IsEnding)
            return;
        current = null;
        World.Try(ring);
    }
}
