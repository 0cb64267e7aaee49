namespace Vantrel.Game.UI;

public class DropdownWrapper : WidgetWrapper<DropDown>
{
    public DropDown? nativeDropdown;

    /// <summary>The index of the chosen option.</summary>
    public int value
    {
        get => Widget?.value ?? 0;
        set
        {
            if (Widget is { } widget)
                widget.value = value;
        }
    }

    public bool interactable => Widget?.interactable ?? false;

    /// <summary>Copied in and out: changing the list that was read changes nothing.</summary>
    public virtual List<OptionData>? options
    {
        get => Widget?.options.ConvertAll(option => new OptionData(option.text, option.sprite));
        set
        {
            if (Widget is { } widget)
                widget.options =
                    value?.ConvertAll(option => new DropDownOption { text = option.text, sprite = option.image }) ?? [];
        }
    }

    public virtual ContentEvent<int>? onValueChanged
    {
        get => Widget?.onValueChanged;
        set
        {
            if (Widget is { } widget)
                widget.onValueChanged = value ?? new ContentEvent<int>();
        }
    }

    protected override DropDown? Native
    {
        get => nativeDropdown;
        set => nativeDropdown = value;
    }

    public sealed class OptionData(string text = "", Sprite? image = null)
    {
        public string text = text;
        public Sprite? image = image;

        public OptionData(Sprite? image) : this("", image) { }
    }
}
