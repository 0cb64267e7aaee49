namespace Vantrel.MMO;

/// <summary>Whether the central server lists the app server.</summary>
public sealed class ResponseAppServerRegisterMessage : MMOResponse<ResponseAppServerRegisterMessage.Error>
{
    public enum Error : byte
    {
        None = 0,
        InvalidHash = 1,
        MapAlreadyExisted = 2,
        EventAlreadyExisted = 3,
    }
}
