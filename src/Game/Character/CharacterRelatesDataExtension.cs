using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;

namespace Vantrel.Game.Character;

/// <summary>
/// Two kinds of emptiness. A record is empty when it is null or the shared Empty instance, regardless of its fields. An
/// item slot is also empty when its item is unknown or its amount is 0 or less.
/// </summary>
public static class CharacterRelatesDataExtension
{
    public static bool IsEmpty([NotNullWhen(false)] this CharacterAttribute? record) =>
        record == null || record == CharacterAttribute.Empty;

    public static bool IsEmpty([NotNullWhen(false)] this CharacterBuff? record) =>
        record == null || record == CharacterBuff.Empty;

    public static bool IsEmpty([NotNullWhen(false)] this CharacterHotkey? record) =>
        record == null || record == CharacterHotkey.Empty;

    public static bool IsEmpty([NotNullWhen(false)] this CharacterItem? record) =>
        record == null || record == CharacterItem.Empty;

    public static bool IsEmpty([NotNullWhen(false)] this CharacterQuest? record) =>
        record == null || record == CharacterQuest.Empty;

    public static bool IsEmpty([NotNullWhen(false)] this CharacterSkill? record) =>
        record == null || record == CharacterSkill.Empty;

    public static bool IsEmpty([NotNullWhen(false)] this CharacterSkillUsage? record) =>
        record == null || record == CharacterSkillUsage.Empty;

    public static bool IsEmpty([NotNullWhen(false)] this CharacterSummon? record) =>
        record == null || record == CharacterSummon.Empty;

    /// <summary>All stats are 0.</summary>
    public static bool IsEmpty(this in CharacterStats stats) =>
        !MemoryMarshal.Cast<CharacterStats, float>(new ReadOnlySpan<CharacterStats>(in stats)).ContainsAnyExcept(0);

    public static bool NotEmptySlot([NotNullWhen(true)] this CharacterItem? item) => !item.IsEmptySlot();

    public static bool IsEmptySlot([NotNullWhen(false)] this CharacterItem? item) =>
        item.IsEmpty() || item.amount <= 0 || item.GetItem() == null;

    public static bool IsEmptyRightHandSlot([NotNullWhen(false)] this EquipWeapons? weapons) =>
        weapons == null || weapons.rightHand.IsEmptySlot();

    public static bool IsEmptyLeftHandSlot([NotNullWhen(false)] this EquipWeapons? weapons) =>
        weapons == null || weapons.leftHand.IsEmptySlot();

    public static bool NotEmptyRightHandSlot([NotNullWhen(true)] this EquipWeapons? weapons) =>
        !weapons.IsEmptyRightHandSlot();

    public static bool NotEmptyLeftHandSlot([NotNullWhen(true)] this EquipWeapons? weapons) =>
        !weapons.IsEmptyLeftHandSlot();

    public static IWeaponItem? GetRightHandWeaponItem(this EquipWeapons? weapons) =>
        weapons.NotEmptyRightHandSlot() ? weapons.rightHand.GetWeaponItem() : null;

    public static IWeaponItem? GetLeftHandWeaponItem(this EquipWeapons? weapons) =>
        weapons.NotEmptyLeftHandSlot() ? weapons.leftHand.GetWeaponItem() : null;

    public static IEquipmentItem? GetRightHandEquipmentItem(this EquipWeapons? weapons) =>
        weapons.NotEmptyRightHandSlot() ? weapons.rightHand.GetEquipmentItem() : null;

    public static IEquipmentItem? GetLeftHandEquipmentItem(this EquipWeapons? weapons) =>
        weapons.NotEmptyLeftHandSlot() ? weapons.leftHand.GetEquipmentItem() : null;

    public static IShieldItem? GetLeftHandShieldItem(this EquipWeapons? weapons) =>
        weapons.NotEmptyLeftHandSlot() ? weapons.leftHand.GetShieldItem() : null;
}
