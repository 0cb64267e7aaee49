namespace Vantrel.Game.Presentation;

/// <summary>The few ways to move that the classic figure knows.</summary>
public abstract class GenericAnimations : DataAsset
{
    /// <summary>In the order of <see cref="Clips"/>.</summary>
    public static readonly MovementClip[] Kinds =
    [
        MovementClip.Idle,
        MovementClip.MoveForward, MovementClip.MoveBackward, MovementClip.MoveLeft, MovementClip.MoveRight,
        MovementClip.MoveForwardLeft, MovementClip.MoveForwardRight, MovementClip.MoveBackwardLeft, MovementClip.MoveBackwardRight,
        MovementClip.Jump, MovementClip.Fall, MovementClip.Hurt, MovementClip.Dead,
    ];

    public Clip? idleClip;
    public Clip? moveClip, moveBackwardClip, moveLeftClip, moveRightClip;
    public Clip? moveForwardLeftClip, moveForwardRightClip, moveBackwardLeftClip, moveBackwardRightClip;
    public Clip? jumpClip, fallClip, hurtClip, deadClip;

    public Clip?[] Clips =>
    [
        idleClip, moveClip, moveBackwardClip, moveLeftClip, moveRightClip,
        moveForwardLeftClip, moveForwardRightClip, moveBackwardLeftClip, moveBackwardRightClip,
        jumpClip, fallClip, hurtClip, deadClip,
    ];
}

/// <summary>The clips that a graph plays by itself, in whose places the figure puts others.</summary>
public sealed class DefaultAnimatorData : GenericAnimations
{
    public Clip? actionClip;
    public Clip? castSkillClip;
}

/// <summary>What a figure without a graph plays, with the seconds of the fade into each.</summary>
public sealed class LegacyAnimationData : GenericAnimations
{
    public float actionClipFadeLength = 0.1f;
    public float idleClipFadeLength = 0.1f;
    public float moveClipFadeLength = 0.1f;
    public float jumpClipFadeLength = 0.1f;
    public float fallClipFadeLength = 0.1f;
    public float hurtClipFadeLength = 0.1f;
    public float deadClipFadeLength = 0.1f;
}
