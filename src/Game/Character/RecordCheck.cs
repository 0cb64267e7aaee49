namespace Vantrel.Game.Character;

/// <summary>
/// Validates a player's record when it enters a game and before it replaces a save file. Level, gold and the kinds of
/// items are trusted, and so are leftovers of changed game data: unknown items, and stacks above a lowered maximum.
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
        CharacterItem[] items =
        [
            .. character.NonEquipItems,
            .. character.EquipItems,
            .. character.SelectableWeaponSets.SelectMany(static set => new[] { set.rightHand, set.leftHand }),
        ];
        string[] texts =
        [
            character.CharacterName, character.UserId, character.CurrentMapName, character.RespawnMapName,
            .. items.Select(static item => item.id),
            .. character.Hotkeys.SelectMany(static hotkey => new[] { hotkey.hotkeyId, hotkey.relateId }),
        ];
        if (!texts.All(IsPlainText))
            return $"a name or id in it has more than {LONGEST_TEXT} characters, or control characters";
        if (!isHosts && items.Sum(CountStacks) > MOST_STACKS + SPARE_STACKS)
            return $"its items would fill more than {MOST_STACKS + SPARE_STACKS} stacks";
        return FindFaultOnTheWire(character);
    }

    /// <summary>A stack above its maximum counts as the stacks that it splits into when picked up.</summary>
    private static int CountStacks(CharacterItem item) =>
        item.IsEmptySlot() ? 0 : (item.amount - 1) / item.GetMaxStack() + 1;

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
