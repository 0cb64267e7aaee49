namespace Vantrel.Game.Entities;

/// <summary>Applies a skill's buff at intervals to the characters inside.</summary>
public class AreaBuffEntity : BaseBuffEntity
{
    private readonly AreaReceivers<BaseCharacterEntity> receivers = new();

    public virtual void Setup(
        BaseCharacterEntity buffApplier, BaseSkill skill, short skillLevel, float areaDuration, float applyDuration)
    {
        Setup(buffApplier, skill, skillLevel);
        End(areaDuration);
        receivers.Start(World, applyDuration);
    }

    protected override void OnFrame() => receivers.Update(World, ApplyBuffTo);

    protected override void OnZoneEnter(Collider other) => TriggerEnter(other.SceneObject);

    protected override void OnZoneEnter2D(Collider2D other) => TriggerEnter(other.SceneObject);

    protected override void OnZoneExit(Collider other) => TriggerExit(other.SceneObject);

    protected override void OnZoneExit2D(Collider2D other) => TriggerExit(other.SceneObject);

    protected override void OnPushBack()
    {
        receivers.Clear();
        base.OnPushBack();
    }

    protected virtual void TriggerEnter(SceneObject other) => receivers.Enter(other.Get<BaseCharacterEntity>());

    protected virtual void TriggerExit(SceneObject other) => receivers.Exit(other.Get<BaseCharacterEntity>());
}
