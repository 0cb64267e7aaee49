namespace Vantrel.Game.Entities;

/// <summary>A zone in which nobody hurts and nobody is hurt. Rays pass through it.</summary>
public sealed class SafeArea : Component
{
    protected override void OnCreate() => SceneObject.Layer = BuiltInLayers.IGNORE_RAYCAST;

    protected override void OnZoneEnter(Collider other) => Enter(other.SceneObject);

    protected override void OnZoneEnter2D(Collider2D other) => Enter(other.SceneObject);

    protected override void OnZoneExit(Collider other) => Exit(other.SceneObject);

    protected override void OnZoneExit2D(Collider2D other) => Exit(other.SceneObject);

    private void Enter(SceneObject other) => other.Get<BaseGameEntity>()?.EnterSafeArea(this);

    private void Exit(SceneObject other) => other.Get<BaseGameEntity>()?.ExitSafeArea(this);
}
