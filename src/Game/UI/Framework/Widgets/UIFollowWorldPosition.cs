namespace Vantrel.Game.UI;

/// <summary>Keeps a widget over a world position, such as a damage number over its entity.</summary>
[AfterFrame(AfterFrameGroup.Followers)]
public sealed class UIFollowWorldPosition : Component
{
    /// <summary>The main camera when unset.</summary>
    public Camera? targetCamera;
    public Vector3 targetPosition;

    /// <summary>The fraction of the remaining distance covered per second; 0 follows without smoothing.</summary>
    public float damping = 5;

    /// <summary>At this distance in pixels or more it snaps to the target.</summary>
    public float snapDistance = 100;

    /// <summary>The last screen position; null until the target has been in front of a camera.</summary>
    private Vector2? wantedPosition;

    public bool SetupCamera()
    {
        if (!targetCamera.IsAlive())
            targetCamera = World.Rendering.MainCamera;
        return targetCamera != null;
    }

    protected override void OnActivated() => SetupCamera();

    protected override void OnAfterFrame() => Follow();

    /// <summary>
    /// Also called for widgets created late in a frame, which would otherwise be drawn in the corner first.
    /// </summary>
    internal void Follow()
    {
        if (SetupCamera())
        {
            var point = targetCamera!.WorldToScreenPoint(targetPosition);
            // What lies behind the camera would show up mirrored.
            SceneObject.IsForcedOff = point.Z < 0;
            if (point.Z >= 0)
                wantedPosition = new Vector2(point.X, point.Y);
        }
        if (wantedPosition is not { } wanted)
            return;
        var (from, to) = (Transform.Position, new Vector3(wanted, 0));
        bool jumps = damping <= 0 || Vector3.Distance(from, to) >= snapDistance;
        Transform.Position = jumps ? to : Vector3.Lerp(from, to, Math.Clamp(damping * World.DeltaTime, 0, 1));
    }
}
