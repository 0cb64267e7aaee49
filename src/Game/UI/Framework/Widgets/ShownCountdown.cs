namespace Vantrel.Game.UI;

/// <summary>
/// A countdown shown as a text and a gauge. The server's value arrives late and in steps, so it is read again only when
/// the local count has run out.
/// </summary>
internal struct ShownCountdown
{
    private float rest;
    private ShownValue<float> shownRest;
    private ShownValue<float> shownTotal;

    public void Start(float seconds) => rest = seconds;

    /// <param name="totalText">{0}: seconds, as in <paramref name="restText"/>. Both are hidden at zero.</param>
    public void Run(
        float serverRest, float deltaTime, float total, (TextWrapper? Text, UILocaleKeySetting Format) totalText,
        (TextWrapper? Text, UILocaleKeySetting Format) restText, Image? gage = null)
    {
        // Ignores the server's last second: it lags behind the local count, which would restart.
        if (rest <= 0)
            rest = serverRest <= 1 ? 0 : serverRest;
        rest = Math.Max(0, rest - deltaTime);
        if (shownTotal.Change(total))
            totalText.Text?.ShowIf(total > 0, totalText.Format.Format(total.ToSecondsText()));
        if (shownRest.Change(MathF.Round(rest, MidpointRounding.AwayFromZero)))
            restText.Text?.text = restText.Format.Format(rest.ToText());
        restText.Text?.SetSceneObjectActive(rest > 0);
        gage?.fill = total > 0 ? rest / total : 0;
    }
}
