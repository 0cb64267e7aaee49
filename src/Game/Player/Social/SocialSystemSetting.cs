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
    public List<int> guildExpTree = [];

    private Dictionary<BaseItem, short>? cacheCreateGuildRequireItems;

    /// <summary>Amounts of duplicate entries are added.</summary>
    public Dictionary<BaseItem, short> CacheCreateGuildRequireItems =>
        cacheCreateGuildRequireItems ??= GameDataHelpers.CombineItems(createGuildRequireItems, null);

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
    public int GetNextLevelExp(short level) => level >= 1 && level <= guildExpTree.Count ? guildExpTree[level - 1] : 0;

    /// <summary>Each new level brings a skill point.</summary>
    public void IncreaseGuildExp(GuildData guild, int exp)
    {
        guild.exp = (int)Math.Min((long)guild.exp + exp, int.MaxValue);
        while (GetNextLevelExp(guild.level) is > 0 and var needed && guild.exp >= needed)
        {
            guild.exp -= needed;
            guild.level++;
            guild.skillPoint++;
        }
    }
}
