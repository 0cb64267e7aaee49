namespace Vantrel.Game.Core;

/// <summary>Puts something on the ground where the player aims. It stays a while and works on all who are in it.</summary>
public abstract class BaseAreaSkill : BaseSkill
{
    public IncrementalFloat castDistance;

    /// <summary>Seconds for which the area stays.</summary>
    public IncrementalFloat areaDuration;

    /// <summary>Seconds from one time that it works to the next.</summary>
    public IncrementalFloat applyDuration;

    /// <summary>Shows on the ground where it would be.</summary>
    public SceneObject? targetObjectTemplate;

    public override SkillType SkillType => SkillType.Active;

    public override bool HasCustomAimControls => true;

    public override float GetCastDistance(BaseCharacterEntity skillUser, short skillLevel, bool isLeftHand) =>
        castDistance.GetAmount(skillLevel) + skillUser.StoppingDistance;

    public override float GetCastFov(BaseCharacterEntity skillUser, short skillLevel, bool isLeftHand) => 360;

    public override Vector3? UpdateAimControls(Vector2 aimAxes, short skillLevel) => null; // not built yet

    public override void FinishAimControls(bool isCancel) { } // not built yet
}
