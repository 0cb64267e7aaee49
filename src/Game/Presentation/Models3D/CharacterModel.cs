namespace Vantrel.Game.Presentation;

/// <summary>
/// The classic figure: it runs, jumps and fights, but knows neither sneaking nor swimming. Its designer chooses between a graph
/// of states and plain clips that fade into each other.
/// </summary>
public partial class CharacterModel : BaseCharacterModel3D
{
    public AnimatorType animatorType;

    /// <summary>Of both hands, for weapons without attacks of their own.</summary>
    public List<ActionAnimation> defaultAttackAnimations = [];
    public Clip? defaultSkillCastClip;
    public ActionAnimation defaultSkillActivateAnimation = ActionAnimation.None;
    public ActionAnimation defaultReloadAnimation = ActionAnimation.None;

    private DefaultAnimations? defaults;
    private bool isSetupComponent;

    protected override DefaultAnimations Defaults => defaults ??= new DefaultAnimations
    {
        rightHandAttackAnimations = defaultAttackAnimations,
        leftHandAttackAnimations = defaultAttackAnimations,
        rightHandReloadAnimation = defaultReloadAnimation,
        leftHandReloadAnimation = defaultReloadAnimation,
        skillActivateAnimation = defaultSkillActivateAnimation,
        skillCastClip = defaultSkillCastClip,
    };

    private bool HasClips => animatorType == AnimatorType.LegacyAnimtion;

    public override void PlayMoveAnimation()
    {
        if (HasClips)
            MoveByClips();
        else
            MoveByGraph();
    }

    public override void PlayActionAnimation(AnimActionType animActionType, int dataId, int index, float playSpeedMultiplier)
    {
        var action = GetActionAnimation(animActionType, dataId, index);
        float speed = playSpeedMultiplier * action.GetAnimSpeedRate();
        World.Start(this, () => HasClips ? ActByClips(action, speed) : ActByGraph(action, speed));
    }

    public override void PlaySkillCastClip(int dataId, float duration) =>
        World.Start(this, () => HasClips ? CastByClips(GetSkillCastClip(dataId), duration) : CastByGraph(GetSkillCastClip(dataId), duration));

    public override void StopActionAnimation()
    {
        if (HasClips)
            StopActingByClips();
        else
            animator?.SetBool(ANIM_DO_ACTION, false);
    }

    public override void StopSkillCastAnimation()
    {
        if (HasClips)
            ReturnToIdle();
        else
            animator?.SetBool(ANIM_IS_CASTING_SKILL, false);
    }

    public override void PlayHitAnimation()
    {
        if (HasClips)
            clips?.CrossFade(MovementClip.Hurt, Fades.hurtClipFadeLength, WrapMode.Once);
        else
            Trigger(ANIM_HURT);
    }

    public override void PlayJumpAnimation()
    {
        if (HasClips)
            clips?.CrossFade(MovementClip.Jump, Fades.jumpClipFadeLength, WrapMode.Once);
        else
            Trigger(ANIM_JUMP);
    }

    public override float GetJumpAnimationDuration()
    {
        string name = MovementSet.NameOf(MovementClip.Jump);
        return (HasClips ? clips?.Find(name) : CacheAnimatorController?[name])?.Length ?? 0;
    }

    protected override void OnCreate() => SetupComponent();

    protected override void SetupComponent()
    {
        if (isSetupComponent)
            return;
        isSetupComponent = true;
        if (HasClips && legacyAnimation != null)
            clips = new ClipFader(legacyAnimation);
        else if (!HasClips && animatorController != null)
            CacheAnimatorController = new ClipOverrides(animatorController);
        SetupClips(MovementSet.Empty);
    }

    /// <summary>Only what it knows: how to sneak or swim with a weapon is lost on it.</summary>
    internal override void SetupClips(MovementSet movements)
    {
        GenericAnimations? usual = HasClips ? legacyAnimationData : defaultAnimatorData;
        Clip?[] shown = [.. GenericAnimations.Kinds.Select((kind, i) => movements.FindAuthored(kind) ?? usual?.Clips[i])];
        if (HasClips)
            SetupClipsOfPlayer(shown);
        else
            SetupClipsOfGraph(shown);
    }

    private void PlaySound(ActionAnimation action) => AudioManager.PlaySfxAt(World.Random.Pick(action.audioClips), Transform.Position);

    public enum AnimatorType
    {
        Animator = 0,
        LegacyAnimtion = 1,
    }
}
