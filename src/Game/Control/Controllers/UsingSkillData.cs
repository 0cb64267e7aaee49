namespace Vantrel.Game.Control;

/// <summary>A skill that waits until the character is free.</summary>
/// <param name="AimPosition">None for what needs no aiming.</param>
/// <param name="ItemIndex">Of the carried item that lends the skill; −1 for the character's own.</param>
public readonly record struct UsingSkillData(Vector3? AimPosition, BaseSkill Skill, short Level, short ItemIndex);
