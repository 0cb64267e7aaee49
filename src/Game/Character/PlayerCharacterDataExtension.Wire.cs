namespace Vantrel.Game.Character;

// The wire format of a whole player record, as a client sends it on joining. List counts take one byte, or two for the
// lists that can be long.
public static partial class PlayerCharacterDataExtension
{
    public static void SerializeCharacterData(this IPlayerCharacterData character, ByteWriter writer)
    {
        writer.Text(character.Id);
        writer.PackedInt(character.DataId);
        writer.PackedInt(character.EntityId);
        writer.Text(character.UserId);
        writer.PackedInt(character.FactionId);
        writer.Text(character.CharacterName);
        writer.PackedInt(character.Level);
        writer.PackedInt(character.Exp);
        writer.PackedInt(character.CurrentHp);
        writer.PackedInt(character.CurrentMp);
        writer.PackedInt(character.CurrentStamina);
        writer.PackedInt(character.CurrentFood);
        writer.PackedInt(character.CurrentWater);
        writer.PackedInt(character.StatPoint);
        writer.PackedInt(character.SkillPoint);
        writer.PackedInt(character.Gold);
        writer.PackedInt(character.UserGold);
        writer.PackedInt(character.UserCash);
        writer.PackedInt(character.PartyId);
        writer.PackedInt(character.GuildId);
        writer.Byte(character.GuildRole);
        writer.PackedInt(character.SharedGuildExp);
        writer.Text(character.CurrentMapName);
        writer.Vector3(character.CurrentPosition);
        writer.Vector3(character.CurrentRotation);
        writer.Text(character.RespawnMapName);
        writer.Vector3(character.RespawnPosition);
        writer.PackedInt(character.MountDataId);
        writer.PackedInt(character.LastUpdate);
        writer.SmallList(character.Attributes);
        writer.SmallList(character.Buffs);
        writer.MediumList(character.Skills);
        writer.SmallList(character.SkillUsages);
        writer.SmallList(character.Summons);
        writer.SmallList(character.EquipItems);
        writer.Bag(character.NonEquipItems);
        writer.SmallList(character.Hotkeys);
        writer.MediumList(character.Quests);
        writer.SmallList(character.Currencies);
        writer.Byte(character.EquipWeaponSet);
        writer.SmallList(character.SelectableWeaponSets);
        DevExtUtils.InvokeStaticDevExtMethods(ClassType, "SerializeCharacterData", character, writer);
    }

    public static PlayerCharacterData DeserializeCharacterData(ByteReader reader) =>
        new PlayerCharacterData().DeserializeCharacterData(reader);

    public static T DeserializeCharacterData<T>(this T character, ByteReader reader) where T : IPlayerCharacterData
    {
        character.Id = reader.Text();
        character.DataId = reader.PackedInt<int>();
        character.EntityId = reader.PackedInt<int>();
        character.UserId = reader.Text();
        character.FactionId = reader.PackedInt<int>();
        character.CharacterName = reader.Text();
        character.Level = reader.PackedInt<short>();
        character.Exp = reader.PackedInt<int>();
        character.CurrentHp = reader.PackedInt<int>();
        character.CurrentMp = reader.PackedInt<int>();
        character.CurrentStamina = reader.PackedInt<int>();
        character.CurrentFood = reader.PackedInt<int>();
        character.CurrentWater = reader.PackedInt<int>();
        character.StatPoint = reader.PackedInt<short>();
        character.SkillPoint = reader.PackedInt<short>();
        character.Gold = reader.PackedInt<int>();
        character.UserGold = reader.PackedInt<int>();
        character.UserCash = reader.PackedInt<int>();
        character.PartyId = reader.PackedInt<int>();
        character.GuildId = reader.PackedInt<int>();
        character.GuildRole = reader.Byte();
        character.SharedGuildExp = reader.PackedInt<int>();
        character.CurrentMapName = reader.Text();
        character.CurrentPosition = reader.Vector3();
        character.CurrentRotation = reader.Vector3();
        character.RespawnMapName = reader.Text();
        character.RespawnPosition = reader.Vector3();
        character.MountDataId = reader.PackedInt<int>();
        character.LastUpdate = reader.PackedInt<int>();
        character.Attributes = reader.SmallList<CharacterAttribute>();
        character.Buffs = reader.SmallList<CharacterBuff>();
        character.Skills = reader.MediumList<CharacterSkill>();
        character.SkillUsages = reader.SmallList<CharacterSkillUsage>();
        character.Summons = reader.SmallList<CharacterSummon>();
        character.EquipItems = reader.SmallList<CharacterItem>();
        character.NonEquipItems = reader.Bag();
        character.Hotkeys = reader.SmallList<CharacterHotkey>();
        character.Quests = reader.MediumList<CharacterQuest>();
        character.Currencies = reader.SmallList<CharacterCurrency>();
        character.EquipWeaponSet = reader.Byte();
        character.SelectableWeaponSets = reader.SmallList<EquipWeapons>();
        DevExtUtils.InvokeStaticDevExtMethods(ClassType, "DeserializeCharacterData", character, reader);
        return character;
    }
}
