namespace Vantrel.Game.Control;

/// <summary>Shows its prompts while a point-and-click player stands near a dropped item.</summary>
public sealed class Zerv_Interaction_Pickup : ObjectActivator
{
    protected override bool ShouldActivate =>
        BasePlayerCharacterController.Singleton is PlayerCharacterController { ItemDropEntityDetector.itemDrops.Count: > 0 };
}
