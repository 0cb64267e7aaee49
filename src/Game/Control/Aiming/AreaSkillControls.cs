namespace Vantrel.Game.Control;

/// <summary>Finds the ground at which the local player aims a skill, and marks it.</summary>
public static class AreaSkillControls
{
    private const int GROUND_DETECTION_RAYCAST_LENGTH = 64;
    private const float GROUND_DETECTION_DISTANCE = 100;

    /// <summary>Under the pointer, the crosshair or the aim stick, whichever the player's controller aims with.</summary>
    /// <param name="targetObject">The marker; it is moved to that position and shown.</param>
    public static Vector3? UpdateAimControls(
        Vector2 aimAxes, BaseAreaSkill skill, short skillLevel, SceneObject? targetObject)
    {
        if (BasePlayerCharacterController.Singleton is not { } controller
            || World.Current.Rendering.MainCamera is not { } camera
            || BasePlayerCharacterController.OwningCharacter is not { } character)
            return null;
        var center = character.Transform.Position;
        float reach = skill.castDistance.GetAmount(skillLevel);
        Vector3 aimed;
        if (InputManager.useMobileInputOnNonMobile)
            aimed = center + GameplayUtils.GetDirectionByAxes(camera.Transform, aimAxes.X, aimAxes.Y) * reach;
        else
        {
            var cursor = controller.AimsAtCrosshair
                ? new Vector3(World.Current.ScreenSize / 2, 0)
                : InputManager.MousePosition;
            aimed = GameplayUtils.CursorWorldPosition(camera, cursor, GROUND_DETECTION_DISTANCE);
            aimed = GameplayUtils.ClampPosition(center, aimed, reach);
        }
        var ground = PhysicUtils.FindGroundedPosition(
            aimed, GROUND_DETECTION_RAYCAST_LENGTH, GROUND_DETECTION_DISTANCE,
            GameInstance.Singleton.GetAreaSkillGroundDetectionLayerMask());
        targetObject?.SetActive(true);
        targetObject?.Transform.Position = ground;
        return ground;
    }
}
