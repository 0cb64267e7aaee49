namespace Vantrel.Game.UI;

/// <summary>
/// Seconds that run down on the screen. The server's number comes late and in steps, so it is looked at again only when this one
/// has run out.
/// </summary>
internal struct LocalCountdown
{
    public float Rest { get; private set; }

    public void Start(float seconds) => Rest = seconds;

    public void Run(float serverRest, float deltaTime)
    {
        // The server's last second counts as over: here it is.
        if (Rest <= 0)
            Rest = serverRest <= 1 ? 0 : serverRest;
        Rest = Math.Max(0, Rest - deltaTime);
    }
}
