namespace Vantrel.Game.UI;

public struct UICharacterSkillData(CharacterSkill characterSkill, short targetLevel)
{
    public CharacterSkill? characterSkill = characterSkill;

    /// <summary>At which it is shown: one above its own for a preview.</summary>
    public short targetLevel = targetLevel;
}
