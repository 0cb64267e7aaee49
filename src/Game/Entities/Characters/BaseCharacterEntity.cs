namespace Vantrel.Game.Entities;

/// <summary>
/// A player character or a monster. Its record is its synchronised state, so that whatever works on records works on it
/// too, and what the server writes reaches the clients.
/// </summary>
/// <remarks>
/// An action goes this way: the owning client checks the request and sends it; the server checks again, chooses what is
/// the same for all (hand, animation, random seed) and starts the action on every peer. Each then plays it by itself
/// and makes its own shots. Only the server spends ammunition and does damage.
/// </remarks>
public abstract partial class BaseCharacterEntity : DamageableEntity, ICharacterData
{
    public const float COMBATANT_MESSAGE_DELAY = 1;
    public const float RESPAWN_GROUNDED_CHECK_DURATION = 1;

    /// <summary>Seconds from a guest's grounded state until its position has caught up on the server.</summary>
    private const double GUEST_LANDING_DELAY = 0.3;

    /// <summary>Origin of melee attacks; the character itself when unset.</summary>
    [Authored] private Transform? meleeDamageTransform;

    /// <summary>Origin of missiles; the melee origin when unset.</summary>
    [Authored] private Transform? missileDamageTransform;
    [Authored] private Transform? characterUITransform;
    [Authored] private Transform? miniMapUITransform;

    /// <summary>Groups the classes on offer.</summary>
    [Authored] private CharacterRace? race;

    private readonly Queue<GameMessage.Type> pushingGameMessages = [];
    private float pushGameMessageCountDown;

    /// <summary>Where a fall began that has just ended, and the real time at which it can be measured.</summary>
    private (Vector3 From, double Time)? landing;

    public Transform MeleeDamageTransform => meleeDamageTransform ?? Transform;

    public Transform MissileDamageTransform => missileDamageTransform ?? MeleeDamageTransform;

    public Transform CharacterUITransform => characterUITransform ?? Transform;

    public Transform MiniMapUITransform => miniMapUITransform ?? Transform;

    public CharacterRace? Race => race;

    /// <summary>
    /// Seconds after a respawn during which being below the world isn't fatal: the new position is pending.
    /// </summary>
    public float RespawnGroundedCheckCountDown { get; private set; }

    public override void InitialRequiredComponents()
    {
        base.InitialRequiredComponents();
        ModelManager = SceneObject.GetOrAdd<CharacterModelManager>(out _);
        SceneObject.GetOrAdd<CharacterRecoveryComponent>(out _);
        SceneObject.GetOrAdd<CharacterSkillAndBuffComponent>(out _);
    }

    /// <summary>Queues a client-side refusal for display, unless the same one is next in the queue.</summary>
    public void QueueGameMessage(GameMessage.Type gameMessageType)
    {
        if (!IsOwnerClient || gameMessageType == GameMessage.Type.None
            || pushingGameMessages.TryPeek(out var next) && next == gameMessageType)
            return;
        pushingGameMessages.Enqueue(gameMessageType);
    }

    protected override void EntityAwake()
    {
        base.EntityAwake();
        SceneObject.Layer = CurrentGameInstance.characterLayer;
        ListenToRecord();
    }

    protected override void OnSetup()
    {
        // Before a pending teleport. A character spawned in the air falls from its spawn position.
        (LastGrounded, LastGroundedPosition) = (true, Transform.Position);
        base.OnSetup();
    }

    /// <summary>Doesn't call the base, which would overwrite the last grounded position before a fall is detected.</summary>
    protected override void EntityUpdate()
    {
        MakeCaches();
        LandAfterFall();
        // Checked for passengers too: vehicles can fall.
        SwitchMovement(isAllowed: !IsBelowWorld() && !IsRiding);
        if (this.IsDead())
            ExitVehicle();
        CastingSkillCountDown = Math.Max(0, CastingSkillCountDown - World.DeltaTime);
        UpdateModels();
        ShowNextGameMessage();
    }

    private void LandAfterFall()
    {
        if (IsServer && !LastGrounded && MovementState.Has(MovementState.IsGrounded)
            && CurrentGameInstance.dimensionType == DimensionType.Dimension3D)
            landing ??=
                (LastGroundedPosition, World.RealTime + (ConnectionId < 0 || IsOwnerClient ? 0 : GUEST_LANDING_DELAY));
        RememberGround();
        if (landing is not { } fall || World.RealTime < fall.Time)
            return;
        landing = null;
        if (!this.IsDead())
            CurrentGameplayRule.ApplyFallDamage(this, fall.From);
    }

    /// <summary>Below the map's DeadY the character dies and its movement is disabled.</summary>
    private bool IsBelowWorld()
    {
        if (RespawnGroundedCheckCountDown > 0)
        {
            RespawnGroundedCheckCountDown -= World.DeltaTime;
            return false;
        }
        if (!IsBelowMap)
            return false;
        if (IsServer)
        {
            CurrentHp = 0;
            ValidateRecovery(this);
        }
        return true;
    }

    private void ShowNextGameMessage()
    {
        if (pushGameMessageCountDown > 0)
            pushGameMessageCountDown -= World.DeltaTime;
        if (pushGameMessageCountDown > 0 || !pushingGameMessages.TryDequeue(out var gameMessageType))
            return;
        pushGameMessageCountDown = COMBATANT_MESSAGE_DELAY;
        CurrentGameManager.ClientReceiveGameMessage(gameMessageType);
    }
}
