namespace Vantrel.MMO;

/// <summary>Whether the account was made.</summary>
public sealed class ResponseUserRegisterMessage : MMOResponse<ResponseUserRegisterMessage.Error>
{
    public enum Error : byte
    {
        None = 0,
        TooShortUsername = 1,
        TooLongUsername = 2,
        TooShortPassword = 3,
        UsernameAlreadyExisted = 4,
    }
}
