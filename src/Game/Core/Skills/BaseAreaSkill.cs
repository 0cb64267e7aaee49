namespace Vantrel.Game.Core;

/// <summary>Creates an area on the ground where the player aims, which affects everyone in it for a while.</summary>
public abstract class BaseAreaSkill : BaseSkill
{
    public IncrementalFloat castDistance;

    /// <summary>Seconds for which the area stays.</summary>
    public IncrementalFloat areaDuration;

    /// <summary>Seconds between two applications.</summary>
    public IncrementalFloat applyDuration;

    /// <summary>The ground marker shown while aiming.</summary>
    public SceneObject? targetObjectTemplate;

    /// <summary>Extra range for latency: the user may have moved before the server receives the request.</summary>
    private const float AIM_TOLERANCE = 1;

    private SceneObject? cacheTargetObject;

    public override SkillType SkillType => SkillType.Active;

    public override bool HasCustomAimControls => true;

    public override float GetCastDistance(BaseCharacterEntity skillUser, short skillLevel, bool isLeftHand) =>
        castDistance.GetAmount(skillLevel) + skillUser.StoppingDistance;

    public override float GetCastFov(BaseCharacterEntity skillUser, short skillLevel, bool isLeftHand) => 360;

    /// <summary>The marker instance, hidden at first; it is recreated after a scene change.</summary>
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

    /// <summary>Clamps to the cast range horizontally; the height is kept, since areas may lie on hills.</summary>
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
        BasePlayerCharacterController.Singleton is { AimsAtCrosshair: true }
            ? AreaSkillControls.UpdateAimControls_Shooter(aimAxes, this, skillLevel, CacheTargetObject)
            : AreaSkillControls.UpdateAimControls(aimAxes, this, skillLevel, CacheTargetObject);

    public override void FinishAimControls(bool isCancel)
    {
        if (cacheTargetObject.IsAlive())
            cacheTargetObject.SetActive(false);
    }
}
