namespace Vantrel.MMO;

/// <summary>Message ids of the connections to the central server and to the chat relay.</summary>
public static class MMOMessageTypes
{
    public const ushort REQUEST = 1;
    public const ushort RESPONSE = 2;
    public const ushort APP_SERVER_ADDRESS = 3;
    public const ushort CHAT = 4;
    public const ushort UPDATE_MAP_USER = 5;
    public const ushort UPDATE_PARTY_MEMBER = 6;
    public const ushort UPDATE_PARTY = 7;
    public const ushort UPDATE_GUILD_MEMBER = 8;
    public const ushort UPDATE_GUILD = 9;
}
