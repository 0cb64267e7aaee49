namespace Vantrel.Game.UI;

/// <summary>Through it screens write every caption and value.</summary>
public class TextWrapper : WidgetWrapper<Text>
{
    public Text? nativeText;

    public virtual string text
    {
        get => Widget?.text ?? "";
        set
        {
            if (Widget is { } widget)
                widget.text = value;
        }
    }

    /// <summary>For lines that are there only while they have something to say.</summary>
    public void ShowIf(bool isFilled, string value)
    {
        SetSceneObjectActive(isFilled);
        text = value;
    }

    protected override Text? Native
    {
        get => nativeText;
        set => nativeText = value;
    }
}
