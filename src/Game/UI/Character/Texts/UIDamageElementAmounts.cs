namespace Vantrel.Game.UI;

/// <summary>Ranges of damage, by element and in sum.</summary>
public class UIDamageElementAmounts : ElementAmountList<MinMaxFloat>
{
    /// <summary>{0}: the element, {1}: the minimum, {2}: the maximum.</summary>
    public UILocaleKeySetting formatKeyDamage = UIFormatKeys.UI_FORMAT_DAMAGE_WITH_ELEMENTAL;

    /// <summary>{0}: the minimum, {1}: the maximum.</summary>
    public UILocaleKeySetting formatKeySumDamage = UIFormatKeys.UI_FORMAT_DAMAGE_AMOUNT;
    public TextWrapper? uiTextAllDamages;
    public TextWrapper? uiTextSumDamage;
    public List<UIDamageElementTextPair> textDamages = [];
    public bool isBonus;
    public bool inactiveIfAmountZero;

    protected override TextWrapper? AllText => uiTextAllDamages;

    protected override List<UIDamageElementTextPair> Rows => textDamages;

    protected override bool? HidesEmptyRows => inactiveIfAmountZero;

    protected override string GetLine(DamageElement key, MinMaxFloat amount, BasePlayerCharacterEntity? player) =>
        formatKeyDamage.Format(key.Title, GetNumber(amount.min, isBonus), amount.max.ToText());

    protected override void UpdateData()
    {
        base.UpdateData();
        var sum = GameDataHelpers.GetSumDamages(Data);
        uiTextSumDamage?.text = formatKeySumDamage.Format(GetNumber(sum.min, isBonus), sum.max.ToText());
    }
}
