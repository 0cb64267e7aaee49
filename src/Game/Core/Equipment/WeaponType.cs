namespace Vantrel.Game.Core;

/// <summary>How weapons of a kind are held, and how they hit.</summary>
public class WeaponType : BaseGameData
{
    public WeaponItemEquipType equipType;
    public DamageInfo damageInfo = new();

    /// <summary>Damage that each point of an attribute adds.</summary>
    public List<DamageEffectivenessAttribute> effectivenessAttributes = [];

    /// <summary>None: the weapon needs no ammunition.</summary>
    public AmmoType? requireAmmoType;

    public Dictionary<Attribute, float> CacheEffectivenessAttributes => field ??=
        GameDataHelpers.CombineDamageEffectivenessAttributes(effectivenessAttributes, null);

    /// <summary>The fallback for weapons without a type; its range is 0.</summary>
    public static WeaponType GenerateDefaultWeaponType() =>
        new() { Name = GameDataConst.UNKNOW_WEAPON_TYPE_ID, title = GameDataConst.UNKNOW_WEAPON_TYPE_TITLE };
}

public enum WeaponItemEquipType : byte
{
    OneHand = 0,

    /// <summary>Fits the left hand too, beside another one.</summary>
    OneHandCanDual = 1,
    TwoHand = 2,
}

/// <summary>Weapons and ammunition that go together name the same one.</summary>
public class AmmoType : BaseGameData;
