namespace Vantrel.Game.Player;

/// <summary>A whole list of characters: a search result or a friend list.</summary>
public struct UpdateSocialMembersMessage : NetSerializable
{
    /// <summary>Always sent as 0.</summary>
    public int id;
    public SocialCharacterData[] members;

    public readonly void Serialize(ByteWriter writer)
    {
        writer.Int32(id);
        writer.Value(members ?? []);
    }

    public void Deserialize(ByteReader reader) => (id, members) = (reader.Int32(), reader.Value<SocialCharacterData[]>());
}
