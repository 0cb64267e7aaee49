namespace Vantrel.Game.Character;

/// <summary>
/// The save file format of a player and its records. Member names and types never change; new members are checked with
/// Has before they are read, since older files lack them. Extensions add members in the hooks "GetObjectData" (writing)
/// and "SetObjectData" (reading), which receive the record and the members.
/// </summary>
public partial class CharacterSaveForms
{
    internal static void AddTo(SaveForms forms)
    {
        forms.Add<PlayerCharacterData>("PlayerCharacterData", new CharacterSaveForms().Exchange);
        forms.Add<CharacterAttribute>("CharacterAttribute", (record, target, members) =>
        {
            target.dataId = members.Value("dataId", record.dataId);
            target.amount = members.Value("amount", record.amount);
        });
        forms.Add<CharacterBuff>("CharacterBuff", (record, target, members) =>
        {
            target.type = (BuffType)members.Value("type", (byte)record.type);
            target.dataId = members.Value("dataId", record.dataId);
            target.level = members.Value("level", record.level);
            target.buffRemainsDuration = members.Value("buffRemainsDuration", record.buffRemainsDuration);
        });
        forms.Add<CharacterHotkey>("CharacterHotkey", (record, target, members) =>
        {
            target.hotkeyId = members.Value("hotkeyId", record.hotkeyId);
            target.type = (HotkeyType)members.Value("type", (byte)record.type);
            if (members.Has("relateId"))
                target.relateId = members.Value("relateId", record.relateId);
        });
        forms.Add<CharacterItem>("CharacterItem", (item, target, members) =>
            Exchange(item, target, members, isStored: false));
        forms.Add<CharacterQuest>("CharacterQuest", (record, target, members) =>
        {
            target.dataId = members.Value("dataId", record.dataId);
            target.isComplete = members.Value("isComplete", record.isComplete);
            target.KilledMonsters = members.Value("killedMonsters", record.KilledMonsters);
            if (members.Has("completedTasks"))
                target.CompletedTasks = members.Value("completedTasks", record.CompletedTasks);
        });
        forms.Add<CharacterCurrency>("CharacterCurrency", (record, target, members) =>
        {
            target.dataId = members.Value("dataId", record.dataId);
            target.amount = members.Value("amount", record.amount);
        });
        forms.Add<CharacterSkill>("CharacterSkill", (record, target, members) =>
        {
            target.dataId = members.Value("dataId", record.dataId);
            target.level = members.Value("level", record.level);
        });
        forms.Add<CharacterSkillUsage>("CharacterSkillUsage", (record, target, members) =>
        {
            target.type = (SkillUsageType)members.Value("type", (byte)record.type);
            target.dataId = members.Value("dataId", record.dataId);
            target.coolDownRemainsDuration = members.Value("coolDownRemainsDuration", record.coolDownRemainsDuration);
        });
        forms.Add<CharacterSummon>("CharacterSummon", (record, target, members) =>
        {
            target.type = (SummonType)members.Value("type", (byte)record.type);
            target.dataId = members.Value("dataId", record.dataId);
            target.summonRemainsDuration = members.Value("summonRemainsDuration", record.summonRemainsDuration);
            // While the creature is summoned, these are its present values.
            target.level = members.Value("level", record.Level);
            target.exp = members.Value("exp", record.Exp);
            target.currentHp = members.Value("currentHp", record.CurrentHp);
            target.currentMp = members.Value("currentMp", record.CurrentMp);
        });
        forms.Add<EquipWeapons>("EquipWeapons", (record, target, members) =>
        {
            target.rightHand = members.Value("rightHand", record.rightHand);
            target.leftHand = members.Value("leftHand", record.leftHand);
        });
    }

    /// <param name="isStored">True for storage items, which have no equip slot index.</param>
    internal static void Exchange(CharacterItem item, CharacterItem target, SaveMembers members, bool isStored)
    {
        if (members.Has("id"))
            target.id = members.Value("id", item.id);
        if (members.IsReading && target.id.Length == 0)
            target.id = GenericUtils.GetUniqueId();
        target.dataId = members.Value("dataId", item.dataId);
        target.level = members.Value("level", item.level);
        target.amount = members.Value("amount", item.amount);
        if (!isStored && members.Has("equipSlotIndex"))
            target.equipSlotIndex = members.Value("equipSlotIndex", item.equipSlotIndex);
        target.durability = members.Value("durability", item.durability);
        target.exp = members.Value("exp", item.exp);
        target.lockRemainsDuration = members.Value("lockRemainsDuration", item.lockRemainsDuration);
        if (members.Has("ammo"))
            target.ammo = members.Value("ammo", item.ammo);
        if (members.Has("sockets"))
            target.Sockets = members.Value("sockets", item.Sockets);
    }

    internal void Exchange(PlayerCharacterData player, PlayerCharacterData target, SaveMembers members)
    {
        target.Id = members.Value("id", player.Id);
        target.DataId = members.Value("dataId", player.DataId);
        target.EntityId = members.Value("entityId", player.EntityId);
        if (members.Has("factionId"))
            target.FactionId = members.Value("factionId", player.FactionId);
        target.CharacterName = members.Value("characterName", player.CharacterName);
        target.Level = members.Value("level", player.Level);
        target.Exp = members.Value("exp", player.Exp);
        target.CurrentHp = members.Value("currentHp", player.CurrentHp);
        target.CurrentMp = members.Value("currentMp", player.CurrentMp);
        target.CurrentStamina = members.Value("currentStamina", player.CurrentStamina);
        target.CurrentFood = members.Value("currentFood", player.CurrentFood);
        target.CurrentWater = members.Value("currentWater", player.CurrentWater);
        ExchangeWeapons(player, target, members);
        target.Attributes = members.List("attributes", player.Attributes);
        target.Skills = members.List("skills", player.Skills);
        target.SkillUsages = members.List("skillUsages", player.SkillUsages);
        target.Buffs = members.List("buffs", player.Buffs);
        target.EquipItems = members.List("equipItems", player.EquipItems);
        target.NonEquipItems = members.List("nonEquipItems", player.NonEquipItems);
        target.Summons = members.List("summons", player.Summons);
        target.StatPoint = members.Value("statPoint", player.StatPoint);
        target.SkillPoint = members.Value("skillPoint", player.SkillPoint);
        target.Gold = members.Value("gold", player.Gold);
        if (members.Has("userGold"))
            target.UserGold = members.Value("userGold", player.UserGold);
        if (members.Has("userCash"))
            target.UserCash = members.Value("userCash", player.UserCash);
        target.CurrentMapName = members.Value("currentMapName", player.CurrentMapName);
        target.CurrentPosition = members.Value("currentPosition", player.CurrentPosition);
        if (members.Has("currentRotation"))
            target.CurrentRotation = members.Value("currentRotation", player.CurrentRotation);
        target.RespawnMapName = members.Value("respawnMapName", player.RespawnMapName);
        target.RespawnPosition = members.Value("respawnPosition", player.RespawnPosition);
        if (members.Has("mountDataId"))
            target.MountDataId = members.Value("mountDataId", player.MountDataId);
        target.LastUpdate = members.Value("lastUpdate", player.LastUpdate);
        target.Hotkeys = members.List("hotkeys", player.Hotkeys);
        target.Quests = members.List("quests", player.Quests);
        target.Currencies = members.List("currencies", player.Currencies);
        string step = members.IsReading ? "SetObjectData" : "GetObjectData";
        DevExtUtils.InvokeInstanceDevExtMethods(this, step, player, members);
    }

    /// <summary>Older files have only one weapon set; its member is still written before the list of sets.</summary>
    private static void ExchangeWeapons(PlayerCharacterData player, PlayerCharacterData target, SaveMembers members)
    {
        var weapons = members.Value("equipWeapons", player.EquipWeapons);
        byte selected = 0;
        IList<EquipWeapons> sets = [];
        if (members.Has("equipWeaponSet"))
        {
            selected = members.Value("equipWeaponSet", player.EquipWeaponSet);
            sets = members.List("selectableWeaponSets", player.SelectableWeaponSets);
        }
        (target.EquipWeaponSet, target.SelectableWeaponSets) = sets.Count > 0 ? (selected, sets) : ((byte)0, [weapons]);
    }
}
