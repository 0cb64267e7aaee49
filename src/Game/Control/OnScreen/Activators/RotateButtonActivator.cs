namespace Vantrel.Game.Control;

/// <summary>Shows its objects while the local player places a structure.</summary>
public class RotateButtonActivator : ObjectActivator
{
    protected override bool ShouldActivate => BasePlayerCharacterController.Singleton?.ConstructingBuildingEntity != null;
}
