using System.Text;

namespace Vantrel.Game.UI;

/// <summary>Lists the bonuses of an equipment set or a socketed enhancer, one per line.</summary>
public abstract class UIBaseEquipmentBonus<T> : StatTextEntry<T>
{
    // {0}: the title, {1}: the amount; for damage, {1}: the minimum, {2}: the maximum.
    public UILocaleKeySetting formatKeyAttributeAmount = UIFormatKeys.UI_FORMAT_ATTRIBUTE_AMOUNT;
    public UILocaleKeySetting formatKeyAttributeAmountRate = UIFormatKeys.UI_FORMAT_ATTRIBUTE_RATE;
    public UILocaleKeySetting formatKeyResistanceAmount = UIFormatKeys.UI_FORMAT_RESISTANCE_AMOUNT;
    public UILocaleKeySetting formatKeyDamageAmount = UIFormatKeys.UI_FORMAT_DAMAGE_WITH_ELEMENTAL;
    public UILocaleKeySetting formatKeyArmorAmount = UIFormatKeys.UI_FORMAT_ARMOR_AMOUNT;
    public UILocaleKeySetting formatKeySkillLevel = UIFormatKeys.UI_FORMAT_SKILL_LEVEL;
    public TextWrapper? uiTextAllBonus;

    /// <summary>Empty for a bonus that gives nothing.</summary>
    public string GetEquipmentBonusText(EquipmentBonus bonus)
    {
        var lines = new StringBuilder(bonus.stats.GetText(isRate: false, isBonus: true, GetKeys(isRate: false)));
        if (bonus.statsRate.GetText(isRate: true, isBonus: true, GetKeys(isRate: true)) is { Length: > 0 } rates)
            AddLine(lines, rates);
        foreach (var entry in bonus.attributes)
            AddAmount(lines, formatKeyAttributeAmount, entry.attribute, entry.amount);
        foreach (var entry in bonus.attributesRate)
            AddAmount(lines, formatKeyAttributeAmountRate, entry.attribute, entry.amount * 100);
        foreach (var entry in bonus.resistances)
            AddAmount(lines, formatKeyResistanceAmount, ElementOf(entry.damageElement), entry.amount * 100);
        foreach (var entry in bonus.damages)
        {
            if (entry.amount.min != 0 || entry.amount.max != 0)
                AddLine(lines, formatKeyDamageAmount.Format(
                    ElementOf(entry.damageElement).Title, entry.amount.min.ToBonusString(), entry.amount.max.ToText()));
        }
        foreach (var entry in bonus.armors)
            AddAmount(lines, formatKeyArmorAmount, ElementOf(entry.damageElement), entry.amount);
        foreach (var entry in bonus.skills)
            AddAmount(lines, formatKeySkillLevel, entry.skill, entry.level);
        return lines.ToString();
    }

    protected static void AddLine(StringBuilder lines, string line) =>
        lines.Append(lines.Length > 0 ? "\n" : "").Append(line);

    private static DamageElement ElementOf(DamageElement? element) => element ?? GameInstance.Singleton.DefaultDamageElement;

    private static void AddAmount(StringBuilder lines, UILocaleKeySetting format, BaseGameData? key, float amount)
    {
        if (key != null && amount != 0)
            AddLine(lines, format.Format(key.Title, amount.ToBonusString()));
    }
}
