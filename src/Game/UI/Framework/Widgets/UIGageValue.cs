namespace Vantrel.Game.UI;

/// <summary>How a screen shows a value out of its maximum: a filled picture, a text or both.</summary>
public sealed class UIGageValue
{
    public DisplayType displayType;
    public TextWrapper? textValue;
    public Image? imageGage;

    /// <summary>{0}: the value, {1}: the maximum.</summary>
    public UILocaleKeySetting formatCurrentByMax = UIFormatKeys.UI_FORMAT_SIMPLE_MIN_BY_MAX;
    public string formatCurrentAmount = "N0";
    public string formatMaxAmount = "N0";

    /// <summary>{0}: the percentage.</summary>
    public UILocaleKeySetting formatPercentage = UIFormatKeys.UI_FORMAT_SIMPLE_PERCENTAGE;
    public string formatPercentageAmount = "N0";

    private ShownValue<(float Current, float Max)> shown;

    public enum DisplayType
    {
        CurrentByMax,
        Percentage,
    }

    /// <summary>Of the last update; above 1 when the value is above its maximum.</summary>
    public float rate { get; private set; }

    public void Update(int current, int max) => Update((float)current, max);

    public void Update(float current, float max)
    {
        if (!shown.Change((current, max)))
            return;
        rate = max == 0 ? 1 : current / max;
        if (textValue.IsAlive())
            textValue.text = displayType == DisplayType.CurrentByMax
                ? formatCurrentByMax.Format(current.ToText(formatCurrentAmount), max.ToText(formatMaxAmount))
                : formatPercentage.Format((rate * 100).ToText(formatPercentageAmount));
        if (imageGage.IsAlive())
            imageGage.fill = rate;
    }
}
