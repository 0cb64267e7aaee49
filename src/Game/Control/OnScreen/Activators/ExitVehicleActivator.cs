namespace Vantrel.Game.Control;

/// <summary>Shows its objects while the local player rides.</summary>
public class ExitVehicleActivator : BaseActionActivator
{
    protected override bool IsPossible => BasePlayerCharacterController.OwningCharacter?.PassengingVehicleEntity != null;
}
