namespace Vantrel.Game.Entities;

/// <summary>Applies a skill's buff at intervals to the characters inside.</summary>
public class AreaBuffEntity : BaseBuffEntity
{
    private readonly AreaReceivers<BaseCharacterEntity> receivers = new();

    public void Setup(
        BaseCharacterEntity buffApplier, BaseSkill skill, short skillLevel, float areaDuration, float applyDuration)
    {
        Setup(buffApplier, skill, skillLevel);
        End(areaDuration);
        receivers.Start(World, applyDuration);
    }

    protected override void OnFrame() => receivers.Update(World, ApplyBuffTo);

    protected override void OnZoneEnter(Collider other) => receivers.Enter(other.SceneObject.Get<BaseCharacterEntity>());

    protected override void OnZoneEnter2D(Collider2D other) => receivers.Enter(other.SceneObject.Get<BaseCharacterEntity>());

    protected override void OnZoneExit(Collider other) => receivers.Exit(other.SceneObject.Get<BaseCharacterEntity>());

    protected override void OnZoneExit2D(Collider2D other) => receivers.Exit(other.SceneObject.Get<BaseCharacterEntity>());

    protected override void OnPushBack()
    {
        receivers.Clear();
        base.OnPushBack();
    }
}
