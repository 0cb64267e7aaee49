namespace Vantrel.Game.UI;

/// <summary>The requirements of a skill's next level.</summary>
public class UISkillRequirement : UISelectionEntry<UICharacterSkillData>
{
    /// <summary>{0}: the level.</summary>
    public UILocaleKeySetting formatKeyRequireLevel = UIFormatKeys.UI_FORMAT_REQUIRE_LEVEL;
    public TextWrapper? uiTextRequireLevel;
    public UIAttributeAmounts? uiRequireAttributeAmounts;
    public UISkillLevels? uiRequireSkillLevels;

    protected override void UpdateData()
    {
        var skill = Data.characterSkill?.GetSkill();
        uiTextRequireLevel?.SetSceneObjectActive(skill != null);
        uiTextRequireLevel?.text = formatKeyRequireLevel.Format(skill?.GetRequireCharacterLevel(Data.targetLevel).ToText());
        uiRequireAttributeAmounts?.As(UIAttributeAmounts.DisplayType.Requirement)
            .ShowIf(skill != null, skill?.CacheRequireAttributeAmounts);
        uiRequireSkillLevels?.As(UISkillLevels.DisplayType.Requirement)
            .ShowIf(skill != null, skill?.CacheRequireSkillLevels);
    }
}
