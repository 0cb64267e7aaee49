namespace Vantrel.Game.Control;

/// <summary>A skill that waits until the character is free.</summary>
/// <param name="AimPosition">Null for skills that aren't aimed.</param>
/// <param name="ItemIndex">The inventory index of the skill item; −1 for a learned skill.</param>
/// <param name="Target">
/// Whom a skill for others was meant for when its key was pressed. Attacks find their target when they begin.
/// </param>
public readonly record struct UsingSkillData(
    Vector3? AimPosition, BaseSkill Skill, short Level, short ItemIndex, BaseGameEntity? Target = null);
