namespace Vantrel.Game.Entities;

/// <summary>Carries a skill's buff through the world. Each peer makes its own, but only the server's has an effect.</summary>
public abstract class BaseBuffEntity : PoolDescriptor
{
    /// <summary>Not only to allies.</summary>
    public bool applyBuffToEveryone;

    private FxCollection? fxCollection;
    private BaseCharacterEntity? buffApplier;
    private BaseSkill? skill;
    private short skillLevel;

    private FxCollection FxCollection => fxCollection ??= new FxCollection(SceneObject);

    public void Setup(BaseCharacterEntity buffApplier, BaseSkill skill, short skillLevel) =>
        (this.buffApplier, this.skill, this.skillLevel) = (buffApplier, skill, skillLevel);

    public override void InitTemplate()
    {
        FxCollection.InitTemplate();
        base.InitTemplate();
    }

    public override void OnGetInstance()
    {
        FxCollection.Play();
        base.OnGetInstance();
    }

    public virtual void ApplyBuffTo(BaseCharacterEntity target)
    {
        if (applyBuffToEveryone || target.IsAlly(buffApplier))
            target.ApplyBuff(skill!.DataId, BuffType.SkillBuff, skillLevel, buffApplier);
    }

    protected override void OnCreate() => SceneObject.Layer = BuiltInLayers.IGNORE_RAYCAST;
}
