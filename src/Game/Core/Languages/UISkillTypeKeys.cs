namespace Vantrel.Game.Core;

/// <summary>Captions of skill kinds. A member's name is the key of its text.</summary>
public enum UISkillTypeKeys : byte
{
    UI_SKILL_TYPE_ACTIVE,
    UI_SKILL_TYPE_PASSIVE,
    UI_SKILL_TYPE_CRAFT_ITEM,
}
