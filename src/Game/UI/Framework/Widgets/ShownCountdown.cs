namespace Vantrel.Game.UI;

/// <summary>
/// Seconds that run down on the screen, as a text and as a picture that empties. The server's number comes late and in steps, so
/// it is looked at again only when this one has run out.
/// </summary>
internal struct ShownCountdown
{
    private float rest;
    private ShownValue<float> shownRest;
    private ShownValue<float> shownTotal;

    public void Start(float seconds) => rest = seconds;

    /// <param name="totalText">{0}: seconds, as in <paramref name="restText"/>, which is seen only while it runs.</param>
    public void Run(
        float serverRest, float deltaTime, float total, (TextWrapper? Text, UILocaleKeySetting Format) totalText,
        (TextWrapper? Text, UILocaleKeySetting Format) restText, Image? gage = null)
    {
        // The server's last second counts as over: here it is.
        if (rest <= 0)
            rest = serverRest <= 1 ? 0 : serverRest;
        rest = Math.Max(0, rest - deltaTime);
        Write(ref shownTotal, total, totalText);
        Write(ref shownRest, rest, restText);
        restText.Text?.SetSceneObjectActive(rest > 0);
        gage?.fill = total > 0 ? rest / total : 0;
    }

    private static void Write(
        ref ShownValue<float> shown, float seconds, (TextWrapper? Text, UILocaleKeySetting Format) text)
    {
        if (shown.Change(MathF.Round(seconds, MidpointRounding.AwayFromZero)))
            text.Text?.text = text.Format.Format(seconds.ToText());
    }
}
