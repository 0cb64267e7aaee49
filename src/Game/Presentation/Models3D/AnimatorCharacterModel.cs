namespace Vantrel.Game.Presentation;

/// <summary>
/// A model driven by a shared animation graph, whose placeholder clips it overrides with those of the current weapon.
/// The graph defines the states and transitions.
/// </summary>
public class AnimatorCharacterModel : BaseRemakeCharacterModel
{
    private static readonly int ANIM_IS_DEAD = Animator.Hash("IsDead");
    private static readonly int ANIM_IS_GROUNDED = Animator.Hash("IsGrounded");
    private static readonly int ANIM_IS_UNDER_WATER = Animator.Hash("IsUnderWater");
    private static readonly int ANIM_MOVE_SPEED = Animator.Hash("MoveSpeed");
    private static readonly int ANIM_SIDE_MOVE_SPEED = Animator.Hash("SideMoveSpeed");
    private static readonly int ANIM_DO_ACTION = Animator.Hash("DoAction");
    private static readonly int ANIM_DO_ACTION_ALL_LAYERS = Animator.Hash("DoActionAllLayers");
    private static readonly int ANIM_IS_CASTING_SKILL = Animator.Hash("IsCastingSkill");
    private static readonly int ANIM_IS_CASTING_SKILL_ALL_LAYERS = Animator.Hash("IsCastingSkillAllLayers");
    private static readonly int ANIM_HURT = Animator.Hash("Hurt");
    private static readonly int ANIM_JUMP = Animator.Hash("Jump");
    private static readonly int ANIM_PICKUP = Animator.Hash("Pickup");
    private static readonly int ANIM_MOVE_CLIP_MULTIPLIER = Animator.Hash("MoveSpeedMultiplier");
    private static readonly int ANIM_ACTION_CLIP_MULTIPLIER = Animator.Hash("ActionSpeedMultiplier");
    private static readonly int ANIM_HURT_CLIP_MULTIPLIER = Animator.Hash("HurtSpeedMultiplier");
    private static readonly int ANIM_DEAD_CLIP_MULTIPLIER = Animator.Hash("DeadSpeedMultiplier");
    private static readonly int ANIM_JUMP_CLIP_MULTIPLIER = Animator.Hash("JumpSpeedMultiplier");
    private static readonly int ANIM_FALL_CLIP_MULTIPLIER = Animator.Hash("FallSpeedMultiplier");
    private static readonly int ANIM_PICKUP_CLIP_MULTIPLIER = Animator.Hash("PickupSpeedMultiplier");
    private static readonly int ANIM_MOVE_TYPE = Animator.Hash("MoveType");

    /// <summary>Seconds that <c>MoveSpeed</c> and <c>SideMoveSpeed</c> take to follow; the longer, the softer.</summary>
    public float movementDampingTme = 0.1f;

    /// <summary>For the designer: what kind of graph it is made for.</summary>
    public AnimatorControllerType controllerType;
    public Animator? animator;
    public AnimationGraph? animatorController;

    /// <summary>The layer that acts where an action doesn't take all of them, and its state on each layer.</summary>
    public int actionStateLayer;
    public List<string> actionStateNames = ["Action", "Action"];
    public int castSkillStateLayer;
    public List<string> castSkillStateNames = ["CastSkill", "CastSkill"];

    private MovementSet movements = MovementSet.Empty;

    /// <summary>The model's own clips over the shared graph.</summary>
    public ClipOverrides? CacheAnimatorController { get; set; }

    private bool IsAnimated => animator is { IsEnabled: true, SceneObject.ActiveInHierarchy: true };

    public override void PlayMoveAnimation()
    {
        if (!IsAnimated)
            return;
        UseOwnClips();
        if (IsDead)
        {
            animator!.SetBool(ANIM_DO_ACTION, false);
            animator.SetBool(ANIM_IS_CASTING_SKILL, false);
        }
        var (moveRate, idleRate, moveType, size) = ExtraMovementState switch
        {
            ExtraMovementState.IsSprinting => (MovementRate.Sprint, MovementRate.Idle, 0, 2f),
            ExtraMovementState.IsWalking => (MovementRate.Walk, MovementRate.Idle, 0, 0.5f),
            ExtraMovementState.IsCrouching => (MovementRate.CrouchMove, MovementRate.CrouchIdle, 1, 1f),
            ExtraMovementState.IsCrawling => (MovementRate.CrawlMove, MovementRate.CrawlIdle, 2, 1f),
            _ => (MovementRate.Move, MovementRate.Idle, 0, 1f),
        };
        float speed = MoveAnimationSpeedMultiplier * SpeedOf(moveRate);
        bool isUnderWater = MovementState.Has(MovementState.IsUnderWater);
        if (isUnderWater)
            (speed, idleRate) = (speed * SpeedOf(MovementRate.SwimMove), MovementRate.SwimIdle);
        var way = Way * size;
        bool isStopped = way == Vector2.Zero || speed <= 0;
        if (isStopped || IsDead)
            way = Vector2.Zero;
        float time = animator!.updateMode == AnimatorUpdate.PhysicsStep ? World.PhysicsDelta : World.DeltaTime;
        animator.SetFloat(ANIM_MOVE_SPEED, way.Y, movementDampingTme, time);
        animator.SetFloat(ANIM_SIDE_MOVE_SPEED, way.X, movementDampingTme, time);
        animator.SetFloat(ANIM_MOVE_CLIP_MULTIPLIER, isStopped ? SpeedOf(idleRate) : speed);
        animator.SetFloat(ANIM_HURT_CLIP_MULTIPLIER, SpeedOf(MovementRate.Hurt));
        animator.SetFloat(ANIM_DEAD_CLIP_MULTIPLIER, SpeedOf(MovementRate.Dead));
        animator.SetFloat(ANIM_JUMP_CLIP_MULTIPLIER, SpeedOf(MovementRate.Jump));
        animator.SetFloat(ANIM_FALL_CLIP_MULTIPLIER, SpeedOf(MovementRate.Fall));
        animator.SetFloat(ANIM_PICKUP_CLIP_MULTIPLIER, SpeedOf(MovementRate.Pickup));
        animator.SetBool(ANIM_IS_DEAD, IsDead);
        animator.SetBool(ANIM_IS_GROUNDED, MovementState.Has(MovementState.IsGrounded) && !isUnderWater);
        animator.SetBool(ANIM_IS_UNDER_WATER, isUnderWater);
        animator.SetInt(ANIM_MOVE_TYPE, moveType);
    }

    public override void PlayActionAnimation(AnimActionType animActionType, int dataId, int index, float playSpeedMultiplier)
    {
        StopActionAnimation();
        StopSkillCastAnimation();
        var action = GetActionAnimation(animActionType, dataId, index);
        float speed = playSpeedMultiplier * action.GetAnimSpeedRate();
        AudioManager.PlaySfxAt(action.GetRandomAudioClip(), Transform.Position);
        bool isShown = action.clip != null && IsAnimated;
        if (isShown)
        {
            Show(MovementSet.ACTION, action.clip!, speed);
            Play(ANIM_DO_ACTION, ANIM_DO_ACTION_ALL_LAYERS, action.playClipAllLayers, actionStateNames, actionStateLayer);
        }
        EndClipAfter(action.GetClipLength() / speed, isShown);
    }

    public override void PlaySkillCastClip(int dataId, float duration)
    {
        StopActionAnimation();
        StopSkillCastAnimation();
        bool isShown = GetSkillCastClip(dataId) != null && IsAnimated;
        if (isShown)
        {
            Show(MovementSet.CAST_SKILL, GetSkillCastClip(dataId)!, 1);
            Play(ANIM_IS_CASTING_SKILL, ANIM_IS_CASTING_SKILL_ALL_LAYERS, IsSkillCastClipPlayingAllLayers(dataId),
                castSkillStateNames, castSkillStateLayer);
        }
        EndClipAfter(duration, isShown);
    }

    public override void StopActionAnimation() => Lower(ANIM_DO_ACTION, ANIM_DO_ACTION_ALL_LAYERS);

    public override void StopSkillCastAnimation() => Lower(ANIM_IS_CASTING_SKILL, ANIM_IS_CASTING_SKILL_ALL_LAYERS);

    public override void PlayHitAnimation() => Trigger(MovementClip.Hurt, ANIM_HURT);

    public override void PlayJumpAnimation() => Trigger(MovementClip.Jump, ANIM_JUMP);

    public override void PlayPickupAnimation() => Trigger(MovementClip.Pickup, ANIM_PICKUP);

    public override float GetJumpAnimationDuration() =>
        FindClip(MovementClip.Jump) is { } clip ? clip.Length / SpeedOf(MovementRate.Jump) : 0;

    protected override void OnClipEnd()
    {
        StopActionAnimation();
        StopSkillCastAnimation();
    }

    protected override void SetupComponent()
    {
        if (animatorController != null)
            CacheAnimatorController ??= new ClipOverrides(animatorController);
        base.SetupComponent();
    }

    internal override void SetupClips(MovementSet movements)
    {
        this.movements = movements;
        if (CacheAnimatorController == null)
            return;
        for (int i = 0; i < MovementSet.Names.Length; i++)
        {
            if (FindClip((MovementClip)i) is { } clip)
                CacheAnimatorController[MovementSet.Names[i]] = clip;
        }
    }

    private Clip? FindClip(MovementClip clip) => movements[clip] ?? Defaults.Movements[clip];

    private float SpeedOf(MovementRate rate) =>
        movements[rate] is > 0 and var own ? own : Defaults.Movements[rate] is > 0 and var usual ? usual : 1;

    /// <summary>Another model may move the same bones, as in a vehicle's seat.</summary>
    private void UseOwnClips() => animator!.Overrides = CacheAnimatorController;

    private void Show(string placeholder, Clip clip, float speed)
    {
        UseOwnClips();
        if (CacheAnimatorController != null)
            CacheAnimatorController[placeholder] = clip;
        animator!.SetFloat(ANIM_ACTION_CLIP_MULTIPLIER, speed);
    }

    private void Play(int flag, int allLayersFlag, bool isOnAllLayers, List<string> stateNames, int stateLayer)
    {
        animator!.SetBool(flag, true);
        animator.SetBool(allLayersFlag, isOnAllLayers);
        for (int layer = 0; layer < stateNames.Count; layer++)
        {
            if (isOnAllLayers || layer == stateLayer)
                animator.Play(Animator.Hash(stateNames[layer]), layer);
        }
    }

    /// <summary>Also while it is inactive, or it would still act when it is seen again.</summary>
    private void Lower(int flag, int allLayersFlag)
    {
        animator?.SetBool(flag, false);
        animator?.SetBool(allLayersFlag, false);
    }

    private void Trigger(MovementClip clip, int trigger)
    {
        if (IsDead || FindClip(clip) == null)
            return;
        World.Start(this, async () =>
        {
            await World.NextFrame();
            if (IsAnimated)
                animator!.SetTrigger(trigger);
        });
    }

    public enum AnimatorControllerType
    {
        Simple = 0,
        Advance = 1,
        Custom = 2,
    }
}
