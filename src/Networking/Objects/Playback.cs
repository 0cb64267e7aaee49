namespace Vantrel.Networking.Objects;

/// <summary>
/// Shows the places of something that moves elsewhere as one even movement: a little late, so that the next place has always
/// come when a figure reaches the one before. How late follows from how unevenly places come. Where one is missing, the figure
/// goes straight on for a moment, and what was wrong with that is made good gently.
/// </summary>
internal sealed class Playback
{
    /// <summary>Seconds. After a longer time without any place the thing has stood.</summary>
    private const double LONGEST_GAP = 0.35;
    private const double SHORTEST_GAP = 0.01;

    /// <summary>Seconds for which it goes on by itself.</summary>
    private const double BLIND_TIME = 0.1;

    /// <summary>The movement may be shown this much faster or slower than it happened, to catch up or to wait.</summary>
    private const double HASTE = 0.1;
    private const double EAGERNESS = 1;

    /// <summary>Seconds by which a link that was bad for a moment is trusted more in each second.</summary>
    private const double TRUST = 0.02;

    /// <summary>The share of an error that is left after a second.</summary>
    private const float FORGIVENESS = 0.0001f;

    private readonly List<Place> places = [];
    private double neededDelay;

    /// <summary>Which moment is shown.</summary>
    private double moment;

    /// <summary>How far what is shown lies beside the way.</summary>
    private Vector3 error;

    private readonly record struct Place(double Time, Vector3 Position, Quaternion Rotation);

    public bool IsOver => places.Count == 0;

    /// <summary>Whether what is shown walks at present, and doesn't only turn, fall or stand.</summary>
    public bool IsWalking { get; private set; }

    /// <summary>Where the way ends, as far as it is known.</summary>
    public (Vector3 Position, Quaternion Rotation) End => (places[^1].Position, places[^1].Rotation);

    /// <param name="time">When it was there.</param>
    /// <param name="usualGap">Seconds from one place to the next.</param>
    /// <param name="shown">What the way begins with, if it doesn't go on.</param>
    public void Add(double time, Vector3 position, Quaternion rotation, double usualGap, Transform shown, double now)
    {
        bool isBeginning = IsOver;
        if (isBeginning)
            places.Add(new Place(time - usualGap, shown.Position, shown.Rotation));
        else if (places[^1].Position == places[^2].Position && places[^1].Time < time - usualGap)
            // It stood meanwhile, which is no delay.
            places.Add(places[^1] with { Time = time - usualGap });
        neededDelay = Math.Min(Math.Max(neededDelay, now - places[^1].Time), LONGEST_GAP);
        if (isBeginning)
            moment = now - neededDelay;
        var before = GetPosition();
        // It was taken for standing too early.
        while (places.Count > 1 && places[^1].Time >= time)
            places.RemoveAt(places.Count - 1);
        places.Add(new Place(Math.Max(time, places[^1].Time + SHORTEST_GAP), position, rotation));
        error += before - GetPosition();
    }

    /// <returns>Whether there is still some way to go.</returns>
    public bool Show(Transform transform, double now, float seconds)
    {
        neededDelay -= TRUST * seconds;
        moment += seconds * (1 + Math.Clamp((now - neededDelay - moment) * EAGERNESS, -HASTE, HASTE));
        while (places.Count > 2 && places[1].Time <= moment)
            places.RemoveAt(0);
        error *= MathF.Pow(FORGIVENESS, seconds);
        var (from, to) = (places[0], places[1]);
        if (moment >= to.Time && from.Position == to.Position || moment > to.Time + LONGEST_GAP)
        {
            (transform.Position, transform.Rotation) = (to.Position, to.Rotation);
            Clear();
            return false;
        }
        IsWalking = moment < to.Time + BLIND_TIME && (to.Position - from.Position) is not { X: 0, Z: 0 };
        transform.Position = GetPosition() + error;
        transform.Rotation = MathEx.Slerp(from.Rotation, to.Rotation, (float)((moment - from.Time) / (to.Time - from.Time)));
        return true;
    }

    public void Clear()
    {
        places.Clear();
        error = Vector3.Zero;
        IsWalking = false;
    }

    private Vector3 GetPosition()
    {
        int next = 1;
        while (next < places.Count - 1 && places[next].Time <= moment)
            next++;
        if (places.Count < 2)
            return places[0].Position;
        var (from, to) = (places[next - 1], places[next]);
        double latest = Math.Min(moment, to.Time + BLIND_TIME);
        return Vector3.Lerp(from.Position, to.Position, (float)(Math.Max(latest - from.Time, 0) / (to.Time - from.Time)));
    }
}
