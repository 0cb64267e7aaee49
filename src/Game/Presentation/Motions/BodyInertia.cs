namespace Vantrel.Game.Presentation;

/// <summary>
/// Visual inertia. The entity turns, starts and stops at once; its model follows the turn smoothly and leans into
/// acceleration. Goes on the model, below the entity.
/// </summary>
public sealed class BodyInertia : Component
{
    /// <summary>This share of what is left is turned in a second.</summary>
    public float turnSpeed = 20;

    /// <summary>Degrees for each metre a second that it has just gained or lost.</summary>
    public float lean = 3;
    public float maxLean = 11;

    // Smoothing rates per second. Acceleration is the difference of a fast and a slow smoothed velocity.
    private const float QUICK = 22;
    private const float SLOW = 7;

    /// <summary>Metres a second. Anything faster is a teleport.</summary>
    private const float FASTEST = 25;

    private BaseGameEntity? entity;
    private Vector3 lastPosition;
    private Vector3 quickVelocity;
    private Vector3 slowVelocity;
    private float yaw;

    protected override void OnActivated()
    {
        entity = SceneObject.GetInParents<BaseGameEntity>();
        Settle();
    }

    protected override void OnAfterFrame()
    {
        // Passengers move with their seat, and servers without graphics skip this.
        if (entity == null || !World.HasGraphics || entity.PassengingVehicleEntity != null)
        {
            Settle();
            return;
        }
        if (World.DeltaTime <= 0)
            return;
        var velocity = (entity.Transform.Position - lastPosition) with { Y = 0 } / World.DeltaTime;
        lastPosition = entity.Transform.Position;
        if (velocity.Length() > FASTEST)
            velocity = quickVelocity;
        quickVelocity = Vector3.Lerp(velocity, quickVelocity, Decay(QUICK));
        slowVelocity = Vector3.Lerp(velocity, slowVelocity, Decay(SLOW));
        yaw = MathEx.LerpAngle(entity.Transform.EulerAngles.Y, yaw, Decay(turnSpeed));
        var push = MathEx.ClampLength((quickVelocity - slowVelocity) * lean, maxLean);
        Transform.Rotation = MathEx.Euler(push.Z, 0, -push.X) * MathEx.Euler(0, yaw, 0);
    }

    /// <summary>The factor by which a difference decays in this frame.</summary>
    private float Decay(float rate) => MathF.Exp(-rate * World.DeltaTime);

    private void Settle()
    {
        if (entity != null)
            (lastPosition, yaw) = (entity.Transform.Position, entity.Transform.EulerAngles.Y);
        quickVelocity = slowVelocity = Vector3.Zero;
        Transform.LocalRotation = Quaternion.Identity;
    }
}
