namespace Vantrel.Game.Control;

/// <summary>A skill that waits until the character is free.</summary>
/// <param name="AimPosition">Null for skills that aren't aimed.</param>
/// <param name="ItemIndex">The inventory index of the skill item; −1 for a learned skill.</param>
public readonly record struct UsingSkillData(Vector3? AimPosition, BaseSkill Skill, short Level, short ItemIndex);
