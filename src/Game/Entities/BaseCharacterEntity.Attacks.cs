namespace Vantrel.Game.Entities;

// Attacks with a weapon, and loading it.
public abstract partial class BaseCharacterEntity
{
    public bool CallServerAttack(bool isLeftHand) => false; // not built yet

    public bool CallServerReload(bool isLeftHand) => false; // not built yet

    /// <summary>On the server; monsters call it without being asked.</summary>
    protected virtual void ServerAttack(bool isLeftHand) { } // not built yet

    protected virtual void ServerReload(bool isLeftHand) { } // not built yet

    /// <summary>What an attack with that hand is made with. The other hand helps out where this one holds no weapon.</summary>
    /// <param name="animationDataId">Of the weapon's type; 0 for the body's own weapons.</param>
    protected virtual void GetAttackingData(
        ref bool isLeftHand, out AnimActionType animActionType, out int animationDataId, out CharacterItem? weapon) =>
        (animActionType, animationDataId, weapon) = (AnimActionType.None, 0, null); // not built yet

    protected virtual void GetReloadingData(
        ref bool isLeftHand, out AnimActionType animActionType, out int animationDataId, out CharacterItem? weapon) =>
        (animActionType, animationDataId, weapon) = (AnimActionType.None, 0, null); // not built yet

    /// <summary>One hit of an attack, on every peer.</summary>
    /// <param name="randomSeed">The same for all, so that they see the same shots.</param>
    protected virtual void ApplyAttack(
        bool isLeftHand,
        CharacterItem? weapon,
        DamageInfo damageInfo,
        Dictionary<DamageElement, MinMaxFloat> damageAmounts,
        Vector3 aimPosition,
        int randomSeed) { } // not built yet

    /// <summary>Whether there is enough for so many shots, in the weapon or in the bag.</summary>
    public bool ValidateAmmo(CharacterItem? weapon, short amount) => false; // not built yet

    /// <summary>Takes ammunition for a shot; what comes straight from the bag may add damage.</summary>
    public void ReduceAmmo(
        CharacterItem? weapon, bool isLeftHand, out Dictionary<DamageElement, MinMaxFloat>? increaseDamages, short amount) =>
        increaseDamages = null; // not built yet
}
