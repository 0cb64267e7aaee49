namespace Vantrel.Networking.Messages;

/// <summary>
/// Tells when a peer sent something, in this process's own time and as if all its packets came as quickly as the quickest: so
/// what was sent evenly keeps its distances, however unevenly it arrives.
/// </summary>
internal struct PeerClock
{
    /// <summary>Seconds by which the quickest way may seem to grow in each second, since clocks drift and routes change.</summary>
    private const double DRIFT = 0.002;

    /// <summary>Seldom is anything later than that: it is the first packet, or the peer's clock has jumped.</summary>
    private const double LATEST = 0.5;

    private uint tick;
    private double time;
    private double heardAt;

    /// <param name="sentAt">The peer's own milliseconds.</param>
    public double Read(uint sentAt, double now)
    {
        time += unchecked((int)(sentAt - tick)) / 1000.0 + (now - heardAt) * DRIFT;
        if (heardAt == 0 || time > now || time < now - LATEST)
            time = now;
        (tick, heardAt) = (sentAt, now);
        return time;
    }
}
