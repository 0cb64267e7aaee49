namespace Vantrel.Game.UI;

/// <summary>Skill levels that something grants or requires.</summary>
public class UISkillLevels : AmountList<BaseSkill, short, UISkillTextPair>
{
    /// <summary>{0}: the title, {1}: the player's level, {2}: the one asked for. In the last one, {1}: the level.</summary>
    public UILocaleKeySetting formatKeyLevel = UIFormatKeys.UI_FORMAT_CURRENT_SKILL;
    public UILocaleKeySetting formatKeyLevelNotEnough = UIFormatKeys.UI_FORMAT_CURRENT_SKILL_NOT_ENOUGH;
    public UILocaleKeySetting formatKeySimpleLevel = UIFormatKeys.UI_FORMAT_SKILL_LEVEL;
    public TextWrapper? uiTextAllLevels;
    public List<UISkillTextPair> textLevels = [];
    public DisplayType displayType;
    public bool isBonus;
    public bool inactiveIfLevelZero;

    /// <summary>For class descriptions: a class lists its learnable skills at level 0.</summary>
    public bool listLevelZero;

    public enum DisplayType
    {
        Simple = 0,
        Requirement = 1,
    }

    /// <summary>To be called before the table is set.</summary>
    public UISkillLevels As(DisplayType displayType, bool isBonus = false)
    {
        (this.displayType, this.isBonus) = (displayType, isBonus);
        return this;
    }

    protected override TextWrapper? AllText => uiTextAllLevels;

    protected override List<UISkillTextPair> Rows => textLevels;

    protected override bool? HidesEmptyRows => inactiveIfLevelZero;

    protected override bool ListsZero => listLevelZero;

    protected override string GetLine(BaseSkill key, short amount, BasePlayerCharacterEntity? player) =>
        displayType == DisplayType.Simple
            ? formatKeySimpleLevel.Format(key.Title, GetNumber(amount, isBonus))
            : GetRequirement(
                key, player.GetCaches()?.Skills.GetValueOrDefault(key) ?? 0,
                amount, formatKeyLevel, formatKeyLevelNotEnough);
}

public sealed class UISkillTextPair : AmountRow<BaseSkill>
{
    public BaseSkill? skill;

    internal override BaseSkill? Key => skill;
}
