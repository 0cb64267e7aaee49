namespace Vantrel.Game.UI;

/// <summary>Armour against each kind of damage.</summary>
public class UIArmorAmounts : ElementAmountList<float>
{
    /// <summary>{0}: the element, {1}: the amount.</summary>
    public UILocaleKeySetting formatKeyAmount = UIFormatKeys.UI_FORMAT_ARMOR_AMOUNT;
    public TextWrapper? uiTextAllAmounts;
    public List<UIDamageElementTextPair> textAmounts = [];
    public bool isBonus;
    public bool inactiveIfAmountZero;

    protected override TextWrapper? AllText => uiTextAllAmounts;

    protected override List<UIDamageElementTextPair> Rows => textAmounts;

    protected override bool? HidesEmptyRows => inactiveIfAmountZero;

    protected override string GetLine(DamageElement key, float amount, BasePlayerCharacterEntity? player) =>
        formatKeyAmount.Format(key.Title, GetNumber(amount, isBonus));
}
