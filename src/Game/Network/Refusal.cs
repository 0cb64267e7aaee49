namespace Vantrel.Game.Network;

/// <summary>
/// Why a host refuses a player. It travels in the data of the disconnect, since a message sent just before never arrives.
/// </summary>
/// <param name="Subject">What the reason is about, such as a character's name.</param>
/// <param name="DataIds">Only for <see cref="RefusalReason.OtherContent"/>.</param>
public readonly record struct Refusal(RefusalReason Reason, string Subject = "", params int[]? DataIds)
{
    /// <summary>More ids don't fit into the data of a disconnect.</summary>
    private const int MOST_IDS = 200;

    /// <summary>For a character whose record can't be read, or played, with the content here.</summary>
    /// <param name="unknown">What isn't in it; 0 when that can't be told.</param>
    public static Refusal OfContent(int unknown)
    {
        int[] known =
        [
            .. GameInstance.Items.Keys, .. GameInstance.PlayerCharacters.Keys, .. GameInstance.PlayerCharacterEntities.Keys,
        ];
        return new(RefusalReason.OtherContent, "", known.Length < MOST_IDS ? [unknown, .. known] : [unknown]);
    }

    /// <summary>What the client is told, in the player's language; null when the server gave no reason.</summary>
    public static string? Describe(DisconnectInfo info)
    {
        if (info.Reason != DisconnectReason.Dropped || info.Extra.IsEmpty)
            return null;
        try
        {
            var reader = new ByteReader(info.Extra.ToArray());
            var reason = (RefusalReason)reader.Byte();
            string subject = Markup.Escape(reader.Text());
            return reason switch
            {
                RefusalReason.CharacterJoined =>
                    string.Format(LanguageManager.GetText(UITextKeys.UI_ERROR_CHARACTER_JOINED), subject),
                RefusalReason.OtherContent => DescribeContent(reader),
                _ => null,
            };
        }
        catch (MalformedPacketException)
        {
            return null;
        }
    }

    public byte[] ToBytes()
    {
        var writer = new ByteWriter();
        writer.Byte((byte)Reason);
        writer.Text(Subject);
        foreach (int dataId in DataIds ?? [])
            writer.Int32(dataId);
        return writer.Written.ToArray();
    }

    /// <summary>Names what the player's character has and the host's content lacks.</summary>
    private static string DescribeContent(ByteReader reader)
    {
        int unknown = reader.Int32();
        var known = new HashSet<int>();
        while (reader.Remaining > 0)
            known.Add(reader.Int32());
        var manager = BaseGameNetworkManager.Singleton as LanRpgNetworkManager;
        string[] titles =
        [
            .. GetThings(manager?.SelectedCharacter)
                .Where(thing => thing.DataId == unknown || known.Count > 0 && !known.Contains(thing.DataId))
                .Select(static thing => thing.Title).Distinct(),
        ];
        return titles.Length == 0
            ? LanguageManager.GetText(UITextKeys.UI_ERROR_OTHER_CONTENT)
            : string.Format(LanguageManager.GetText(UITextKeys.UI_ERROR_UNKNOWN_TO_HOST), string.Join(", ", titles));
    }

    private static IEnumerable<(int DataId, string Title)> GetThings(PlayerCharacterData? character)
    {
        if (character == null)
            yield break;
        if (GameInstance.PlayerCharacters.TryGetValue(character.DataId, out var database))
            yield return (character.DataId, database.Title);
        if (GameInstance.PlayerCharacterEntities.TryGetValue(character.EntityId, out var body))
            yield return (character.EntityId, body.CharacterTitle);
        foreach (var item in RecordCheck.GetItems(character))
        {
            // Without the rarity's colour, which a terminal can't show.
            if (item.GetItem() is { } definition)
                yield return (item.dataId, Language.GetText(definition.titles, definition.title));
        }
    }
}

public enum RefusalReason : byte
{
    /// <summary>The client only reads that it was kicked.</summary>
    Other,

    /// <summary>Somebody else, perhaps the host, plays this character in the same game.</summary>
    CharacterJoined,

    /// <summary>With the data id of what the host doesn't know, and then, if there is room, all that it knows.</summary>
    OtherContent,
}
