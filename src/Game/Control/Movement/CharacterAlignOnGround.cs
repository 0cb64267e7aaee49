namespace Vantrel.Game.Control;

/// <summary>Tilts a four-legged body with the ground below it.</summary>
public sealed class CharacterAlignOnGround : Component
{
    private const float FOOT_DEPTH = 0.2f;

    public Transform? rootBoneTransform;

    /// <summary>The bone's rest rotation, in Euler degrees.</summary>
    public Vector3 rootBoneRotation;
    public float alignOnGroundDistance = 1;
    public LayerMask alignOnGroundLayerMask = LayerMask.All;

    /// <summary>The rate at which the tilt approaches its goal, per second.</summary>
    public float alignSpeed = 20;

    private Quaternion aligningQuaternion = Quaternion.Identity;

    /// <summary>The tilt is only visual, so a server without graphics skips the ray cast.</summary>
    protected override void OnCreate() => IsEnabled &= World.HasGraphics;

    protected override void OnAfterFrame()
    {
        if (rootBoneTransform == null)
            return;
        // Starts above the feet: they may be slightly in the ground, where a ray would miss it.
        var down = new Ray(Transform.Position + Vector3.UnitY * FOOT_DEPTH, -Vector3.UnitY);
        var tilt = World.Physics.RaycastNearest(
            down, alignOnGroundDistance + FOOT_DEPTH, out var hit, alignOnGroundLayerMask, TriggerMode.Ignore)
            ? MathEx.FromTo(Vector3.UnitY, hit.Normal)
            : Quaternion.Identity;
        aligningQuaternion = MathEx.Slerp(aligningQuaternion, tilt, World.DeltaTime * alignSpeed);
        rootBoneTransform.Rotation =
            aligningQuaternion * MathEx.Euler(0, Transform.EulerAngles.Y, 0) * MathEx.Euler(rootBoneRotation);
    }
}
