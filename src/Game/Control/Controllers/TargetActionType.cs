namespace Vantrel.Game.Control;

/// <summary>What the character does when it has reached its target.</summary>
public enum TargetActionType
{
    Activate = 0,
    Attack = 1,
    UseSkill = 2,
    ViewOptions = 3,
}
