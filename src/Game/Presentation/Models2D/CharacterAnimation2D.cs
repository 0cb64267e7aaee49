namespace Vantrel.Game.Presentation;

/// <summary>One 2D animation, with a clip per direction. The diagonals are optional.</summary>
public class CharacterAnimation2D : DataAsset
{
    public Clip? down, up, left, right;
    public Clip? downLeft, downRight, upLeft, upRight;

    public Clip? GetClipByDirection(DirectionType2D directionType) => directionType switch
    {
        DirectionType2D.Up => up,
        DirectionType2D.Left => left,
        DirectionType2D.Right => right,
        DirectionType2D.DownLeft => downLeft ?? down,
        DirectionType2D.DownRight => downRight ?? down,
        DirectionType2D.UpLeft => upLeft ?? up,
        DirectionType2D.UpRight => upRight ?? up,
        _ => down,
    };
}

/// <summary>A 2D action animation. It lasts as long as the clip for the facing direction.</summary>
public sealed class ActionAnimation2D : CharacterAnimation2D
{
    // As in an ActionAnimation.
    public float triggerDurationRate;
    public List<float> multiHitTriggerDurationRates = [];
    public float extraDuration;
    public List<SoundClip> audioClips = [];

    public ActionTiming GetTiming(float clipLength) => new(1, GetTriggerDurations(clipLength), GetTotalDuration(clipLength));

    public List<float> GetTriggerDurations(float clipLength) =>
        ActionTiming.GetTriggerDurations(clipLength, triggerDurationRate, multiHitTriggerDurationRates);

    public float GetExtraDuration() => extraDuration;

    public float GetTotalDuration(float clipLength) => clipLength + extraDuration;

    public SoundClip? GetRandomAudioClip() => World.Current.Random.Pick(audioClips);
}

public sealed class WeaponAnimations2D : DataAsset, IWeaponAnims
{
    public WeaponType? weaponType;
    public ActionAnimation2D? rightHandAttackAnimation;
    public ActionAnimation2D? leftHandAttackAnimation;
    public ActionAnimation2D? rightHandReloadAnimation;
    public ActionAnimation2D? leftHandReloadAnimation;

    WeaponType? IWeaponAnims.Data => weaponType;
}

public sealed class SkillAnimations2D : DataAsset, ISkillAnims
{
    public BaseSkill? skill;

    /// <summary>Shown while the skill is being cast.</summary>
    public CharacterAnimation2D? castAnimation;
    public SkillActivateAnimationType activateAnimationType;
    public ActionAnimation2D? activateAnimation;

    BaseSkill? ISkillAnims.Data => skill;
}
