namespace Vantrel.Game.UI;

/// <summary>A range of damage of one element.</summary>
public class UIDamageElementAmount : UISelectionEntry<UIDamageElementAmountData>
{
    /// <summary>{0}: the element, {1}: the minimum, {2}: the maximum.</summary>
    public UILocaleKeySetting formatKeyAmount = UIFormatKeys.UI_FORMAT_DAMAGE_WITH_ELEMENTAL;
    public TextWrapper? uiTextAmount;

    protected override void UpdateData()
    {
        var element = Data.damageElement ?? GameInstance.Singleton.DefaultDamageElement;
        uiTextAmount?.text = formatKeyAmount.Format(element.Title, Data.amount.min.ToText(), Data.amount.max.ToText());
    }
}

/// <param name="damageElement">Null for the default element.</param>
public readonly record struct UIDamageElementAmountData(DamageElement? damageElement, MinMaxFloat amount);
