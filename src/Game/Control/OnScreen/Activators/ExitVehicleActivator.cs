namespace Vantrel.Game.Control;

/// <summary>Shows its objects while the local player rides.</summary>
public class ExitVehicleActivator : ObjectActivator
{
    protected override bool ShouldActivate => BasePlayerCharacterController.OwningCharacter?.PassengingVehicleEntity != null;
}
