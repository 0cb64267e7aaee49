namespace Vantrel.Game.Presentation;

/// <summary>
/// A 2D model driven by an animation graph. The graph has a placeholder per state and direction, which the model
/// overrides with its own clips.
/// </summary>
public class AnimatorCharacterModel2D : BaseCharacterModel2D
{
    private static readonly int ANIM_DIRECTION_X = Animator.Hash("DirectionX");
    private static readonly int ANIM_DIRECTION_Y = Animator.Hash("DirectionY");
    private static readonly int ANIM_IS_DEAD = Animator.Hash("IsDead");
    private static readonly int ANIM_MOVE_SPEED = Animator.Hash("MoveSpeed");
    private static readonly int ANIM_DO_ACTION = Animator.Hash("DoAction");
    private static readonly int ANIM_IS_CASTING_SKILL = Animator.Hash("IsCastingSkill");
    private static readonly int ANIM_MOVE_CLIP_MULTIPLIER = Animator.Hash("MoveSpeedMultiplier");
    private static readonly int ANIM_ACTION_CLIP_MULTIPLIER = Animator.Hash("ActionSpeedMultiplier");

    /// <summary>The sprint animation.</summary>
    public CharacterAnimation2D? runAnimation2D;

    /// <summary>For the designer: what kind of graph it is made for.</summary>
    public AnimatorControllerType controllerType;
    public Animator? animator;
    public AnimationGraph? animatorController;

    /// <summary>The model's own clips over the shared graph.</summary>
    public ClipOverrides? CacheAnimatorController { get; private set; }

    /// <summary>The one that the graph moves, which a rider's model may share.</summary>
    protected override SpriteRenderer? Picture =>
        animator?.SceneObject.GetInChildren<SpriteRenderer>(includeInactive: true);

    public override void SetDefaultAnimations()
    {
        OverrideClip("__Idle", idleAnimation2D);
        OverrideClip("__Move", moveAnimation2D);
        OverrideClip("__Sprint", runAnimation2D);
        OverrideClip("__Dead", deadAnimation2D);
        base.SetDefaultAnimations();
    }

    public override void PlayMoveAnimation()
    {
        if (animator is not { SceneObject.ActiveInHierarchy: true })
            return;
        animator.Overrides = CacheAnimatorController;
        if (IsDead)
        {
            animator.SetBool(ANIM_DO_ACTION, false);
            animator.SetBool(ANIM_IS_CASTING_SKILL, false);
        }
        animator.SetFloat(ANIM_MOVE_SPEED, IsDead || !IsMoving ? 0 : IsSprinting ? 2 : 1);
        animator.SetFloat(ANIM_MOVE_CLIP_MULTIPLIER, MoveAnimationSpeedMultiplier);
        // Also while it stands: it may turn to whom it strikes.
        if (Direction2D != Vector2.Zero)
        {
            animator.SetFloat(ANIM_DIRECTION_X, Direction2D.X);
            animator.SetFloat(ANIM_DIRECTION_Y, Direction2D.Y);
        }
        animator.SetBool(ANIM_IS_DEAD, IsDead);
    }

    public override void PlayActionAnimation(
        AnimActionType animActionType, int dataId, int index, float playSpeedMultiplier) =>
        StartClip(async () =>
        {
            if (GetActionAnimation(animActionType, dataId) is not { } action)
                return;
            OverrideClip("__Action", action);
            await World.NextFrame();
            if (action.GetClipByDirection(DirectionType2D) is not { } clip)
                return;
            PlaySound(action);
            animator?.SetFloat(ANIM_ACTION_CLIP_MULTIPLIER, playSpeedMultiplier);
            animator?.SetBool(ANIM_DO_ACTION, true);
            animator?.Play(0, 0);
            await Seconds(clip.Length / playSpeedMultiplier);
            StopActionAnimation();
        });

    public override void PlaySkillCastClip(int dataId, float duration) => StartClip(async () =>
    {
        if (GetCastAnimation(dataId) is not { } cast)
            return;
        OverrideClip("__CastSkill", cast);
        await World.NextFrame();
        animator?.SetBool(ANIM_IS_CASTING_SKILL, true);
        animator?.Play(0, 0);
        await Seconds(duration);
        StopSkillCastAnimation();
    });

    public override void StopActionAnimation() => animator?.SetBool(ANIM_DO_ACTION, false);

    public override void StopSkillCastAnimation() => animator?.SetBool(ANIM_IS_CASTING_SKILL, false);

    protected override void OnCreate()
    {
        if (animatorController != null)
            CacheAnimatorController ??= new ClipOverrides(animatorController);
        SetDefaultAnimations();
    }

    /// <summary>Overrides each direction separately: a four-direction graph has no diagonals.</summary>
    private void OverrideClip(string state, CharacterAnimation2D? animation)
    {
        if (CacheAnimatorController is not { } clips)
            return;
        (clips[state + "Down"], clips[state + "Up"]) = (animation?.down, animation?.up);
        (clips[state + "Left"], clips[state + "Right"]) = (animation?.left, animation?.right);
        (clips[state + "DownLeft"], clips[state + "DownRight"]) = (animation?.downLeft, animation?.downRight);
        (clips[state + "UpLeft"], clips[state + "UpRight"]) = (animation?.upLeft, animation?.upRight);
    }

    public enum AnimatorControllerType
    {
        FourDirections = 0,
        EightDirections = 1,
        Custom = 2,
    }
}
