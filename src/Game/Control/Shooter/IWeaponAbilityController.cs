namespace Vantrel.Game.Control;

/// <summary>A controller that runs the ability of the held weapon.</summary>
public interface IWeaponAbilityController
{
    /// <summary>None while the weapon has none, or the left hand holds a weapon too.</summary>
    BaseWeaponAbility? WeaponAbility { get; }

    WeaponAbilityState WeaponAbilityState { get; }
}
