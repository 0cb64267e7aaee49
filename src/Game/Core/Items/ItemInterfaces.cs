namespace Vantrel.Game.Core;

// All code reads items through these interfaces, so that the specific item classes and the all-in-one Item behave alike.
// Item implements every interface: test an item's kind with ItemExtension, never by a type check.

public interface IItem
{
    int DataId { get; }

    ItemType ItemType { get; }

    /// <summary>What it looks like on the ground.</summary>
    SceneObject? DropModel { get; }

    /// <summary>Gold that a shop pays for one.</summary>
    int SellPrice { get; }

    float Weight { get; }

    short MaxStack { get; }

    ItemRefine? ItemRefine { get; }

    int MaxLevel { get; }

    float LockDuration { get; }

    int DismantleReturnGold { get; }

    List<ItemAmount> DismantleReturnItems { get; }
}

public interface IEquipmentItem : IItem
{
    EquipmentRequirement Requirement { get; }

    Dictionary<Attribute, float> RequireAttributeAmounts { get; }

    EquipmentSet? EquipmentSet { get; }

    /// <summary>0 or less: it never wears out.</summary>
    float MaxDurability { get; }

    bool DestroyIfBroken { get; }

    byte MaxSocket { get; }

    List<EquipmentModel> EquipmentModels { get; }

    CharacterStatsIncremental IncreaseStats { get; }

    CharacterStatsIncremental IncreaseStatsRate { get; }

    List<AttributeIncremental> IncreaseAttributes { get; }

    List<AttributeIncremental> IncreaseAttributesRate { get; }

    List<ResistanceIncremental> IncreaseResistances { get; }

    List<ArmorIncremental> IncreaseArmors { get; }

    List<DamageIncremental> IncreaseDamages { get; }

    List<SkillLevel> IncreaseSkillLevels { get; }
}

public interface IDefendEquipmentItem : IEquipmentItem
{
    ArmorIncremental ArmorAmount { get; }
}

public interface IArmorItem : IDefendEquipmentItem
{
    ArmorType ArmorType { get; }

    /// <summary>Where it is worn: equipment slots know it by this text.</summary>
    string EquipPosition { get; }
}

public interface IShieldItem : IDefendEquipmentItem;

public interface IWeaponItem : IEquipmentItem
{
    WeaponType WeaponType { get; }

    WeaponItemEquipType EquipType { get; }

    List<EquipmentModel> OffHandEquipmentModels { get; }

    DamageIncremental DamageAmount { get; }

    IncrementalMinMaxFloat HarvestDamageAmount { get; }

    float MoveSpeedRateWhileAttacking { get; }

    short AmmoCapacity { get; }

    BaseWeaponAbility? WeaponAbility { get; }

    CrosshairSetting CrosshairSetting { get; }

    FireType FireType { get; }

    Vector2 FireStagger { get; }

    byte FireSpread { get; }
}

public interface IAmmoItem : IItem
{
    AmmoType? AmmoType { get; }

    List<DamageIncremental> IncreaseDamages { get; }
}

public interface IUsableItem : IItem, ICustomAimController
{
    /// <summary>On the server.</summary>
    /// <param name="itemIndex">The item's index in the character's inventory.</param>
    void UseItem(BaseCharacterEntity characterEntity, short itemIndex, CharacterItem characterItem);
}

public interface IPotionItem : IUsableItem
{
    Buff Buff { get; }
}

public interface IBuildingItem : IUsableItem
{
    BuildingEntity? BuildingEntity { get; }
}

public interface IPetItem : IUsableItem
{
    BaseMonsterCharacterEntity? PetEntity { get; }
}

public interface IMountItem : IUsableItem
{
    VehicleEntity? MountEntity { get; }
}

public interface ISkillItem : IUsableItem
{
    BaseSkill? UsingSkill { get; }

    short UsingSkillLevel { get; }
}

public interface ISocketEnhancerItem : IItem
{
    EquipmentBonus SocketEnhanceEffect { get; }
}

public enum ItemType : byte
{
    Junk = 0,
    Armor = 1,
    Weapon = 2,
    Shield = 3,
    Potion = 4,
    Ammo = 5,
    Building = 6,
    Pet = 7,
    SocketEnhancer = 8,
    Mount = 9,
    Skill = 10,
}
