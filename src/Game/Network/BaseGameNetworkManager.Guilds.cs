using System.Diagnostics.CodeAnalysis;
using static Vantrel.Game.Player.UpdateGuildMessage;

namespace Vantrel.Game.Network;

// The server's guild rules. Each operation runs its check first; a failed check has told the player why. Names with control
// characters are refused without a word: the game's own fields take none.
public abstract partial class BaseGameNetworkManager
{
    private static SocialSystemSetting SocialSetting => GameInstance.Singleton.SocialSystemSetting;

    /// <summary>Two guilds may have the same name.</summary>
    public virtual bool CanCreateGuild(BasePlayerCharacterEntity player, string guildName) =>
        Require(
            player, guildName.Trim().Length >= Math.Max(1, SocialSetting.minGuildNameLength),
            GameMessage.Type.TooShortGuildName)
        && Require(player, guildName.Length <= SocialSetting.maxGuildNameLength, GameMessage.Type.TooLongGuildName)
        && RecordCheck.IsPlainText(guildName)
        && Guilds.IsFree(player)
        && Require(player, SocialSetting.CanCreateGuild(player, out var refusal), refusal);

    public virtual bool CanChangeGuildLeader(
        BasePlayerCharacterEntity player, string characterId, [NotNullWhen(true)] out GuildData? guild) =>
        Guilds.CanChangeLeader(player, characterId, out guild);

    public virtual bool CanSetGuildMessage(
        BasePlayerCharacterEntity player, string guildMessage, [NotNullWhen(true)] out GuildData? guild) =>
        Guilds.IsLeader(player, out guild)
        && Require(player, guildMessage.Length <= SocialSetting.maxGuildMessageLength, GameMessage.Type.TooLongGuildMessage);

    public virtual bool CanSetGuildRole(
        BasePlayerCharacterEntity player, byte guildRole, string roleName, [NotNullWhen(true)] out GuildData? guild)
    {
        var (shortest, longest) = (Math.Max(1, SocialSetting.minGuildRoleNameLength), SocialSetting.maxGuildRoleNameLength);
        return Guilds.IsLeader(player, out guild)
            && Require(player, guild.IsRoleAvailable(guildRole), GameMessage.Type.GuildRoleNotAvailable)
            && Require(player, roleName.Trim().Length >= shortest, GameMessage.Type.TooShortGuildRoleName)
            && Require(player, roleName.Length <= longest, GameMessage.Type.TooLongGuildRoleName)
            && RecordCheck.IsPlainText(roleName);
    }

    public virtual bool CanSetGuildMemberRole(BasePlayerCharacterEntity player, [NotNullWhen(true)] out GuildData? guild) =>
        Guilds.IsMember(player, out guild)
        && Require(player, guild.IsLeader(player), GameMessage.Type.GuildRoleNotAvailable);

    public virtual bool CanSendGuildInvitation(
        BasePlayerCharacterEntity inviter, uint objectId, [NotNullWhen(true)] out BasePlayerCharacterEntity? target) =>
        Guilds.CanInvite(inviter, objectId, out target);

    /// <param name="inviter">Null when the invitation has expired.</param>
    public virtual bool CanAddGuildMember(
        BasePlayerCharacterEntity? inviter, BasePlayerCharacterEntity player, [NotNullWhen(true)] out GuildData? guild) =>
        Guilds.CanAddMember(inviter, player, out guild);

    public virtual bool CanKickFromGuild(
        BasePlayerCharacterEntity player, string characterId, [NotNullWhen(true)] out GuildData? guild) =>
        Guilds.CanKick(player, characterId, out guild);

    public virtual bool CanLeaveGuild(BasePlayerCharacterEntity player, [NotNullWhen(true)] out GuildData? guild) =>
        Guilds.IsMember(player, out guild);

    /// <summary>Refuses silently.</summary>
    public virtual bool CanIncreaseGuildExp(
        BasePlayerCharacterEntity player, int exp, [NotNullWhen(true)] out GuildData? guild) =>
        TryGetGuild(player.GuildId, out guild) && exp > 0;

    public virtual bool CanAddGuildSkill(
        BasePlayerCharacterEntity player, int dataId, [NotNullWhen(true)] out GuildData? guild) =>
        TryGetGuild(player.GuildId, out guild)
        && GameInstance.GuildSkills.ContainsKey(dataId)
        && Require(player, guild.IsLeader(player), GameMessage.Type.NotGuildLeader)
        && Require(player, !guild.IsSkillReachedMaxLevel(dataId), GameMessage.Type.GuildSkillReachedMaxLevel)
        && Require(player, guild.skillPoint > 0, GameMessage.Type.NoGuildSkillPoint);

    /// <summary>Refuses silently.</summary>
    public virtual bool CanUseGuildSkill(
        BasePlayerCharacterEntity player, int dataId, [NotNullWhen(true)] out GuildData? guild) =>
        TryGetGuild(player.GuildId, out guild)
        && GameInstance.GuildSkills.ContainsKey(dataId)
        && guild.GetSkillLevel(dataId) > 0
        && player.IndexOfSkillUsage(dataId, SkillUsageType.GuildSkill) < 0;

    public virtual void CreateGuild(BasePlayerCharacterEntity player, string guildName, int guildId)
    {
        if (!CanCreateGuild(player, guildName))
            return;
        SocialSetting.DecreaseCreateGuildResource(player);
        Guilds.Add(new GuildData(guildId, guildName, SocialCharacterData.Create(player)));
    }

    public virtual void ChangeGuildLeader(BasePlayerCharacterEntity player, string characterId)
    {
        if (CanChangeGuildLeader(player, characterId, out var guild))
            Guilds.Update(guild, new(UpdateType.ChangeLeader, guild) { characterId = characterId });
    }

    public virtual void SetGuildMessage(BasePlayerCharacterEntity player, string guildMessage)
    {
        if (CanSetGuildMessage(player, guildMessage, out var guild))
            Guilds.Update(guild, new(UpdateType.SetGuildMessage, guild) { guildMessage = guildMessage });
    }

    public virtual void SetGuildRole(
        BasePlayerCharacterEntity player, byte guildRole, string roleName, bool canInvite, bool canKick,
        byte shareExpPercentage)
    {
        if (!CanSetGuildRole(player, guildRole, roleName, out var guild))
            return;
        var role = new GuildRoleData
        {
            roleName = roleName,
            canInvite = canInvite,
            canKick = canKick,
            shareExpPercentage = shareExpPercentage,
        };
        Guilds.Update(guild, new(UpdateType.SetGuildRole, guild) { guildRole = guildRole, role = role });
    }

    public virtual void SetGuildMemberRole(BasePlayerCharacterEntity player, string characterId, byte guildRole)
    {
        // The id comes from a client: only a member's is passed on to the others.
        if (!CanSetGuildMemberRole(player, out var guild) || !guild.IsMember(characterId))
            return;
        Guilds.Update(guild, new(UpdateType.SetGuildMemberRole, guild) { characterId = characterId, guildRole = guildRole });
    }

    public virtual void AddGuildMember(BasePlayerCharacterEntity? inviter, BasePlayerCharacterEntity player)
    {
        if (CanAddGuildMember(inviter, player, out var guild))
            Guilds.AddMember(guild, guild.CreateMemberData(player));
    }

    public virtual void KickFromGuild(BasePlayerCharacterEntity player, string characterId)
    {
        if (CanKickFromGuild(player, characterId, out var guild))
            Guilds.RemoveMember(guild, characterId);
    }

    public virtual void LeaveGuild(BasePlayerCharacterEntity player)
    {
        if (CanLeaveGuild(player, out var guild))
            Guilds.Leave(guild, player);
    }

    /// <param name="exp">The share of a member's reward that its role gives to the guild.</param>
    public virtual void IncreaseGuildExp(BasePlayerCharacterEntity player, int exp)
    {
        if (!CanIncreaseGuildExp(player, exp, out var guild))
            return;
        SocialSetting.IncreaseGuildExp(guild, exp);
        Guilds.Send(guild, UpdateType.LevelExpSkillPoint);
    }

    public virtual void AddGuildSkill(BasePlayerCharacterEntity player, int dataId)
    {
        if (!CanAddGuildSkill(player, dataId, out var guild))
            return;
        guild.AddSkillLevel(dataId);
        Guilds.Update(guild, new(UpdateType.SetSkillLevel, guild) { dataId = dataId, level = guild.GetSkillLevel(dataId) });
        Guilds.Send(guild, UpdateType.LevelExpSkillPoint);
    }
}
