namespace Vantrel.Game.Control;

/// <summary>Shows its objects while the local player could pick up an item.</summary>
public class PickUpButtonActivator : ObjectActivator
{
    public bool canActivate =>
        controller?.ItemDropEntityDetector.itemDrops.Count > 0 || shooterController?.SelectedEntity is ItemDropEntity;

    public BaseCursorCharacterController? controller =>
        BasePlayerCharacterController.Singleton as BaseCursorCharacterController;

    public ShooterPlayerCharacterController? shooterController =>
        BasePlayerCharacterController.Singleton as ShooterPlayerCharacterController;

    protected override bool? ShouldActivate => canActivate;
}
