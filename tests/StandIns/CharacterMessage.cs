namespace Vantrel.StandIns;

/// <summary>
/// Between the stand-ins, in place of a database: a map server fetches a character by its player's identity, and sends it
/// back to be saved. Real servers settle this among themselves in their own way.
/// </summary>
public sealed class CharacterMessage : NetSerializable
{
    /// <summary>Request: the identity. Response: the character.</summary>
    public const ushort ENTER = 100;

    /// <summary>Requests with the user and the character.</summary>
    public const ushort SAVE = 101;
    public const ushort LEAVE = 102;

    public CentralUserPeerInfo user;
    public string characterId = "";
    public PlayerCharacterData? character;

    public void Serialize(ByteWriter writer)
    {
        user.Serialize(writer);
        writer.Text(characterId);
        character?.SerializeCharacterData(writer);
    }

    public void Deserialize(ByteReader reader)
    {
        user.Deserialize(reader);
        characterId = reader.Text();
        character = reader.Remaining > 0 ? new PlayerCharacterData().DeserializeCharacterData(reader) : null;
    }
}
