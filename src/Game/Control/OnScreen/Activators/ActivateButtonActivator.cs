namespace Vantrel.Game.Control;

/// <summary>
/// Shows its objects while the local player can activate a player, an NPC or a building. Vehicles don't count.
/// </summary>
public class ActivateButtonActivator : ObjectActivator
{
    public bool canActivate => controller != null
        ? DetectsActivatable(controller)
        : shooterController?.SelectedEntity is BasePlayerCharacterEntity or NpcEntity or BuildingEntity;

    public BaseCursorCharacterController? controller =>
        BasePlayerCharacterController.Singleton as BaseCursorCharacterController;

    public ShooterPlayerCharacterController? shooterController =>
        BasePlayerCharacterController.Singleton as ShooterPlayerCharacterController;

    protected override bool? ShouldActivate => canActivate;

    internal static bool DetectsActivatable(BaseCursorCharacterController controller) =>
        controller.ActivatableEntityDetector is { players.Count: > 0 } or { npcs.Count: > 0 } or { buildings.Count: > 0 };
}
