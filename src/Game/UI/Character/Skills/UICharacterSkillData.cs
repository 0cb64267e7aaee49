namespace Vantrel.Game.UI;

public struct UICharacterSkillData(CharacterSkill characterSkill, short targetLevel)
{
    public CharacterSkill? characterSkill = characterSkill;

    /// <summary>The displayed level: one above the skill's own for a next-level preview.</summary>
    public short targetLevel = targetLevel;

    public UICharacterSkillData(CharacterSkill characterSkill)
        : this(characterSkill, characterSkill.level) { }

    /// <summary>With a new record of that level.</summary>
    public UICharacterSkillData(BaseSkill skill, short targetLevel)
        : this(CharacterSkill.Create(skill, targetLevel), targetLevel) { }
}
