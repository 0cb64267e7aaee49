namespace Vantrel.Game.Control;

/// <summary>
/// Replaces the plain wall spring of the <see cref="FollowCamera"/> on its object: the camera passes posts, stays above
/// water, changes its pitch where there is no room, and returns gently. The followed model fades when it is too close.
/// </summary>
public sealed class CameraEvasion : Component
{
    private const int MOST_HITS = 64;

    /// <summary>Metres. Thinner colliders don't stop the camera; they fade while they hide the character.</summary>
    private const float SLENDER = 1.4f;

    /// <summary>Metres. The widest post that it looks past when that is part of a large collider.</summary>
    private const float POST_WIDTH = 0.45f;

    /// <summary>Metres that it keeps above water, whose waves have no collider.</summary>
    private const float WAVES = 0.25f;

    /// <summary>Metres that it may lag above or below its target.</summary>
    private const float MOST_LIFT = 0.9f;

    /// <summary>Metres a second at which it backs off when a wall is gone.</summary>
    private const float RELEASE_SPEED = 10;

    /// <summary>Degrees between the pitches that it tries.</summary>
    private const float PITCH_STEP = 6;

    /// <summary>Metres of room that a pitch has to gain to be preferred to one nearer to the player's.</summary>
    private const float WORTHWHILE_GAIN = 0.05f;

    /// <summary>The rate at which the pitch approaches its goal, per second.</summary>
    private const float EASING = 8;

    /// <summary>Seconds of look-ahead along the target's movement, and between two searches for a free pitch.</summary>
    private const float LOOK_AHEAD = 0.35f, SEARCH_DELAY = 0.1f;

    /// <summary>Camera distances in metres between which the followed model fades out.</summary>
    private const float FIGURE_SOLID = 0.9f, FIGURE_GONE = 0.4f;

    /// <summary>
    /// The rate at which it follows up and down, so that stairs and jumps don't shake it; 0 follows at once.
    /// </summary>
    public float liftSmoothing;

    /// <summary>Degrees. To find room it pitches between level and this; 0 keeps the player's pitch.</summary>
    public float steepestEvasion;

    /// <summary>
    /// Degrees. The view pitches no steeper than this even from a steeper position, so that the ground ahead stays visible.
    /// </summary>
    public float steepestView = 90;

    /// <summary>Metres. With less room it tries other pitches.</summary>
    public float room = 2.5f;

    private readonly RaycastHit[] hits = new RaycastHit[MOST_HITS];
    private readonly Collider[] overlapped = new Collider[1];
    private readonly OccluderFade occluders = new();
    private FollowCamera camera = null!;
    private SceneObject? fadedFigure;
    private Vector3 lastTargetPosition;
    private float distance = float.MaxValue;
    private float lift;

    /// <summary>Degrees added to the player's pitch: at present, and when the turn is done.</summary>
    private float pitchOffset, wantedPitchOffset;
    private double nextSearch;

    /// <summary>The fraction of its distance to the goal that an eased value keeps in this frame.</summary>
    private float Remainder => MathF.Exp(-EASING * World.DeltaTime);

    /// <summary>Puts the camera behind the focus, in each frame in which its wall spring is on.</summary>
    public void Place(FollowCamera followCamera, Vector3 focus, float yaw)
    {
        camera = followCamera;
        var targetPosition = camera.target.IsAlive() ? camera.target.Position : lastTargetPosition;
        var move = targetPosition - lastTargetPosition;
        lastTargetPosition = targetPosition;
        UpdateLift(move);
        focus = KeepBeforeWalls(targetPosition, focus + Vector3.UnitY * lift);
        if (steepestEvasion > 0 && World.Time >= nextSearch)
            (wantedPitchOffset, nextSearch) = (FindPitchOffset(focus, move, yaw), World.Time + SEARCH_DELAY);
        pitchOffset = float.Lerp(wantedPitchOffset, pitchOffset, Remainder);

        var back = new Ray(focus, Backward(pitchOffset, yaw));
        // At once towards the target, gently away from it.
        distance = MathF.Min(GetFreeDistance(back), distance + RELEASE_SPEED * World.DeltaTime);
        camera.CacheCameraTransform.Position = back.At(distance);
        float pitch = MathF.Min(camera.xRotation + pitchOffset, MathF.Max(camera.xRotation, steepestView));
        camera.CacheCameraTransform.Rotation = MathEx.Euler(pitch, yaw, 0);
        FadeFigure(Vector3.Distance(back.At(distance), targetPosition));
        occluders.Update(World, targetPosition, back.At(distance));
    }

    /// <summary>Resets all fading and easing; called in frames without the wall spring, such as in first person.</summary>
    public void Rest()
    {
        fadedFigure?.Opacity = 1;
        fadedFigure = null;
        occluders.Clear();
        (distance, lift, pitchOffset, wantedPitchOffset) = (float.MaxValue, 0, 0, 0);
    }

    protected override void OnDestroyed() => Rest();

    private Vector3 Backward(float offset, float yaw) =>
        Vector3.Transform(-Vector3.UnitZ, MathEx.Euler(camera.xRotation + offset, yaw, 0));

    private bool FindWall(Ray ray, float length, out RaycastHit wall) =>
        World.Physics.RaycastNearest(ray, length, out wall, camera.wallHitLayerMask, camera.wallHitQueryTriggerInteraction);

    private void UpdateLift(Vector3 move)
    {
        bool isTeleport = move.Length() > MOST_LIFT;
        lift = liftSmoothing <= 0 || isTeleport ? 0 : (lift - move.Y) * MathF.Exp(-liftSmoothing * World.DeltaTime);
        lift = Math.Clamp(lift, -MOST_LIFT, MOST_LIFT);
    }

    /// <summary>A focus beside or above the target may lie in a wall, from where no wall would be hit.</summary>
    private Vector3 KeepBeforeWalls(Vector3 targetPosition, Vector3 focus)
    {
        var ray = new Ray(targetPosition, MathEx.Normalize(focus - targetPosition));
        float length = Vector3.Distance(focus, targetPosition), margin = GetNearPlaneRadius() * 1.1f;
        return length > 0.01f && FindWall(ray, length + margin, out var wall) && !IsSlender(wall.Collider)
            ? ray.At(MathF.Max(0, wall.Distance - margin))
            : focus;
    }

    /// <summary>The nearest pitch with enough room, here and a moment ahead; else the one with the most.</summary>
    private float FindPitchOffset(Vector3 focus, Vector3 move, float yaw)
    {
        var ray = new Ray(focus, MathEx.Normalize(move));
        float lead = MathF.Min(move.Length() / MathF.Max(World.DeltaTime, 0.001f) * LOOK_AHEAD, room);
        if (lead > 0 && FindWall(ray, lead, out var wall))
            lead = wall.Distance * 0.5f;
        float enough = MathF.Min(room, camera.zoomDistance), pitch = camera.xRotation;
        var best = (Offset: 0f, Room: GetRoom(0));
        float largestStep = MathF.Max(pitch, steepestEvasion - pitch);
        for (float step = PITCH_STEP; best.Room < enough && step <= largestStep; step += PITCH_STEP)
        {
            if (pitch >= step)
                Try(-step);
            if (pitch + step <= steepestEvasion && best.Room < enough)
                Try(step);
        }
        return best.Offset;

        void Try(float offset)
        {
            float found = GetRoom(offset);
            if (found >= enough || found > best.Room + WORTHWHILE_GAIN)
                best = (offset, found);
        }

        float GetRoom(float offset)
        {
            var backward = Backward(offset, yaw);
            float here = GetFreeDistance(new Ray(focus, backward));
            return lead > 0 ? MathF.Min(here, GetFreeDistance(new Ray(ray.At(lead), backward))) : here;
        }
    }

    /// <summary>A post that is part of a large collider is detected by free casts on both its sides.</summary>
    private float GetFreeDistance(Ray ray)
    {
        float free = CastCamera(ray);
        if (free >= camera.zoomDistance)
            return free;
        var aside = MathEx.Normalize(Vector3.Cross(Vector3.UnitY, ray.Direction));
        float offset = POST_WIDTH + GetNearPlaneRadius();
        float past = MathF.Min(CastBeside(aside), CastBeside(-aside));
        return past > free + POST_WIDTH && !IsInWall(ray.At(past)) ? past : free;

        float CastBeside(Vector3 side) => FindWall(new Ray(ray.Origin, side), offset + GetNearPlaneRadius(), out _)
            ? 0
            : CastCamera(new Ray(ray.Origin + side * offset, ray.Direction));
    }

    private bool IsInWall(Vector3 position) => World.Physics.OverlapSphere(
        position, GetNearPlaneRadius() * 0.5f, overlapped, camera.wallHitLayerMask,
        camera.wallHitQueryTriggerInteraction) > 0;

    /// <summary>
    /// The whole near plane has to stay before a wall, or one looks through it at the edges. Posts and trunks hide little:
    /// the camera only keeps out of them, since it would jump each time that one passes by.
    /// </summary>
    private float CastCamera(Ray ray)
    {
        float radius = GetNearPlaneRadius(), free = camera.zoomDistance;
        int count = World.Physics.SphereCast(
            ray, radius, free, hits, camera.wallHitLayerMask, camera.wallHitQueryTriggerInteraction);
        foreach (var hit in hits.AsSpan(0, count))
        {
            if (!IsSlender(hit.Collider) && PortalOf(hit) == null)
                free = MathF.Min(free, hit.Distance);
        }
        var end = ray.At(free);
        foreach (var hit in hits.AsSpan(0, count))
        {
            if (IsSlender(hit.Collider) && Vector3.Distance(hit.Collider.Bounds.ClosestPoint(end), end) < radius)
                free = MathF.Min(free, hit.Distance);
        }
        count = World.Physics.SphereCast(ray, WAVES, free, hits, 1 << BuiltInLayers.WATER, TriggerMode.Include);
        foreach (var hit in hits.AsSpan(0, count))
            free = MathF.Min(free, hit.Distance);
        return free;
    }

    private float GetNearPlaneRadius()
    {
        var lens = camera.CacheCamera!;
        float halfHeight = MathF.Tan(lens.fieldOfView * MathF.PI / 360);
        return lens.nearClipPlane * new Vector3(halfHeight * lens.Aspect, halfHeight, 1).Length();
    }

    private void FadeFigure(float figureDistance)
    {
        fadedFigure?.Opacity = 1;
        fadedFigure = camera.target.IsAlive() ? camera.target.SceneObject.GetInParents<BaseGameEntity>()?.SceneObject : null;
        fadedFigure?.Opacity = Math.Clamp((figureDistance - FIGURE_GONE) / (FIGURE_SOLID - FIGURE_GONE), 0, 1);
    }

    private static SceneObject? PortalOf(RaycastHit hit) =>
        hit.Collider.SceneObject.GetInParents<WarpPortalEntity>()?.SceneObject;

    internal static bool IsSlender(Collider collider) => collider.Bounds.Size is { X: < SLENDER, Z: < SLENDER };
}
