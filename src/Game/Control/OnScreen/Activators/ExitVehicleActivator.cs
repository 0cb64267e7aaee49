namespace Vantrel.Game.Control;

/// <summary>Shows its objects while the local player rides.</summary>
public class ExitVehicleActivator : ObjectActivator
{
    public bool canExitVehicle => BasePlayerCharacterController.OwningCharacter?.PassengingVehicleEntity != null;

    protected override bool? ShouldActivate => canExitVehicle;
}
