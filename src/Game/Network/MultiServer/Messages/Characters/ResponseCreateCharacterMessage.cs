namespace Vantrel.MMO;

/// <summary>Whether the character was made.</summary>
public sealed class ResponseCreateCharacterMessage : MMOResponse<ResponseCreateCharacterMessage.Error>
{
    public enum Error : byte
    {
        None = 0,
        NotLoggedin = 1,
        InvalidData = 2,
        TooShortCharacterName = 3,
        TooLongCharacterName = 4,
        CharacterNameAlreadyExisted = 5,
    }
}
