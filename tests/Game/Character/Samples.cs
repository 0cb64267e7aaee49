namespace Vantrel.Game.Tests.Character;

/// <summary>Records with a distinct value in each field, so that swapped fields show.</summary>
internal static class Samples
{
    public static CharacterItem Item(int dataId) => new()
    {
        id = "ab",
        dataId = dataId,
        level = 2,
        amount = 3,
        equipSlotIndex = 1,
        lockRemainsDuration = 1.5f,
        durability = 0.5f,
        exp = 9,
        ammo = 7,
        Sockets = { 11, 0 },
    };

    public static PlayerCharacterData Player() => new()
    {
        Id = "i",
        DataId = 1,
        EntityId = 2,
        UserId = "u",
        FactionId = 3,
        CharacterName = "n",
        Level = 4,
        Exp = 5,
        CurrentHp = 6,
        CurrentMp = 7,
        CurrentStamina = 8,
        CurrentFood = 9,
        CurrentWater = 10,
        StatPoint = 11,
        SkillPoint = 12,
        Gold = 13,
        UserGold = 14,
        UserCash = 15,
        PartyId = 16,
        GuildId = 17,
        GuildRole = 18,
        SharedGuildExp = 19,
        CurrentMapName = "m",
        CurrentPosition = Vector3.UnitX,
        CurrentRotation = Vector3.UnitY,
        RespawnMapName = "r",
        RespawnPosition = Vector3.UnitZ,
        MountDataId = 20,
        LastUpdate = 21,
        Attributes = { CharacterAttribute.Create(1, 2), CharacterAttribute.Create(3, 4) },
        Buffs = { new() { type = BuffType.PotionBuff, dataId = 1, level = 2, buffRemainsDuration = 1.5f } },
        Skills = { CharacterSkill.Create(1, 2) },
        SkillUsages = { new() { type = SkillUsageType.GuildSkill, dataId = 1, coolDownRemainsDuration = 1.5f } },
        Summons = { new() },
        EquipItems = { Item(5) },
        NonEquipItems = { new() { id = "e" }, Item(5) },
        Hotkeys = { new() { hotkeyId = "q", type = HotkeyType.Skill, relateId = "k" } },
        Quests = { new() { dataId = 1, isComplete = true, KilledMonsters = { [2] = 3, [4] = 5 }, CompletedTasks = { 6 } } },
        Currencies = { CharacterCurrency.Create(1, 2) },
        EquipWeaponSet = 1,
        SelectableWeaponSets =
        {
            new() { rightHand = Item(5), leftHand = Item(5) },
            new() { rightHand = Item(5), leftHand = Item(5) },
        },
    };
}
