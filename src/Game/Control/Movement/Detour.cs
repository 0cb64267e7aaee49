namespace Vantrel.Game.Control;

/// <summary>
/// Leads round what stands in the way though no map knows it: people, carts, what players have built. Whoever gets no further
/// tries one side, then the other, each time a little longer.
/// </summary>
internal sealed class Detour
{
    private const double SECONDS = 0.5;

    /// <summary>This share of what it could have walked meanwhile, for who only slides along a wall.</summary>
    private const float STUCK = 0.4f;
    private const float ANGLE = 70;
    private const int MOST_TRIES = 3;

    private Vector3 lastPosition;
    private double lastLook;
    private double nextLook;
    private int tries;

    /// <summary>Degrees by which to leave the way at present.</summary>
    public float Angle { get; private set; }

    public bool IsHopeless => tries > MOST_TRIES;

    public void Forget() => (Angle, nextLook, tries) = (0, 0, 0);

    /// <returns>Whether it has come round, and should look for a new way from here.</returns>
    public bool Look(Vector3 position, float speed, double now)
    {
        if (now < nextLook)
            return false;
        bool isBeginning = nextLook == 0, isStuck = Vector3.Distance(position, lastPosition) < speed * (now - lastLook) * STUCK;
        (lastPosition, lastLook, nextLook) = (position, now, now + SECONDS);
        if (isBeginning || !isStuck && Angle == 0)
            return false;
        if (!isStuck)
        {
            Angle = 0;
            return true;
        }
        tries++;
        nextLook = now + SECONDS * tries;
        Angle = tries % 2 == 1 ? ANGLE : -ANGLE;
        return false;
    }
}
