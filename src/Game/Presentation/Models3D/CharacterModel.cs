namespace Vantrel.Game.Presentation;

/// <summary>
/// A basic 3D model without crouching or swimming. It plays through an animation graph or cross-fades plain clips.
/// </summary>
public partial class CharacterModel : BaseCharacterModel3D
{
    public AnimatorType animatorType;

    /// <summary>Of both hands, for weapons without attacks of their own.</summary>
    public List<ActionAnimation> defaultAttackAnimations = [];
    public Clip? defaultSkillCastClip;
    public ActionAnimation defaultSkillActivateAnimation = new();
    public ActionAnimation defaultReloadAnimation = new();

    private bool isSetupComponent;

    protected override DefaultAnimations Defaults => field ??= new DefaultAnimations
    {
        rightHandAttackAnimations = defaultAttackAnimations,
        leftHandAttackAnimations = defaultAttackAnimations,
        rightHandReloadAnimation = defaultReloadAnimation,
        leftHandReloadAnimation = defaultReloadAnimation,
        skillActivateAnimation = defaultSkillActivateAnimation,
        skillCastClip = defaultSkillCastClip,
    };

    /// <summary>Chosen once, by <see cref="animatorType"/>.</summary>
    private Playback Player => field ??=
        animatorType == AnimatorType.LegacyAnimtion ? new ClipPlayback(this) : new GraphPlayback(this);

    public override void PlayMoveAnimation() => Player.Move();

    public override void PlayActionAnimation(AnimActionType animActionType, int dataId, int index, float playSpeedMultiplier)
    {
        var action = GetActionAnimation(animActionType, dataId, index);
        if (action.clip == null)
            PlaySound(action);
        else
            StartClip(() => Player.Act(action, playSpeedMultiplier * action.GetAnimSpeedRate()));
    }

    public override void PlaySkillCastClip(int dataId, float duration) =>
        StartClip(() => Player.Cast(GetSkillCastClip(dataId), duration));

    public override void StopActionAnimation() => Player.StopAction();

    public override void StopSkillCastAnimation() => Player.StopCast();

    /// <summary>A hit may arrive after the death that it caused and must not replace the death animation.</summary>
    public override void PlayHitAnimation()
    {
        if (!IsDead)
            Player.Hurt();
    }

    public override void PlayJumpAnimation()
    {
        if (!IsDead)
            Player.Jump();
    }

    public override float GetJumpAnimationDuration() => Player.Find(MovementSet.NameOf(MovementClip.Jump))?.Length ?? 0;

    protected override void OnCreate() => SetupComponent();

    protected override void SetupComponent()
    {
        if (isSetupComponent)
            return;
        isSetupComponent = true;
        Player.Setup();
        SetupClips(MovementSet.Empty);
    }

    /// <summary>Takes the clips that this model knows; a weapon's clips for crouching or swimming are ignored.</summary>
    internal override void SetupClips(MovementSet movements)
    {
        var usual = Player.UsualClips?.Clips;
        Player.SetClips([.. GenericAnimations.Kinds.Select((kind, i) => movements.FindAuthored(kind) ?? usual?[i])]);
    }

    private void PlaySound(ActionAnimation action) =>
        AudioManager.PlaySfxAt(action.GetRandomAudioClip(), Transform.Position);

    /// <summary>One of the two ways to play the model's clips.</summary>
    private abstract class Playback
    {
        /// <summary>What is played while the weapon brings no clips.</summary>
        public abstract GenericAnimations? UsualClips { get; }

        public abstract void Setup();

        /// <param name="shown">By <see cref="GenericAnimations.Kinds"/>.</param>
        public abstract void SetClips(Clip?[] shown);

        public abstract Clip? Find(string name);

        public abstract void Move();

        public abstract void Hurt();

        public abstract void Jump();

        public abstract Task Act(ActionAnimation action, float speed);

        public abstract Task Cast(Clip? clip, float duration);

        public abstract void StopAction();

        public abstract void StopCast();
    }

    public enum AnimatorType
    {
        Animator = 0,
        LegacyAnimtion = 1,
    }
}
