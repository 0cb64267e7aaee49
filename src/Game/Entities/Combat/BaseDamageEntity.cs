namespace Vantrel.Game.Entities;

/// <summary>
/// Carries a hit through the world. Each peer makes its own, so none of this is networked; only the server's does damage.
/// </summary>
public abstract class BaseDamageEntity : PoolDescriptor
{
    private FxCollection? fxCollection;

    protected Hit Hit { get; private set; }

    private FxCollection FxCollection => fxCollection ??= new FxCollection(SceneObject);

    public void Setup(in Hit hit) => Hit = hit;

    public override void InitTemplate()
    {
        FxCollection.InitTemplate();
        base.InitTemplate();
    }

    public override void OnGetInstance()
    {
        PlayFx();
        base.OnGetInstance();
    }

    public virtual void ApplyDamageTo(DamageableHitBox? target)
    {
        if (target.IsAlive() && !target.IsDead() && target.CanReceiveDamageFrom(Hit.Attacker))
            Hit.Strike(target, Transform.Position);
    }

    protected virtual void PlayFx() => FxCollection.Play();

    protected virtual void StopFx() => FxCollection.Stop();

    /// <summary>Rays pass it.</summary>
    protected override void OnCreate() => SceneObject.Layer = BuiltInLayers.IGNORE_RAYCAST;

    protected override void OnPushBack() => StopFx();
}
