namespace Vantrel.Game.Character;

/// <summary>
/// A player and its records in a save file. Names and kinds of members never change; new ones are asked for before they are
/// read, since older files lack them. A feature adds members of its own in the steps "GetObjectData" (writing) and
/// "SetObjectData" (reading), with the record and the members.
/// </summary>
public sealed partial class CharacterSaveForms
{
    private static readonly CharacterSaveForms Extended = new();

    internal static void AddTo(SaveForms forms)
    {
        forms.Add<PlayerCharacterData>("PlayerCharacterData", Exchange);
        forms.Add<CharacterAttribute>("CharacterAttribute", (record, members) =>
        {
            record.dataId = members.Value("dataId", record.dataId);
            record.amount = members.Value("amount", record.amount);
            return record;
        });
        forms.Add<CharacterBuff>("CharacterBuff", (record, members) =>
        {
            record.type = (BuffType)members.Value("type", (byte)record.type);
            record.dataId = members.Value("dataId", record.dataId);
            record.level = members.Value("level", record.level);
            record.buffRemainsDuration = members.Value("buffRemainsDuration", record.buffRemainsDuration);
            return record;
        });
        forms.Add<CharacterHotkey>("CharacterHotkey", (record, members) =>
        {
            record.hotkeyId = members.Value("hotkeyId", record.hotkeyId);
            record.type = (HotkeyType)members.Value("type", (byte)record.type);
            if (members.Has("relateId"))
                record.relateId = members.Value("relateId", record.relateId);
            return record;
        });
        forms.Add<CharacterItem>("CharacterItem", (item, members) => Exchange(item, members, isStored: false));
        forms.Add<CharacterQuest>("CharacterQuest", (record, members) =>
        {
            record.dataId = members.Value("dataId", record.dataId);
            record.isComplete = members.Value("isComplete", record.isComplete);
            record.KilledMonsters = members.Value("killedMonsters", record.KilledMonsters);
            if (members.Has("completedTasks"))
                record.CompletedTasks = members.Value("completedTasks", record.CompletedTasks);
            return record;
        });
        forms.Add<CharacterCurrency>("CharacterCurrency", (record, members) =>
        {
            record.dataId = members.Value("dataId", record.dataId);
            record.amount = members.Value("amount", record.amount);
            return record;
        });
        forms.Add<CharacterSkill>("CharacterSkill", (record, members) =>
        {
            record.dataId = members.Value("dataId", record.dataId);
            record.level = members.Value("level", record.level);
            return record;
        });
        forms.Add<CharacterSkillUsage>("CharacterSkillUsage", (record, members) =>
        {
            record.type = (SkillUsageType)members.Value("type", (byte)record.type);
            record.dataId = members.Value("dataId", record.dataId);
            record.coolDownRemainsDuration = members.Value("coolDownRemainsDuration", record.coolDownRemainsDuration);
            return record;
        });
        forms.Add<CharacterSummon>("CharacterSummon", (record, members) =>
        {
            record.type = (SummonType)members.Value("type", (byte)record.type);
            record.dataId = members.Value("dataId", record.dataId);
            record.summonRemainsDuration = members.Value("summonRemainsDuration", record.summonRemainsDuration);
            // Written are the living creature's values, which must not flow back into the live record.
            var state = (
                members.Value("level", record.Level),
                members.Value("exp", record.Exp),
                members.Value("currentHp", record.CurrentHp),
                members.Value("currentMp", record.CurrentMp));
            if (members.IsReading)
                (record.level, record.exp, record.currentHp, record.currentMp) = state;
            return record;
        });
        forms.Add<EquipWeapons>("EquipWeapons", (record, members) =>
        {
            record.rightHand = members.Value("rightHand", record.rightHand);
            record.leftHand = members.Value("leftHand", record.leftHand);
            return record;
        });
    }

    /// <param name="isStored">In a storage nothing is worn.</param>
    internal static CharacterItem Exchange(CharacterItem item, SaveMembers members, bool isStored)
    {
        if (members.Has("id"))
            item.id = members.Value("id", item.id);
        if (members.IsReading && item.id.Length == 0)
            item.id = GenericUtils.GetUniqueId();
        item.dataId = members.Value("dataId", item.dataId);
        item.level = members.Value("level", item.level);
        item.amount = members.Value("amount", item.amount);
        if (!isStored && members.Has("equipSlotIndex"))
            item.equipSlotIndex = members.Value("equipSlotIndex", item.equipSlotIndex);
        item.durability = members.Value("durability", item.durability);
        item.exp = members.Value("exp", item.exp);
        item.lockRemainsDuration = members.Value("lockRemainsDuration", item.lockRemainsDuration);
        if (members.Has("ammo"))
            item.ammo = members.Value("ammo", item.ammo);
        if (members.Has("sockets"))
            item.Sockets = members.Value("sockets", item.Sockets);
        return item;
    }

    private static PlayerCharacterData Exchange(PlayerCharacterData player, SaveMembers members)
    {
        player.Id = members.Value("id", player.Id);
        player.DataId = members.Value("dataId", player.DataId);
        player.EntityId = members.Value("entityId", player.EntityId);
        if (members.Has("factionId"))
            player.FactionId = members.Value("factionId", player.FactionId);
        player.CharacterName = members.Value("characterName", player.CharacterName);
        player.Level = members.Value("level", player.Level);
        player.Exp = members.Value("exp", player.Exp);
        player.CurrentHp = members.Value("currentHp", player.CurrentHp);
        player.CurrentMp = members.Value("currentMp", player.CurrentMp);
        player.CurrentStamina = members.Value("currentStamina", player.CurrentStamina);
        player.CurrentFood = members.Value("currentFood", player.CurrentFood);
        player.CurrentWater = members.Value("currentWater", player.CurrentWater);
        ExchangeWeapons(player, members);
        player.Attributes = members.List("attributes", player.Attributes);
        player.Skills = members.List("skills", player.Skills);
        player.SkillUsages = members.List("skillUsages", player.SkillUsages);
        player.Buffs = members.List("buffs", player.Buffs);
        player.EquipItems = members.List("equipItems", player.EquipItems);
        player.NonEquipItems = members.List("nonEquipItems", player.NonEquipItems);
        player.Summons = members.List("summons", player.Summons);
        player.StatPoint = members.Value("statPoint", player.StatPoint);
        player.SkillPoint = members.Value("skillPoint", player.SkillPoint);
        player.Gold = members.Value("gold", player.Gold);
        if (members.Has("userGold"))
            player.UserGold = members.Value("userGold", player.UserGold);
        if (members.Has("userCash"))
            player.UserCash = members.Value("userCash", player.UserCash);
        player.CurrentMapName = members.Value("currentMapName", player.CurrentMapName);
        player.CurrentPosition = members.Value("currentPosition", player.CurrentPosition);
        if (members.Has("currentRotation"))
            player.CurrentRotation = members.Value("currentRotation", player.CurrentRotation);
        player.RespawnMapName = members.Value("respawnMapName", player.RespawnMapName);
        player.RespawnPosition = members.Value("respawnPosition", player.RespawnPosition);
        if (members.Has("mountDataId"))
            player.MountDataId = members.Value("mountDataId", player.MountDataId);
        player.LastUpdate = members.Value("lastUpdate", player.LastUpdate);
        player.Hotkeys = members.List("hotkeys", player.Hotkeys);
        player.Quests = members.List("quests", player.Quests);
        player.Currencies = members.List("currencies", player.Currencies);
        DevExtUtils.InvokeInstanceDevExtMethods(Extended, members.IsReading ? "SetObjectData" : "GetObjectData", player, members);
        return player;
    }

    /// <summary>Older files know one weapon set only, which still stands before the others.</summary>
    private static void ExchangeWeapons(PlayerCharacterData player, SaveMembers members)
    {
        var weapons = members.Value("equipWeapons", player.EquipWeapons);
        byte selected = 0;
        IList<EquipWeapons> sets = [];
        if (members.Has("equipWeaponSet"))
        {
            selected = members.Value("equipWeaponSet", player.EquipWeaponSet);
            sets = members.List("selectableWeaponSets", player.SelectableWeaponSets);
        }
        (player.EquipWeaponSet, player.SelectableWeaponSets) = sets.Count > 0 ? (selected, sets) : ((byte)0, [weapons]);
    }
}
