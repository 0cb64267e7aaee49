namespace Vantrel.Game.UI;

/// <summary>Damage resistances by element.</summary>
public class UIResistanceAmounts : ElementAmountList<float>
{
    /// <summary>{0}: the element, {1}: percent.</summary>
    public UILocaleKeySetting formatKeyAmount = UIFormatKeys.UI_FORMAT_RESISTANCE_AMOUNT;
    public TextWrapper? uiTextAllAmounts;
    public List<UIDamageElementTextPair> textAmounts = [];
    public bool isBonus;

    protected override TextWrapper? AllText => uiTextAllAmounts;

    protected override List<UIDamageElementTextPair> Rows => textAmounts;

    protected override string GetLine(DamageElement key, float amount, BasePlayerCharacterEntity? player) =>
        formatKeyAmount.Format(key.Title, GetNumber(amount * 100, isBonus, "N2"));
}
