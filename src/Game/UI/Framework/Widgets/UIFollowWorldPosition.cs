namespace Vantrel.Game.UI;

/// <summary>Keeps a widget over a point of the world, such as a number over whoever was hit.</summary>
[AfterFrame(AfterFrameGroup.Followers)]
public sealed class UIFollowWorldPosition : Component
{
    /// <summary>The main camera when unset.</summary>
    public Camera? targetCamera;
    public Vector3 targetPosition;

    /// <summary>The share of the way that is made up per second; 0: at once.</summary>
    public float damping = 5;

    /// <summary>From this many pixels on it jumps.</summary>
    public float snapDistance = 100;

    /// <summary>The last point on the screen; none until a camera has seen it.</summary>
    private Vector2? wantedPosition;

    public bool SetupCamera()
    {
        if (!targetCamera.IsAlive())
            targetCamera = World.Rendering.MainCamera;
        return targetCamera != null;
    }

    protected override void OnActivated() => SetupCamera();

    protected override void OnAfterFrame() => Follow();

    /// <summary>Also for what appears so late in a frame that it would be drawn in the corner first.</summary>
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
