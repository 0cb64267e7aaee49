namespace Vantrel.Game.Control;

/// <summary>Finds the ground at which the local player aims a skill, and marks it.</summary>
public static class AreaSkillControls
{
    private const int GROUND_DETECTION_RAYCAST_LENGTH = 64;
    private const float GROUND_DETECTION_DISTANCE = 100;

    public static bool IsMobile => InputManager.useMobileInputOnNonMobile;

    /// <summary>Aims with the on-screen stick in touch mode, otherwise with the pointer.</summary>
    /// <param name="targetObject">The marker; it is moved to the aimed position and shown.</param>
    public static Vector3? UpdateAimControls(
        Vector2 aimAxes, BaseAreaSkill skill, short skillLevel, SceneObject? targetObject) => IsMobile
        ? UpdateAimControls_Mobile(aimAxes, skill, skillLevel, targetObject)
        : UpdateAimControls_PC(InputManager.MousePosition, skill, skillLevel, targetObject);

    /// <summary>Aims with the on-screen stick in touch mode, otherwise with the centre of the screen.</summary>
    public static Vector3? UpdateAimControls_Shooter(
        Vector2 aimAxes, BaseAreaSkill skill, short skillLevel, SceneObject? targetObject) => IsMobile
        ? UpdateAimControls_Mobile(aimAxes, skill, skillLevel, targetObject)
        : UpdateAimControls_PC(new Vector3(World.Current.ScreenSize / 2, 0), skill, skillLevel, targetObject);

    /// <summary>A fully tilted stick aims at the skill's cast distance.</summary>
    public static Vector3? UpdateAimControls_Mobile(
        Vector2 aimAxes, BaseAreaSkill skill, short skillLevel, SceneObject? targetObject)
    {
        if (World.Current.Rendering.MainCamera is not { } camera
            || BasePlayerCharacterController.OwningCharacter is not { } character)
            return null;
        var direction = GameplayUtils.GetDirectionByAxes(camera.Transform, aimAxes.X, aimAxes.Y);
        float reach = skill.castDistance.GetAmount(skillLevel);
        return MarkGround(character.Transform.Position + direction * reach, targetObject);
    }

    /// <summary>Aims at a screen position, limited to the skill's cast distance.</summary>
    public static Vector3? UpdateAimControls_PC(
        Vector3 cursorPosition, BaseAreaSkill skill, short skillLevel, SceneObject? targetObject)
    {
        if (World.Current.Rendering.MainCamera is not { } camera
            || BasePlayerCharacterController.OwningCharacter is not { } character)
            return null;
        var aimed = GameplayUtils.CursorWorldPosition(
            camera, cursorPosition, GROUND_DETECTION_DISTANCE, passed: character.PassengingVehicleEntity);
        float reach = skill.castDistance.GetAmount(skillLevel);
        return MarkGround(GameplayUtils.ClampPosition(character.Transform.Position, aimed, reach), targetObject);
    }

    private static Vector3 MarkGround(Vector3 aimed, SceneObject? targetObject)
    {
        var ground = PhysicUtils.FindGroundedPosition(
            aimed, GROUND_DETECTION_RAYCAST_LENGTH, GROUND_DETECTION_DISTANCE,
            GameInstance.Singleton.GetAreaSkillGroundDetectionLayerMask());
        targetObject?.SetActive(true);
        targetObject?.Transform.Position = ground;
        return ground;
    }
}
