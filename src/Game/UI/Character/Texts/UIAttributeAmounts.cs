namespace Vantrel.Game.UI;

/// <summary>Attributes that something gives, adds or asks for.</summary>
public class UIAttributeAmounts : AmountList<Attribute, float, UIAttributeTextPair>
{
    /// <summary>
    /// {0}: the title, {1}: the player's amount, {2}: the required one. In the last two formats, {1}: the amount.
    /// </summary>
    public UILocaleKeySetting formatKeyAmount = UIFormatKeys.UI_FORMAT_CURRENT_ATTRIBUTE;
    public UILocaleKeySetting formatKeyAmountNotEnough = UIFormatKeys.UI_FORMAT_CURRENT_ATTRIBUTE_NOT_ENOUGH;
    public UILocaleKeySetting formatKeySimpleAmount = UIFormatKeys.UI_FORMAT_ATTRIBUTE_AMOUNT;
    public UILocaleKeySetting formatKeyRateAmount = UIFormatKeys.UI_FORMAT_ATTRIBUTE_RATE;
    public TextWrapper? uiTextAllAmounts;
    public List<UIAttributeTextPair> textAmounts = [];
    public DisplayType displayType;

    /// <summary>Numbers get a sign.</summary>
    public bool isBonus;
    public bool inactiveIfAmountZero;

    public enum DisplayType
    {
        Simple = 0,
        Rate = 1,
        Requirement = 2,
    }

    /// <summary>To be called before the table is set.</summary>
    public UIAttributeAmounts As(DisplayType displayType, bool isBonus = false)
    {
        (this.displayType, this.isBonus) = (displayType, isBonus);
        return this;
    }

    protected override TextWrapper? AllText => uiTextAllAmounts;

    protected override List<UIAttributeTextPair> Rows => textAmounts;

    protected override bool? HidesEmptyRows => inactiveIfAmountZero;

    protected override string GetLine(Attribute key, float amount, BasePlayerCharacterEntity? player) => displayType switch
    {
        DisplayType.Rate => formatKeyRateAmount.Format(key.Title, GetNumber(amount * 100, isBonus, "N2")),
        DisplayType.Requirement => GetRequirement(
            key, player.GetCaches()?.Attributes.GetValueOrDefault(key) ?? 0,
            amount, formatKeyAmount, formatKeyAmountNotEnough),
        _ => formatKeySimpleAmount.Format(key.Title, GetNumber(amount, isBonus)),
    };
}

public sealed class UIAttributeTextPair : AmountRow<Attribute>
{
    public Attribute? attribute;

    internal override Attribute? Key => attribute;
}
