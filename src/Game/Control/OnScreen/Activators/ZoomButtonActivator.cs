namespace Vantrel.Game.Control;

/// <summary>Shows its objects while the local player's controller can zoom with the held weapon.</summary>
public class ZoomButtonActivator : ObjectActivator
{
    public IWeaponAbilityController? controller => BasePlayerCharacterController.Singleton as IWeaponAbilityController;

    public bool canZoom => controller?.WeaponAbility is ZoomWeaponAbility;

    protected override bool? ShouldActivate => canZoom;
}
