namespace Vantrel.MMO;

/// <summary>The user's characters, as whole records.</summary>
public sealed class ResponseCharactersMessage : MMOResponse<ResponseCharactersMessage.Error>
{
    public List<PlayerCharacterData> characters = [];

    public enum Error : byte
    {
        None = 0,
        NotLoggedin = 1,
    }

    protected override void SerializeData(ByteWriter writer)
    {
        writer.Int32(characters.Count);
        foreach (var character in characters)
            character.SerializeCharacterData(writer);
    }

    protected override void DeserializeData(ByteReader reader)
    {
        characters = [];
        for (int count = reader.Count(); count > 0; count--)
            characters.Add(new PlayerCharacterData().DeserializeCharacterData(reader));
    }
}
