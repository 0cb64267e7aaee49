namespace Vantrel.Game.UI;

/// <summary>The wrapper through which screens write every caption and value.</summary>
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

    /// <summary>Sets the text, and shows or hides its object.</summary>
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
