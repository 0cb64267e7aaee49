namespace Vantrel.Game.Control;

/// <summary>What a shooter's second button does with a weapon, such as looking through its scope.</summary>
public abstract class BaseWeaponAbility : DataAsset; // not built yet
