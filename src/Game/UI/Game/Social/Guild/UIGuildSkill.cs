namespace Vantrel.Game.UI;

/// <summary>One guild skill at one level, with the local player's cool-down and the buttons that raise and use it.</summary>
public class UIGuildSkill : SkillEntry<UIGuildSkillData>
{
    // Each is shown only when the skill has that bonus.
    public TextWrapper? uiTextIncreaseMaxMember;
    public TextWrapper? uiTextIncreaseExpGainPercentage;
    public TextWrapper? uiTextIncreaseGoldGainPercentage;
    public TextWrapper? uiTextIncreaseShareExpGainPercentage;
    public TextWrapper? uiTextIncreaseShareGoldGainPercentage;
    public TextWrapper? uiTextDecreaseExpLostPercentage;

    public ContentEvent onAbleToUse = new();
    public ContentEvent onUnableToUse = new();

    public UIGuildSkill? uiNextLevelSkill;

    public GuildSkill? GuildSkill => Data.guildSkill;

    public override short Level => Data.targetLevel;

    public override object? Subject => GuildSkill;

    private static GuildData? Guild => BaseGameNetworkManager.ClientGuild;

    private bool IsActiveSkill => GuildSkill?.GetSkillType() == GuildSkillType.Active;

    private bool HasNextLevel => Level < GuildSkill?.maxLevel;

    protected override float CoolDownDuration => GuildSkill?.GetCoolDownDuration(Level) ?? 0;

    protected override float ServerCoolDown =>
        OwningCharacter is { } player && GuildSkill is { } skill
        && player.IndexOfSkillUsage(skill.DataId, SkillUsageType.GuildSkill) is >= 0 and var index
            ? player.SkillUsages[index].coolDownRemainsDuration
            : 0;

    public void OnClickAdd()
    {
        if (Guild != null && GuildSkill != null)
            OwningCharacter?.CallServerAddGuildSkill(GuildSkill.DataId);
    }

    public void OnClickUse()
    {
        if (Guild != null && GuildSkill != null)
            OwningCharacter?.CallServerUseGuildSkill(GuildSkill.DataId);
    }

    protected override void UpdateData()
    {
        ShowIdentity(GuildSkill, LanguageManager.GetText(
            IsActiveSkill ? UISkillTypeKeys.UI_SKILL_TYPE_ACTIVE : UISkillTypeKeys.UI_SKILL_TYPE_PASSIVE));
        ShowBonuses(GuildSkill);
        uiSkillBuff?.ShowIf(GuildSkill?.IsBuff() == true, new UIBuffData(GuildSkill?.GetBuff(), Level));
        uiNextLevelSkill?.ShowIf(HasNextLevel, new UIGuildSkillData(GuildSkill, (short)(Level + 1)));
    }

    protected override void UpdateUI()
    {
        var player = OwningCharacter;
        bool canLevelUp = player != null && HasNextLevel && Guild is { skillPoint: > 0 } guild && guild.IsLeader(player);
        (canLevelUp ? onAbleToLevelUp : onUnableToLevelUp).Invoke();
        (player != null && IsActiveSkill && Level > 0 ? onAbleToUse : onUnableToUse).Invoke();
    }

    private static void ShowBonus(TextWrapper? text, UILocaleKeySetting format, float? amount, string numberFormat = "N2") =>
        text?.ShowIf(amount is not (null or 0), format.Format((amount ?? 0).ToText(numberFormat)));

    private void ShowBonuses(GuildSkill? skill)
    {
        ShowBonus(uiTextIncreaseMaxMember, UIFormatKeys.UI_FORMAT_INCREASE_MAX_MEMBER,
            skill?.GetIncreaseMaxMember(Level), "N0");
        ShowBonus(uiTextIncreaseExpGainPercentage, UIFormatKeys.UI_FORMAT_INCREASE_EXP_GAIN_PERCENTAGE,
            skill?.GetIncreaseExpGainPercentage(Level));
        ShowBonus(uiTextIncreaseGoldGainPercentage, UIFormatKeys.UI_FORMAT_INCREASE_GOLD_GAIN_PERCENTAGE,
            skill?.GetIncreaseGoldGainPercentage(Level));
        ShowBonus(uiTextIncreaseShareExpGainPercentage, UIFormatKeys.UI_FORMAT_INCREASE_SHARE_EXP_GAIN_PERCENTAGE,
            skill?.GetIncreaseShareExpGainPercentage(Level));
        ShowBonus(uiTextIncreaseShareGoldGainPercentage, UIFormatKeys.UI_FORMAT_INCREASE_SHARE_GOLD_GAIN_PERCENTAGE,
            skill?.GetIncreaseShareGoldGainPercentage(Level));
        ShowBonus(uiTextDecreaseExpLostPercentage, UIFormatKeys.UI_FORMAT_DECREASE_EXP_PENALTY_PERCENTAGE,
            100 * skill?.GetDecreaseExpLostPercentage(Level));
    }
}
