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

    protected override Text? Native
    {
        get => nativeText;
        set => nativeText = value;
    }
}
