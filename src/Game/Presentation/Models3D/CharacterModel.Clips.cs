namespace Vantrel.Game.Presentation;

// Moved by clips that fade into each other.
public partial class CharacterModel
{
    public ClipPlayer? legacyAnimation;
    public LegacyAnimationData? legacyAnimationData;

    private sealed class ClipPlayback(CharacterModel model) : Playback
    {
        private ClipFader? clips;

        public override GenericAnimations UsualClips => Fades;

        private LegacyAnimationData Fades => model.legacyAnimationData ??= new LegacyAnimationData();

        public override void Setup() => clips = model.legacyAnimation == null ? null : new ClipFader(model.legacyAnimation);

        public override Clip? Find(string name) => clips?.Find(name);

        public override void Hurt() => clips?.CrossFade(MovementClip.Hurt, Fades.hurtClipFadeLength, WrapMode.Once);

        public override void Jump() => clips?.CrossFade(MovementClip.Jump, Fades.jumpClipFadeLength, WrapMode.Once);

        public override void SetClips(Clip?[] shown)
        {
            for (int i = 0; i < shown.Length; i++)
                clips?.Replace(MovementSet.NameOf(GenericAnimations.Kinds[i]), shown[i]);
            if (!model.IsDead)
                clips?.CrossFade(MovementClip.Idle, 0);
        }

        public override void Move()
        {
            if (clips == null)
                return;
            if (model.IsDead)
                clips.CrossFade(MovementClip.Dead, Fades.deadClipFadeLength, WrapMode.Once);
            else if (clips.IsActing)
                return;
            else if (!model.MovementState.Has(MovementState.IsGrounded))
                clips.CrossFade(MovementClip.Fall, Fades.fallClipFadeLength);
            else if (model.Way == Vector2.Zero)
                clips.CrossFade(MovementClip.Idle, Fades.idleClipFadeLength);
            else
                clips.CrossFade(MovementSet.Towards(MovementClip.MoveForward, model.Way), Fades.moveClipFadeLength);
        }

        /// <summary>The clip keeps its own speed; a higher attack speed only cuts it short.</summary>
        public override async Task Act(ActionAnimation action, float speed)
        {
            model.PlaySound(action);
            clips?.Replace(MovementSet.ACTION, action.clip);
            clips?.CrossFade(MovementSet.ACTION, Fades.actionClipFadeLength, WrapMode.Once);
            await model.Seconds(action.GetClipLength() / speed);
            ReturnToIdle();
        }

        public override async Task Cast(Clip? clip, float duration)
        {
            clips?.Replace(MovementSet.CAST_SKILL, clip);
            clips?.CrossFade(MovementSet.CAST_SKILL, Fades.actionClipFadeLength);
            await model.Seconds(duration);
            ReturnToIdle();
        }

        public override void StopCast() => ReturnToIdle();

        public override void StopAction() => ReturnToIdle();

        /// <summary>A model that died meanwhile keeps its death animation.</summary>
        private void ReturnToIdle()
        {
            if (!model.IsDead)
                clips?.CrossFade(MovementClip.Idle, Fades.idleClipFadeLength);
        }
    }
}
