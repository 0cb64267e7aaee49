namespace Vantrel.Game.Presentation;

/// <summary>The movement clips of <see cref="CharacterModel"/>.</summary>
public abstract class GenericAnimations : DataAsset
{
    /// <summary>In the order of <see cref="Clips"/>.</summary>
    public static readonly MovementClip[] Kinds =
    [
        MovementClip.Idle,
        MovementClip.MoveForward, MovementClip.MoveBackward, MovementClip.MoveLeft, MovementClip.MoveRight,
        MovementClip.MoveForwardLeft, MovementClip.MoveForwardRight,
        MovementClip.MoveBackwardLeft, MovementClip.MoveBackwardRight,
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

/// <summary>The graph's placeholder clips, which the model overrides.</summary>
public sealed class DefaultAnimatorData : GenericAnimations
{
    public Clip? actionClip;
    public Clip? castSkillClip;
}

/// <summary>What a model without a graph plays, with the seconds of the fade into each.</summary>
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
