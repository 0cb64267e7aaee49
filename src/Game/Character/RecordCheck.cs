namespace Vantrel.Game.Character;

/// <summary>
/// Validates a player's record when it enters a game and before it replaces a save file. Level, gold and the kinds of
/// items are trusted, and so are leftovers of changed game data: unknown items, and stacks above a lowered maximum.
/// Items change hands: what one player may join with, any other must be able to save.
/// </summary>
public static class RecordCheck
{
    /// <summary>
    /// The maximum length of an id or name. Far above what the game generates, and short enough for a file name.
    /// </summary>
    public const int LONGEST_TEXT = 128;

    /// <summary>The maximum number of stacks in an inventory without a slot limit.</summary>
    public const int MOST_STACKS = 1000;

    /// <summary>Headroom: unequipped items and unsummoned pets go into a full inventory too.</summary>
    private const int SPARE_STACKS = 500;

    /// <summary>Far above what equipment has; the game data may give an item more.</summary>
    private const int MOST_SOCKETS = 16;

    /// <summary>Far above what worn equipment adds to a skill's maximum level.</summary>
    private const int MOST_RAISED_LEVELS = 10;

    /// <summary>
    /// Headroom for what older or newer game data knows: skills, and quests, beyond those that are known here.
    /// </summary>
    private const int MOST_UNKNOWN = 1000;

    /// <summary>In bytes: the record and the fields before it have to fit into one message.</summary>
    private const int LARGEST_RECORD = 900_000;

    /// <summary>Short, and without line breaks or terminal escapes.</summary>
    public static bool IsPlainText(string text) =>
        text.Length <= LONGEST_TEXT && !text.AsSpan().ContainsAnyInRange('\0', '\x1F');

    /// <summary>
    /// Returns why the record is invalid, or null. The reason quotes no text of the record, so it is safe to log.
    /// </summary>
    /// <param name="isHosts">The host's own record may hold any number of stacks.</param>
    public static string? FindFault(PlayerCharacterData character, bool isHosts)
    {
        if (!SaveFiles.IsId(character.Id))
            return "its id can't name a save file";
        if (!GameInstance.PlayerCharacters.ContainsKey(character.DataId))
            return $"its class {character.DataId} isn't known here";
        if (!GameInstance.PlayerCharacterEntities.ContainsKey(character.EntityId))
            return $"its body {character.EntityId} isn't known here";
        character.FillWeaponSetsIfNeeded(character.EquipWeaponSet);
        var items = GetItems(character);
        string[] texts =
        [
            character.CharacterName, character.UserId, character.CurrentMapName, character.RespawnMapName,
            .. items.Select(static item => item.id),
            .. character.Hotkeys.SelectMany(static hotkey => new[] { hotkey.hotkeyId, hotkey.relateId }),
        ];
        if (!texts.All(IsPlainText))
            return $"a name or id in it has more than {LONGEST_TEXT} characters, or control characters";
        if (character.Level < 1 || character.Attributes.Any(static attribute => attribute.amount < 0)
            || items.Any(static item => item.level < 0))
            return "a level or attribute in it is too low to live with";
        if (items.Any(item => item.Sockets.Count > GetMostSockets(character, item)))
            return "an item in it has more sockets than any can have";
        if (!isHosts && items.Count(static item => !item.IsEmptySlot()) > MOST_STACKS + SPARE_STACKS)
            return $"its items fill more than {MOST_STACKS + SPARE_STACKS} stacks";
        if (character.Skills.Count > GameInstance.Skills.Count + MOST_UNKNOWN
            || character.Quests.Count > GameInstance.Quests.Count + MOST_UNKNOWN)
            return "it has more skills or quests than there are";
        return FindFaultOnTheWire(character);
    }

    /// <summary>
    /// Puts right what no game gives and older versions saved when a host had sent it: the character could never live, move
    /// or earn anything again.
    /// </summary>
    public static void Repair(PlayerCharacterData character)
    {
        character.Level = Math.Max((short)1, character.Level);
        character.Exp = Math.Max(0, character.Exp);
        character.StatPoint = Math.Max((short)0, character.StatPoint);
        character.SkillPoint = Math.Max((short)0, character.SkillPoint);
        character.Gold = Math.Max(0, character.Gold);
        character.UserGold = Math.Max(0, character.UserGold);
        foreach (var attribute in character.Attributes)
            attribute.amount = Math.Max((short)0, attribute.amount);
        foreach (var skill in character.Skills)
            skill.level = Math.Max((short)0, skill.level);
        foreach (var currency in character.Currencies)
            currency.amount = Math.Max(0, currency.amount);
        foreach (var buff in character.Buffs)
        {
            buff.level = Math.Max((short)0, buff.level);
            if (buff.GetSkill() is { maxLevel: > 0 } skill)
                buff.level = Math.Min(buff.level, skill.maxLevel);
            buff.buffRemainsDuration = Math.Min(buff.buffRemainsDuration, buff.GetDuration());
        }
        foreach (var item in GetItems(character))
        {
            item.level = Math.Max((short)0, item.level);
            int most = GetMostSockets(character, item);
            if (item.Sockets.Count > most)
                item.Sockets.RemoveRange(most, item.Sockets.Count - most);
        }
    }

    /// <summary>
    /// Removes what the rules let no character have, and what may cost a host much: a second record of the same skill, buff
    /// or the like, a second pet, and more of a skill's creatures than it may keep. The newest creatures stay.
    /// </summary>
    public static void RemoveSurplus(PlayerCharacterData character)
    {
        character.Attributes = [.. character.Attributes.DistinctBy(static attribute => attribute.dataId)];
        character.Skills = [.. character.Skills.DistinctBy(static skill => skill.dataId)];
        character.SkillUsages = [.. character.SkillUsages.DistinctBy(static usage => (usage.type, usage.dataId))];
        character.Buffs = [.. character.Buffs.DistinctBy(static buff => (buff.type, buff.dataId))];
        character.Quests = [.. character.Quests.DistinctBy(static quest => quest.dataId)];
        character.Currencies = [.. character.Currencies.DistinctBy(static currency => currency.dataId)];
        character.Hotkeys = [.. character.Hotkeys.DistinctBy(static hotkey => hotkey.hotkeyId)];
        var gear = new CharacterSums();
        // The sum costs much.
        if (character.Summons.Any(static summon => summon.GetSkill() != null))
        {
            gear.AddEquipment(character);
            gear.AddEquipmentSets(character);
        }
        character.Summons =
        [
            .. character.Summons
                .GroupBy(static summon => (summon.type, summon.type == SummonType.Pet ? 0 : summon.dataId))
                .SelectMany(summons => summons.TakeLast(GetMostAtATime(summons.First(), gear))),
        ];
    }

    private static int GetMostAtATime(CharacterSummon summon, CharacterSums gear)
    {
        if (summon.GetSkill() is not { } skill)
            return 1;
        int raised = Math.Clamp((int)gear.Skills.GetValueOrDefault(skill), 0, MOST_RAISED_LEVELS);
        return skill.GetSummon().maxStack.GetAmount((short)(skill.maxLevel + raised));
    }

    internal static CharacterItem[] GetItems(PlayerCharacterData character) =>
    [
        .. character.NonEquipItems,
        .. character.EquipItems,
        .. character.SelectableWeaponSets.SelectMany(static set => new[] { set.rightHand, set.leftHand }),
    ];

    private static int GetMostSockets(PlayerCharacterData character, CharacterItem item) =>
        Math.Max(MOST_SOCKETS, (int)GameInstance.Singleton.GameplayRule.GetItemMaxSocket(character, item));

    /// <summary>A serialization round trip detects overlong lists, non-finite numbers and out-of-range positions.</summary>
    private static string? FindFaultOnTheWire(PlayerCharacterData character)
    {
        var writer = new ByteWriter();
        try
        {
            character.SerializeCharacterData(writer);
            if (writer.Length > LARGEST_RECORD)
                return $"it takes {writer.Length} bytes, more than a message holds";
            new PlayerCharacterData().Deserialize(new ByteReader(writer.Written.ToArray()) { FiniteOnly = true });
            return null;
        }
        catch (Exception fault) when (fault is InvalidOperationException or MalformedPacketException)
        {
            return $"it can't be sent ({fault.Message})";
        }
    }
}
