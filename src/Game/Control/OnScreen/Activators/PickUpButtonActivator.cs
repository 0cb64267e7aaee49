namespace Vantrel.Game.Control;

/// <summary>Shows its objects while the local player could pick up an item.</summary>
public class PickUpButtonActivator : ObjectActivator
{
    protected override bool ShouldActivate => BasePlayerCharacterController.Singleton
        is BaseCursorCharacterController { ItemDropEntityDetector.itemDrops.Count: > 0 }
        or ShooterPlayerCharacterController { SelectedEntity: ItemDropEntity };
}
