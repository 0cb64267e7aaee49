namespace Vantrel.Game.Entities;

/// <summary>Damages the hit boxes inside at intervals.</summary>
public class AreaDamageEntity : BaseDamageEntity
{
    public ContentEvent onDestroy = new();

    private readonly AreaReceivers<DamageableHitBox> receivers = new();

    public virtual void Setup(in Hit hit, float areaDuration, float applyDuration)
    {
        Setup(hit);
        End(areaDuration);
        receivers.Start(World, applyDuration);
    }

    protected override void OnFrame() => receivers.Update(World, ApplyDamageTo);

    protected override void OnZoneEnter(Collider other) => TriggerEnter(other.SceneObject);

    protected override void OnZoneEnter2D(Collider2D other) => TriggerEnter(other.SceneObject);

    protected override void OnZoneExit(Collider other) => TriggerExit(other.SceneObject);

    protected override void OnZoneExit2D(Collider2D other) => TriggerExit(other.SceneObject);

    protected override void OnPushBack()
    {
        onDestroy.Invoke();
        receivers.Clear();
        base.OnPushBack();
    }

    protected virtual void TriggerEnter(SceneObject other)
    {
        if (other != Hit.Attacker.SceneObject && other.Get<DamageableHitBox>() is { isOnlyShot: false } hitBox)
            receivers.Enter(hitBox);
    }

    protected virtual void TriggerExit(SceneObject other)
    {
        if (other.Get<DamageableHitBox>() is { isOnlyShot: false } hitBox)
            receivers.Exit(hitBox);
    }
}
