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

    /// <summary>The user has moved on a little when the server hears of it.</summary>
    private const float AIM_TOLERANCE = 1;

    private SceneObject? cacheTargetObject;

    public override SkillType SkillType => SkillType.Active;

    public override bool HasCustomAimControls => true;

    public override float GetCastDistance(BaseCharacterEntity skillUser, short skillLevel, bool isLeftHand) =>
        castDistance.GetAmount(skillLevel) + skillUser.StoppingDistance;

    public override float GetCastFov(BaseCharacterEntity skillUser, short skillLevel, bool isLeftHand) => 360;

    /// <summary>The marker itself, hidden at first; a change of scene takes it along.</summary>
    public SceneObject? CacheTargetObject
    {
        get
        {
            if (cacheTargetObject.IsAlive() || targetObjectTemplate == null)
                return cacheTargetObject;
            cacheTargetObject = World.Current.Instantiate(targetObjectTemplate);
            cacheTargetObject.SetActive(false);
            return cacheTargetObject;
        }
    }

    /// <summary>Pulled into reach over the map; its height stays, since areas may lie on hills.</summary>
    public override Vector3 ClampAimPosition(BaseCharacterEntity skillUser, short skillLevel, Vector3 aimPosition)
    {
        var offset = aimPosition - skillUser.Transform.Position;
        bool is3D = GameInstance.Singleton.DimensionType == DimensionType.Dimension3D;
        float distance = new Vector2(offset.X, is3D ? offset.Z : offset.Y).Length();
        float reach = castDistance.GetAmount(skillLevel) + AIM_TOLERANCE;
        if (distance <= reach)
            return aimPosition;
        var surplus = offset * (1 - reach / distance);
        return aimPosition - (is3D ? surplus with { Y = 0 } : surplus with { Z = 0 });
    }

    public override Vector3? UpdateAimControls(Vector2 aimAxes, short skillLevel) =>
        AreaSkillControls.UpdateAimControls(aimAxes, this, skillLevel, CacheTargetObject);

    public override void FinishAimControls(bool isCancel)
    {
        if (cacheTargetObject.IsAlive())
            cacheTargetObject.SetActive(false);
    }
}
