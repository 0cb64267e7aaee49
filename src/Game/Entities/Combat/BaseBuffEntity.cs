namespace Vantrel.Game.Entities;

/// <summary>
/// Carries a skill's buff through the world. Each peer makes its own, but only the server's has an effect.
/// </summary>
public abstract class BaseBuffEntity : FxPoolDescriptor
{
    /// <summary>Not only to allies.</summary>
    public bool applyBuffToEveryone;

    private BaseCharacterEntity? buffApplier;
    private BaseSkill? skill;
    private short skillLevel;

    public virtual void Setup(BaseCharacterEntity buffApplier, BaseSkill skill, short skillLevel) =>
        (this.buffApplier, this.skill, this.skillLevel) = (buffApplier, skill, skillLevel);

    public virtual void ApplyBuffTo(BaseCharacterEntity target)
    {
        if (applyBuffToEveryone || target.IsAlly(buffApplier))
            target.ApplyBuff(skill!.DataId, BuffType.SkillBuff, skillLevel, buffApplier);
    }

    protected override void OnCreate() => SceneObject.Layer = BuiltInLayers.IGNORE_RAYCAST;
}
