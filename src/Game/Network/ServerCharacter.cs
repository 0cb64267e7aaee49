namespace Vantrel.Game.Network;

/// <summary>A spectator for a server that has a window but no player. It isn't networked.</summary>
public sealed class ServerCharacter : Component
{
    /// <summary>Movement is relative to this camera; without one the character can't move.</summary>
    public Camera? controlCamera;

    /// <summary>It has left the ground when it rises or falls faster than this.</summary>
    public float groundingDistance = 0.1f;
    public float jumpHeight = 2;
    public float gravityRate = 1;

    /// <summary>Degrees a second.</summary>
    public float angularSpeed = 120;
    public float moveSpeed = 8;

    private Body body = null!;
    private Vector3 moveDirection;
    private bool isJumping;
    private bool isGrounded;

    public float CalculateJumpVerticalSpeed() => MathF.Sqrt(-2 * gravityRate * jumpHeight * World.Physics.Gravity.Y);

    protected override void OnCreate()
    {
        body = SceneObject.GetOrAdd<Body>();
        body.useGravity = false;
        body.frozen = FrozenMotion.Rotation;
        body.Touched += impulse => isGrounded |= impulse.Y > 0;
    }

    protected override void OnFrame()
    {
        float horizontal = InputManager.GetAxis("Horizontal", raw: false);
        float vertical = InputManager.GetAxis("Vertical", raw: false);
        var direction = controlCamera.IsAlive()
            ? vertical * controlCamera.Transform.Forward + horizontal * controlCamera.Transform.Right
            : Vector3.Zero;
        moveDirection = MathEx.Normalize(direction with { Y = 0 });
        if (moveDirection == Vector3.Zero && isGrounded)
            body.Velocity = body.Velocity with { X = 0, Z = 0 };
        isJumping |= isGrounded && InputManager.GetButtonDown("Jump");
    }

    protected override void OnPhysicsStep()
    {
        if (moveDirection != Vector3.Zero)
        {
            body.Velocity += new Vector3(
                GetPush(moveDirection.X, body.Velocity.X), 0, GetPush(moveDirection.Z, body.Velocity.Z));
            Transform.Rotation = MathEx.TurnTowards(
                Transform.Rotation, MathEx.LookRotation(moveDirection), angularSpeed * World.DeltaTime);
        }
        if (isGrounded && isJumping)
        {
            body.Velocity = body.Velocity with { Y = CalculateJumpVerticalSpeed() };
            isJumping = false;
        }
        if (MathF.Abs(body.Velocity.Y) > groundingDistance)
            isGrounded = false;
        body.AddForce(new Vector3(0, World.Physics.Gravity.Y * body.mass * gravityRate, 0));
    }

    private float GetPush(float direction, float speed) => Math.Clamp(direction * moveSpeed - speed, -moveSpeed, moveSpeed);
}
