namespace Vantrel.Game.Presentation;

/// <summary>On a water trigger: plays a splash when an airborne character enters.</summary>
public sealed class SplashingWater : Component
{
    [Authored] private GameEffect? effect;

    protected override void OnZoneEnter(Collider other)
    {
        if (!World.HasGraphics || other.SceneObject.Get<BaseCharacterEntity>() is not { } character
            || character.MovementState.Has(MovementState.IsGrounded)
            // Whoever comes into the world in shallow water doesn't fall into it.
            || Vector3.Distance(character.LastGroundedPosition, character.Transform.Position) < 0.5f
            || SceneObject.Get<Collider>() is not { } water)
            return;
        PoolSystem.GetInstance(effect, character.Transform.Position with { Y = water.Bounds.Max.Y }, Quaternion.Identity);
    }
}
