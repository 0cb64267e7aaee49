namespace Vantrel.Game.UI;

/// <summary>One currency, and how much of it there is.</summary>
public class UICharacterCurrency : CharacterAmountEntry<UICharacterCurrencyData>
{
    public CharacterCurrency? CharacterCurrency => Data.characterCurrency;

    public override float Amount => Data.targetAmount;

    public Currency? Currency => CharacterCurrency?.GetCurrency();

    protected override BaseGameData? Definition => Currency;

    /// <summary>Not from the float, which would round large sums.</summary>
    protected override string AmountText => Data.targetAmount.ToText();
}

public struct UICharacterCurrencyData(CharacterCurrency characterCurrency, int targetAmount)
{
    public CharacterCurrency? characterCurrency = characterCurrency;

    /// <summary>The displayed amount.</summary>
    public int targetAmount = targetAmount;

    public UICharacterCurrencyData(CharacterCurrency characterCurrency)
        : this(characterCurrency, characterCurrency.amount) { }

    public UICharacterCurrencyData(Currency currency, int amount) : this(CharacterCurrency.Create(currency, amount)) { }
}

public sealed class CharacterCurrencyEvent : ContentEvent<UICharacterCurrencyData>;

public sealed class UICharacterCurrencyEvent : ContentEvent<UICharacterCurrency>;

public sealed class UICharacterCurrencySelectionManager
    : UISelectionManager<UICharacterCurrencyData, UICharacterCurrency, CharacterCurrencyEvent, UICharacterCurrencyEvent>;
