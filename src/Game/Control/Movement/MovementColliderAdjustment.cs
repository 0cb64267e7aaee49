namespace Vantrel.Game.Control;

/// <summary>Gives the capsule another shape for standing, crouching, crawling and swimming. Fill in all four.</summary>
public class MovementColliderAdjustment : BaseGameEntityComponent<BaseGameEntity>
{
    public Settings standSettings;
    public Settings crouchSettings;
    public Settings crawlSettings;
    public Settings swimSettings;

    private readonly RaycastHit[] roof = new RaycastHit[1];
    private (bool IsSwimming, ExtraMovementState ExtraState) previous;

    private CapsuleController? Controller => SceneObject.Get<CapsuleController>();

    private CapsuleCollider? Collider => SceneObject.Get<CapsuleCollider>();

    /// <summary>On changes only: until the first one the authored shape holds.</summary>
    public override void EntityLateUpdate()
    {
        var current = (MovementPose.IsSwimming(CacheEntity), CacheEntity.ExtraMovementState);
        if (current == previous)
            return;
        previous = current;
        Apply(MovementPose.Choose(CacheEntity, standSettings, crouchSettings, crawlSettings, swimSettings));
        // Beside a controller, the collider is what shots meet. They also hit what a swimmer has above the water.
        if (Controller != null)
            Shape(MovementPose.Choose(CacheEntity.ExtraMovementState, standSettings, crouchSettings, crawlSettings), Axis.Y);
    }

    /// <summary>Whether there is headroom for that stance at the current position.</summary>
    public bool HasRoomFor(ExtraMovementState state)
    {
        var wanted = MovementPose.Choose(state, standSettings, crouchSettings, crawlSettings);
        if (Collider is not { } body || wanted.height <= body.Bounds.Size.Y)
            return true;
        int mask = ~(GameInstance.Singleton.characterLayer.Mask | 1 << BuiltInLayers.IGNORE_RAYCAST);
        var way = new Ray(Transform.Position + Vector3.UnitY * body.radius, Vector3.UnitY);
        // A little thinner, or the wall beside it would count as a roof.
        float radius = wanted.radius * 0.9f, distance = wanted.height - wanted.radius * 2;
        return World.Physics.SphereCast(way, radius, distance, roof, mask, TriggerMode.Ignore) == 0;
    }

    public void Apply(Settings settings)
    {
        if (Controller is { } controller)
            controller.SetShape(settings.radius, settings.height, settings.center);
        else
            Shape(settings, (Axis)settings.direction);
    }

    private void Shape(Settings settings, Axis direction)
    {
        if (Collider is not { } body || settings is not { radius: > 0, height: > 0 })
            return;
        (body.center, body.radius) = (settings.center, settings.radius);
        (body.height, body.direction) = (settings.height, direction);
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
