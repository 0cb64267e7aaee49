using static Vantrel.Game.Player.UpdateGuildMessage;

namespace Vantrel.Game.Player;

/// <summary>The server's guilds. They have ranks, learn skills from what their members share, and keep gold.</summary>
public sealed class GuildService(BaseGameNetworkManager manager) : GroupService<GuildData>(manager, Codes)
{
    private static readonly GroupCodes Codes = new()
    {
        GroupMessageId = BaseGameNetworkManager.MsgTypes.UPDATE_GUILD,
        MemberMessageId = BaseGameNetworkManager.MsgTypes.UPDATE_GUILD_MEMBER,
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

    /// <summary>Changes the guild as the message says, and sends it on to the members.</summary>
    public void Update(GuildData guild, UpdateGuildMessage message)
    {
        guild.Apply(message);
        foreach (var member in Manager.FindMembers(guild))
            member.GuildRole = guild.GetMemberRole(member.Id);
        Manager.SendToMembers(guild, Codes.GroupMessageId, message);
    }

    /// <summary>Sends the members values of the guild that have been changed in place.</summary>
    public void Send(GuildData guild, UpdateType type) =>
        Manager.SendToMembers(guild, Codes.GroupMessageId, new UpdateGuildMessage(type, guild));

    protected override int GetGroupId(BasePlayerCharacterEntity player) => player.GuildId;

    protected override void SetGroup(BasePlayerCharacterEntity player, GuildData? guild)
    {
        player.ClearGuild();
        if (guild == null)
            return;
        player.GuildId = guild.id;
        player.GuildName = guild.guildName;
        player.GuildRole = guild.GetMemberRole(player.Id);
    }

    protected override NetSerializable MakeCreateMessage(GuildData guild) =>
        new UpdateGuildMessage(UpdateType.Create, guild);

    protected override NetSerializable MakeTerminateMessage(GuildData guild) =>
        new UpdateGuildMessage(UpdateType.Terminate, guild);

    /// <summary>Member roles follow the member list: a client gives each added member the lowest role.</summary>
    protected override void SendDetails(long connectionId, GuildData guild)
    {
        SendOne(new(UpdateType.SetGuildMessage, guild));
        for (byte i = 0; guild.IsRoleAvailable(i); i++)
            SendOne(new(UpdateType.SetGuildRole, guild) { guildRole = i, role = guild.GetRole(i) });
        foreach (string id in guild.GetMemberIds())
            SendOne(new(UpdateType.SetGuildMemberRole, guild) { characterId = id, guildRole = guild.GetMemberRole(id) });
        foreach (var (dataId, level) in guild.GetSkillLevels())
            SendOne(new(UpdateType.SetSkillLevel, guild) { dataId = dataId, level = level });
        SendOne(new(UpdateType.LevelExpSkillPoint, guild));
        SendOne(new(UpdateType.SetGold, guild));

        void SendOne(UpdateGuildMessage message) => Manager.Server.Send(connectionId, Codes.GroupMessageId, message);
    }
}
