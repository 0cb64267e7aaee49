namespace Vantrel.Game.Control;

/// <summary>A follow camera that the player turns and zooms, with optional aim assist.</summary>
public class FollowCameraControls : FollowCamera
{
    private const int MOST_AIM_ASSIST_HITS = 64;
    private const int USUAL_FRAME_RATE = 60;

    /// <summary>Whether input counts: both angles, or one of them.</summary>
    public bool updateRotation = true;
    public bool updateRotationX;
    public bool updateRotationY;
    public bool updateZoom = true;

    // Degrees. Smooth movement goes on for a moment when the input has ended.
    public bool limitXRotation;
    public float minXRotation;
    public float maxXRotation;
    public bool smoothRotateX;
    public float rotateXSmoothing = 10;
    public bool limitYRotation;
    public float minYRotation;
    public float maxYRotation;
    public bool smoothRotateY;
    public float rotateYSmoothing = 10;
    public float startXRotation;
    public float startYRotation;
    public float rotationSpeed = 5;
    public float rotationSpeedScale = 1;

    public bool limitZoomDistance;
    public float minZoomDistance;
    public float maxZoomDistance;
    public bool smoothZoom;
    public float zoomSmoothing = 10;
    public float startZoomDistance;
    public float zoomSpeed = 5;
    public float zoomSpeedScale = 1;

    // Aim assist: turns the camera towards colliders near the centre of the view.
    public bool enableAimAssist;
    public bool enableAimAssistX = true;
    public bool enableAimAssistY = true;
    public float aimAssistRadius = 0.5f;
    public float aimAssistDistance = 10;
    public LayerMask aimAssistLayerMask;

    /// <summary>Degrees a second.</summary>
    public float aimAssistXSpeed = 10;
    public float aimAssistYSpeed = 10;

    /// <summary>Degrees; what lies farther from the middle doesn't count.</summary>
    public float aimAssistAngleLessThan = 360;

    /// <summary>Saves rotation and zoom in the preferences and restores them at the start.</summary>
    public bool isSaveCamera;
    public string savePrefsPrefix = "GAMEPLAY";

    private readonly RaycastHit[] aimAssistHits = new RaycastHit[MOST_AIM_ASSIST_HITS];
    private (float, float, float) saved;

    public float XRotationVelocity { get; set; }

    public float YRotationVelocity { get; set; }

    public float ZoomVelocity { get; set; }

    public IAimAssistAvoidanceListener? AimAssistAvoidanceListener { get; set; }

    public static float ClampAngleBetweenMinAndMax(float angle, float min, float max)
    {
        if (angle < -360)
            angle += 360;
        if (angle > 360)
            angle -= 360;
        return Math.Clamp(angle, min, Math.Max(min, max));
    }

    protected override void OnBegin()
    {
        (xRotation, yRotation, zoomDistance) = (startXRotation, startYRotation, startZoomDistance);
        if (!isSaveCamera)
            return;
        xRotation = World.Preferences.GetFloat($"{savePrefsPrefix}_XRotation", xRotation);
        yRotation = World.Preferences.GetFloat($"{savePrefsPrefix}_YRotation", yRotation);
        zoomDistance = World.Preferences.GetFloat($"{savePrefsPrefix}_ZoomDistance", zoomDistance);
        saved = (xRotation, yRotation, zoomDistance);
    }

    protected override void OnFrame()
    {
        if (updateRotation || updateRotationX)
            XRotationVelocity += InputManager.GetAxis("Mouse Y", raw: false) * rotationSpeed * rotationSpeedScale;
        if (updateRotation || updateRotationY)
            YRotationVelocity += InputManager.GetAxis("Mouse X", raw: false) * rotationSpeed * rotationSpeedScale;
        if (updateZoom)
            ZoomVelocity += InputManager.GetAxis("Mouse ScrollWheel", raw: false) * zoomSpeed * zoomSpeedScale;
        xRotation -= StepOf(XRotationVelocity, smoothRotateX, rotateXSmoothing);
        xRotation = Limit(xRotation, limitXRotation, minXRotation, maxXRotation);
        yRotation += StepOf(YRotationVelocity, smoothRotateY, rotateYSmoothing);
        yRotation = Limit(yRotation, limitYRotation, minYRotation, maxYRotation);
        zoomDistance += StepOf(ZoomVelocity, smoothZoom, zoomSmoothing);
        if (limitZoomDistance)
            zoomDistance = Math.Clamp(zoomDistance, minZoomDistance, Math.Max(minZoomDistance, maxZoomDistance));
        XRotationVelocity = smoothRotateX ? MathEx.LerpAngle(XRotationVelocity, 0, World.DeltaTime * rotateXSmoothing) : 0;
        YRotationVelocity = smoothRotateY ? MathEx.LerpAngle(YRotationVelocity, 0, World.DeltaTime * rotateYSmoothing) : 0;
        ZoomVelocity = smoothZoom ? float.Lerp(ZoomVelocity, 0, Math.Min(World.DeltaTime * zoomSmoothing, 1)) : 0;
        if (isSaveCamera && saved != (xRotation, yRotation, zoomDistance))
            Save();
    }

    protected override void OnAfterFrame()
    {
        if (enableAimAssist && targetCamera != null)
            AssistAim();
        base.OnAfterFrame();
    }

    /// <summary>
    /// This frame's step, scaled so that smoothed movement covers the same total at any frame rate as at 60 FPS.
    /// </summary>
    private float StepOf(float velocity, bool isSmooth, float smoothing) =>
        isSmooth
            ? velocity * MathF.Max(smoothing, USUAL_FRAME_RATE) * MathF.Min(World.DeltaTime, 1 / smoothing)
            : velocity;

    private static float Limit(float angle, bool isLimited, float min, float max) =>
        isLimited ? ClampAngleBetweenMinAndMax(angle, min, max) : ClampAngleBetweenMinAndMax(angle, -360, 360);

    /// <summary>Cheap to call often: the preferences delay writing the file.</summary>
    private void Save()
    {
        saved = (xRotation, yRotation, zoomDistance);
        World.Preferences.SetFloat($"{savePrefsPrefix}_XRotation", xRotation);
        World.Preferences.SetFloat($"{savePrefsPrefix}_YRotation", yRotation);
        World.Preferences.SetFloat($"{savePrefsPrefix}_ZoomDistance", zoomDistance);
    }

    private void AssistAim()
    {
        var view = new Ray(CacheCameraTransform.Position, CacheCameraTransform.Forward);
        int count = PhysicUtils.SortedSphereCastNonAlloc3D(
            view, aimAssistRadius, aimAssistHits, aimAssistDistance, aimAssistLayerMask);
        for (int i = 0; i < count; i++)
        {
            ref var hit = ref aimAssistHits[i];
            if (AimAssistAvoidanceListener?.AvoidAimAssist(hit) == true
                || target.IsAlive() && MathEx.Angle(view.Direction, hit.Point - target.Position) > aimAssistAngleLessThan)
                continue;
            var wanted = MathEx.ToEuler(MathEx.LookRotation(hit.Collider.Bounds.Center - view.Origin));
            if (enableAimAssistX)
                xRotation = MathEx.MoveTowardsAngle(xRotation, wanted.X, aimAssistXSpeed * World.DeltaTime);
            if (enableAimAssistY)
                yRotation = MathEx.MoveTowardsAngle(yRotation, wanted.Y, aimAssistYSpeed * World.DeltaTime);
            return;
        }
    }
}
