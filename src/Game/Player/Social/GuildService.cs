namespace Vantrel.Game.Player;

/// <summary>The server's guilds. They have ranks, learn skills from what their members share, and keep gold.</summary>
public sealed class GuildService(BaseGameNetworkManager manager) : GroupService<GuildData>(manager, Codes)
{
    private static readonly GroupCodes Codes = new()
    {
        GroupNews = BaseGameNetworkManager.MsgTypes.UPDATE_GUILD,
        MemberNews = BaseGameNetworkManager.MsgTypes.UPDATE_GUILD_MEMBER,
        CannotInvite = GameMessage.Type.CannotSendGuildInvitation,
        CannotKickMember = GameMessage.Type.CannotKickGuildMember,
        CannotKickYourSelf = GameMessage.Type.CannotKickYourSelfFromGuild,
        CannotKickLeader = GameMessage.Type.CannotKickGuildLeader,
        JoinedAnother = GameMessage.Type.JoinedAnotherGuild,
        NotJoined = GameMessage.Type.NotJoinedGuild,
        NotLeader = GameMessage.Type.NotGuildLeader,
        CharacterJoinedAnother = GameMessage.Type.CharacterJoinedAnotherGuild,
        CharacterNotJoined = GameMessage.Type.CharacterNotJoinedGuild,
        MemberReachedLimit = GameMessage.Type.GuildMemberReachedLimit,
    };

    private static SocialSystemSetting Setting => GameInstance.Singleton.SocialSystemSetting;

    /// <summary>Two may have the same name.</summary>
    public void Create(BasePlayerCharacterEntity player, string guildName)
    {
        var refusal = GetLengthRefusal(
            guildName, Setting.minGuildNameLength, Setting.maxGuildNameLength,
            GameMessage.Type.TooShortGuildName, GameMessage.Type.TooLongGuildName);
        if (refusal == GameMessage.Type.None && player.GuildId > 0)
            refusal = Codes.JoinedAnother;
        if (refusal == GameMessage.Type.None)
            Setting.CanCreateGuild(player, out refusal);
        if (!Permits(player, refusal))
            return;
        Setting.DecreaseCreateGuildResource(player);
        Found(player, new GuildData(NextId(), guildName, SocialCharacterData.Create(player)));
    }

    public override void ChangeLeader(BasePlayerCharacterEntity player, string characterId)
    {
        base.ChangeLeader(player, characterId);
        if (FindGroup(player) is { } guild)
            ShowRoles(guild);
    }

    public void SetMessage(BasePlayerCharacterEntity player, string guildMessage)
    {
        if (!Leads(player, out var guild) || !Permits(player, guildMessage.Length > Setting.maxGuildMessageLength
            ? GameMessage.Type.TooLongGuildMessage : GameMessage.Type.None))
            return;
        guild.guildMessage = guildMessage;
        Tell(guild, UpdateGuildMessage.UpdateType.SetGuildMessage);
    }

    public void SetRole(BasePlayerCharacterEntity player, byte guildRole, GuildRoleData role)
    {
        if (!Leads(player, out var guild) || !Permits(player, !guild.IsRoleAvailable(guildRole)
            ? GameMessage.Type.GuildRoleNotAvailable
            : GetLengthRefusal(
                role.roleName, Setting.minGuildRoleNameLength, Setting.maxGuildRoleNameLength,
                GameMessage.Type.TooShortGuildRoleName, GameMessage.Type.TooLongGuildRoleName)))
            return;
        guild.SetRole(guildRole, role);
        SendGroupNews(guild, RoleNews(guild, guildRole));
    }

    /// <summary>Whoever doesn't lead is told that there is no such role.</summary>
    public void SetMemberRole(BasePlayerCharacterEntity player, string characterId, byte guildRole)
    {
        var guild = FindGroup(player);
        if (!Permits(player, guild == null ? Codes.NotJoined
            : guild.IsLeader(player) ? GameMessage.Type.None : GameMessage.Type.GuildRoleNotAvailable))
            return;
        guild!.SetMemberRole(characterId, guildRole);
        if (guild.IsMember(characterId))
            SendGroupNews(guild, MemberRoleNews(guild, characterId));
        ShowRoles(guild);
    }

    /// <summary>What a member shares of its own.</summary>
    public void IncreaseExp(BasePlayerCharacterEntity player, int exp)
    {
        if (!Manager.DecidesOnGroups || exp <= 0 || FindGroup(player) is not { } guild)
            return;
        Setting.IncreaseGuildExp(guild, exp);
        Tell(guild, UpdateGuildMessage.UpdateType.LevelExpSkillPoint);
    }

    public void AddSkill(BasePlayerCharacterEntity player, int dataId)
    {
        if (!GameInstance.GuildSkills.ContainsKey(dataId) || FindGroup(player) is not { } guild
            || !Permits(player, !guild.IsLeader(player) ? Codes.NotLeader
                : guild.IsSkillReachedMaxLevel(dataId) ? GameMessage.Type.GuildSkillReachedMaxLevel
                : guild.skillPoint <= 0 ? GameMessage.Type.NoGuildSkillPoint : GameMessage.Type.None))
            return;
        guild.AddSkillLevel(dataId);
        SendGroupNews(guild, SkillNews(guild, dataId));
        Tell(guild, UpdateGuildMessage.UpdateType.LevelExpSkillPoint);
    }

    /// <summary>After gold has come or gone.</summary>
    public void SendGold(GuildData guild) => Tell(guild, UpdateGuildMessage.UpdateType.SetGold);

    protected override int GetGroupId(BasePlayerCharacterEntity player) => player.GuildId;

    protected override void SetGroup(BasePlayerCharacterEntity player, GuildData? guild)
    {
        player.ClearGuild();
        if (guild == null)
            return;
        player.GuildId = guild.id;
        player.TitleB = guild.guildName;
        player.GuildRole = guild.GetMemberRole(player.Id);
    }

    protected override NetSerializable CreationNews(GuildData guild) =>
        new UpdateGuildMessage(UpdateGuildMessage.UpdateType.Create, guild);

    protected override NetSerializable LeaderNews(GuildData guild) =>
        new UpdateGuildMessage(UpdateGuildMessage.UpdateType.ChangeLeader, guild);

    protected override NetSerializable EndNews(GuildData guild) =>
        new UpdateGuildMessage(UpdateGuildMessage.UpdateType.Terminate, guild);

    /// <summary>The roles last: on a client a new member has the lowest one until then.</summary>
    protected override void SendMore(long connectionId, GuildData guild)
    {
        Send(new UpdateGuildMessage(UpdateGuildMessage.UpdateType.SetGuildMessage, guild));
        for (byte i = 0; guild.IsRoleAvailable(i); i++)
            Send(RoleNews(guild, i));
        foreach (string memberId in guild.GetMemberIds())
            Send(MemberRoleNews(guild, memberId));
        foreach (int dataId in guild.GetSkillLevels().Keys)
            Send(SkillNews(guild, dataId));
        Send(new UpdateGuildMessage(UpdateGuildMessage.UpdateType.LevelExpSkillPoint, guild));
        Send(new UpdateGuildMessage(UpdateGuildMessage.UpdateType.SetGold, guild));

        void Send(UpdateGuildMessage news) => Manager.Server.Send(connectionId, Codes.GroupNews, news);
    }

    private static UpdateGuildMessage RoleNews(GuildData guild, byte guildRole) =>
        new(UpdateGuildMessage.UpdateType.SetGuildRole, guild) { guildRole = guildRole, role = guild.GetRole(guildRole) };

    private static UpdateGuildMessage MemberRoleNews(GuildData guild, string characterId) =>
        new(UpdateGuildMessage.UpdateType.SetGuildMemberRole, guild)
        {
            characterId = characterId,
            guildRole = guild.GetMemberRole(characterId),
        };

    private static UpdateGuildMessage SkillNews(GuildData guild, int dataId) =>
        new(UpdateGuildMessage.UpdateType.SetSkillLevel, guild) { dataId = dataId, level = guild.GetSkillLevel(dataId) };

    private static GameMessage.Type GetLengthRefusal(
        string text, int shortest, int longest, GameMessage.Type tooShort, GameMessage.Type tooLong) =>
        text.Length == 0 || text.Length < shortest ? tooShort : text.Length > longest ? tooLong : GameMessage.Type.None;

    private void Tell(GuildData guild, UpdateGuildMessage.UpdateType type) =>
        SendGroupNews(guild, new UpdateGuildMessage(type, guild));

    /// <summary>On the members' characters, whose records keep them.</summary>
    private void ShowRoles(GuildData guild)
    {
        foreach (var member in Manager.FindMembers(guild))
            member.GuildRole = guild.GetMemberRole(member.Id);
    }
}
