namespace Vantrel.Game.Player;

// Guild requests, forwarded to the manager.
public abstract partial class BasePlayerCharacterEntity
{
    public bool CallServerCreateGuild(string guildName) => Call(ServerCreateGuild, guildName);

    [ToServer]
    protected void ServerCreateGuild(string guildName) => CurrentGameManager.CreateGuild(this, guildName);

    public bool CallServerSendGuildInvitation(uint objectId) => Call(ServerSendGuildInvitation, objectId);

    [ToServer]
    protected void ServerSendGuildInvitation(uint objectId)
    {
        if (!CurrentGameManager.CanSendGuildInvitation(this, objectId, out var target))
            return;
        Propose(target, ProposalKind.Guild);
        target.CallOwnerReceiveGuildInvitation(ObjectId);
    }

    public bool CallOwnerReceiveGuildInvitation(uint objectId) => Call(TargetReceiveGuildInvitation, objectId);

    [ToOwner]
    protected void TargetReceiveGuildInvitation(uint objectId)
    {
        if (CurrentGameManager.TryGetEntityByObjectId<BasePlayerCharacterEntity>(objectId, out var inviter))
            onShowGuildInvitationDialog?.Invoke(inviter);
    }

    public void StopGuildInvitation() => StopInvitation(ProposalKind.Guild);

    public bool CallServerAcceptGuildInvitation() => Call(ServerAcceptGuildInvitation);

    [ToServer]
    protected void ServerAcceptGuildInvitation()
    {
        if (trade == null)
            CurrentGameManager.AddGuildMember(TakeAsker(ProposalKind.Guild), this);
    }

    public bool CallServerDeclineGuildInvitation() => Call(ServerDeclineGuildInvitation);

    [ToServer]
    protected void ServerDeclineGuildInvitation() => Decline(ProposalKind.Guild, GameMessage.Type.GuildInvitationDeclined);

    public bool CallServerChangeGuildLeader(string characterId) => Call(ServerChangeGuildLeader, characterId);

    [ToServer]
    protected void ServerChangeGuildLeader(string characterId) => CurrentGameManager.ChangeGuildLeader(this, characterId);

    public bool CallServerKickFromGuild(string characterId) => Call(ServerKickFromGuild, characterId);

    [ToServer]
    protected void ServerKickFromGuild(string characterId) => CurrentGameManager.KickFromGuild(this, characterId);

    public bool CallServerLeaveGuild() => Call(ServerLeaveGuild);

    [ToServer]
    protected void ServerLeaveGuild() => CurrentGameManager.LeaveGuild(this);

    public bool CallServerSetGuildMessage(string guildMessage) => Call(ServerSetGuildMessage, guildMessage);

    [ToServer]
    protected void ServerSetGuildMessage(string guildMessage) => CurrentGameManager.SetGuildMessage(this, guildMessage);

    public bool CallServerSetGuildRole(
        byte guildRole, string roleName, bool canInvite, bool canKick, byte shareExpPercentage) =>
        Call(ServerSetGuildRole, guildRole, roleName, canInvite, canKick, shareExpPercentage);

    [ToServer]
    protected void ServerSetGuildRole(
        byte guildRole, string roleName, bool canInvite, bool canKick, byte shareExpPercentage) =>
        CurrentGameManager.SetGuildRole(this, guildRole, roleName, canInvite, canKick, shareExpPercentage);

    public bool CallServerSetGuildMemberRole(string characterId, byte guildRole) =>
        Call(ServerSetGuildMemberRole, characterId, guildRole);

    [ToServer]
    protected void ServerSetGuildMemberRole(string characterId, byte guildRole) =>
        CurrentGameManager.SetGuildMemberRole(this, characterId, guildRole);

    public bool CallServerAddGuildSkill(int dataId) => !this.IsDead() && Call(ServerAddGuildSkill, dataId);

    [ToServer]
    protected void ServerAddGuildSkill(int dataId)
    {
        if (!this.IsDead())
            CurrentGameManager.AddGuildSkill(this, dataId);
    }

    public bool CallServerUseGuildSkill(int dataId) => !this.IsDead() && Call(ServerUseGuildSkill, dataId);

    [ToServer]
    protected void ServerUseGuildSkill(int dataId)
    {
        if (this.IsDead() || !CurrentGameManager.CanUseGuildSkill(this, dataId, out var guild)
            || !GameInstance.GuildSkills[dataId].IsBuff())
            return;
        short level = guild.GetSkillLevel(dataId);
        var usage = CharacterSkillUsage.Create(SkillUsageType.GuildSkill, dataId);
        usage.Use(this, level);
        SkillUsages.Add(usage);
        ApplyBuff(dataId, BuffType.GuildSkillBuff, level, this);
    }

    public bool CallServerDepositGuildGold(int amount) => Call(ServerDepositGuildGold, amount);

    [ToServer]
    protected void ServerDepositGuildGold(int amount) => CurrentGameManager.DepositGuildGold(this, amount);

    public bool CallServerWithdrawGuildGold(int amount) => Call(ServerWithdrawGuildGold, amount);

    [ToServer]
    protected void ServerWithdrawGuildGold(int amount) => CurrentGameManager.WithdrawGuildGold(this, amount);
}
