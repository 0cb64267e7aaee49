namespace Vantrel.Networking.Objects;

/// <summary>
/// Unreliable packets overtake each other: this lets pass what isn't older than all before. Ticks come from one sender and
/// may wrap round.
/// </summary>
internal struct NewestTick
{
    private uint? newest;

    public bool Admit(uint tick)
    {
        if (newest is { } known && unchecked((int)(tick - known)) < 0)
            return false;
        newest = tick;
        return true;
    }

    /// <summary>Another sender counts now.</summary>
    public void Forget() => newest = null;
}
