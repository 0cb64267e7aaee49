namespace Vantrel.Game.Control;

// The two views, and what each sets on the camera.
public partial class ShooterPlayerCharacterController
{
    public bool canSwitchViewMode;

    /// <summary>The present view, and the one that it starts with.</summary>
    public ShooterControllerViewMode viewMode;

    // Third person. Offsets: to the camera's right, up from the character's camera target, and along the view.
    public float tpsZoomDistance = 3;
    public float tpsMinZoomDistance = 3;
    public float tpsMaxZoomDistance = 3;
    public Vector3 tpsTargetOffset = new(0.75f, 1.25f, 0);
    public Vector3 tpsTargetOffsetWhileCrouching = new(0.75f, 0.75f, 0);
    public Vector3 tpsTargetOffsetWhileCrawling = new(0.75f, 0.5f, 0);
    public float tpsFov = 60;
    public float tpsNearClipPlane = 0.3f;
    public float tpsFarClipPlane = 1000;

    // First person.
    public float fpsZoomDistance;
    public Vector3 fpsTargetOffset;
    public float fpsFov = 40;
    public float fpsNearClipPlane = 0.01f;
    public float fpsFarClipPlane = 1000;

    /// <summary>The view whose settings the camera has.</summary>
    private ShooterControllerViewMode dirtyViewMode;
    private ShooterControllerViewMode? viewModeBeforeDead;

    /// <summary>The camera follows in the next frame.</summary>
    public ShooterControllerViewMode ViewMode
    {
        get => viewMode;
        set => viewMode = value;
    }

    public float CameraZoomDistance => IsFps ? fpsZoomDistance : tpsZoomDistance;

    public float CameraMinZoomDistance => IsFps ? fpsZoomDistance : tpsMinZoomDistance;

    public float CameraMaxZoomDistance => IsFps ? fpsZoomDistance : tpsMaxZoomDistance;

    public Vector3 CameraTargetOffset => IsFps ? fpsTargetOffset : Character.ExtraMovementState switch
    {
        ExtraMovementState.IsCrouching => tpsTargetOffsetWhileCrouching,
        ExtraMovementState.IsCrawling => tpsTargetOffsetWhileCrawling,
        _ => tpsTargetOffset,
    };

    public float CameraFov => IsFps ? fpsFov : tpsFov;

    public float CameraNearClipPlane => IsFps ? fpsNearClipPlane : tpsNearClipPlane;

    public float CameraFarClipPlane => IsFps ? fpsFarClipPlane : tpsFarClipPlane;

    public float CurrentCameraFov
    {
        get => CacheGameplayCamera!.fieldOfView;
        set => CacheGameplayCamera!.fieldOfView = value;
    }

    public float RotationSpeedScale
    {
        get => CameraControls.rotationSpeedScale;
        set => CameraControls.rotationSpeedScale = value;
    }

    private bool IsFps => viewMode == ShooterControllerViewMode.Fps;

    public void UpdateCameraSettings()
    {
        var camera = CacheGameplayCamera!;
        (camera.fieldOfView, camera.nearClipPlane, camera.farClipPlane) =
            (CameraFov, CameraNearClipPlane, CameraFarClipPlane);
        Character.ModelManager.SetIsFps(IsFps);
    }

    private void UpdateView()
    {
        Follow(CameraTargetTransform);
        if (Character.IsDead())
        {
            ForgetPlans();
            // Before saving the view mode, or the scope's first-person mode would be saved.
            if (WeaponAbilityState != WeaponAbilityState.Deactivated)
                ForceDeactivateWeaponAbility();
            viewModeBeforeDead ??= viewMode;
            viewMode = ShooterControllerViewMode.Tps;
        }
        else if (viewModeBeforeDead is { } before)
            (viewMode, viewModeBeforeDead) = (before, null);

        var camera = CameraControls;
        if (viewMode != dirtyViewMode)
        {
            dirtyViewMode = viewMode;
            UpdateCameraSettings();
            camera.zoomDistance = CameraZoomDistance;
            (camera.minZoomDistance, camera.maxZoomDistance) = (CameraMinZoomDistance, CameraMaxZoomDistance);
        }
        (camera.targetOffset, camera.enableWallHitSpring) = (CameraTargetOffset, !IsFps);
        if (IsFps)
            camera.target = Character.FpsCameraTargetTransform;
    }
}
