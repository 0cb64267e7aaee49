namespace Vantrel.Game.Control;

/// <summary>Tilts a four-legged body with the ground below it.</summary>
public sealed class CharacterAlignOnGround : Component
{
    private const float FOOT_DEPTH = 0.2f;

    public Transform? rootBoneTransform;

    /// <summary>How the bone lies at rest, in Euler degrees.</summary>
    public Vector3 rootBoneRotation;
    public float alignOnGroundDistance = 1;
    public LayerMask alignOnGroundLayerMask = LayerMask.All;

    /// <summary>This share of what is left is turned in a second.</summary>
    public float alignSpeed = 20;

    private Quaternion aligningQuaternion = Quaternion.Identity;

    /// <summary>The tilt is only for the eye, so a server without graphics saves the ray cast.</summary>
    protected override void OnCreate() => IsEnabled &= World.HasGraphics;

    protected override void OnAfterFrame()
    {
        if (rootBoneTransform == null)
            return;
        // Feet may lie a little in the ground, from where no ray meets it.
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
