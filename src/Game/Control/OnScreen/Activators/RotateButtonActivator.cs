namespace Vantrel.Game.Control;

/// <summary>Shows its objects while the local player places a structure.</summary>
public class RotateButtonActivator : BaseActionActivator
{
    protected override bool IsPossible => BasePlayerCharacterController.Singleton?.ConstructingBuildingEntity != null;
}
