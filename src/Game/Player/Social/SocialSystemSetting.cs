using System.Diagnostics.CodeAnalysis;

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

    /// <summary>Experience that each level of a guild needs; 0 for the last one.</summary>
    [Authored] private List<int> guildExpTree = [];

    /// <summary>Never empty: without a table, guilds stay at level 1. Setting null changes nothing.</summary>
    [AllowNull]
    public List<int> GuildExpTree
    {
        get => guildExpTree.Count > 0 ? guildExpTree : guildExpTree = [0];
        set => guildExpTree = value ?? guildExpTree;
    }

    /// <summary>Amounts of duplicate entries are added.</summary>
    public Dictionary<BaseItem, short> CacheCreateGuildRequireItems =>
        field ??= GameDataHelpers.CombineItems(createGuildRequireItems, null);

    public bool CanCreateGuild(IPlayerCharacterData character) => CanCreateGuild(character, out _);

    public bool CanCreateGuild(IPlayerCharacterData character, out GameMessage.Type gameMessageType)
    {
        gameMessageType = GameMessage.Type.None;
        if (!GameInstance.Singleton.GameplayRule.CurrenciesEnoughToCreateGuild(character, this))
            gameMessageType = GameMessage.Type.NotEnoughGold;
        else if (!character.HasMaterials(CacheCreateGuildRequireItems))
            gameMessageType = GameMessage.Type.NotEnoughItems;
        return gameMessageType == GameMessage.Type.None;
    }

    /// <summary>Ask <see cref="CanCreateGuild(IPlayerCharacterData)"/> first.</summary>
    public void DecreaseCreateGuildResource(IPlayerCharacterData character)
    {
        character.TakeMaterials(CacheCreateGuildRequireItems);
        GameInstance.Singleton.GameplayRule.DecreaseCurrenciesWhenCreateGuild(character, this);
    }

    /// <summary>0 where no level follows.</summary>
    public int GetNextLevelExp(short level) => GetNextLevelExp(GuildExpTree, level);

    public static int GetNextLevelExp(IReadOnlyList<int> expTree, short level) =>
        level >= 1 && level <= expTree.Count ? expTree[level - 1] : 0;

    /// <returns>The same guild, changed in place.</returns>
    public GuildData IncreaseGuildExp(GuildData guild, int exp)
    {
        int total = (int)Math.Min((long)guild.exp + exp, int.MaxValue);
        CalculateIncreasedGuildExp(
            GuildExpTree, guild.level, total, guild.skillPoint, out guild.level, out guild.exp, out guild.skillPoint);
        return guild;
    }

    /// <summary>Turns experience into levels; each new level brings a skill point.</summary>
    /// <returns>Whether a level was gained.</returns>
    public static bool CalculateIncreasedGuildExp(
        IReadOnlyList<int> expTree, short level, int exp, short skillPoint,
        out short resultLevel, out int resultExp, out short resultSkillPoint)
    {
        (resultLevel, resultExp, resultSkillPoint) = (level, exp, skillPoint);
        while (GetNextLevelExp(expTree, resultLevel) is > 0 and var needed && resultExp >= needed)
        {
            resultExp -= needed;
            resultLevel++;
            resultSkillPoint++;
        }
        return resultLevel > level;
    }
}
