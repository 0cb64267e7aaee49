namespace Vantrel.Game.Control;

/// <summary>
/// Keeps a camera behind its target and in front of walls, at a given angle and distance. Without a target it stays at the
/// last target's position.
/// </summary>
[AfterFrame(AfterFrameGroup.Cameras)]
public class FollowCamera : Component
{
    /// <summary>A camera in its own target point would have no direction to look from.</summary>
    private const float NEAREST = 0.0001f;

    /// <summary>The relative difference up to which the window's aspect ratio matches a setting.</summary>
    private const float ASPECT_TOLERANCE = 0.025f;

    /// <summary>The one on the same object when unset.</summary>
    public Camera? targetCamera;
    public Transform? target;

    /// <summary>To the camera's right, upwards from the target, and along the view.</summary>
    public Vector3 targetOffset;

    /// <summary>Degrees; positive looks down.</summary>
    public float xRotation;
    public float yRotation;

    /// <summary>Turns with the target instead of by <see cref="yRotation"/>.</summary>
    public bool useTargetYRotation;

    /// <summary>Of an orthographic camera also half the height of the view.</summary>
    public float zoomDistance = 10;

    /// <summary>Takes the distance from the setting that matches the window's aspect ratio.</summary>
    public bool zoomByAspectRatio;
    public List<ZoomByAspectRatioSetting> zoomByAspectRatioSettings =
    [
        new() { width = 16, height = 9, zoomDistance = NEAREST },
        new() { width = 16, height = 10, zoomDistance = 1.75f },
        new() { width = 3, height = 2, zoomDistance = 3 },
        new() { width = 4, height = 3, zoomDistance = 5.5f },
        new() { width = 5, height = 4, zoomDistance = 7 },
    ];

    /// <summary>Moves it to the nearest hit between it and its target, or as its <see cref="CameraEvasion"/> says.</summary>
    public bool enableWallHitSpring;
    public LayerMask wallHitLayerMask = LayerMask.All;
    public TriggerMode wallHitQueryTriggerInteraction = TriggerMode.Ignore;

    private CameraEvasion? evasion;
    private (Vector3 Position, Vector3 Up, float YRotation) lastTarget = (Vector3.Zero, Vector3.UnitY, 0);

    public Camera? CacheCamera => targetCamera;

    public Transform CacheCameraTransform { get; private set; } = null!;

    public void PrepareComponents()
    {
        targetCamera ??= SceneObject.Get<Camera>();
        CacheCameraTransform = targetCamera?.Transform ?? Transform;
        evasion = SceneObject.Get<CameraEvasion>();
    }

    protected override void OnCreate() => PrepareComponents();

    protected override void OnAfterFrame()
    {
        if (targetCamera == null)
            return;
        if (target.IsAlive())
            lastTarget = (target.Position, target.Up, target.EulerAngles.Y);
        if (zoomByAspectRatio)
            ZoomByAspectRatio(targetCamera.Aspect);
        if (zoomDistance == 0)
            zoomDistance = NEAREST;
        if (targetCamera.orthographic)
            targetCamera.orthographicSize = zoomDistance;
        var focus = lastTarget.Position + CacheCameraTransform.Right * targetOffset.X
            + lastTarget.Up * targetOffset.Y + CacheCameraTransform.Forward * targetOffset.Z;
        float yaw = useTargetYRotation ? lastTarget.YRotation : yRotation;
        if (enableWallHitSpring && evasion is { IsEnabled: true })
        {
            evasion.Place(this, focus, yaw);
            return;
        }
        evasion?.Rest();
        var rotation = MathEx.Euler(xRotation, yaw, 0);
        var back = new Ray(focus, Vector3.Transform(-Vector3.UnitZ, rotation));
        float distance = zoomDistance;
        if (enableWallHitSpring
            && World.Physics.RaycastNearest(back, distance, out var wall, wallHitLayerMask, wallHitQueryTriggerInteraction))
            distance = wall.Distance;
        (CacheCameraTransform.Position, CacheCameraTransform.Rotation) = (back.At(distance), rotation);
    }

    private void ZoomByAspectRatio(float windowAspect)
    {
        var best = default(ZoomByAspectRatioSetting);
        foreach (var setting in zoomByAspectRatioSettings)
        {
            if (MathF.Abs(setting.Aspect / windowAspect - 1) < ASPECT_TOLERANCE && setting.CompareTo(best) >= 0)
                best = setting;
        }
        if (best.height > 0)
            zoomDistance = best.zoomDistance;
    }
}
