namespace Vantrel.Game.Core;

/// <summary>What an item is, what it gives at its level, and who may use it.</summary>
public static class ItemExtension
{
    public static bool IsJunk(this IItem? item) => item?.ItemType == ItemType.Junk;

    public static bool IsArmor(this IItem? item) => item?.ItemType == ItemType.Armor;

    public static bool IsWeapon(this IItem? item) => item?.ItemType == ItemType.Weapon;

    public static bool IsShield(this IItem? item) => item?.ItemType == ItemType.Shield;

    public static bool IsPotion(this IItem? item) => item?.ItemType == ItemType.Potion;

    public static bool IsAmmo(this IItem? item) => item?.ItemType == ItemType.Ammo;

    public static bool IsBuilding(this IItem? item) => item?.ItemType == ItemType.Building;

    public static bool IsPet(this IItem? item) => item?.ItemType == ItemType.Pet;

    public static bool IsSocketEnhancer(this IItem? item) => item?.ItemType == ItemType.SocketEnhancer;

    public static bool IsMount(this IItem? item) => item?.ItemType == ItemType.Mount;

    public static bool IsSkill(this IItem? item) => item?.ItemType == ItemType.Skill;

    public static bool IsDefendEquipment(this IItem? item) => item?.ItemType is ItemType.Armor or ItemType.Shield;

    public static bool IsEquipment(this IItem? item) => item.IsDefendEquipment() || item.IsWeapon();

    public static bool IsUsable(this IItem? item) =>
        item?.ItemType is ItemType.Potion or ItemType.Building or ItemType.Pet or ItemType.Mount or ItemType.Skill;

    /// <summary>Gives OneHand for items that aren't weapons.</summary>
    public static bool TryGetWeaponItemEquipType(this IWeaponItem? item, out WeaponItemEquipType equipType)
    {
        equipType = item.IsWeapon() ? item!.EquipType : WeaponItemEquipType.OneHand;
        return item.IsWeapon();
    }

    public static CharacterStats GetIncreaseStats(this IEquipmentItem? item, short level) =>
        item.IsEquipment() ? item!.IncreaseStats.GetCharacterStats(level) : default;

    public static CharacterStats GetIncreaseStatsRate(this IEquipmentItem? item, short level) =>
        item.IsEquipment() ? item!.IncreaseStatsRate.GetCharacterStats(level) : default;

    public static Dictionary<Attribute, float> GetIncreaseAttributes(this IEquipmentItem? item, short level) =>
        GameDataHelpers.CombineAttributes(item.IsEquipment() ? item!.IncreaseAttributes : null, null, level, 1);

    public static Dictionary<Attribute, float> GetIncreaseAttributesRate(this IEquipmentItem? item, short level) =>
        GameDataHelpers.CombineAttributes(item.IsEquipment() ? item!.IncreaseAttributesRate : null, null, level, 1);

    public static Dictionary<DamageElement, float> GetIncreaseResistances(this IEquipmentItem? item, short level) =>
        GameDataHelpers.CombineResistances(item.IsEquipment() ? item!.IncreaseResistances : null, null, level, 1);

    public static Dictionary<DamageElement, float> GetIncreaseArmors(this IEquipmentItem? item, short level) =>
        GameDataHelpers.CombineArmors(item.IsEquipment() ? item!.IncreaseArmors : null, null, level, 1);

    public static Dictionary<DamageElement, MinMaxFloat> GetIncreaseDamages(this IEquipmentItem? item, short level) =>
        GameDataHelpers.CombineDamages(item.IsEquipment() ? item!.IncreaseDamages : null, null, level, 1);

    public static Dictionary<BaseSkill, short> GetIncreaseSkills(this IEquipmentItem? item) =>
        GameDataHelpers.CombineSkills(item.IsEquipment() ? item!.IncreaseSkillLevels : null, null);

    public static Dictionary<DamageElement, MinMaxFloat> GetIncreaseDamages(this IAmmoItem? item, short level) =>
        GameDataHelpers.CombineDamages(item.IsAmmo() ? item!.IncreaseDamages : null, null, level, 1);

    /// <param name="rate">The multiplier from the item's durability.</param>
    public static (DamageElement? Element, float Amount) GetArmorAmount(
        this IDefendEquipmentItem? item, short level, float rate) =>
        item.IsDefendEquipment() ? GameDataHelpers.MakeArmor(item!.ArmorAmount, level, rate) : default;

    /// <summary>What the character's attributes add to a weapon's damage.</summary>
    public static float GetEffectivenessDamage(this IWeaponItem? item, ICharacterData? character) =>
        item.IsWeapon()
            ? GameDataHelpers.GetEffectivenessDamage(item!.WeaponType.CacheEffectivenessAttributes, character)
            : 0;

    /// <param name="statsRate">The multiplier from the item's durability.</param>
    public static (DamageElement? Element, MinMaxFloat Amount) GetDamageAmount(
        this IWeaponItem? item, short itemLevel, float statsRate, ICharacterData? character) =>
        item.IsWeapon()
            ? GameDataHelpers.MakeDamage(item!.DamageAmount, itemLevel, statsRate, item.GetEffectivenessDamage(character))
            : default;

    /// <summary>Attributes from other equipment count towards the requirement, those from buffs don't.</summary>
    public static bool CanEquip(
        this IEquipmentItem? item, ICharacterData? character, out GameMessage.Type gameMessageType)
    {
        gameMessageType = GameMessage.Type.None;
        if (!item.IsEquipment() || character == null)
            return false;
        var requirement = item!.Requirement;
        var attributes = character.GetAttributes(true, false, null);
        if (item.RequireAttributeAmounts.Any(required => attributes.GetValueOrDefault(required.Key) < required.Value))
            gameMessageType = GameMessage.Type.NotEnoughAttributeAmounts;
        else if (requirement.character != null && requirement.character != character.GetDatabase())
            gameMessageType = GameMessage.Type.NotMatchCharacterClass;
        else if (character.Level < requirement.level)
            gameMessageType = GameMessage.Type.NotEnoughLevel;
        return gameMessageType == GameMessage.Type.None;
    }

    /// <summary>Whether there is ammunition for it, if it needs any.</summary>
    public static bool CanAttack(this IWeaponItem? item, ICharacterData? character) =>
        item.IsWeapon() && character != null
        && (item!.WeaponType.requireAmmoType is not { } ammoType || character.IndexOfAmmoItem(ammoType) >= 0);
}
