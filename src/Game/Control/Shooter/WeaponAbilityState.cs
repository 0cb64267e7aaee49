namespace Vantrel.Game.Control;

/// <summary>Whether a weapon ability is on, off, or on its way from one to the other.</summary>
public enum WeaponAbilityState
{
    Deactivated = 0,
    Activated = 1,
    Deactivating = 2,
    Activating = 3,
}
