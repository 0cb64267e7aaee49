namespace Vantrel.Game.Control;

/// <summary>Shows its objects while the local player places a building.</summary>
public class RotateButtonActivator : ObjectActivator
{
    protected override bool? ShouldActivate => BasePlayerCharacterController.Singleton?.ConstructingBuildingEntity != null;
}
