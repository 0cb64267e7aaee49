namespace Vantrel.Game.Control;

/// <summary>
/// Keeps a camera behind its target, at an angle and a distance that others set, and before walls. Without a target it stays
/// where the last one was.
/// </summary>
[AfterFrame(AfterFrameGroup.Cameras)]
public class FollowCamera : Component
{
    /// <summary>A camera in its own target point would have no direction to look from.</summary>
    private const float NEAREST = 0.0001f;

    /// <summary>How far window and setting may differ and still count as the same shape.</summary>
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

    /// <summary>Wide windows see enough from near by.</summary>
    public bool zoomByAspectRatio;
    public List<ZoomByAspectRatioSetting> zoomByAspectRatioSettings =
    [
        new() { width = 16, height = 9, zoomDistance = NEAREST },
        new() { width = 16, height = 10, zoomDistance = 1.75f },
        new() { width = 3, height = 2, zoomDistance = 3 },
        new() { width = 4, height = 3, zoomDistance = 5.5f },
        new() { width = 5, height = 4, zoomDistance = 7 },
    ];

    public bool enableWallHitSpring;
    public LayerMask wallHitLayerMask = LayerMask.All;
    public TriggerMode wallHitQueryTriggerInteraction = TriggerMode.Ignore;

    private (Vector3 Position, Vector3 Up, float YRotation) lastTarget = (Vector3.Zero, Vector3.UnitY, 0);

    public Camera? CacheCamera => targetCamera;

    public Transform CacheCameraTransform { get; private set; } = null!;

    public void PrepareComponents()
    {
        targetCamera ??= SceneObject.Get<Camera>();
        CacheCameraTransform = targetCamera?.Transform ?? Transform;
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
        var rotation = MathEx.Euler(xRotation, useTargetYRotation ? lastTarget.YRotation : yRotation, 0);
        var backward = Vector3.Transform(-Vector3.UnitZ, rotation);
        float distance = enableWallHitSpring
            ? GetFreeDistance(targetCamera, new Ray(focus, backward), rotation, zoomDistance)
            : zoomDistance;
        CacheCameraTransform.Position = focus + backward * distance;
        CacheCameraTransform.Rotation = rotation;
    }

    /// <summary>The whole front of the picture has to stay before the wall, or one looks through it at the edges.</summary>
    private float GetFreeDistance(Camera camera, Ray ray, Quaternion rotation, float distance)
    {
        int mask = wallHitLayerMask;
        float near = camera.nearClipPlane;
        float height = camera.orthographic ? camera.orthographicSize : near * MathF.Tan(camera.fieldOfView * MathF.PI / 360);
        var front = new Vector3(height * camera.Aspect, height, near);
        if (World.Physics.BoxCastNearest(ray, front, rotation, distance, out var hit, mask, wallHitQueryTriggerInteraction))
            distance = hit.Distance;
        // What touches the front from the start doesn't stop it.
        if (World.Physics.RaycastNearest(ray, distance + near, out hit, mask, wallHitQueryTriggerInteraction))
            distance = MathF.Max(hit.Distance - near, 0);
        return distance;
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

public struct ZoomByAspectRatioSetting : IComparable<ZoomByAspectRatioSetting>
{
    public int width;
    public int height;
    public float zoomDistance;

    public readonly float Aspect => height == 0 ? 0 : (float)width / height;

    public readonly int CompareTo(ZoomByAspectRatioSetting other) => Aspect.CompareTo(other.Aspect);
}
