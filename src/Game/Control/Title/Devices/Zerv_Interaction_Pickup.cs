namespace Vantrel.Game.Control;

/// <summary>Shows its prompts while a point-and-click player stands near a dropped item.</summary>
public sealed class Zerv_Interaction_Pickup : ObjectActivator
{
    public PlayerCharacterController? controller => BasePlayerCharacterController.Singleton as PlayerCharacterController;

    public bool canActivate => controller?.ItemDropEntityDetector.itemDrops.Count > 0;

    protected override bool? ShouldActivate => canActivate;
}
