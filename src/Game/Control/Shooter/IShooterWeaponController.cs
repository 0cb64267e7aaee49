namespace Vantrel.Game.Control;

/// <summary>The view and the crosshair of a controller, as far as weapon abilities read and change them.</summary>
public interface IShooterWeaponController
{
    ShooterControllerViewMode ViewMode { get; set; }

    // The camera settings of the current view mode.
    float CameraZoomDistance { get; }

    float CameraMinZoomDistance { get; }

    float CameraMaxZoomDistance { get; }

    Vector3 CameraTargetOffset { get; }

    float CameraFov { get; }

    float CameraNearClipPlane { get; }

    float CameraFarClipPlane { get; }

    CrosshairSetting CurrentCrosshairSetting { get; }

    /// <summary>Degrees; what the camera has at present.</summary>
    float CurrentCameraFov { get; set; }

    float RotationSpeedScale { get; set; }

    bool HideCrosshair { get; set; }

    /// <summary>Gives the camera the present view's field of view and clip planes at once.</summary>
    void UpdateCameraSettings();
}
