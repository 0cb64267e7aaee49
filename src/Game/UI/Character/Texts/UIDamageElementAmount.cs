namespace Vantrel.Game.UI;

/// <summary>A range of damage of one element.</summary>
public class UIDamageElementAmount : UISelectionEntry<UIDamageElementAmountData>
{
    /// <summary>{0}: the element, {1} and {2}: from and to.</summary>
    public UILocaleKeySetting formatKeyAmount = UIFormatKeys.UI_FORMAT_DAMAGE_WITH_ELEMENTAL;
    public TextWrapper? uiTextAmount;

    protected override void UpdateData() => uiTextAmount?.text =
        formatKeyAmount.Format(Data.damageElement.Title, $"{Data.amount.min:N0}", $"{Data.amount.max:N0}");
}

public readonly record struct UIDamageElementAmountData(DamageElement damageElement, MinMaxFloat amount);
