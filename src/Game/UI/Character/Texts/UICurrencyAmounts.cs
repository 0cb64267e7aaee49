namespace Vantrel.Game.UI;

/// <summary>Currencies that something gives or costs.</summary>
public class UICurrencyAmounts : AmountList<Currency, int, UICurrencyTextPair>
{
    /// <summary>
    /// {0}: the title, {1}: the player's amount, {2}: the required one. In the last format, {1}: the amount.
    /// </summary>
    public UILocaleKeySetting formatKeyAmount = UIFormatKeys.UI_FORMAT_CURRENT_CURRENCY;
    public UILocaleKeySetting formatKeyAmountNotEnough = UIFormatKeys.UI_FORMAT_CURRENT_CURRENCY_NOT_ENOUGH;
    public UILocaleKeySetting formatKeySimpleAmount = UIFormatKeys.UI_FORMAT_CURRENCY_AMOUNT;
    public TextWrapper? uiTextAllAmounts;
    public List<UICurrencyTextPair> textAmounts = [];
    public DisplayType displayType;
    public bool isBonus;
    public bool inactiveIfAmountZero;

    public enum DisplayType
    {
        Simple = 0,
        Requirement = 1,
    }

    protected override TextWrapper? AllText => uiTextAllAmounts;

    protected override List<UICurrencyTextPair> Rows => textAmounts;

    protected override bool? HidesEmptyRows => inactiveIfAmountZero;

    protected override string GetLine(Currency key, int amount, BasePlayerCharacterEntity? player) =>
        displayType == DisplayType.Simple
            ? formatKeySimpleAmount.Format(key.Title, GetNumber(amount, isBonus))
            : GetRequirement(key, CountOwned(key, player), amount, formatKeyAmount, formatKeyAmountNotEnough);

    private static int CountOwned(Currency key, BasePlayerCharacterEntity? player) =>
        player?.IndexOfCurrency(key.DataId) is { } index and >= 0 ? player.Currencies[index].amount : 0;
}

public sealed class UICurrencyTextPair : AmountRow<Currency>
{
    public Currency? currency;

    internal override Currency? Key => currency;
}
