namespace Vantrel.Game.Character;

/// <summary>Operations on a whole player character, whether a record or an entity.</summary>
public static partial class PlayerCharacterDataExtension
{
    private static readonly Type ClassType = typeof(PlayerCharacterDataExtension);

    public static int IndexOfHotkey(this IPlayerCharacterData character, string hotkeyId) =>
        string.IsNullOrEmpty(hotkeyId) ? -1 : CharacterDataExtension.IndexOf(
            character.Hotkeys, hotkeyId, static (hotkey, hotkeyId) => hotkey.hotkeyId == hotkeyId);

    public static int IndexOfQuest(this IPlayerCharacterData character, int dataId) =>
        CharacterDataExtension.IndexOf(character.Quests, dataId, static (quest, dataId) => quest.dataId == dataId);

    public static int IndexOfCurrency(this IPlayerCharacterData character, int dataId) =>
        CharacterDataExtension.IndexOf(character.Currencies, dataId, static (currency, dataId) => currency.dataId == dataId);

    /// <summary>Copies every field. The records in the lists are shared, not copied.</summary>
    public static T CloneTo<T>(this IPlayerCharacterData from, T to) where T : IPlayerCharacterData
    {
        to.Id = from.Id;
        to.DataId = from.DataId;
        to.EntityId = from.EntityId;
        to.UserId = from.UserId;
        to.FactionId = from.FactionId;
        to.CharacterName = from.CharacterName;
        to.Level = from.Level;
        to.Exp = from.Exp;
        to.CurrentHp = from.CurrentHp;
        to.CurrentMp = from.CurrentMp;
        to.CurrentStamina = from.CurrentStamina;
        to.CurrentFood = from.CurrentFood;
        to.CurrentWater = from.CurrentWater;
        to.StatPoint = from.StatPoint;
        to.SkillPoint = from.SkillPoint;
        to.Gold = from.Gold;
        to.UserGold = from.UserGold;
        to.UserCash = from.UserCash;
        to.PartyId = from.PartyId;
        to.GuildId = from.GuildId;
        to.GuildRole = from.GuildRole;
        to.SharedGuildExp = from.SharedGuildExp;
        to.EquipWeaponSet = from.EquipWeaponSet;
        to.CurrentMapName = from.CurrentMapName;
        to.CurrentPosition = from.CurrentPosition;
        to.CurrentRotation = from.CurrentRotation;
        to.RespawnMapName = from.RespawnMapName;
        to.RespawnPosition = from.RespawnPosition;
        to.MountDataId = from.MountDataId;
        to.LastUpdate = from.LastUpdate;
        to.SelectableWeaponSets = from.SelectableWeaponSets;
        to.Attributes = from.Attributes;
        to.Buffs = from.Buffs;
        to.Hotkeys = from.Hotkeys;
        to.Quests = from.Quests;
        to.Currencies = from.Currencies;
        to.EquipItems = from.EquipItems;
        to.NonEquipItems = from.NonEquipItems;
        to.Skills = from.Skills;
        to.SkillUsages = from.SkillUsages;
        to.Summons = from.Summons;
        DevExtUtils.InvokeStaticDevExtMethods(ClassType, "CloneTo", from, to);
        return to;
    }
}
