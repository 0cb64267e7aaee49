namespace Vantrel.Game.UI;

/// <summary>Armour against one kind of damage.</summary>
public class UIArmorAmount : UISelectionEntry<UIArmorAmountData>
{
    /// <summary>{0}: the element, {1}: the amount.</summary>
    public UILocaleKeySetting formatKeyAmount = UIFormatKeys.UI_FORMAT_ARMOR_AMOUNT;
    public TextWrapper? uiTextAmount;

    protected override void UpdateData()
    {
        var element = Data.damageElement ?? GameInstance.Singleton.DefaultDamageElement;
        uiTextAmount?.text = formatKeyAmount.Format(element.Title, Data.amount.ToText());
    }
}

/// <param name="damageElement">Null for the default element.</param>
public readonly record struct UIArmorAmountData(DamageElement? damageElement, float amount);
