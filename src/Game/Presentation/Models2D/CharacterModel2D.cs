namespace Vantrel.Game.Presentation;

/// <summary>A 2D model that steps its sprite frames itself.</summary>
public class CharacterModel2D : BaseCharacterModel2D
{
    /// <summary>Seconds after an action before the model walks again.</summary>
    private const float TRANSITION = 0.25f;

    /// <summary>Seconds until the first sprite of a clip shows.</summary>
    private const float FIRST_FRAME_DELAY = 0.025f;

    public SpriteRenderer? spriteRenderer;
    public CharacterAnimation2D? sprintAnimation2D;

    private AnimationClip2D? playingAnim;
    private int currentFrame;
    private bool playing;
    private double nextFrameTime;

    /// <summary>An action or cast blocks the movement animations.</summary>
    private bool playingAction;
    private float transitionToMoveAnim;

    protected override SpriteRenderer? Picture => spriteRenderer;

    /// <summary>A rider's model may draw with the same renderer.</summary>
    public override void SwitchModel(BaseCharacterModel? previousModel)
    {
        if (previousModel is CharacterModel2D previous)
            previous.playing = previous.playingAction = false;
        playingAnim = null;
        base.SwitchModel(previousModel);
    }

    public override void PlayMoveAnimation()
    {
        if (IsDead)
        {
            Play(deadAnimation2D);
            (playingAction, transitionToMoveAnim) = (false, 0);
            return;
        }
        if (playingAction)
            return;
        if (transitionToMoveAnim > 0)
            transitionToMoveAnim -= World.DeltaTime;
        else
            Play(!IsMoving ? idleAnimation2D : IsSprinting ? sprintAnimation2D : moveAnimation2D);
    }

    public override void PlayActionAnimation(
        AnimActionType animActionType, int dataId, int index, float playSpeedMultiplier) =>
        StartClip(async () =>
        {
            var action = GetActionAnimation(animActionType, dataId);
            playingAction = action?.GetClipByDirection(DirectionType2D) != null;
            if (!playingAction)
                return;
            PlaySound(action!);
            // The last blow may still show the same clip.
            playingAnim = null;
            Play(action);
            await Seconds(action!.GetClipByDirection(DirectionType2D)!.Length / playSpeedMultiplier);
            ReturnToIdle();
            await Seconds(action.GetExtraDuration() / playSpeedMultiplier);
            MoveOn();
        });

    public override void PlaySkillCastClip(int dataId, float duration) => StartClip(async () =>
    {
        var cast = GetCastAnimation(dataId);
        playingAction = cast?.GetClipByDirection(DirectionType2D) != null;
        if (!playingAction)
            return;
        Play(cast);
        await Seconds(duration);
        ReturnToIdle();
        MoveOn();
    });

    public override void StopActionAnimation() => playingAction = false;

    public override void StopSkillCastAnimation() => playingAction = false;

    /// <summary>Does nothing with the clip that shows already, even if it has run out.</summary>
    public void Play(AnimationClip2D? anim)
    {
        if (anim == null || anim == playingAnim)
            return;
        (playingAnim, currentFrame, playing) = (anim, -1, true);
        nextFrameTime = World.RealTime + FIRST_FRAME_DELAY;
        if (spriteRenderer != null)
            (spriteRenderer.flipX, spriteRenderer.flipY) = (anim.flipX, anim.flipY);
    }

    public void Play(CharacterAnimation2D? animation, DirectionType2D directionType) =>
        Play(animation?.GetClipByDirection(directionType) as AnimationClip2D);

    /// <summary>Holds the present frame.</summary>
    public void Stop() => playing = false;

    public void Resume() => playing = true;

    protected override void OnFrame()
    {
        if (spriteRenderer == null || !playing || World.RealTime < nextFrameTime)
            return;
        if (playingAnim is not { Length: > 0 } anim)
        {
            (spriteRenderer.sprite, playing) = (null, false);
            return;
        }
        if (++currentFrame >= anim.frames.Count)
        {
            currentFrame = 0;
            playing = anim.loop;
            if (!playing)
                return;
        }
        spriteRenderer.sprite = anim.frames[currentFrame];
        nextFrameTime = World.RealTime + 1 / anim.framesPerSec;
    }

    private void Play(CharacterAnimation2D? animation) => Play(animation, DirectionType2D);

    /// <summary>A model that died or was interrupted meanwhile shows something else already.</summary>
    private void ReturnToIdle()
    {
        if (playingAction)
            Play(idleAnimation2D);
    }

    private void MoveOn()
    {
        if (playingAction)
            (playingAction, transitionToMoveAnim) = (false, TRANSITION);
    }
}
