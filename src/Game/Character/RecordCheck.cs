namespace Vantrel.Game.Character;

/// <summary>
/// Holds a player's record against what the game itself could have made. A record passes it when it comes into a game and
/// before it replaces a save file. Level, gold and the kinds of items are believed, and so is what a change of the game's
/// data leaves behind: unknown items, and stacks above a lowered maximum.
/// </summary>
public static class RecordCheck
{
    /// <summary>Of any id or name. Far more than the game makes, and short enough for a file's name.</summary>
    public const int LONGEST_TEXT = 128;

    /// <summary>A bag without a slot limit takes no more stacks than this.</summary>
    public const int MOST_STACKS = 1000;

    /// <summary>What is taken off or called back goes into a full bag too.</summary>
    private const int SPARE_STACKS = 500;

    /// <summary>Bytes: with what goes before it, the record has to fit into one message.</summary>
    private const int LARGEST_RECORD = 900_000;

    /// <summary>Short, and without line breaks or terminal escapes.</summary>
    public static bool IsPlainText(string text) =>
        text.Length <= LONGEST_TEXT && !text.AsSpan().ContainsAnyInRange('\0', '\x1F');

    /// <summary>
    /// None for a record that can be played. The answer quotes no text of the record, so it may be logged.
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

    /// <summary>A stack above its maximum counts as the stacks that it becomes when somebody picks it up.</summary>
    private static int CountStacks(CharacterItem item) =>
        item.IsEmptySlot() ? 0 : (item.amount - 1) / item.GetMaxStack() + 1;

    /// <summary>
    /// Lists longer than their counts, numbers that aren't finite and places that no map reaches show here.
    /// </summary>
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
