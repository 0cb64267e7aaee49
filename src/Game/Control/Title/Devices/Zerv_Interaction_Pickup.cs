namespace Vantrel.Game.Control;

/// <summary>Shows its prompts while a point-and-click player stands near a dropped item.</summary>
public sealed class Zerv_Interaction_Pickup : BaseActionActivator
{
    protected override bool IsPossible =>
        BasePlayerCharacterController.Singleton is PlayerCharacterController { ItemDropEntityDetector.itemDrops.Count: > 0 };
}
