namespace Vantrel.Game.Entities;

/// <summary>A zone in which nobody hurts and nobody is hurt. Rays pass through it.</summary>
public sealed class SafeArea : Component
{
    protected override void OnCreate() => SceneObject.Layer = BuiltInLayers.IGNORE_RAYCAST;

    protected override void OnZoneEnter(Collider other) => Enter(other.SceneObject);

    protected override void OnZoneEnter2D(Collider2D other) => Enter(other.SceneObject);

    protected override void OnZoneExit(Collider other) => Exit(other.SceneObject);

    protected override void OnZoneExit2D(Collider2D other) => Exit(other.SceneObject);

    private void Enter(SceneObject other) => FindEntity(other)?.EnterSafeArea(this);

    private void Exit(SceneObject other) => FindEntity(other)?.ExitSafeArea(this);

    /// <summary>Structures have their colliders on their parts. Of others only the body counts, not a raised head.</summary>
    private static BaseGameEntity? FindEntity(SceneObject other) =>
        other.Get<BuildingMaterial>()?.BuildingEntity ?? other.Get<BaseGameEntity>();
}
