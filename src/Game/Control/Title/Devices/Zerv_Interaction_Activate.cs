namespace Vantrel.Game.Control;

/// <summary>
/// Shows its prompts while a point-and-click player is near a player, an NPC, a building or a vehicle to board.
/// </summary>
public sealed class Zerv_Interaction_Activate : ObjectActivator
{
    public PlayerCharacterController? controller => BasePlayerCharacterController.Singleton as PlayerCharacterController;

    public bool canActivate => controller != null && ActivateButtonActivator.DetectsActivatable(controller);

    protected override bool? ShouldActivate => canActivate;
}
