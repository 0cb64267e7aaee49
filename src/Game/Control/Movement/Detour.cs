namespace Vantrel.Game.Control;

/// <summary>
/// Leads round what stands in the way though no map knows it: people, carts, what players have built. Whoever gets no
/// further tries one side, then the other, each time a little longer.
/// </summary>
internal sealed class Detour
{
    private const double SECONDS = 0.5;

    /// <summary>This share of what it could have walked meanwhile, for who only slides along a wall.</summary>
    private const float STUCK = 0.4f;
    private const float ANGLE = 70;
    private const int MOST_TRIES = 3;

    private Vector3 lastPosition;
    private float walked;
    private float possible;
    private double nextLook;
    private int tries;

    /// <summary>Degrees by which to leave the way at present.</summary>
    public float Angle { get; private set; }

    public bool IsHopeless => tries > MOST_TRIES;

    public void Forget() => (Angle, nextLook, tries) = (0, 0, 0);

    /// <summary>In every step along a way.</summary>
    /// <param name="reach">How far a free step goes.</param>
    /// <returns>Whether it has come round, and should look for a new way from here.</returns>
    public bool Look(Vector3 position, float reach, double now)
    {
        if (nextLook == 0)
            (lastPosition, walked, possible, nextLook) = (position, 0, 0, now + SECONDS);
        walked += Vector3.Distance(position, lastPosition);
        possible += reach;
        lastPosition = position;
        if (now < nextLook)
            return false;
        bool isStuck = walked < possible * STUCK, hasComeRound = !isStuck && Angle != 0;
        tries += isStuck ? 1 : 0;
        Angle = !isStuck ? 0 : tries % 2 == 1 ? ANGLE : -ANGLE;
        (walked, possible, nextLook) = (0, 0, now + SECONDS * (isStuck ? tries : 1));
        return hasComeRound;
    }
}
