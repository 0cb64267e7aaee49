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

    private const int MOST_WALL_HITS = 64;

    /// <summary>Thinner things hide no character.</summary>
    private const float SLENDER = 1.2f;

    /// <summary>Metres. It looks at water from above, however that moves.</summary>
    private const float WAVES = 0.25f;

    /// <summary>Metres. Whoever falls stays in the picture.</summary>
    private const float MOST_LIFT = 0.9f;

    /// <summary>Metres a second.</summary>
    private const float RELEASE_SPEED = 10;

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

    /// <summary>How much of its way up or down the camera makes in a second, so that stairs and jumps don't shake it; 0: all.</summary>
    public float liftSmoothing;

    /// <summary>
    /// Where a roof or a wall would push it into its target, it looks from lower or higher than it was turned to: level at the
    /// least, and down at so many degrees at the most. 0: it stays as it is.
    /// </summary>
    public float steepestEvasion;

    public bool enableWallHitSpring;
    public LayerMask wallHitLayerMask = LayerMask.All;
    public TriggerMode wallHitQueryTriggerInteraction = TriggerMode.Ignore;

    /// <summary>Metres. With less room it tries other angles, in steps of so many degrees.</summary>
    private const float ROOM = 2.5f;
    private const float EVADE_STEP = 8;

    /// <summary>This share of what is left is turned in a second; it begins so many seconds before there is no more room.</summary>
    private const float EVADE_SPEED = 8;
    private const float FORESIGHT = 0.35f;

    /// <summary>Seconds between two looks for room.</summary>
    private const double EVADE_DELAY = 0.1;

    private readonly RaycastHit[] wallHits = new RaycastHit[MOST_WALL_HITS];

    /// <summary>By walls.</summary>
    private float takenDistance;

    /// <summary>How far above its target it still looks, or below.</summary>
    private float lift;

    /// <summary>Degrees added to <see cref="xRotation"/> at present, and soon.</summary>
    private float evasion;
    private float wantedEvasion;
    private double nextEvasion;
    private Vector3 targetMove;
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
        {
            UpdateLift(target.Position);
            targetMove = target.Position - lastTarget.Position;
            lastTarget = (target.Position, target.Up, target.EulerAngles.Y);
        }
        if (zoomByAspectRatio)
            ZoomByAspectRatio(targetCamera.Aspect);
        if (zoomDistance == 0)
            zoomDistance = NEAREST;
        if (targetCamera.orthographic)
            targetCamera.orthographicSize = zoomDistance;
        var focus = lastTarget.Position + CacheCameraTransform.Right * targetOffset.X
            + lastTarget.Up * (targetOffset.Y + lift) + CacheCameraTransform.Forward * targetOffset.Z;
        float yaw = useTargetYRotation ? lastTarget.YRotation : yRotation;
        if (enableWallHitSpring && steepestEvasion > 0)
            Evade(targetCamera, focus, yaw);
        var rotation = MathEx.Euler(xRotation + evasion, yaw, 0);
        var backward = Vector3.Transform(-Vector3.UnitZ, rotation);
        // At once towards the target, gently back.
        float taken = enableWallHitSpring ? zoomDistance - GetFreeDistance(targetCamera, new Ray(focus, backward)) : 0;
        takenDistance = MathF.Max(taken, takenDistance - RELEASE_SPEED * World.DeltaTime);
        CacheCameraTransform.Position = focus + backward * (zoomDistance - takenDistance);
        CacheCameraTransform.Rotation = rotation;
    }

    /// <summary>Turns in time to the nearest angle with enough room, if there is one.</summary>
    private void Evade(Camera camera, Vector3 focus, float yaw)
    {
        if (World.Time >= nextEvasion)
        {
            nextEvasion = World.Time + EVADE_DELAY;
            wantedEvasion = FindEvasion(camera, focus, yaw);
        }
        evasion = float.Lerp(wantedEvasion, evasion, MathF.Exp(-EVADE_SPEED * World.DeltaTime));
    }

    private float FindEvasion(Camera camera, Vector3 focus, float yaw)
    {
        var way = new Ray(focus, MathEx.Normalize(targetMove));
        float distance = MathF.Min(targetMove.Length() / MathF.Max(World.DeltaTime, 0.001f) * FORESIGHT, ROOM);
        if (World.Physics.RaycastNearest(way, distance, out var wall, wallHitLayerMask, wallHitQueryTriggerInteraction))
            distance = wall.Distance * 0.5f;
        if (HasRoom(0))
            return 0;
        for (float angle = EVADE_STEP; xRotation >= angle || xRotation + angle <= steepestEvasion; angle += EVADE_STEP)
        {
            if (xRotation >= angle && HasRoom(-angle))
                return -angle;
            if (xRotation + angle <= steepestEvasion && HasRoom(angle))
                return angle;
        }
        return 0;

        bool HasRoom(float angle)
        {
            var backward = Vector3.Transform(-Vector3.UnitZ, MathEx.Euler(xRotation + angle, yaw, 0));
            float room = MathF.Min(ROOM, zoomDistance);
            return GetFreeDistance(camera, new Ray(focus, backward)) >= room
                && GetFreeDistance(camera, new Ray(way.At(distance), backward)) >= room;
        }
    }

    /// <summary>
    /// The whole front of the picture has to stay before the wall, or one looks through it at the edges. Posts and trunks hide
    /// little: the camera only keeps out of them, since it would jump each time that one passes by.
    /// </summary>
    private float GetFreeDistance(Camera camera, Ray ray)
    {
        float halfHeight = MathF.Tan(camera.fieldOfView * MathF.PI / 360);
        float corner = camera.nearClipPlane * new Vector3(halfHeight * camera.Aspect, halfHeight, 1).Length();
        int count = World.Physics.SphereCast(
            ray, corner, zoomDistance, wallHits, wallHitLayerMask, wallHitQueryTriggerInteraction);
        float distance = zoomDistance;
        for (int i = 0; i < count; i++)
        {
            if (!IsSlender(wallHits[i].Collider))
                distance = MathF.Min(distance, wallHits[i].Distance);
        }
        var end = ray.At(distance);
        for (int i = 0; i < count; i++)
        {
            if (IsSlender(wallHits[i].Collider) && Vector3.Distance(wallHits[i].Collider.Bounds.ClosestPoint(end), end) < corner)
                distance = MathF.Min(distance, wallHits[i].Distance);
        }
        count = World.Physics.SphereCast(ray, WAVES, distance, wallHits, 1 << BuiltInLayers.WATER, TriggerMode.Include);
        for (int i = 0; i < count; i++)
            distance = MathF.Min(distance, wallHits[i].Distance);
        return distance;
    }

    private static bool IsSlender(Collider collider) => collider.Bounds.Size is { X: < SLENDER, Z: < SLENDER };

    private void UpdateLift(Vector3 position)
    {
        lift += lastTarget.Position.Y - position.Y;
        if (liftSmoothing <= 0 || Vector3.Distance(position, lastTarget.Position) > MOST_LIFT)
            lift = 0;
        lift = Math.Clamp(lift * MathF.Exp(-liftSmoothing * World.DeltaTime), -MOST_LIFT, MOST_LIFT);
        var way = new Ray(position, Vector3.UnitY * MathF.Sign(lift));
        if (enableWallHitSpring && MathF.Abs(lift) > 0.01f
            && World.Physics.RaycastNearest(way, MathF.Abs(lift), out var hit, wallHitLayerMask, wallHitQueryTriggerInteraction))
            lift = hit.Distance * 0.5f * MathF.Sign(lift);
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
