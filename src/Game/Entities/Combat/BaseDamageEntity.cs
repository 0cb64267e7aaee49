namespace Vantrel.Game.Entities;

/// <summary>
/// Carries a hit through the world. Each peer makes its own, so none of this is networked; only the server's does damage.
/// </summary>
public abstract class BaseDamageEntity : FxPoolDescriptor
{
    protected Hit Hit { get; private set; }

    public virtual void Setup(in Hit hit) => Hit = hit;

    public virtual void ApplyDamageTo(DamageableHitBox? target)
    {
        // Without the attacker its allies can't be told from its enemies.
        if (!Hit.Attacker.IsAlive())
            return;
        if (target.IsAlive() && !target.IsDead() && target.CanReceiveDamageFrom(Hit.Attacker))
            Hit.Strike(target, Transform.Position);
    }

    /// <summary>Rays pass it.</summary>
    protected override void OnCreate() => SceneObject.Layer = BuiltInLayers.IGNORE_RAYCAST;
}
