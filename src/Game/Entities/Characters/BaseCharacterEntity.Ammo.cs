namespace Vantrel.Game.Entities;

// Ammunition, and loading it into weapons that hold some.
public abstract partial class BaseCharacterEntity
{
    /// <summary>A weapon in hand is empty, and the bag holds ammunition for it.</summary>
    internal bool CanReloadEmptyWeapon =>
        CanReloadEmpty(EquipWeapons.rightHand) || CanReloadEmpty(EquipWeapons.leftHand);

    /// <summary>The weapon isn't full, and the bag holds ammunition for it.</summary>
    internal bool CanLoad(CharacterItem weapon) =>
        !weapon.IsAmmoFull() && this.CountAmmos(weapon.GetWeaponItem()!.WeaponType.requireAmmoType) > 0;

    /// <summary>Whether there is enough for so many shots, in the weapon or in the bag.</summary>
    public bool ValidateAmmo(CharacterItem? weapon, short amount)
    {
        if (weapon?.GetWeaponItem() is not { WeaponType.requireAmmoType: { } ammoType } weaponItem)
            return true;
        return weaponItem.AmmoCapacity > 0 ? weapon.ammo >= amount : this.CountAmmos(ammoType) >= amount;
    }

    /// <summary>Takes ammunition for a shot; what comes straight from the bag may add damage.</summary>
    public void ReduceAmmo(
        CharacterItem? weapon, bool isLeftHand, out Dictionary<DamageElement, MinMaxFloat>? increaseDamages, short amount)
    {
        increaseDamages = null;
        if (weapon?.GetWeaponItem() is not { } weaponItem)
            return;
        if (weaponItem.AmmoCapacity > 0)
        {
            if (weapon.ammo >= amount)
                ChangeLoadedAmmo(weapon, isLeftHand, -amount);
        }
        else if (this.DecreaseAmmos(weaponItem.WeaponType.requireAmmoType, amount, out var spent))
        {
            this.FillEmptySlots();
            foreach (var item in spent.Keys.Take(1))
                increaseDamages = item.GetAmmoItem()?.GetIncreaseDamages(item.level);
        }
    }

    /// <summary>
    /// Spends one hit's ammunition on the server and returns the damage with its bonus. The given amounts aren't
    /// modified: the next hit reuses them.
    /// </summary>
    public Dictionary<DamageElement, MinMaxFloat> SpendAmmo(
        CharacterItem? weapon, bool isLeftHand, Dictionary<DamageElement, MinMaxFloat> damageAmounts, short amount)
    {
        if (!IsServer || amount <= 0)
            return damageAmounts;
        ReduceAmmo(weapon, isLeftHand, out var increaseDamages, amount);
        return increaseDamages is { Count: > 0 }
            ? GameDataHelpers.CombineDamages(new(damageAmounts), increaseDamages)
            : damageAmounts;
    }

    public bool CallServerReload(bool isLeftHand) =>
        CanDoActions() && !GetHandItem(isLeftHand).IsAmmoFull() && AwaitAction() && Call(ServerReload, isLeftHand);

    [ToServer]
    public virtual void ServerReload(bool isLeftHand)
    {
        var weapon = GetHandItem(isLeftHand);
        if (!CanDoActions() || weapon.IsEmptySlot() || weapon.IsAmmoFull()
            || weapon.GetWeaponItem() is not { WeaponType.requireAmmoType: { } ammoType } weaponItem)
            return;
        int amount = Math.Min(this.CountAmmos(ammoType), weaponItem.AmmoCapacity - weapon.ammo);
        if (amount <= 0)
            return;
        IsAttackingOrUsingSkill = true;
        CallAllPlayReloadAnimation(isLeftHand, (short)amount);
    }

    public bool CallAllPlayReloadAnimation(bool isLeftHand, short reloadingAmmoAmount) =>
        Call(AllPlayReloadAnimation, isLeftHand, reloadingAmmoAmount);

    protected virtual void GetReloadingData(
        ref bool isLeftHand, out AnimActionType animActionType, out int animationDataId, out CharacterItem? weapon)
    {
        weapon = GetWeaponToUse(ref isLeftHand, out animationDataId);
        animActionType = isLeftHand ? AnimActionType.ReloadLeftHand : AnimActionType.ReloadRightHand;
    }

    [ToAll]
    protected void AllPlayReloadAnimation(bool isLeftHand, short reloadingAmmoAmount) =>
        Run(ActionKind.Reload, () => Reload(isLeftHand, reloadingAmmoAmount));

    private ActionPlan Reload(bool isLeftHand, short reloadingAmmoAmount)
    {
        GetReloadingData(ref isLeftHand, out var animActionType, out int animationDataId, out var weapon);
        var timing = GetAnimationData(animActionType, animationDataId, 0);
        SetReloadActionStates(animActionType, reloadingAmmoAmount);
        MoveSpeedRateWhileAttackOrUseSkill = GetMoveSpeedRateWhileAttackOrUseSkill(animActionType, null);
        AnimActionDataId = animationDataId;
        int steps = timing.TriggerDurations.Count;
        int step = reloadingAmmoAmount / steps;
        return new ActionPlan(timing, 0, GetAnimSpeedRate(animActionType), index =>
            Load(weapon!, isLeftHand, index < steps - 1 ? step : reloadingAmmoAmount - step * (steps - 1)));
    }

    private bool CanReloadEmpty(CharacterItem weapon) => weapon.IsAmmoEmpty() && CanLoad(weapon);

    /// <summary>Does nothing when the inventory lacks the amount or the weapon has left the hand.</summary>
    private void Load(CharacterItem weapon, bool isLeftHand, int amount)
    {
        if (!IsServer || GetHandItem(isLeftHand) != weapon
            || !this.DecreaseAmmos(weapon.GetWeaponItem()!.WeaponType.requireAmmoType, amount))
            return;
        this.FillEmptySlots();
        ChangeLoadedAmmo(weapon, isLeftHand, amount);
    }

    /// <summary>Skipped when the weapon has left the hand: writing it back would duplicate it.</summary>
    private void ChangeLoadedAmmo(CharacterItem weapon, bool isLeftHand, int change)
    {
        var weapons = EquipWeapons;
        if ((isLeftHand ? weapons.leftHand : weapons.rightHand) != weapon)
            return;
        weapon.ammo += (short)change;
        EquipWeapons = weapons;
    }

    private CharacterItem GetHandItem(bool isLeftHand) => isLeftHand ? EquipWeapons.leftHand : EquipWeapons.rightHand;
}
