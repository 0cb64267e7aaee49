namespace Vantrel.Game.UI;

/// <summary>How much a character has of one thing, such as an attribute.</summary>
public abstract class CharacterAmountEntry<T> : UIDataForCharacter<T>
{
    public UILocaleKeySetting formatKeyTitle = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyDescription = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyAmount = UIFormatKeys.UI_FORMAT_SIMPLE;
    public TextWrapper? uiTextTitle;
    public TextWrapper? uiTextDescription;
    public TextWrapper? uiTextAmount;
    public Image? imageIcon;

    public abstract float Amount { get; }

    public override object? Subject => Definition;

    /// <summary>Null if the record's data id is unknown.</summary>
    protected abstract BaseGameData? Definition { get; }

    protected virtual string AmountText => Amount.ToText();

    protected override void UpdateData()
    {
        Definition.ShowTitle(uiTextTitle, formatKeyTitle);
        Definition.ShowDescription(uiTextDescription, formatKeyDescription);
        Definition.ShowIcon(imageIcon);
        uiTextAmount?.text = formatKeyAmount.Format(AmountText);
    }
}
