namespace Vantrel.Game.Core;

/// <summary>A usual map. Players fight monsters there, or each other as well.</summary>
public class MapInfo : BaseMapInfo
{
    public PvpMode pvpMode;
    public OverrideRespawnPointMode overrideRespawnPointMode;
    public List<OverrideRespawnPoint> overrideRespawnPoints = [];

    private Dictionary<int, List<OverrideRespawnPoint>> CacheOverrideRespawnPoints => field ??=
        overrideRespawnPoints.GroupBy(point => point.forFaction?.DataId ?? 0)
            .ToDictionary(group => group.Key, group => group.ToList());

    /// <summary>A point without a map is ignored.</summary>
    public override void GetRespawnPoint(IPlayerCharacterData player, out string mapName, out Vector3 position)
    {
        base.GetRespawnPoint(player, out mapName, out position);
        if (overrideRespawnPointMode == OverrideRespawnPointMode.Override
            && CacheOverrideRespawnPoints.TryGetValue(player.FactionId, out var points)
            && World.Current.Random.Pick(points) is { respawnMapInfo: not null } point)
            (mapName, position) = (point.respawnMapInfo.Id, point.respawnPosition);
    }

    /// <summary>In PvP, a player without a party, faction or guild (as the mode requires) has no allies.</summary>
    protected override bool IsSameSide(BasePlayerCharacterEntity player, BasePlayerCharacterEntity other)
    {
        if (pvpMode == PvpMode.None)
            return true;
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

/// <summary>A respawn point for players who die on this map; one of several is picked at random.</summary>
public struct OverrideRespawnPoint
{
    /// <summary>None: for those without a faction.</summary>
    public Faction? forFaction;
    public BaseMapInfo? respawnMapInfo;
    public Vector3 respawnPosition;
}
