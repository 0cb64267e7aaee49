namespace Vantrel.Game.Presentation;

// Moved by a graph of states, in whose own clips' places the present ones are put.
public partial class CharacterModel
{
    private static readonly int ANIM_IS_DEAD = Animator.Hash("IsDead");
    private static readonly int ANIM_IS_GROUNDED = Animator.Hash("IsGrounded");
    private static readonly int ANIM_MOVE_SPEED = Animator.Hash("MoveSpeed");
    private static readonly int ANIM_SIDE_MOVE_SPEED = Animator.Hash("SideMoveSpeed");
    private static readonly int ANIM_DO_ACTION = Animator.Hash("DoAction");
    private static readonly int ANIM_IS_CASTING_SKILL = Animator.Hash("IsCastingSkill");
    private static readonly int ANIM_HURT = Animator.Hash("Hurt");
    private static readonly int ANIM_JUMP = Animator.Hash("Jump");
    private static readonly int ANIM_MOVE_CLIP_MULTIPLIER = Animator.Hash("MoveSpeedMultiplier");
    private static readonly int ANIM_ACTION_CLIP_MULTIPLIER = Animator.Hash("ActionSpeedMultiplier");

    public Animator? animator;
    public AnimationGraph? animatorController;
    public DefaultAnimatorData? defaultAnimatorData;
    public int actionStateLayer;
    public int castSkillStateLayer;

    /// <summary>The figure's own clips over the shared graph.</summary>
    public ClipOverrides? CacheAnimatorController { get; private set; }

    private void SetupClipsOfGraph(Clip?[] shown)
    {
        var own = defaultAnimatorData?.Clips ?? [];
        for (int i = 0; i < own.Length; i++)
            PutInPlaceOf(own[i], shown[i]);
        animator?.Overrides = CacheAnimatorController;
    }

    private void MoveByGraph()
    {
        if (animator is not { IsEnabled: true, SceneObject.ActiveInHierarchy: true })
            return;
        animator.Overrides = CacheAnimatorController;
        if (IsDead)
        {
            animator.SetBool(ANIM_DO_ACTION, false);
            animator.SetBool(ANIM_IS_CASTING_SKILL, false);
        }
        var way = IsDead ? Vector2.Zero : Way;
        animator.SetFloat(ANIM_MOVE_SPEED, way.Y);
        animator.SetFloat(ANIM_SIDE_MOVE_SPEED, way.X);
        animator.SetFloat(ANIM_MOVE_CLIP_MULTIPLIER, MoveAnimationSpeedMultiplier);
        animator.SetBool(ANIM_IS_DEAD, IsDead);
        animator.SetBool(ANIM_IS_GROUNDED, MovementState.HasFlag(MovementState.IsGrounded));
    }

    private async Task ActByGraph(ActionAnimation action, float speed)
    {
        if (action.clip != null)
        {
            PutInPlaceOf(defaultAnimatorData?.actionClip, action.clip);
            await World.NextFrame();
        }
        PlaySound(action);
        if (action.clip != null)
        {
            animator?.SetFloat(ANIM_ACTION_CLIP_MULTIPLIER, speed);
            animator?.SetBool(ANIM_DO_ACTION, true);
            animator?.Play(0, actionStateLayer);
        }
        await Seconds(action.GetClipLength() / speed);
        if (action.clip != null)
            animator?.SetBool(ANIM_DO_ACTION, false);
        await Seconds(action.extraDuration / speed);
    }

    private async Task CastByGraph(Clip? clip, float duration)
    {
        PutInPlaceOf(defaultAnimatorData?.castSkillClip, clip);
        await World.NextFrame();
        animator?.SetBool(ANIM_IS_CASTING_SKILL, true);
        animator?.Play(0, castSkillStateLayer);
        await Seconds(duration);
        animator?.SetBool(ANIM_IS_CASTING_SKILL, false);
    }

    private void Trigger(int trigger) => World.Start(this, async () =>
    {
        await World.NextFrame();
        animator?.SetTrigger(trigger);
    });

    private void PutInPlaceOf(Clip? own, Clip? clip)
    {
        if (own != null && CacheAnimatorController != null)
            CacheAnimatorController[own.Name] = clip;
    }
}
