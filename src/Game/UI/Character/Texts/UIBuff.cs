namespace Vantrel.Game.UI;

/// <summary>Shows a buff's or debuff's effects at a level, and hides the parts that it doesn't have.</summary>
public class UIBuff : UISelectionEntry<UIBuffData>
{
    // {0}: seconds, or the amount over the whole duration.
    public UILocaleKeySetting formatKeyDuration = UIFormatKeys.UI_FORMAT_BUFF_DURATION;
    public UILocaleKeySetting formatKeyRecoveryHp = UIFormatKeys.UI_FORMAT_BUFF_RECOVERY_HP;
    public UILocaleKeySetting formatKeyRecoveryMp = UIFormatKeys.UI_FORMAT_BUFF_RECOVERY_MP;
    public UILocaleKeySetting formatKeyRecoveryStamina = UIFormatKeys.UI_FORMAT_BUFF_RECOVERY_STAMINA;
    public UILocaleKeySetting formatKeyRecoveryFood = UIFormatKeys.UI_FORMAT_BUFF_RECOVERY_FOOD;
    public UILocaleKeySetting formatKeyRecoveryWater = UIFormatKeys.UI_FORMAT_BUFF_RECOVERY_WATER;
    public TextWrapper? uiTextDuration;
    public TextWrapper? uiTextRecoveryHp;
    public TextWrapper? uiTextRecoveryMp;
    public TextWrapper? uiTextRecoveryStamina;
    public TextWrapper? uiTextRecoveryFood;
    public TextWrapper? uiTextRecoveryWater;
    public UICharacterStats? uiBuffStats;
    public UICharacterStats? uiBuffStatsRate;
    public UIAttributeAmounts? uiBuffAttributes;
    public UIAttributeAmounts? uiBuffAttributesRate;
    public UIResistanceAmounts? uiBuffResistances;
    public UIArmorAmounts? uiBuffArmors;
    public UIDamageElementAmounts? uiBuffDamages;
    public UIDamageElementAmounts? uiDamageOverTimes;

    // Shown for the actions that the buff disallows.
    public SceneObject? disallowMoveObject;
    public SceneObject? disallowAttackObject;
    public SceneObject? disallowUseSkillObject;
    public SceneObject? disallowUseItemObject;

    public Buff Buff => Data.buff ?? Buff.Empty;

    public short Level => Data.targetLevel;

    protected override void UpdateData()
    {
        float duration = Buff.GetDuration(Level);
        uiTextDuration?.ShowIf(duration != 0, formatKeyDuration.Format(duration.ToSecondsText()));
        ShowAmount(uiTextRecoveryHp, formatKeyRecoveryHp, Buff.GetRecoveryHp(Level));
        ShowAmount(uiTextRecoveryMp, formatKeyRecoveryMp, Buff.GetRecoveryMp(Level));
        ShowAmount(uiTextRecoveryStamina, formatKeyRecoveryStamina, Buff.GetRecoveryStamina(Level));
        ShowAmount(uiTextRecoveryFood, formatKeyRecoveryFood, Buff.GetRecoveryFood(Level));
        ShowAmount(uiTextRecoveryWater, formatKeyRecoveryWater, Buff.GetRecoveryWater(Level));

        var stats = Buff.GetIncreaseStats(Level);
        uiBuffStats?.As(UICharacterStats.DisplayType.Simple, isBonus: true).ShowIf(!stats.IsEmpty(), stats);
        stats = Buff.GetIncreaseStatsRate(Level);
        uiBuffStatsRate?.As(UICharacterStats.DisplayType.Rate, isBonus: true).ShowIf(!stats.IsEmpty(), stats);
        uiBuffAttributes?.As(UIAttributeAmounts.DisplayType.Simple, isBonus: true)
            .ShowIf(Buff.increaseAttributes.Count > 0, Buff.GetIncreaseAttributes(Level));
        uiBuffAttributesRate?.As(UIAttributeAmounts.DisplayType.Rate, isBonus: true)
            .ShowIf(Buff.increaseAttributesRate.Count > 0, Buff.GetIncreaseAttributesRate(Level));
        uiBuffResistances?.isBonus = true;
        uiBuffResistances?.ShowIf(Buff.increaseResistances.Count > 0, Buff.GetIncreaseResistances(Level));
        uiBuffArmors?.isBonus = true;
        uiBuffArmors?.ShowIf(Buff.increaseArmors.Count > 0, Buff.GetIncreaseArmors(Level));
        uiBuffDamages?.isBonus = true;
        uiBuffDamages?.ShowIf(Buff.increaseDamages.Count > 0, Buff.GetIncreaseDamages(Level));
        uiDamageOverTimes?.isBonus = false;
        uiDamageOverTimes?.ShowIf(Buff.damageOverTimes.Count > 0, Buff.GetDamageOverTimes(Level));

        disallowMoveObject?.SetActive(Buff.disallowMove);
        disallowAttackObject?.SetActive(Buff.disallowAttack);
        disallowUseSkillObject?.SetActive(Buff.disallowUseSkill);
        disallowUseItemObject?.SetActive(Buff.disallowUseItem);
    }

    private static void ShowAmount(TextWrapper? text, UILocaleKeySetting format, float amount)
    {
        text?.SetSceneObjectActive(amount != 0);
        text?.text = format.Format(amount.ToText());
    }
}

/// <param name="targetLevel">The displayed level.</param>
public readonly record struct UIBuffData(Buff? buff, short targetLevel);
