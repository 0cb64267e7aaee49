namespace Vantrel.Game.Core;

/// <summary>A usual map. Players fight monsters there, or each other as well.</summary>
public sealed class MapInfo : BaseMapInfo
{
    public PvpMode pvpMode;
    public OverrideRespawnPointMode overrideRespawnPointMode;
    public List<OverrideRespawnPoint> overrideRespawnPoints = [];

    private Dictionary<int, List<OverrideRespawnPoint>>? cacheOverrideRespawnPoints;

    private Dictionary<int, List<OverrideRespawnPoint>> CacheOverrideRespawnPoints => cacheOverrideRespawnPoints ??=
        overrideRespawnPoints.GroupBy(point => point.forFaction?.DataId ?? 0).ToDictionary(group => group.Key, group => group.ToList());

    /// <summary>A point without a map counts for nothing.</summary>
    public override void GetRespawnPoint(IPlayerCharacterData player, out string mapName, out Vector3 position)
    {
        base.GetRespawnPoint(player, out mapName, out position);
        if (overrideRespawnPointMode == OverrideRespawnPointMode.Override
            && CacheOverrideRespawnPoints.TryGetValue(player.FactionId, out var points)
            && World.Current.Random.Pick(points) is { respawnMapInfo: not null } point)
            (mapName, position) = (point.respawnMapInfo.Id, point.respawnPosition);
    }

    protected override bool IsPlayerAlly(BasePlayerCharacterEntity playerCharacter, BaseCharacterEntity? targetCharacter) =>
        targetCharacter switch
        {
            BasePlayerCharacterEntity player => pvpMode == PvpMode.None || IsSameSide(playerCharacter, player),
            BaseMonsterCharacterEntity { IsSummoned: true } monster => monster.Summoner?.IsAlly(playerCharacter) ?? false,
            _ => false,
        };

    protected override bool IsPlayerEnemy(BasePlayerCharacterEntity playerCharacter, BaseCharacterEntity? targetCharacter) =>
        targetCharacter switch
        {
            BasePlayerCharacterEntity player => pvpMode != PvpMode.None && !IsSameSide(playerCharacter, player),
            BaseMonsterCharacterEntity { IsSummoned: true } monster => monster.Summoner?.IsEnemy(playerCharacter) ?? false,
            BaseMonsterCharacterEntity => true,
            _ => false,
        };

    protected override bool IsMonsterAlly(BaseMonsterCharacterEntity monsterCharacter, BaseCharacterEntity? targetCharacter)
    {
        if (targetCharacter == null)
            return false;
        if (monsterCharacter is { IsSummoned: true, Summoner: var summoner })
            return targetCharacter == summoner || summoner?.IsAlly(targetCharacter) == true;
        return targetCharacter is BaseMonsterCharacterEntity monster
            && (monster.IsSummoned
                ? monsterCharacter.IsAlly(monster.Summoner)
                : monster.CharacterDatabase?.allyId == monsterCharacter.CharacterDatabase?.allyId);
    }

    /// <summary>Wild monsters mind players only, not even the beasts that these bring along.</summary>
    protected override bool IsMonsterEnemy(BaseMonsterCharacterEntity monsterCharacter, BaseCharacterEntity? targetCharacter)
    {
        if (targetCharacter == null)
            return false;
        return monsterCharacter is { IsSummoned: true, Summoner: var summoner }
            ? targetCharacter != summoner && summoner?.IsEnemy(targetCharacter) == true
            : targetCharacter is BasePlayerCharacterEntity;
    }

    /// <summary>Whoever belongs to none is on nobody's side.</summary>
    private bool IsSameSide(BasePlayerCharacterEntity player, BasePlayerCharacterEntity other)
    {
        var (own, others) = pvpMode switch
        {
            PvpMode.FactionPvp => (player.FactionId, other.FactionId),
            PvpMode.GuildPvp => (player.GuildId, other.GuildId),
            _ => (player.PartyId, other.PartyId),
        };
        return others != 0 && own == others;
    }
}

public enum PvpMode : byte
{
    None = 0,

    /// <summary>All against all but the own party.</summary>
    Pvp = 1,
    FactionPvp = 2,
    GuildPvp = 3,
}

public enum OverrideRespawnPointMode : byte
{
    None = 0,
    Override = 1,
}

/// <summary>Where the dead of this map wake up; one of several is drawn.</summary>
public struct OverrideRespawnPoint
{
    /// <summary>None: for those without a faction.</summary>
    public Faction? forFaction;
    public BaseMapInfo? respawnMapInfo;
    public Vector3 respawnPosition;
}
