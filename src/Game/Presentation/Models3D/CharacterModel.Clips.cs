namespace Vantrel.Game.Presentation;

// Moved by clips that fade into each other.
public partial class CharacterModel
{
    public ClipPlayer? legacyAnimation;
    public LegacyAnimationData? legacyAnimationData;

    private ClipFader? clips;
    private bool isPlayingActionAnimation;

    private LegacyAnimationData Fades => legacyAnimationData ?? LegacyAnimationData.None;

    private void SetupClipsOfPlayer(Clip?[] shown)
    {
        for (int i = 0; i < shown.Length; i++)
            clips?.Replace(MovementSet.NameOf(GenericAnimations.Kinds[i]), shown[i]);
        if (!IsDead)
            clips?.CrossFade(MovementClip.Idle, 0);
    }

    private void MoveByClips()
    {
        if (clips == null)
            return;
        if (IsDead)
            clips.CrossFade(MovementClip.Dead, Fades.deadClipFadeLength, WrapMode.Once);
        else if (clips.IsActing)
            return;
        else if (!MovementState.HasFlag(MovementState.IsGrounded))
            clips.CrossFade(MovementClip.Fall, Fades.fallClipFadeLength);
        else if (Way == Vector2.Zero)
            clips.CrossFade(MovementClip.Idle, Fades.idleClipFadeLength);
        else
            clips.CrossFade(MovementSet.Towards(MovementClip.MoveForward, Way), Fades.moveClipFadeLength);
    }

    /// <summary>The clip keeps its own speed; a quick fighter only cuts it short.</summary>
    private async Task ActByClips(ActionAnimation action, float speed)
    {
        PlaySound(action);
        isPlayingActionAnimation = true;
        if (action.clip != null)
        {
            clips?.Replace(MovementSet.ACTION, action.clip);
            clips?.CrossFade(MovementSet.ACTION, Fades.actionClipFadeLength, WrapMode.Once);
        }
        await Seconds(action.GetClipLength() / speed);
        if (action.clip != null)
            ReturnToIdle();
        await Seconds(action.extraDuration / speed);
        isPlayingActionAnimation = false;
    }

    private async Task CastByClips(Clip? clip, float duration)
    {
        clips?.Replace(MovementSet.CAST_SKILL, clip);
        clips?.CrossFade(MovementSet.CAST_SKILL, Fades.actionClipFadeLength);
        await Seconds(duration);
        if (!isPlayingActionAnimation)
            ReturnToIdle();
    }

    private void StopActingByClips()
    {
        ReturnToIdle();
        isPlayingActionAnimation = false;
    }

    /// <summary>Whoever died meanwhile stays down.</summary>
    private void ReturnToIdle()
    {
        if (!IsDead)
            clips?.CrossFade(MovementClip.Idle, Fades.idleClipFadeLength);
    }
}
