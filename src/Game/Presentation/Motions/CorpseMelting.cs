namespace Vantrel.Game.Presentation;

/// <summary>
/// Flattens a corpse into the ground, so that it doesn't vanish abruptly. Goes on the model, below the entity.
/// </summary>
public sealed class CorpseMelting : Component
{
    // Seconds from death until it begins, and from then on until nothing is left: the corpse has to be there so long.
    public float delay = 2.6f;
    public float duration = 1.3f;

    private const float SPREAD = 0.3f;

    private DamageableEntity? entity;
    private Vector3 size;
    private float deadSeconds;

    protected override void OnCreate() =>
        (entity, size) = (SceneObject.GetInParents<DamageableEntity>(), Transform.LocalScale);

    protected override void OnAfterFrame()
    {
        if (entity == null || !World.HasGraphics || !entity.IsDead() && deadSeconds == 0)
            return;
        // A scene entity respawns as the same object.
        deadSeconds = entity.IsDead() ? deadSeconds + World.DeltaTime : 0;
        float gone = Math.Clamp((deadSeconds - delay) / duration, 0, 1);
        float width = 1 + gone * SPREAD;
        Transform.LocalScale = size * new Vector3(width, 1 - gone * 0.98f, width);
    }
}
