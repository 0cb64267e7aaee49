namespace Vantrel.Game.Presentation;

/// <summary>A model that plays one clip at a time, each fading into the next, without any graph.</summary>
public class AnimationCharacterModel : BaseRemakeCharacterModel
{
    // Seconds of the fade into such a clip. What interrupts a movement lasts as long as that movement fades out.
    public float actionClipFadeLength = 0.1f;
    public float idleClipFadeLength = 0.1f;
    public float moveClipFadeLength = 0.1f;
    public float jumpClipFadeLength = 0.1f;
    public float fallClipFadeLength = 0.1f;
    public float hurtClipFadeLength = 0.1f;
    public float deadClipFadeLength = 0.1f;
    public float pickupClipFadeLength = 0.1f;
    public ClipPlayer? legacyAnimation;

    private ClipFader? clips;

    public override void PlayMoveAnimation()
    {
        if (clips == null)
            return;
        if (IsDead)
        {
            clips.CrossFade(MovementClip.Dead, deadClipFadeLength, WrapMode.Once);
            return;
        }
        if (clips.IsActing)
            return;
        bool isUnderWater = MovementState.Has(MovementState.IsUnderWater);
        if (!isUnderWater && !MovementState.Has(MovementState.IsGrounded))
        {
            clips.CrossFade(MovementClip.Fall, fallClipFadeLength);
            return;
        }
        var (idle, forward) = isUnderWater
            ? (MovementClip.SwimIdle, MovementClip.SwimMoveForward)
            : ExtraMovementState switch
            {
                ExtraMovementState.IsSprinting => (MovementClip.Idle, MovementClip.SprintForward),
                ExtraMovementState.IsWalking => (MovementClip.Idle, MovementClip.WalkForward),
                ExtraMovementState.IsCrouching => (MovementClip.CrouchIdle, MovementClip.CrouchMoveForward),
                ExtraMovementState.IsCrawling => (MovementClip.CrawlIdle, MovementClip.CrawlMoveForward),
                _ => (MovementClip.Idle, MovementClip.MoveForward),
            };
        if (Way == Vector2.Zero)
            clips.CrossFade(idle, idleClipFadeLength);
        else
            clips.CrossFade(MovementSet.Towards(forward, Way), moveClipFadeLength);
    }

    public override void PlayActionAnimation(AnimActionType animActionType, int dataId, int index, float playSpeedMultiplier)
    {
        var action = GetActionAnimation(animActionType, dataId, index);
        float speed = playSpeedMultiplier * action.GetAnimSpeedRate();
        AudioManager.PlaySfxAt(action.GetRandomAudioClip(), Transform.Position);
        // The end of a clip that shows already, such as a cast's, stays due.
        if (action.clip == null)
            return;
        clips?.Replace(MovementSet.ACTION, action.clip, speed);
        clips?.CrossFade(MovementSet.ACTION, actionClipFadeLength, WrapMode.Once);
        EndClipAfter(action.GetClipLength() / speed);
    }

    public override void PlaySkillCastClip(int dataId, float duration)
    {
        clips?.Replace(MovementSet.CAST_SKILL, GetSkillCastClip(dataId));
        clips?.CrossFade(MovementSet.CAST_SKILL, actionClipFadeLength);
        EndClipAfter(duration);
    }

    public override void StopActionAnimation() => ReturnToIdle();

    public override void StopSkillCastAnimation() => ReturnToIdle();

    public override void PlayHitAnimation() => PlayOnce(MovementClip.Hurt, hurtClipFadeLength);

    public override void PlayJumpAnimation() => PlayOnce(MovementClip.Jump, jumpClipFadeLength);

    public override void PlayPickupAnimation() => PlayOnce(MovementClip.Pickup, pickupClipFadeLength);

    public override float GetJumpAnimationDuration()
    {
        string name = MovementSet.NameOf(MovementClip.Jump);
        return legacyAnimation?.Find(name) is { } clip ? clip.Length / legacyAnimation.GetSpeed(name) : 0;
    }

    protected override void OnClipEnd() => ReturnToIdle();

    protected override void SetupComponent()
    {
        if (legacyAnimation != null)
            clips ??= new ClipFader(legacyAnimation);
        base.SetupComponent();
    }

    internal override void SetupClips(MovementSet movements)
    {
        if (clips == null)
            return;
        for (int i = 0; i < MovementSet.Names.Length; i++)
        {
            var clip = (MovementClip)i;
            float speed = movements[MovementSet.RateOf(clip)];
            clips.Replace(MovementSet.Names[i], movements[clip] ?? Defaults.Movements[clip], speed > 0 ? speed : 1);
        }
        if (!IsDead)
            clips.CrossFade(MovementClip.Idle, 0);
    }

    /// <summary>A model that died meanwhile keeps its death animation.</summary>
    private void ReturnToIdle()
    {
        if (!IsDead)
            clips?.CrossFade(MovementClip.Idle, idleClipFadeLength);
    }

    /// <summary>A hit may be shown after the death that it caused.</summary>
    private void PlayOnce(MovementClip clip, float fadeLength)
    {
        if (!IsDead)
            clips?.CrossFade(clip, fadeLength, WrapMode.Once);
    }
}
