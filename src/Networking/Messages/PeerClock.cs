namespace Vantrel.Networking.Messages;

/// <summary>
/// Maps a peer's send times to local real time, assuming the lowest latency seen, so evenly sent packets keep their spacing
/// despite jitter.
/// </summary>
internal struct PeerClock
{
    /// <summary>Seconds per second by which the lowest latency may grow, since clocks drift and routes change.</summary>
    private const double DRIFT = 0.002;

    /// <summary>A larger delay means that it is the first packet or that the peer's clock has jumped.</summary>
    private const double LATEST = 0.5;

    private uint tick;
    private double time;
    private double receivedAt;

    /// <param name="sentAt">The peer's own milliseconds.</param>
    public double Read(uint sentAt, double now)
    {
        time += unchecked((int)(sentAt - tick)) / 1000.0 + (now - receivedAt) * DRIFT;
        if (receivedAt == 0 || time > now || time < now - LATEST)
            time = now;
        (tick, receivedAt) = (sentAt, now);
        return time;
    }
}
