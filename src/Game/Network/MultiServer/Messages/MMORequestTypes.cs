namespace Vantrel.MMO;

/// <summary>Request ids of the connections to the central server.</summary>
public static class MMORequestTypes
{
    public const ushort REQUEST_APP_SERVER_REGISTER = 0;
    public const ushort REQUEST_APP_SERVER_ADDRESS = 1;
    public const ushort REQUEST_USER_LOGIN = 2;
    public const ushort REQUEST_USER_REGISTER = 3;
    public const ushort REQUEST_USER_LOGOUT = 4;
    public const ushort REQUEST_CHARACTERS = 5;
    public const ushort REQUEST_CREATE_CHARACTER = 6;
    public const ushort REQUEST_DELETE_CHARACTER = 7;
    public const ushort REQUEST_SELECT_CHARACTER = 8;
    public const ushort REQUEST_SPAWN_MAP = 9;
    public const ushort REQUEST_VALIDATE_ACCESS_TOKEN = 10;
}
