namespace Vantrel.Game.Player;

/// <summary>How big parties and guilds get, who may do what in them, and what founding a guild costs.</summary>
public sealed class SocialSystemSetting : DataAsset
{
    public int maxPartyMember = 8;
    public bool partyMemberCanInvite;
    public bool partyMemberCanKick;
    public int maxGuildMember = 50;
    public int minGuildNameLength = 2;
    public int maxGuildNameLength = 16;
    public int minGuildRoleNameLength = 2;
    public int maxGuildRoleNameLength = 16;
    public int maxGuildMessageLength = 140;

    /// <summary>The first is the leader's, the last that of new members.</summary>
    public List<GuildRoleData> guildMemberRoles =
    [
        new() { roleName = "Master", canInvite = true, canKick = true },
        new() { roleName = "Member 1" },
        new() { roleName = "Member 2" },
        new() { roleName = "Member 3" },
        new() { roleName = "Member 4" },
        new() { roleName = "Member 5" },
    ];
    public byte maxShareExpPercentage = 20;
    public List<ItemAmount> createGuildRequireItems = [];
    public int createGuildRequiredGold = 1000;

    /// <summary>Experience that each level of a guild needs.</summary>
    public List<int> guildExpTree = [];
}

public struct GuildRoleData
{
    public string roleName;
    public bool canInvite;
    public bool canKick;

    /// <summary>Percent of a member's experience that goes to the guild.</summary>
    public byte shareExpPercentage;
}
