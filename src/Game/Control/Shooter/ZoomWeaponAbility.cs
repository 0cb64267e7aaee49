namespace Vantrel.Game.Control;

/// <summary>Narrows the field of view and slows the camera: aiming down the sights, or through a scope.</summary>
public class ZoomWeaponAbility : BaseWeaponAbility
{
    /// <summary>Zooming in or out takes 0.8 seconds.</summary>
    public const float ZOOM_SPEED = 1.25f;

    /// <summary>Degrees.</summary>
    public float zoomingFov = 20;
    public float rotationSpeedScaleWhileZooming = 0.5f;

    /// <summary>Hides the character's own model.</summary>
    public bool disableRenderersOnZoom;

    /// <summary>A scope: it replaces the crosshair, and the view changes to first person.</summary>
    public Sprite? zoomCrosshair;

    private float currentZoomInterpTime;
    private float currentZoomFov;
    private ShooterControllerViewMode? preActivateViewMode;

    public override bool ShouldDeactivateWhenReload => true;

    private IZoomWeaponAbilityController Shooter => (IZoomWeaponAbilityController)Controller;

    public override void Setup(BasePlayerCharacterController controller, CharacterItem weapon)
    {
        base.Setup(controller, weapon);
        // The last controller may have ended in the middle of a zoom.
        preActivateViewMode = null;
        Shooter.InitialZoomCrosshair();
    }

    public override void Desetup() => ForceDeactivated();

    public override void ForceDeactivated()
    {
        RestoreView();
        ShowZoomed(false);
        Shooter.UpdateCameraSettings();
    }

    public override void OnPreActivate()
    {
        preActivateViewMode = Shooter.ViewMode;
        if (zoomCrosshair != null)
        {
            Shooter.ViewMode = ShooterControllerViewMode.Fps;
            Shooter.SetZoomCrosshairSprite(zoomCrosshair);
        }
        Shooter.RotationSpeedScale = rotationSpeedScaleWhileZooming;
        (currentZoomInterpTime, currentZoomFov) = (0, Shooter.CurrentCameraFov);
    }

    public override void OnPreDeactivate()
    {
        RestoreView();
        (currentZoomInterpTime, currentZoomFov) = (0, Shooter.CurrentCameraFov);
    }

    public override WeaponAbilityState UpdateActivation(WeaponAbilityState state, float deltaTime)
    {
        bool isZoomed = state is WeaponAbilityState.Activating or WeaponAbilityState.Activated;
        ShowZoomed(isZoomed);
        if (state is WeaponAbilityState.Activated or WeaponAbilityState.Deactivated)
            return state;
        currentZoomInterpTime = MathF.Min(1, currentZoomInterpTime + deltaTime * ZOOM_SPEED);
        // Interpolates from the previous value instead of the start value, which eases out.
        currentZoomFov = float.Lerp(currentZoomFov, isZoomed ? zoomingFov : Shooter.CameraFov, currentZoomInterpTime);
        Shooter.CurrentCameraFov = currentZoomFov;
        if (currentZoomInterpTime < 1)
            return state;
        return isZoomed ? WeaponAbilityState.Activated : WeaponAbilityState.Deactivated;
    }

    /// <summary>Clears the saved view mode too, or a later reload would undo the player's own choice.</summary>
    private void RestoreView()
    {
        Shooter.ViewMode = preActivateViewMode ?? Shooter.ViewMode;
        preActivateViewMode = null;
        Shooter.RotationSpeedScale = 1;
    }

    private void ShowZoomed(bool isZoomed)
    {
        Shooter.ShowZoomCrosshair = Shooter.HideCrosshair = isZoomed && zoomCrosshair != null;
        if (disableRenderersOnZoom)
            Controller.PlayerCharacterEntity!.ModelManager.SetIsHide(CharacterModelManager.HIDE_SETTER_CONTROLLER, isZoomed);
    }
}
