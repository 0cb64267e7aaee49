namespace Vantrel.Game.Presentation;

// Playback through an animation graph with clip overrides.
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

    /// <summary>The model's own clips over the shared graph.</summary>
    public ClipOverrides? CacheAnimatorController { get; private set; }

    private sealed class GraphPlayback(CharacterModel model) : Playback
    {
        public override GenericAnimations? UsualClips => model.defaultAnimatorData;

        private Animator? Animator => model.animator;

        public override void Setup() => model.CacheAnimatorController =
            model.animatorController == null ? null : new ClipOverrides(model.animatorController);

        public override Clip? Find(string name) => model.CacheAnimatorController?[name];

        public override void Hurt() => Trigger(ANIM_HURT);

        public override void Jump() => Trigger(ANIM_JUMP);

        public override void StopAction() => Animator?.SetBool(ANIM_DO_ACTION, false);

        public override void StopCast() => Animator?.SetBool(ANIM_IS_CASTING_SKILL, false);

        public override void SetClips(Clip?[] shown)
        {
            var own = model.defaultAnimatorData?.Clips ?? [];
            for (int i = 0; i < own.Length; i++)
                OverrideClip(own[i], shown[i]);
            Animator?.Overrides = model.CacheAnimatorController;
        }

        public override void Move()
        {
            if (Animator is not { IsEnabled: true, SceneObject.ActiveInHierarchy: true })
                return;
            Animator.Overrides = model.CacheAnimatorController;
            if (model.IsDead)
            {
                Animator.SetBool(ANIM_DO_ACTION, false);
                Animator.SetBool(ANIM_IS_CASTING_SKILL, false);
            }
            var way = model.IsDead ? Vector2.Zero : model.Way;
            Animator.SetFloat(ANIM_MOVE_SPEED, way.Y);
            Animator.SetFloat(ANIM_SIDE_MOVE_SPEED, way.X);
            Animator.SetFloat(ANIM_MOVE_CLIP_MULTIPLIER, model.MoveAnimationSpeedMultiplier);
            Animator.SetBool(ANIM_IS_DEAD, model.IsDead);
            Animator.SetBool(ANIM_IS_GROUNDED, model.MovementState.Has(MovementState.IsGrounded));
        }

        public override async Task Act(ActionAnimation action, float speed)
        {
            OverrideClip(model.defaultAnimatorData?.actionClip, action.clip);
            await model.World.NextFrame();
            model.PlaySound(action);
            Animator?.SetFloat(ANIM_ACTION_CLIP_MULTIPLIER, speed);
            Animator?.SetBool(ANIM_DO_ACTION, true);
            Animator?.Play(0, model.actionStateLayer);
            await model.Seconds(action.GetClipLength() / speed);
            Animator?.SetBool(ANIM_DO_ACTION, false);
        }

        public override async Task Cast(Clip? clip, float duration)
        {
            OverrideClip(model.defaultAnimatorData?.castSkillClip, clip);
            await model.World.NextFrame();
            Animator?.SetBool(ANIM_IS_CASTING_SKILL, true);
            Animator?.Play(0, model.castSkillStateLayer);
            await model.Seconds(duration);
            Animator?.SetBool(ANIM_IS_CASTING_SKILL, false);
        }

        private void Trigger(int trigger) => model.World.Start(model, async () =>
        {
            await model.World.NextFrame();
            Animator?.SetTrigger(trigger);
        });

        private void OverrideClip(Clip? own, Clip? clip)
        {
            if (own != null && model.CacheAnimatorController != null)
                model.CacheAnimatorController[own.Name] = clip;
        }
    }
}
