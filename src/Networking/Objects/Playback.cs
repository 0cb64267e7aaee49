namespace Vantrel.Networking.Objects;

/// <summary>
/// Snapshot interpolation: shows received positions as smooth movement, delayed so that the next snapshot has arrived in
/// time. The delay adapts to the jitter. When a snapshot is missing it extrapolates briefly and then blends the error out.
/// </summary>
internal sealed class Playback
{
    /// <summary>In seconds. A longer gap between snapshots means that the object stood still.</summary>
    private const double LONGEST_GAP = 0.35;
    private const double SHORTEST_GAP = 0.01;

    /// <summary>The longest extrapolation, in seconds.</summary>
    private const double MAX_EXTRAPOLATION = 0.1;

    /// <summary>How much faster or slower than real time playback may run to reach the target delay.</summary>
    private const double MAX_SPEED_CHANGE = 0.1;
    private const double CATCH_UP_GAIN = 1;

    /// <summary>Seconds per second by which the delay shrinks again after a spike.</summary>
    private const double DELAY_DECAY = 0.02;

    /// <summary>The share of an error that is left after a second.</summary>
    private const float ERROR_DECAY = 0.0001f;

    /// <summary>Metres. Smaller errors can't be seen.</summary>
    private const float LEAST_ERROR = 0.01f;

    private readonly List<Snapshot> snapshots = [];
    private double neededDelay;

    /// <summary>The time that is being shown.</summary>
    private double moment;

    /// <summary>The offset of the shown position from the interpolated path.</summary>
    private Vector3 error;

    private readonly record struct Snapshot(double Time, Vector3 Position, Quaternion Rotation);

    public bool IsOver => snapshots.Count == 0;

    /// <summary>Whether the shown object moves horizontally, rather than only turning, falling or standing.</summary>
    public bool IsWalking { get; private set; }

    /// <summary>The newest snapshot.</summary>
    public (Vector3 Position, Quaternion Rotation) End => (snapshots[^1].Position, snapshots[^1].Rotation);

    /// <param name="time">When the snapshot was taken.</param>
    /// <param name="usualGap">Seconds between two snapshots.</param>
    /// <param name="shown">The start pose, if no interpolation is running.</param>
    public void Add(double time, Vector3 position, Quaternion rotation, double usualGap, Transform shown, double now)
    {
        bool isBeginning = IsOver;
        if (isBeginning)
            snapshots.Add(new Snapshot(time - usualGap, shown.Position, shown.Rotation));
        else if (snapshots[^1].Position == snapshots[^2].Position && snapshots[^1].Time < time - usualGap)
            // It stood still meanwhile, which must not count as delay.
            snapshots.Add(snapshots[^1] with { Time = time - usualGap });
        neededDelay = Math.Min(Math.Max(neededDelay, now - snapshots[^1].Time), LONGEST_GAP);
        if (isBeginning)
            moment = now - neededDelay;
        var before = GetPosition();
        // Drops snapshots that wrongly assumed it was standing.
        while (snapshots.Count > 1 && snapshots[^1].Time >= time)
            snapshots.RemoveAt(snapshots.Count - 1);
        snapshots.Add(new Snapshot(Math.Max(time, snapshots[^1].Time + SHORTEST_GAP), position, rotation));
        error += before - GetPosition();
    }

    /// <returns>Whether the interpolation is still running.</returns>
    public bool Show(Transform transform, double now, float seconds)
    {
        neededDelay -= DELAY_DECAY * seconds;
        // Limited, or a frame that took minutes would move the playback far into the future.
        moment += seconds + Math.Min(seconds, LONGEST_GAP)
            * Math.Clamp((now - neededDelay - moment) * CATCH_UP_GAIN, -MAX_SPEED_CHANGE, MAX_SPEED_CHANGE);
        while (snapshots.Count > 2 && snapshots[1].Time <= moment)
            snapshots.RemoveAt(0);
        error *= MathF.Pow(ERROR_DECAY, seconds);
        var (from, to) = (snapshots[0], snapshots[1]);
        if (moment >= to.Time && from.Position == to.Position || moment > to.Time + LONGEST_GAP)
        {
            // Extrapolation has overshot the end if the last snapshot came late.
            error += GetPosition() - to.Position;
            snapshots.Clear();
            if (error.Length() > LEAST_ERROR)
                snapshots.AddRange([to with { Time = moment - SHORTEST_GAP }, to with { Time = moment }]);
            else
                Clear();
            (transform.Position, transform.Rotation) = (to.Position + error, to.Rotation);
            IsWalking = false;
            return !IsOver;
        }
        IsWalking = moment < to.Time + MAX_EXTRAPOLATION && (to.Position - from.Position) is not { X: 0, Z: 0 };
        transform.Position = GetPosition() + error;
        transform.Rotation = MathEx.Slerp(from.Rotation, to.Rotation, (float)((moment - from.Time) / (to.Time - from.Time)));
        return true;
    }

    public void Clear()
    {
        snapshots.Clear();
        error = Vector3.Zero;
        IsWalking = false;
    }

    private Vector3 GetPosition()
    {
        int next = 1;
        while (next < snapshots.Count - 1 && snapshots[next].Time <= moment)
            next++;
        if (snapshots.Count < 2)
            return snapshots[0].Position;
        var (from, to) = (snapshots[next - 1], snapshots[next]);
        double latest = Math.Min(moment, to.Time + MAX_EXTRAPOLATION);
        return Vector3.Lerp(from.Position, to.Position, (float)(Math.Max(latest - from.Time, 0) / (to.Time - from.Time)));
    }
}
