using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Player;

/// <summary>
/// The server's table of parties, or of guilds, with the checks and changes that both kinds share. A failed check tells the
/// player why. A change is unchecked and is sent to all members on this server. The manager's operations, which a play mode
/// may replace, put the two together.
/// </summary>
public abstract class GroupService<TGroup>(BaseGameNetworkManager manager, GroupCodes codes) where TGroup : SocialGroupData
{
    private readonly OrderedDictionary<int, TGroup> groups = [];

    /// <summary>Above all ids in use since the server started.</summary>
    public int NextId { get; private set; } = 1;

    protected BaseGameNetworkManager Manager => manager;

    public bool TryGet(int id, [NotNullWhen(true)] out TGroup? group) => groups.TryGetValue(id, out group);

    /// <summary>Stores the group, in place of one with its id, and sends it to its members.</summary>
    public void Add(TGroup group)
    {
        groups[group.id] = group;
        NextId = Math.Max(NextId, group.id + 1);
        foreach (var member in manager.FindMembers(group))
            Admit(group, member);
    }

    public void AddMember(TGroup group, SocialCharacterData member)
    {
        SendMemberUpdate(group, UpdateSocialMemberMessage.UpdateType.Add, member);
        group.AddMember(member);
        if (manager.TryGetPlayerCharacterById(member.id, out var player))
            Admit(group, player);
    }

    public void RemoveMember(TGroup group, string characterId)
    {
        if (manager.TryGetPlayerCharacterById(characterId, out var player))
            Dismiss(group, player);
        group.RemoveMember(characterId);
        SendMemberUpdate(group, UpdateSocialMemberMessage.UpdateType.Remove, new SocialCharacterData { id = characterId });
    }

    public void Terminate(TGroup group)
    {
        foreach (var member in manager.FindMembers(group))
            Dismiss(group, member);
        groups.Remove(group.id);
    }

    /// <summary>A group ends when its leader leaves.</summary>
    internal void Leave(TGroup group, BasePlayerCharacterEntity player)
    {
        if (group.IsLeader(player))
            Terminate(group);
        else
            RemoveMember(group, player.Id);
    }

    internal bool IsFree(BasePlayerCharacterEntity player) => Require(player, GetGroupId(player) <= 0, codes.JoinedAnother);

    internal bool IsMember(BasePlayerCharacterEntity player, [NotNullWhen(true)] out TGroup? group) =>
        Require(player, TryGet(GetGroupId(player), out group), codes.NotJoined) && group != null;

    internal bool IsLeader(BasePlayerCharacterEntity player, [NotNullWhen(true)] out TGroup? group) =>
        IsMember(player, out group) && Require(player, group.IsLeader(player), codes.NotLeader);

    internal bool CanChangeLeader(
        BasePlayerCharacterEntity player, string characterId, [NotNullWhen(true)] out TGroup? group) =>
        IsLeader(player, out group) && Require(player, group.IsMember(characterId), codes.CharacterNotJoined);

    internal bool CanInvite(
        BasePlayerCharacterEntity inviter, uint objectId, [NotNullWhen(true)] out BasePlayerCharacterEntity? target)
    {
        target = null;
        return IsMember(inviter, out var group)
            && Require(inviter, group.CanInvite(inviter.Id), codes.CannotInvite)
            && inviter.CanPropose(objectId, out target)
            && Require(inviter, GetGroupId(target) <= 0, codes.CharacterJoinedAnother);
    }

    /// <param name="inviter">None when the invitation has lapsed.</param>
    internal bool CanAddMember(
        BasePlayerCharacterEntity? inviter, BasePlayerCharacterEntity player, [NotNullWhen(true)] out TGroup? group)
    {
        group = null;
        return inviter != null
            && IsFree(player)
            && Require(player, TryGet(GetGroupId(inviter), out group), codes.CharacterNotJoined)
            && Require(player, group!.CountMember() < group.MaxMember, codes.MemberReachedLimit);
    }

    internal bool CanKick(BasePlayerCharacterEntity player, string characterId, [NotNullWhen(true)] out TGroup? group) =>
        IsMember(player, out group)
        && Require(player, !group.IsLeader(characterId), codes.CannotKickLeader)
        && Require(player, group.CanKick(player.Id), codes.CannotKickMember)
        && Require(player, characterId != player.Id, codes.CannotKickYourSelf)
        && Require(player, group.IsMember(characterId), codes.CharacterNotJoined);

    /// <summary>A character that spawns belongs to the group that lists it, whatever its record claims.</summary>
    internal void Rejoin(BasePlayerCharacterEntity player) =>
        SetGroup(player, groups.Values.FirstOrDefault(group => group.IsMember(player.Id)));

    /// <summary>Sends the player its whole group.</summary>
    internal void SendGroup(BasePlayerCharacterEntity player)
    {
        if (!TryGet(GetGroupId(player), out var group))
            return;
        long connectionId = player.ConnectionId;
        manager.Server.Send(connectionId, codes.GroupMessageId, MakeCreateMessage(group));
        foreach (var member in group.GetMembers())
        {
            var message = MakeMemberMessage(group, UpdateSocialMemberMessage.UpdateType.Add, member);
            manager.Server.Send(connectionId, codes.MemberMessageId, message);
        }
        SendDetails(connectionId, group);
    }

    /// <summary>Refreshes the level, gauges and online state of all members.</summary>
    internal void SendStates()
    {
        foreach (var group in groups.Values)
        {
            foreach (var member in manager.FindMembers(group))
                group.UpdateMember(member);
            foreach (var member in group.GetMembers())
                SendMemberUpdate(group, UpdateSocialMemberMessage.UpdateType.Update, member);
        }
    }

    internal void Clear()
    {
        groups.Clear();
        NextId = 1;
    }

    protected abstract int GetGroupId(BasePlayerCharacterEntity player);

    /// <param name="group">None clears the player's membership.</param>
    protected abstract void SetGroup(BasePlayerCharacterEntity player, TGroup? group);

    protected abstract NetSerializable MakeCreateMessage(TGroup group);

    protected abstract NetSerializable MakeTerminateMessage(TGroup group);

    /// <summary>What a new member is sent after the member list.</summary>
    protected virtual void SendDetails(long connectionId, TGroup group) { }

    private bool Require(BasePlayerCharacterEntity player, bool condition, GameMessage.Type refusal) =>
        manager.Require(player, condition, refusal);

    private static UpdateSocialMemberMessage MakeMemberMessage(
        TGroup group, UpdateSocialMemberMessage.UpdateType type, SocialCharacterData member) => new()
        {
            type = type,
            id = group.id,
            isOnline = type == UpdateSocialMemberMessage.UpdateType.Update
                && BaseGameNetworkManager.IsCharacterOnline(member.id),
            data = member,
        };

    private void SendMemberUpdate(TGroup group, UpdateSocialMemberMessage.UpdateType type, SocialCharacterData member) =>
        manager.SendToMembers(group, codes.MemberMessageId, MakeMemberMessage(group, type, member));

    private void Admit(TGroup group, BasePlayerCharacterEntity player)
    {
        SetGroup(player, group);
        SendGroup(player);
    }

    private void Dismiss(TGroup group, BasePlayerCharacterEntity player)
    {
        SetGroup(player, null);
        manager.Server.Send(player.ConnectionId, codes.GroupMessageId, MakeTerminateMessage(group));
    }
}
