using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Character;

// Finding a character's records. Indexes are −1 where nothing is found.
public static partial class CharacterDataExtension
{
    public static int IndexOfAttribute(this ICharacterData character, int dataId) =>
        IndexOf(character.Attributes, dataId, static (attribute, dataId) => attribute.dataId == dataId);

    public static int IndexOfSkill(this ICharacterData character, int dataId) =>
        IndexOf(character.Skills, dataId, static (skill, dataId) => skill.dataId == dataId);

    public static int IndexOfSkillUsage(this ICharacterData character, int dataId, SkillUsageType type) =>
        IndexOf(character.SkillUsages, (dataId, type), static (usage, key) => (usage.dataId, usage.type) == key);

    public static int IndexOfBuff(this ICharacterData character, int dataId, BuffType type) =>
        IndexOf(character.Buffs, (dataId, type), static (buff, key) => (buff.dataId, buff.type) == key);

    public static int IndexOfSummon(this ICharacterData character, uint objectId) =>
        IndexOf(character.Summons, objectId, static (summon, objectId) => summon.objectId == objectId);

    public static int IndexOfSummon(this ICharacterData character, SummonType type) =>
        IndexOf(character.Summons, type, static (summon, type) => summon.type == type);

    public static int IndexOfSummon(this ICharacterData character, int dataId, SummonType type) =>
        IndexOf(character.Summons, (dataId, type), static (summon, key) => (summon.dataId, summon.type) == key);

    public static int IndexOfEquipItem(this ICharacterData character, int dataId) => IndexOf(character.EquipItems, dataId);

    public static int IndexOfEquipItem(this ICharacterData character, string id) => IndexOf(character.EquipItems, id);

    /// <summary>The item equipped at one position and slot, such as the second ring.</summary>
    public static int IndexOfEquipItemByEquipPosition(
        this ICharacterData character, string? equipPosition, byte equipSlotIndex) =>
        string.IsNullOrEmpty(equipPosition) ? -1 : IndexOf(character.EquipItems, (equipPosition, equipSlotIndex),
            static (item, place) => (item.GetArmorItem()?.EquipPosition, item.equipSlotIndex) == place);

    public static int IndexOfNonEquipItem(this ICharacterData character, int dataId) =>
        IndexOf(character.NonEquipItems, dataId);

    public static int IndexOfNonEquipItem(this ICharacterData character, string id) => IndexOf(character.NonEquipItems, id);

    public static int IndexOfEmptyNonEquipItemSlot(this ICharacterData character) =>
        character.NonEquipItems.IndexOfEmptyItemSlot();

    public static int IndexOfEmptyItemSlot(this IList<CharacterItem> itemList) =>
        IndexOf(itemList, true, static (item, isEmpty) => item.HoldsAnything() != isEmpty);

    public static int IndexOfAmmoItem(this ICharacterData character, AmmoType? ammoType) =>
        IndexOf(character.NonEquipItems, ammoType, static (item, ammoType) => item.IsAmmoOf(ammoType));

    public static bool HasOneInNonEquipItems(this ICharacterData? character, int dataId) =>
        character != null && IndexOf(character.NonEquipItems, dataId,
            static (item, dataId) => item.dataId == dataId && item.amount > 0) >= 0;

    public static int CountNonEquipItems(this ICharacterData? character, int dataId)
    {
        int count = 0;
        foreach (var item in character?.NonEquipItems ?? [])
            count += item.dataId == dataId ? item.amount : 0;
        return count;
    }

    public static int CountAmmos(this ICharacterData? character, AmmoType? ammoType)
    {
        int count = 0;
        foreach (var item in character?.NonEquipItems ?? [])
            count += item.IsAmmoOf(ammoType) ? item.amount : 0;
        return count;
    }

    public static float GetTotalItemWeight(this IList<CharacterItem> itemList)
    {
        float weight = 0;
        for (int i = 0; i < itemList.Count; i++)
            weight += itemList[i].IsEmptySlot() ? 0 : itemList[i].GetItem()!.Weight * itemList[i].amount;
        return weight;
    }

    public static short GetTotalItemSlot(this IList<CharacterItem> itemList)
    {
        short count = 0;
        for (int i = 0; i < itemList.Count; i++)
            count += itemList[i].HoldsAnything() ? (short)1 : (short)0;
        return count;
    }

    public static bool FindItemById(this ICharacterData character, string id) =>
        character.FindItemById(id, out _, out _, out _, out _);

    /// <summary>Searches the hands of all weapon sets, then the inventory, then the equipped armour.</summary>
    /// <param name="itemIndex">The index in its list; −1 for a hand.</param>
    /// <param name="equipWeaponSet">The hand's weapon set.</param>
    public static bool FindItemById(
        this ICharacterData character,
        string id,
        out InventoryType inventoryType,
        out int itemIndex,
        out byte equipWeaponSet,
        out CharacterItem characterItem)
    {
        (inventoryType, itemIndex, equipWeaponSet, characterItem) =
            (InventoryType.NonEquipItems, -1, 0, CharacterItem.Empty);
        if (string.IsNullOrEmpty(id))
            return false;
        for (int i = 0; i < character.SelectableWeaponSets.Count; i++)
        {
            var weapons = character.SelectableWeaponSets[i];
            if (weapons.rightHand.id != id && weapons.leftHand.id != id)
                continue;
            equipWeaponSet = (byte)i;
            (inventoryType, characterItem) = weapons.rightHand.id == id
                ? (InventoryType.EquipWeaponRight, weapons.rightHand)
                : (InventoryType.EquipWeaponLeft, weapons.leftHand);
            return true;
        }
        itemIndex = character.IndexOfNonEquipItem(id);
        if (itemIndex >= 0)
        {
            characterItem = character.NonEquipItems[itemIndex];
            return true;
        }
        itemIndex = character.IndexOfEquipItem(id);
        if (itemIndex < 0)
            return false;
        (inventoryType, characterItem) = (InventoryType.EquipItems, character.EquipItems[itemIndex]);
        return true;
    }

    /// <summary>True for an item in a hand of any weapon set, or equipped as armour.</summary>
    public static bool IsEquipped(
        this ICharacterData character,
        string id,
        out InventoryType inventoryType,
        out int itemIndex,
        out byte equipWeaponSet,
        out CharacterItem characterItem) =>
        character.FindItemById(id, out inventoryType, out itemIndex, out equipWeaponSet, out characterItem)
        && inventoryType != InventoryType.NonEquipItems;

    internal static int IndexOf<T, TKey>(IList<T> records, TKey key, Func<T, TKey, bool> matches)
    {
        for (int i = 0; i < records.Count; i++)
        {
            if (matches(records[i], key))
                return i;
        }
        return -1;
    }

    private static int IndexOf(IList<CharacterItem> items, int dataId) =>
        IndexOf(items, dataId, static (item, dataId) => item.dataId == dataId);

    /// <summary>An empty id matches no item.</summary>
    private static int IndexOf(IList<CharacterItem> items, string id) =>
        string.IsNullOrEmpty(id) ? -1 : IndexOf(items, id, static (item, id) => item.id == id);

    private static bool IsAmmoOf(this CharacterItem item, [NotNullWhen(true)] AmmoType? ammoType) =>
        ammoType != null && item.GetAmmoItem()?.AmmoType == ammoType;
}
