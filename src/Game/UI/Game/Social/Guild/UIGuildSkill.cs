namespace Vantrel.Game.UI;

/// <summary>One guild skill at one level, with the local player's cool-down and the buttons that raise and use it.</summary>
public class UIGuildSkill : UISelectionEntry<UIGuildSkillData>
{
    public UILocaleKeySetting formatKeyTitle = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyDescription = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyLevel = UIFormatKeys.UI_FORMAT_LEVEL;
    public UILocaleKeySetting formatKeyCoolDownDuration = UIFormatKeys.UI_FORMAT_SKILL_COOLDOWN_DURATION;
    public UILocaleKeySetting formatKeyCoolDownRemainsDuration = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeySkillType = UIFormatKeys.UI_FORMAT_SKILL_TYPE;

    public TextWrapper? uiTextTitle;
    public TextWrapper? uiTextDescription;
    public TextWrapper? uiTextLevel;
    public Image? imageIcon;
    public TextWrapper? uiTextSkillType;
    public TextWrapper? uiTextCoolDownDuration;
    public TextWrapper? uiTextCoolDownRemainsDuration;
    public Image? imageCoolDownGage;

    // Each is shown only when the skill has that bonus.
    public TextWrapper? uiTextIncreaseMaxMember;
    public TextWrapper? uiTextIncreaseExpGainPercentage;
    public TextWrapper? uiTextIncreaseGoldGainPercentage;
    public TextWrapper? uiTextIncreaseShareExpGainPercentage;
    public TextWrapper? uiTextIncreaseShareGoldGainPercentage;
    public TextWrapper? uiTextDecreaseExpLostPercentage;

    public UIBuff? uiSkillBuff;

    public ContentEvent onSetLevelZeroData = new();
    public ContentEvent onSetNonLevelZeroData = new();
    public ContentEvent onAbleToLevelUp = new();
    public ContentEvent onUnableToLevelUp = new();
    public ContentEvent onAbleToUse = new();
    public ContentEvent onUnableToUse = new();

    public UIGuildSkill? uiNextLevelSkill;

    private ShownCountdown coolDown;

    public GuildSkill? GuildSkill => Data.guildSkill;

    public short Level => Data.targetLevel;

    private static BasePlayerCharacterEntity? OwningCharacter => BasePlayerCharacterController.OwningCharacter;

    private static GuildData? Guild => BaseGameNetworkManager.ClientGuild;

    private bool IsActiveSkill => GuildSkill?.GetSkillType() == GuildSkillType.Active;

    private bool HasNextLevel => Level < GuildSkill?.maxLevel;

    private float ServerCoolDown =>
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
        (Level <= 0 ? onSetLevelZeroData : onSetNonLevelZeroData).Invoke();
        GuildSkill.ShowTitle(uiTextTitle, formatKeyTitle);
        GuildSkill.ShowDescription(uiTextDescription, formatKeyDescription);
        GuildSkill.ShowIcon(imageIcon);
        uiTextLevel?.text = formatKeyLevel.Format(Level.ToText());
        uiTextSkillType?.text = formatKeySkillType.Format(LanguageManager.GetText(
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

    protected override void OnFrame()
    {
        base.OnFrame();
        coolDown.Run(
            ServerCoolDown, World.DeltaTime, GuildSkill?.GetCoolDownDuration(Level) ?? 0,
            (uiTextCoolDownDuration, formatKeyCoolDownDuration),
            (uiTextCoolDownRemainsDuration, formatKeyCoolDownRemainsDuration), imageCoolDownGage);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        coolDown.Start(0);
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
            skill?.GetDecreaseExpLostPercentage(Level));
    }
}
