namespace Vantrel.Game.Character;

/// <summary>What is done with a whole player record, be it stored or somebody in the world.</summary>
public static partial class PlayerCharacterDataExtension
{
    public static void SerializeCharacterData(this IPlayerCharacterData character, ByteWriter writer) { } // not built yet

    public static T DeserializeCharacterData<T>(this T character, ByteReader reader) where T : IPlayerCharacterData =>
        character; // not built yet
}
