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

    private ShownValue<(double Current, double Max)> shown;

    public enum DisplayType
    {
        CurrentByMax,
        Percentage,
    }

    /// <summary>Of the last update; above 1 when the value is above its maximum.</summary>
    public float rate { get; private set; }

    /// <summary>Experience towards the next level. Full at the last level, where nothing more is needed.</summary>
    /// <param name="expTree">What each level needs.</param>
    public void UpdateExp(int level, int exp, IReadOnlyList<int> expTree)
    {
        if (expTree.ElementAtOrDefault(level - 1) is >= 1 and var next)
        {
            Update(exp, next);
            return;
        }
        int last = level >= 3 ? expTree.ElementAtOrDefault(level - 2) : 0;
        Update(last, last);
    }

    public void Update(int current, int max) => Show(current, max);

    public void Update(float current, float max) => Show(current, max);

    private void Show<T>(T current, T max) where T : INumber<T>
    {
        var (part, whole) = (double.CreateSaturating(current), double.CreateSaturating(max));
        if (!shown.Change((part, whole)))
            return;
        rate = whole == 0 ? 1 : (float)(part / whole);
        if (textValue.IsAlive())
            textValue.text = displayType == DisplayType.CurrentByMax
                ? formatCurrentByMax.Format(current.ToText(formatCurrentAmount), max.ToText(formatMaxAmount))
                : formatPercentage.Format((rate * 100).ToText(formatPercentageAmount));
        if (imageGage.IsAlive())
            imageGage.fill = rate;
    }
}
