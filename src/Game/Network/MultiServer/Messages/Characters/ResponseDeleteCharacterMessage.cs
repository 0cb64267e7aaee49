namespace Vantrel.MMO;

/// <summary>Whether the character was deleted.</summary>
public sealed class ResponseDeleteCharacterMessage : MMOResponse<ResponseDeleteCharacterMessage.Error>
{
    public enum Error : byte
    {
        None = 0,
        NotLoggedin = 1,
    }
}
