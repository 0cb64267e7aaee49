namespace Vantrel.Game.Character;

/// <summary>What a player has bound to one of the screen's hotkey slots.</summary>
public class CharacterHotkey : NetSerializable
{
    public static readonly CharacterHotkey Empty = new();

    public string hotkeyId = "";
    public HotkeyType type;

    /// <summary>The name of a skill or item, or the id of one item record.</summary>
    public string relateId = "";

    public virtual void Serialize(ByteWriter writer)
    {
        writer.Text(hotkeyId);
        writer.Byte((byte)type);
        writer.Text(relateId);
    }

    public virtual void Deserialize(ByteReader reader)
    {
        hotkeyId = reader.Text();
        type = (HotkeyType)reader.Byte();
        relateId = reader.Text();
    }
}

public enum HotkeyType : byte
{
    None = 0,
    Skill = 1,
    Item = 2,
}
