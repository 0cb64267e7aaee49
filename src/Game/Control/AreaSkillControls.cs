namespace Vantrel.Game.Control;

/// <summary>Finds the ground at which the local player aims a skill.</summary>
public static class AreaSkillControls // not built yet
{
    /// <summary>Under the pointer, the crosshair or the aim stick, whichever the player's controller aims with.</summary>
    /// <param name="targetObject">Put there and shown.</param>
    public static Vector3? UpdateAimControls(
        Vector2 aimAxes, BaseAreaSkill skill, short skillLevel, SceneObject? targetObject) => null;
}
