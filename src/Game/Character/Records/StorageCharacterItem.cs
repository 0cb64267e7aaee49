namespace Vantrel.Game.Character;

/// <summary>An item with the storage in which it lies.</summary>
public class StorageCharacterItem : NetSerializable
{
    public static readonly StorageCharacterItem Empty = new();

    public StorageType storageType;

    /// <summary>The player's user id, the guild's number or the building's id.</summary>
    public string storageOwnerId = "";
    public CharacterItem characterItem = CharacterItem.Empty;

    public virtual void Serialize(ByteWriter writer)
    {
        writer.Byte((byte)storageType);
        writer.Text(storageOwnerId);
        writer.Value(characterItem);
    }

    public virtual void Deserialize(ByteReader reader)
    {
        storageType = (StorageType)reader.Byte();
        storageOwnerId = reader.Text();
        characterItem = reader.Value<CharacterItem>();
    }
}

public enum StorageType : byte
{
    None = 0,
    Player = 1,
    Guild = 2,
    Building = 3,
}
