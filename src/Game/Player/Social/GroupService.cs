using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Player;

/// <summary>
/// The server's word on parties, or on guilds: who comes, leads and goes. Whoever asks in vain is told why; what changes is
/// told to all members who play here. Nothing is kept when the server stops.
/// </summary>
public abstract class GroupService<TGroup>(BaseGameNetworkManager manager, GroupCodes codes) where TGroup : SocialGroupData
{
    private readonly OrderedDictionary<int, TGroup> groups = [];
    private int lastId;

    protected BaseGameNetworkManager Manager => manager;

    public bool TryGet(int id, [NotNullWhen(true)] out TGroup? group) => groups.TryGetValue(id, out group);

    /// <summary>Who is invited must be here, free for a question, and in no such group yet.</summary>
    public bool CanInvite(
        BasePlayerCharacterEntity inviter, uint objectId, [NotNullWhen(true)] out BasePlayerCharacterEntity? target)
    {
        target = null;
        var group = FindGroup(inviter);
        return Permits(inviter, group == null ? codes.NotJoined
                : !group.CanInvite(inviter.Id) ? codes.CannotInvite : GameMessage.Type.None)
            && inviter.CanPropose(objectId, out target)
            && Permits(inviter, GetGroupId(target) > 0 ? codes.CharacterJoinedAnother : GameMessage.Type.None);
    }

    /// <param name="inviter">None when the invitation has lapsed.</param>
    public void AddMember(BasePlayerCharacterEntity? inviter, BasePlayerCharacterEntity player)
    {
        if (inviter == null)
            return;
        var group = FindGroup(inviter);
        if (!Permits(player, GetGroupId(player) > 0 ? codes.JoinedAnother
            : group == null ? codes.CharacterNotJoined
            : group.CountMember() >= group.MaxMember ? codes.MemberReachedLimit : GameMessage.Type.None))
            return;
        var member = SocialCharacterData.Create(player);
        SendMemberNews(group!, UpdateSocialMemberMessage.UpdateType.Add, member);
        group!.AddMember(member);
        SetGroup(player, group);
        SendGroup(player);
    }

    public virtual void ChangeLeader(BasePlayerCharacterEntity player, string characterId)
    {
        if (!Leads(player, out var group)
            || !Permits(player, group.IsMember(characterId) ? GameMessage.Type.None : codes.CharacterNotJoined))
            return;
        group.SetLeader(characterId);
        SendGroupNews(group, LeaderNews(group));
    }

    public void Kick(BasePlayerCharacterEntity player, string characterId)
    {
        var group = FindGroup(player);
        if (Permits(player, group == null ? codes.NotJoined
            : group.IsLeader(characterId) ? codes.CannotKickLeader
            : !group.CanKick(player.Id) ? codes.CannotKickMember
            : characterId == player.Id ? codes.CannotKickYourSelf
            : !group.IsMember(characterId) ? codes.CharacterNotJoined : GameMessage.Type.None))
            Remove(group!, characterId);
    }

    /// <summary>Without its leader a group ends.</summary>
    public void Leave(BasePlayerCharacterEntity player)
    {
        var group = FindGroup(player);
        if (!Permits(player, group == null ? codes.NotJoined : GameMessage.Type.None))
            return;
        if (!group!.IsLeader(player))
        {
            Remove(group, player.Id);
            return;
        }
        foreach (var member in manager.FindMembers(group))
            Dismiss(group, member);
        groups.Remove(group.id);
    }

    /// <summary>Whoever comes back belongs to the group that still knows it, and to no other.</summary>
    internal void Rejoin(BasePlayerCharacterEntity player) =>
        SetGroup(player, groups.Values.FirstOrDefault(group => group.IsMember(player.Id)));

    /// <summary>All that the player's client should know of its group.</summary>
    internal void SendGroup(BasePlayerCharacterEntity player)
    {
        if (FindGroup(player) is not { } group)
            return;
        long connectionId = player.ConnectionId;
        manager.Server.Send(connectionId, codes.GroupNews, CreationNews(group));
        foreach (var member in group.GetMembers())
            manager.Server.Send(connectionId, codes.MemberNews, MemberNews(group, UpdateSocialMemberMessage.UpdateType.Add, member));
        SendMore(connectionId, group);
    }

    /// <summary>How all members are.</summary>
    internal void SendStates()
    {
        foreach (var group in groups.Values)
        {
            foreach (var member in manager.FindMembers(group))
                group.UpdateMember(member);
            foreach (var member in group.GetMembers())
                SendMemberNews(group, UpdateSocialMemberMessage.UpdateType.Update, member);
        }
    }

    /// <summary>Numbers begin at 1 again too.</summary>
    internal void Clear()
    {
        groups.Clear();
        lastId = 0;
    }

    protected abstract int GetGroupId(BasePlayerCharacterEntity player);

    /// <param name="group">None: the player belongs to none any more.</param>
    protected abstract void SetGroup(BasePlayerCharacterEntity player, TGroup? group);

    protected abstract NetSerializable CreationNews(TGroup group);

    protected abstract NetSerializable LeaderNews(TGroup group);

    protected abstract NetSerializable EndNews(TGroup group);

    /// <summary>What newcomers have to know besides who belongs to it.</summary>
    protected virtual void SendMore(long connectionId, TGroup group) { }

    protected int NextId() => ++lastId;

    protected void Found(BasePlayerCharacterEntity leader, TGroup group)
    {
        groups.Add(group.id, group);
        SetGroup(leader, group);
        SendGroup(leader);
    }

    protected TGroup? FindGroup(BasePlayerCharacterEntity player) => groups.GetValueOrDefault(GetGroupId(player));

    protected bool Leads(BasePlayerCharacterEntity player, [NotNullWhen(true)] out TGroup? group)
    {
        group = FindGroup(player);
        return Permits(player, group == null ? codes.NotJoined
            : group.IsLeader(player) ? GameMessage.Type.None : codes.NotLeader) && group != null;
    }

    /// <param name="refusal">Told to the player.</param>
    protected bool Permits(BasePlayerCharacterEntity player, GameMessage.Type refusal)
    {
        if (!manager.DecidesOnGroups)
            return false;
        if (refusal != GameMessage.Type.None)
            manager.SendServerGameMessage(player.ConnectionId, refusal);
        return refusal == GameMessage.Type.None;
    }

    protected void SendGroupNews(TGroup group, NetSerializable news) => manager.SendToMembers(group, codes.GroupNews, news);

    private static UpdateSocialMemberMessage MemberNews(
        TGroup group, UpdateSocialMemberMessage.UpdateType type, SocialCharacterData member) => new()
    {
        type = type,
        id = group.id,
        isOnline = type == UpdateSocialMemberMessage.UpdateType.Update && BaseGameNetworkManager.IsCharacterOnline(member.id),
        data = member,
    };

    private void SendMemberNews(TGroup group, UpdateSocialMemberMessage.UpdateType type, SocialCharacterData member) =>
        manager.SendToMembers(group, codes.MemberNews, MemberNews(group, type, member));

    private void Remove(TGroup group, string characterId)
    {
        if (manager.TryGetPlayerCharacterById(characterId, out var player))
            Dismiss(group, player);
        group.RemoveMember(characterId);
        SendMemberNews(
            group, UpdateSocialMemberMessage.UpdateType.Remove, new SocialCharacterData { id = characterId });
    }

    private void Dismiss(TGroup group, BasePlayerCharacterEntity player)
    {
        SetGroup(player, null);
        manager.Server.Send(player.ConnectionId, codes.GroupNews, EndNews(group));
    }
}
