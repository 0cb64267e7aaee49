namespace Vantrel.Game.Control;

/// <summary>
/// Steers around obstacles that aren't in the navigation mesh: NPCs, vehicles, players' buildings. A stuck character tries
/// one side, then the other, each time a little longer.
/// </summary>
internal sealed class Detour
{
    private const double CHECK_INTERVAL = 0.5;

    /// <summary>Stuck means below this fraction of the possible distance, which includes sliding along a wall.</summary>
    private const float STUCK = 0.4f;
    private const float ANGLE = 70;
    private const int MOST_TRIES = 3;

    private Vector3 checkedPosition;
    private float farthest;
    private float possible;
    private double nextCheck;
    private int tries;

    /// <summary>Degrees by which to deviate from the path at present.</summary>
    public float Angle { get; private set; }

    public bool IsHopeless => tries > MOST_TRIES;

    public void Forget() => (Angle, nextCheck, tries) = (0, 0, 0);

    /// <summary>Call in every movement step along a path.</summary>
    /// <param name="reach">The length of an unobstructed step.</param>
    /// <returns>Whether the obstacle has been passed and a new path should be searched.</returns>
    public bool Update(Vector3 position, float reach, double now)
    {
        if (nextCheck == 0)
            (checkedPosition, farthest, possible, nextCheck) = (position, 0, 0, now + CHECK_INTERVAL);
        // The greatest distance, not the sum of all steps: whoever is pushed back at each step gets nowhere.
        farthest = MathF.Max(farthest, Vector3.Distance(position, checkedPosition));
        possible += reach;
        if (now < nextCheck)
            return false;
        bool isStuck = farthest < possible * STUCK, hasPassed = !isStuck && Angle != 0;
        tries += isStuck ? 1 : 0;
        Angle = !isStuck ? 0 : tries % 2 == 1 ? ANGLE : -ANGLE;
        (checkedPosition, farthest, possible) = (position, 0, 0);
        nextCheck = now + CHECK_INTERVAL * (isStuck ? tries : 1);
        return hasPassed;
    }
}
