namespace Vantrel.Game.Control;

/// <summary>
/// Shows its prompts while a point-and-click player is near a player, an NPC, a building or a vehicle to board.
/// </summary>
public sealed class Zerv_Interaction_Activate : ObjectActivator
{
    protected override bool ShouldActivate => BasePlayerCharacterController.Singleton is PlayerCharacterController controller
        && (ActivateButtonActivator.DetectsActivatable(controller)
            || controller is { ActivatableEntityDetector.vehicles.Count: > 0, PlayerCharacterEntity.IsRiding: false });
}
