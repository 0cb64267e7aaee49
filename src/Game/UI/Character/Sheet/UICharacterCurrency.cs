namespace Vantrel.Game.UI;

/// <summary>One currency, and how much of it there is.</summary>
public class UICharacterCurrency : UIDataForCharacter<UICharacterCurrencyData>
{
    public UILocaleKeySetting formatKeyTitle = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyDescription = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyAmount = UIFormatKeys.UI_FORMAT_SIMPLE;
    public TextWrapper? uiTextTitle;
    public TextWrapper? uiTextDescription;
    public TextWrapper? uiTextAmount;
    public Image? imageIcon;

    public CharacterCurrency? CharacterCurrency => Data.characterCurrency;

    public float Amount => Data.targetAmount;

    public Currency? Currency => CharacterCurrency?.GetCurrency();

    protected override void UpdateData()
    {
        Currency.ShowTitle(uiTextTitle, formatKeyTitle);
        Currency.ShowDescription(uiTextDescription, formatKeyDescription);
        Currency.ShowIcon(imageIcon);
        uiTextAmount?.text = formatKeyAmount.Format($"{Amount:N0}");
    }
}

public struct UICharacterCurrencyData(CharacterCurrency characterCurrency, float targetAmount)
{
    public CharacterCurrency? characterCurrency = characterCurrency;

    /// <summary>Shown.</summary>
    public float targetAmount = targetAmount;

    public UICharacterCurrencyData(CharacterCurrency characterCurrency) : this(characterCurrency, characterCurrency.amount) { }

    public UICharacterCurrencyData(Currency currency, int amount) : this(CharacterCurrency.Create(currency, amount)) { }
}

public sealed class CharacterCurrencyEvent : ContentEvent<UICharacterCurrencyData>;

public sealed class UICharacterCurrencyEvent : ContentEvent<UICharacterCurrency>;

public sealed class UICharacterCurrencySelectionManager
    : UISelectionManager<UICharacterCurrencyData, UICharacterCurrency, CharacterCurrencyEvent, UICharacterCurrencyEvent>;
