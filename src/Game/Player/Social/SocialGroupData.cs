namespace Vantrel.Game.Player;

/// <summary>
/// Characters that belong together, in the order of joining. The server keeps the parties and guilds; clients have copies of
/// their own, and lists of friends and of found characters beside them.
/// </summary>
public class SocialGroupData : NetSerializable
{
    protected OrderedDictionary<string, SocialCharacterData> members = [];

    public int id;
    public string leaderId = "";

    public SocialGroupData() { }

    public SocialGroupData(int id) => this.id = id;

    /// <summary>The leader is a member at once, even if nothing but its id is known yet.</summary>
    public SocialGroupData(int id, SocialCharacterData leader)
        : this(id)
    {
        leaderId = leader.id;
        AddMember(leader);
    }

    protected static SocialSystemSetting SystemSetting => GameInstance.Singleton.SocialSystemSetting;

    public SocialCharacterData CreateMemberData(BasePlayerCharacterEntity playerCharacter) =>
        SocialCharacterData.Create(playerCharacter);

    public void AddMember(BasePlayerCharacterEntity playerCharacter) => AddMember(CreateMemberData(playerCharacter));

    /// <summary>Of a known member only name, class and level are taken: the rest may be missing in the new record.</summary>
    public virtual void AddMember(SocialCharacterData member)
    {
        if (members.TryGetValue(member.id, out var known))
            (known.characterName, known.dataId, known.level) = (member.characterName, member.dataId, member.level);
        else
            known = member;
        members[member.id] = known;
    }

    public void UpdateMember(BasePlayerCharacterEntity playerCharacter) => UpdateMember(CreateMemberData(playerCharacter));

    /// <summary>Updates name, class, level and gauges. Non-members are ignored.</summary>
    public virtual void UpdateMember(SocialCharacterData member)
    {
        if (!members.TryGetValue(member.id, out var known))
            return;
        (known.characterName, known.dataId, known.level) = (member.characterName, member.dataId, member.level);
        (known.currentHp, known.maxHp) = (member.currentHp, member.maxHp);
        (known.currentMp, known.maxMp) = (member.currentMp, member.maxMp);
        members[member.id] = known;
    }

    public bool RemoveMember(BasePlayerCharacterEntity playerCharacter) => RemoveMember(playerCharacter.Id);

    public virtual bool RemoveMember(string characterId) => members.Remove(characterId);

    public virtual void ClearMembers() => members.Clear();

    public bool IsMember(BasePlayerCharacterEntity playerCharacter) => IsMember(playerCharacter.Id);

    public bool IsMember(string characterId) => ContainsMemberId(characterId);

    public bool ContainsMemberId(string characterId) => members.ContainsKey(characterId);

    public int CountMember() => members.Count;

    public IReadOnlyList<string> GetMemberIds() => members.Keys;

    public IReadOnlyList<SocialCharacterData> GetMembers() => members.Values;

    public bool TryGetMember(string characterId, out SocialCharacterData member) =>
        members.TryGetValue(characterId, out member);

    public SocialCharacterData GetMember(string characterId) => members[characterId];

    public SocialCharacterData GetLeader() => members[leaderId];

    /// <summary>The leader first, then whoever is online, then the others, each in the order of joining.</summary>
    public List<SocialCharacterData> GetSortedMembers() => [.. members.Values.OrderBy(member =>
        IsLeader(member.id) ? 0 : BaseGameNetworkManager.IsCharacterOnline(member.id) ? 1 : 2)];

    /// <summary>0: no limit.</summary>
    public virtual int MaxMember => 0;

    public virtual bool CanInvite(string characterId) => false;

    public virtual bool CanKick(string characterId) => false;

    public bool IsLeader(BasePlayerCharacterEntity playerCharacter) => IsLeader(playerCharacter.Id);

    public bool IsLeader(string characterId) => characterId == leaderId;

    /// <summary>Members only.</summary>
    public virtual void SetLeader(string characterId)
    {
        if (IsMember(characterId))
            leaderId = characterId;
    }

    public virtual void Serialize(ByteWriter writer)
    {
        writer.Int32(id);
        writer.Text(leaderId);
        writer.Int32(members.Count);
        foreach (var (characterId, member) in members)
        {
            writer.Text(characterId);
            member.Serialize(writer);
        }
    }

    public virtual void Deserialize(ByteReader reader)
    {
        id = reader.Int32();
        leaderId = reader.Text();
        members.Clear();
        for (int count = reader.Count(); count > 0; count--)
            members[reader.Text()] = reader.Value<SocialCharacterData>();
    }
}
