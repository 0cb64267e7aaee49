namespace Vantrel.Game.Player;

/// <summary>A guild, as the server and its members know it.</summary>
public class GuildData : SocialGroupData
{
    /// <summary>Reserved for the leader.</summary>
    public const byte LeaderRole = 0;

    public string guildName = "";
    public short level = 1;

    /// <summary>Since the last level.</summary>
    public int exp;
    public short skillPoint;
    public string guildMessage = "";
    public int gold;

    // The first role is the leader's, the last one the lowest.
    private List<GuildRoleData> roles = [];
    private Dictionary<string, byte> memberRoles = [];

    /// <summary>What has been learned, by data id.</summary>
    private Dictionary<int, short> skillLevels = [];

    private bool isCached;
    private Bonuses bonuses;

    public GuildData() { }

    /// <summary>With the roles that the game's settings name.</summary>
    public GuildData(int id, string guildName, SocialCharacterData leader)
        : base(id, leader)
    {
        this.guildName = guildName;
        roles = SystemSetting.guildMemberRoles.ConvertAll(Cap);
    }

    public byte LowestMemberRole => (byte)Math.Max(1, roles.Count - 1);

    public override int MaxMember => SystemSetting.maxGuildMember + IncreaseMaxMember;

    public int IncreaseMaxMember => CurrentBonuses.maxMember;

    // What its skills add, in percent.
    public float IncreaseExpGainPercentage => CurrentBonuses.expGain;
    public float IncreaseGoldGainPercentage => CurrentBonuses.goldGain;
    public float IncreaseShareExpGainPercentage => CurrentBonuses.shareExpGain;
    public float IncreaseShareGoldGainPercentage => CurrentBonuses.shareGoldGain;

    /// <summary>A share of what dying costs.</summary>
    public float DecreaseExpLostPercentage => CurrentBonuses.expLost;

    private Bonuses CurrentBonuses
    {
        get
        {
            MakeCaches();
            return bonuses;
        }
    }

    /// <summary>Sums the bonuses of the learned skills, if a level has changed since the last time.</summary>
    public void MakeCaches()
    {
        if (isCached)
            return;
        (bonuses, isCached) = (default, true);
        foreach (var (dataId, skillLevel) in skillLevels)
        {
            if (skillLevel <= 0 || !GameInstance.GuildSkills.TryGetValue(dataId, out var skill))
                continue;
            bonuses.maxMember += skill.GetIncreaseMaxMember(skillLevel);
            bonuses.expGain += skill.GetIncreaseExpGainPercentage(skillLevel);
            bonuses.goldGain += skill.GetIncreaseGoldGainPercentage(skillLevel);
            bonuses.shareExpGain += skill.GetIncreaseShareExpGainPercentage(skillLevel);
            bonuses.shareGoldGain += skill.GetIncreaseShareGoldGainPercentage(skillLevel);
            bonuses.expLost += skill.GetDecreaseExpLostPercentage(skillLevel);
        }
    }

    /// <summary>0 when no level follows.</summary>
    public int GetNextLevelExp() => SystemSetting.GetNextLevelExp(level);

    /// <summary>The leader gets its role, everybody else the lowest one, whatever it had before.</summary>
    public override void AddMember(SocialCharacterData member) =>
        AddMember(member, IsLeader(member.id) ? LeaderRole : LowestMemberRole);

    public void AddMember(BasePlayerCharacterEntity playerCharacter, byte guildRole) =>
        AddMember(CreateMemberData(playerCharacter), guildRole);

    public void AddMember(SocialCharacterData member, byte guildRole)
    {
        base.AddMember(member);
        SetMemberRole(member.id, guildRole);
    }

    public void UpdateMember(SocialCharacterData member, byte guildRole)
    {
        UpdateMember(member);
        SetMemberRole(member.id, guildRole);
    }

    public override bool RemoveMember(string characterId)
    {
        memberRoles.Remove(characterId);
        return base.RemoveMember(characterId);
    }

    public override void ClearMembers()
    {
        base.ClearMembers();
        memberRoles.Clear();
    }

    public override void SetLeader(string characterId)
    {
        if (!IsMember(characterId))
            return;
        string oldLeaderId = leaderId;
        base.SetLeader(characterId);
        SetMemberRole(oldLeaderId, LowestMemberRole);
        SetMemberRole(characterId, LeaderRole);
    }

    /// <summary>A role that isn't there, or the leader's for anybody else, becomes the lowest one.</summary>
    public void SetMemberRole(string characterId, byte guildRole)
    {
        if (!IsMember(characterId))
            return;
        if (!IsRoleAvailable(guildRole))
            guildRole = IsLeader(characterId) ? LeaderRole : LowestMemberRole;
        memberRoles[characterId] = guildRole == LeaderRole && !IsLeader(characterId) ? LowestMemberRole : guildRole;
    }

    public bool TryGetMemberRole(string characterId, out byte guildRole) =>
        memberRoles.TryGetValue(characterId, out guildRole);

    /// <param name="memberRoles">The role of each member, at its index.</param>
    public List<SocialCharacterData> GetSortedMembers(out List<byte> memberRoles)
    {
        var sorted = GetSortedMembers();
        memberRoles = sorted.ConvertAll(member => IsLeader(member.id) ? LeaderRole : GetMemberRole(member.id));
        return sorted;
    }

    public byte GetMemberRole(string characterId) =>
        memberRoles.TryGetValue(characterId, out byte guildRole) ? guildRole
        : IsLeader(characterId) ? LeaderRole : LowestMemberRole;

    public bool IsRoleAvailable(byte guildRole) => guildRole < roles.Count;

    public IReadOnlyList<GuildRoleData> GetRoles() => roles;

    /// <summary>An unknown role falls back to a built-in leader role or one without rights.</summary>
    public GuildRoleData GetRole(byte guildRole) =>
        IsRoleAvailable(guildRole) ? roles[guildRole]
        : guildRole == LeaderRole ? new GuildRoleData { roleName = "Master", canInvite = true, canKick = true }
        : new GuildRoleData { roleName = "Member" };

    /// <summary>Caps the share at the settings' limit.</summary>
    public void SetRole(byte guildRole, string roleName, bool canInvite, bool canKick, byte shareExpPercentage) =>
        SetRole(guildRole, Cap(new GuildRoleData
        {
            roleName = roleName,
            canInvite = canInvite,
            canKick = canKick,
            shareExpPercentage = shareExpPercentage,
        }));

    /// <summary>Replaces an existing role; a guild keeps the number of roles that it began with.</summary>
    public void SetRole(byte guildRole, GuildRoleData role)
    {
        if (IsRoleAvailable(guildRole))
            roles[guildRole] = role;
    }

    public override bool CanInvite(string characterId) => GetRole(GetMemberRole(characterId)).canInvite;

    public override bool CanKick(string characterId) => GetRole(GetMemberRole(characterId)).canKick;

    /// <summary>How much of what a member earns by killing goes to the guild.</summary>
    public byte ShareExpPercentage(string characterId) => GetRole(GetMemberRole(characterId)).shareExpPercentage;

    public IReadOnlyDictionary<int, short> GetSkillLevels() => skillLevels;

    public short GetSkillLevel(int dataId) => skillLevels.GetValueOrDefault(dataId);

    public bool IsSkillReachedMaxLevel(int dataId) =>
        GameInstance.GuildSkills.TryGetValue(dataId, out var skill) && GetSkillLevel(dataId) >= skill.maxLevel;

    /// <summary>For a skill point.</summary>
    public void AddSkillLevel(int dataId)
    {
        if (!GameInstance.GuildSkills.ContainsKey(dataId))
            return;
        SetSkillLevel(dataId, (short)(GetSkillLevel(dataId) + 1));
        skillPoint--;
    }

    public void SetSkillLevel(int dataId, short level)
    {
        if (!GameInstance.GuildSkills.ContainsKey(dataId))
            return;
        skillLevels[dataId] = level;
        isCached = false;
    }

    public void Apply(UpdateGuildMessage message)
    {
        switch (message.type)
        {
            case UpdateGuildMessage.UpdateType.ChangeLeader:
                SetLeader(message.characterId);
                break;
            case UpdateGuildMessage.UpdateType.SetGuildMessage:
                guildMessage = message.guildMessage;
                break;
            case UpdateGuildMessage.UpdateType.SetGuildRole:
                var role = message.role;
                SetRole(message.guildRole, role.roleName, role.canInvite, role.canKick, role.shareExpPercentage);
                break;
            case UpdateGuildMessage.UpdateType.SetGuildMemberRole:
                SetMemberRole(message.characterId, message.guildRole);
                break;
            case UpdateGuildMessage.UpdateType.SetSkillLevel:
                SetSkillLevel(message.dataId, message.level);
                break;
            case UpdateGuildMessage.UpdateType.LevelExpSkillPoint:
                (level, exp, skillPoint) = (message.level, message.exp, message.skillPoint);
                break;
            case UpdateGuildMessage.UpdateType.SetGold:
                gold = message.gold;
                break;
        }
    }

    public override void Serialize(ByteWriter writer)
    {
        base.Serialize(writer);
        writer.Text(guildName);
        writer.Int16(level);
        writer.Int32(exp);
        writer.Int16(skillPoint);
        writer.Text(guildMessage);
        writer.Int32(gold);
        writer.Value(roles);
        writer.Value(memberRoles);
        writer.Value(skillLevels);
    }

    public override void Deserialize(ByteReader reader)
    {
        base.Deserialize(reader);
        guildName = reader.Text();
        level = reader.Int16();
        exp = reader.Int32();
        skillPoint = reader.Int16();
        guildMessage = reader.Text();
        gold = reader.Int32();
        roles = reader.Value<List<GuildRoleData>>();
        memberRoles = reader.Value<Dictionary<string, byte>>();
        skillLevels = reader.Value<Dictionary<int, short>>();
        isCached = false;
    }

    private static GuildRoleData Cap(GuildRoleData role) =>
        role with { shareExpPercentage = Math.Min(role.shareExpPercentage, SystemSetting.maxShareExpPercentage) };

    private struct Bonuses
    {
        public int maxMember;
        public float expGain;
        public float goldGain;
        public float shareExpGain;
        public float shareGoldGain;
        public float expLost;
    }
}
