namespace Vantrel.Game.Control;

/// <summary>
/// What a shooter's second fire button does with a weapon, such as looking through its scope. It runs for the local player
/// only, so the one asset of a world may keep state.
/// </summary>
public abstract class BaseWeaponAbility : DataAsset
{
    public virtual bool ShouldDeactivateWhenReload => false;

    protected BasePlayerCharacterController Controller { get; private set; } = null!;

    /// <summary>The one in the right hand.</summary>
    protected CharacterItem Weapon { get; private set; } = null!;

    public virtual void Setup(BasePlayerCharacterController controller, CharacterItem weapon) =>
        (Controller, Weapon) = (controller, weapon);

    /// <summary>Called when the weapon is unequipped.</summary>
    public virtual void Desetup() { }

    /// <summary>Ends it at once, whatever its state.</summary>
    public virtual void ForceDeactivated() { }

    public abstract void OnPreActivate();

    /// <summary>Each frame while it is activating or deactivating.</summary>
    /// <returns>The new state.</returns>
    public abstract WeaponAbilityState UpdateActivation(WeaponAbilityState state, float deltaTime);

    public abstract void OnPreDeactivate();
}
