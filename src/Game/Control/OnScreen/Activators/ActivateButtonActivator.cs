namespace Vantrel.Game.Control;

/// <summary>Shows its objects while the local player can activate a person or a building, or board a vehicle.</summary>
public class ActivateButtonActivator : ObjectActivator
{
    public bool canActivate => controller != null
        ? DetectsActivatable(controller)
        : shooterController?.SelectedEntity is BasePlayerCharacterEntity or NpcEntity or BuildingEntity
            || shooterController is { PlayerCharacterEntity.IsRiding: false, SelectedEntity: VehicleEntity vehicle }
                && vehicle.GetAvailableSeat(out _) && shooterController.IsInActivationReach(vehicle);

    public BaseCursorCharacterController? controller =>
        BasePlayerCharacterController.Singleton as BaseCursorCharacterController;

    public ShooterPlayerCharacterController? shooterController =>
        BasePlayerCharacterController.Singleton as ShooterPlayerCharacterController;

    protected override bool? ShouldActivate => canActivate;

    internal static bool DetectsActivatable(BaseCursorCharacterController controller) => controller
        is { ActivatableEntityDetector: { players.Count: > 0 } or { npcs.Count: > 0 } or { buildings.Count: > 0 } }
        || controller.PlayerCharacterEntity?.IsRiding == false
            && controller.ActivatableEntityDetector.vehicles.Exists(static vehicle => vehicle.GetAvailableSeat(out _));
}
