namespace Vantrel.Game.Control;

/// <summary>Shows its objects while the local player can activate a player, an NPC, a building or a vehicle to board.</summary>
public class ActivateButtonActivator : ObjectActivator
{
    public bool canActivate => controller != null
        ? DetectsActivatable(controller)
        : shooterController?.SelectedEntity is BasePlayerCharacterEntity or NpcEntity or BuildingEntity
            || shooterController is { SelectedEntity: VehicleEntity vehicle, PlayerCharacterEntity: { IsRiding: false } player }
                && player.IsGameEntityInDistance(vehicle, GameInstance.Singleton.conversationDistance, includeUnHittable: true);

    public BaseCursorCharacterController? controller =>
        BasePlayerCharacterController.Singleton as BaseCursorCharacterController;

    public ShooterPlayerCharacterController? shooterController =>
        BasePlayerCharacterController.Singleton as ShooterPlayerCharacterController;

    protected override bool? ShouldActivate => canActivate;

    internal static bool DetectsActivatable(BaseCursorCharacterController controller) => controller
        is { ActivatableEntityDetector: { players.Count: > 0 } or { npcs.Count: > 0 } or { buildings.Count: > 0 } }
        or { ActivatableEntityDetector.vehicles.Count: > 0, PlayerCharacterEntity.IsRiding: false };
}
