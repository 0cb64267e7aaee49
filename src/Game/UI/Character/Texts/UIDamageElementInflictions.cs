namespace Vantrel.Game.UI;

/// <summary>The shares of the weapon's damage that a skill deals, by element.</summary>
public class UIDamageElementInflictions : ElementAmountList<float>
{
    /// <summary>{0}: the element, {1}: percent. The second format is for non-default elements.</summary>
    public UILocaleKeySetting formatKeyInfliction = UIFormatKeys.UI_FORMAT_DAMAGE_INFLICTION;
    public UILocaleKeySetting formatKeyInflictionAsElemental = UIFormatKeys.UI_FORMAT_DAMAGE_INFLICTION_AS_ELEMENTAL;
    public TextWrapper? uiTextAllInflictions;
    public List<UIDamageElementTextPair> textInflictions = [];
    public bool inactiveIfAmountZero;

    protected override TextWrapper? AllText => uiTextAllInflictions;

    protected override List<UIDamageElementTextPair> Rows => textInflictions;

    protected override bool? HidesEmptyRows => inactiveIfAmountZero;

    protected override string GetLine(DamageElement key, float amount, BasePlayerCharacterEntity? player) =>
        UIDamageElementInfliction.GetLine(formatKeyInfliction, formatKeyInflictionAsElemental, key, amount);
}
