namespace Vantrel.Networking.Objects;

/// <summary>
/// Filters out unreliable packets that arrive after a newer one. Ticks come from one sender and may wrap around.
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

    /// <summary>Resets it for a new sender.</summary>
    public void Forget() => newest = null;
}
