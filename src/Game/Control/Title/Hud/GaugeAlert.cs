namespace Vantrel.Game.Control;

/// <summary>The colours with which one gauge warns.</summary>
public sealed class GaugeAlert
{
    public bool isOn = true;
    public Image? imageGage;

    /// <summary>Of a gauge that is full enough.</summary>
    public Color defaultColor = new(0.3412f, 0.3412f, 0.3412f, 0.902f);

    // Shares of a full gauge.
    public float lowWarningAt = 0.25f;
    public float critWarningAt = 0.1f;

    /// <summary>Turn yellow.</summary>
    public List<Text> low_Texts = [];

    /// <summary>Turn red, and white when all is well again.</summary>
    public List<Text> crit_Texts = [];

    private static readonly Color Yellow = new(1, 0.6471f, 0);
    private static readonly Color Red = new(1, 0, 0);

    internal void Update()
    {
        if (!isOn || !imageGage.IsAlive())
            return;
        float fill = imageGage.fill;
        if (fill <= lowWarningAt)
            Paint(low_Texts, Yellow, Yellow);
        if (fill <= critWarningAt)
            Paint(crit_Texts, Red, Red);
        if (fill >= lowWarningAt)
            Paint(crit_Texts, Color.White, defaultColor);
    }

    private void Paint(List<Text> texts, Color textColor, Color gaugeColor)
    {
        foreach (var text in texts)
            text.color = textColor;
        imageGage!.color = gaugeColor;
    }
}
