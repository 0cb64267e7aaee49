namespace Vantrel.Game.Control;

/// <summary>Leaves all walking to a navigation agent: clicks give it a destination, keys steer it.</summary>
public class NavMeshEntityMovement : BaseEntityMovement
{
    private const float SHORTEST_INPUT = 0.5f;

    /// <summary>Seconds between two looks for others in the same place, at rest.</summary>
    private const double MAKE_WAY_INTERVAL = 0.2;

    /// <summary>Metres within which any floor will do for a player who has none.</summary>
    private const float NEAR = 3;

    /// <summary>Metres from a boat on the open sea to the shore.</summary>
    private const float FARTHEST_SHORE = 60;

    private double nextMakeWay;

    public NavigationAgent CacheNavMeshAgent { get; private set; } = null!;

    public override float StoppingDistance => CacheNavMeshAgent.stoppingDistance;

    public override void EntityAwake()
    {
        base.EntityAwake();
        CacheNavMeshAgent = SceneObject.GetOrAdd<NavigationAgent>();
        // A collider without a body would count as ground.
        SceneObject.GetOrAdd<Body>().isKinematic = true;
        // Monsters do without: there are many, and a player's buildings are no shelter from them.
        if (Entity is BasePlayerCharacterEntity && SceneObject.Get<CapsuleCollider>() is { } collider)
        {
            var capsule = SceneObject.GetOrAdd<CapsuleController>();
            capsule.SetShape(collider.radius, collider.height, collider.center);
            CacheNavMeshAgent.Capsule = capsule;
        }
    }

    public override void ComponentOnEnable()
    {
        base.ComponentOnEnable();
        CacheNavMeshAgent.IsEnabled = true;
        CacheNetTransform.Teleported += OnTeleport;
    }

    public override void ComponentOnDisable()
    {
        base.ComponentOnDisable();
        CacheNavMeshAgent.IsEnabled = false;
        CacheNetTransform.Teleported -= OnTeleport;
    }

    public override void EntityFixedUpdate()
    {
        if (!IsSimulating)
            return;
        // A pause, not a stop: it walks on to its goal afterwards, as the other movements do.
        CacheNavMeshAgent.updatePosition = !CacheNavMeshAgent.IsStopped && Entity.CanMove();
        bool isMoving = CacheNavMeshAgent.Velocity != Vector3.Zero;
        if (!isMoving && CacheNavMeshAgent.Capsule != null && World.Time >= nextMakeWay && Entity.CanMove())
        {
            nextMakeWay = World.Time + MAKE_WAY_INTERVAL;
            CacheNavMeshAgent.MakeWay();
        }
        Entity.SetMovement(isMoving ? MovementState.Forward | MovementState.IsGrounded : MovementState.IsGrounded);
    }

    public override void KeyMovement(Vector3 moveDirection, MovementState movementState)
    {
        bool isPressed = moveDirection.Length() > SHORTEST_INPUT;
        if (!SendsInputToServer)
            Steer(isPressed ? moveDirection : Vector3.Zero);
        else if (isPressed)
            PointClickMovement(Transform.Position + moveDirection);
    }

    public void SetMovePaths(Vector3 position) => SetMovePaths(position, Entity.GetMoveSpeed());

    public void SetMovePaths(Vector3 position, float moveSpeed)
    {
        if (TryStart(moveSpeed))
            CacheNavMeshAgent.Destination = position;
    }

    /// <summary>Local only: with server authority, a client's call doesn't stop the server's agent.</summary>
    public override void StopMove()
    {
        var agent = CacheNavMeshAgent;
        if (agent.IsStopped && !agent.updateRotation)
            return;
        (agent.updatePosition, agent.updateRotation, agent.avoidance) = (false, false, ObstacleAvoidance.None);
        if (agent.IsOnMesh)
            agent.IsStopped = true;
    }

    public override void SetLookRotation(Quaternion rotation)
    {
        if (!Entity.CanMove())
            return;
        float yaw = MathEx.ToEuler(rotation).Y;
        if (SendsInputToServer)
            Call(NetFuncUpdateYRotation, (short)yaw);
        else
            Transform.Rotation = MathEx.Euler(0, yaw, 0);
    }

    public override Quaternion GetLookRotation() => Transform.Rotation;

    public override void Teleport(Vector3 position) => CacheNetTransform.Teleport(position, GetTeleportRotation());

    /// <summary>
    /// Farther away, players prefer what can be reached from the map's start: seen from a boat, the nearest floor may be a
    /// cliff top that no way leads down from. Monsters don't, or those of an island would appear on the mainland.
    /// </summary>
    public override bool FindGroundedPosition(Vector3 fromPosition, float findDistance, out Vector3 result) =>
        World.Navigation.Nearest(fromPosition, MathF.Min(findDistance, NEAR), out result)
        || Entity is BasePlayerCharacterEntity && CurrentGameManager.CurrentMapInfo is { } map
            && World.Navigation.NearestReachable(map.StartPosition, fromPosition, FARTHEST_SHORE, out result)
        || World.Navigation.Nearest(fromPosition, findDistance, out result);

    /// <summary>The keys of a client arrive as points one step ahead.</summary>
    protected override void GoTo(Vector3 position)
    {
        var way = position - Transform.Position;
        if (ConnectionId >= 0 && !IsOwnerClient && way.Length() <= 1)
            Steer(way);
        else
            SetMovePaths(position);
    }

    protected override void ForgetOrders() => CacheNavMeshAgent.ForgetPath();

    private void Steer(Vector3 way)
    {
        if (way != Vector3.Zero && !TryStart(Entity.GetMoveSpeed()))
            return;
        CacheNavMeshAgent.Steer(way);
        // The controller turns whom it steers, and may aim elsewhere than it walks.
        CacheNavMeshAgent.updateRotation &= way == Vector3.Zero;
    }

    private bool TryStart(float moveSpeed)
    {
        if (!Entity.CanMove())
            return false;
        var agent = CacheNavMeshAgent;
        (agent.updatePosition, agent.updateRotation, agent.avoidance) = (true, true, ObstacleAvoidance.Medium);
        agent.speed = moveSpeed;
        agent.IsStopped &= !agent.IsOnMesh;
        return !agent.IsStopped;
    }

    private void OnTeleport(Vector3 position, Quaternion rotation) => CacheNavMeshAgent.ForgetPath();

    [ToServer]
    private void NetFuncUpdateYRotation(short yRotation)
    {
        if (Entity.CanMove())
            Transform.Rotation = MathEx.Euler(0, yRotation, 0);
    }
}
