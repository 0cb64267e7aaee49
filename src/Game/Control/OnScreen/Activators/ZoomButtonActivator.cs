namespace Vantrel.Game.Control;

/// <summary>Shows its objects while the local player's controller can zoom with the held weapon.</summary>
public class ZoomButtonActivator : ObjectActivator
{
    protected override bool ShouldActivate =>
        BasePlayerCharacterController.Singleton is IWeaponAbilityController { WeaponAbility: ZoomWeaponAbility };
}
