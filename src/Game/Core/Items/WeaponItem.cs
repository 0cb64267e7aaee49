namespace Vantrel.Game.Core;

public class WeaponItem : BaseEquipmentItem, IWeaponItem
{
    public WeaponType? weaponType;

    /// <summary>What it looks like in the left hand.</summary>
    public List<EquipmentModel> offHandEquipmentModels = [];
    public DamageIncremental damageAmount;

    /// <summary>Damage to harvestables, such as trees and ore.</summary>
    public IncrementalMinMaxFloat harvestDamageAmount;

    /// <summary>At 0 the attacker stands still.</summary>
    public float moveSpeedRateWhileAttacking;

    /// <summary>Shots between two reloads. 0: each comes straight from the bag.</summary>
    public short ammoCapacity;
    public BaseWeaponAbility? weaponAbility;
    public CrosshairSetting crosshairSetting;
    public FireType fireType;

    /// <summary>Degrees by which a shot may go astray, sideways and up or down.</summary>
    public Vector2 fireStagger;

    /// <summary>Extra shots fired together with the first.</summary>
    public byte fireSpread;

    public override ItemType ItemType => ItemType.Weapon;

    public override string TypeTitle => WeaponType.Title;

    public virtual WeaponType WeaponType => weaponType ?? GameInstance.Singleton.DefaultWeaponType;

    public virtual WeaponItemEquipType EquipType => WeaponType.equipType;

    public virtual List<EquipmentModel> OffHandEquipmentModels => offHandEquipmentModels;

    public virtual DamageIncremental DamageAmount => damageAmount;

    public virtual IncrementalMinMaxFloat HarvestDamageAmount => harvestDamageAmount;

    public virtual float MoveSpeedRateWhileAttacking => moveSpeedRateWhileAttacking;

    public virtual short AmmoCapacity => ammoCapacity;

    public virtual BaseWeaponAbility? WeaponAbility => weaponAbility;

    public virtual CrosshairSetting CrosshairSetting => crosshairSetting;

    public virtual FireType FireType => fireType;

    public virtual Vector2 FireStagger => fireStagger;

    public virtual byte FireSpread => fireSpread;

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddWeaponTypes([weaponType]);
        GameInstance.AddDamageElements([DamageAmount]);
        GameInstance.AddPoolingWeaponLaunchEffects(OffHandEquipmentModels);
    }
}

/// <summary>How wide the shooter's crosshair is, and how it opens and closes.</summary>
public struct CrosshairSetting
{
    public bool hidden;
    public float expandPerFrameWhileMoving;
    public float expandPerFrameWhileAttacking;
    public float shrinkPerFrame;
    public float minSpread;
    public float maxSpread;
    public float recoil;
}

public enum FireType
{
    SingleFire = 0,

    /// <summary>Goes on as long as the button is held.</summary>
    Automatic = 1,
}
