namespace Vantrel.Game.Control;

/// <summary>Gives the capsule another shape for standing, crouching, crawling and swimming. Fill in all four.</summary>
public class MovementColliderAdjustment : BaseGameEntityComponent<BaseGameEntity>
{
    public Settings standSettings;
    public Settings crouchSettings;
    public Settings crawlSettings;
    public Settings swimSettings;

    private readonly RaycastHit[] roof = new RaycastHit[1];
    private CapsuleController? capsuleController;
    private CapsuleCollider? capsuleCollider;
    private (bool IsUnderWater, ExtraMovementState ExtraState) previous;

    public override void EntityAwake()
    {
        capsuleController = SceneObject.Get<CapsuleController>();
        capsuleCollider = SceneObject.Get<CapsuleCollider>();
    }

    /// <summary>On changes only: until the first one the authored shape holds.</summary>
    public override void EntityLateUpdate()
    {
        var current = (CacheEntity.MovementState.Has(MovementState.IsUnderWater), CacheEntity.ExtraMovementState);
        if (current == previous)
            return;
        previous = current;
        Apply(MovementPose.Choose(CacheEntity, standSettings, crouchSettings, crawlSettings, swimSettings));
    }

    /// <summary>Whether there is headroom for that stance at the current position.</summary>
    public bool HasRoomFor(ExtraMovementState state)
    {
        var wanted = MovementPose.Choose(state, standSettings, crouchSettings, crawlSettings);
        if (capsuleController == null || wanted.height <= capsuleController.height)
            return true;
        int mask = ~(GameInstance.Singleton.characterLayer.Mask | 1 << BuiltInLayers.IGNORE_RAYCAST);
        var way = new Ray(Transform.Position + Vector3.UnitY * capsuleController.radius, Vector3.UnitY);
        // A little thinner, or the wall beside it would count as a roof.
        float radius = wanted.radius * 0.9f, distance = wanted.height - wanted.radius * 2;
        return World.Physics.SphereCast(way, radius, distance, roof, mask, TriggerMode.Ignore) == 0;
    }

    public void Apply(Settings settings)
    {
        if (capsuleController != null)
            capsuleController.SetShape(settings.radius, settings.height, settings.center);
        else if (capsuleCollider != null)
        {
            (capsuleCollider.center, capsuleCollider.radius) = (settings.center, settings.radius);
            (capsuleCollider.height, capsuleCollider.direction) = (settings.height, (Axis)settings.direction);
        }
    }

    public enum Direction
    {
        X = 0,
        Y = 1,
        Z = 2,
    }

    public struct Settings
    {
        public Vector3 center;
        public float radius;
        public float height;
        public Direction direction;
    }
}
