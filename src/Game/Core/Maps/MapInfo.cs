namespace Vantrel.Game.Core;

/// <summary>A usual map. Players fight monsters there, or each other as well.</summary>
public sealed class MapInfo : BaseMapInfo
{
    public PvpMode pvpMode;
    public OverrideRespawnPointMode overrideRespawnPointMode;
    public List<OverrideRespawnPoint> overrideRespawnPoints = [];

    protected override bool IsPlayerAlly(BasePlayerCharacterEntity playerCharacter, BaseCharacterEntity? targetCharacter) =>
        false; // not built yet

    protected override bool IsMonsterAlly(BaseMonsterCharacterEntity monsterCharacter, BaseCharacterEntity? targetCharacter) =>
        false; // not built yet

    protected override bool IsPlayerEnemy(BasePlayerCharacterEntity playerCharacter, BaseCharacterEntity? targetCharacter) =>
        false; // not built yet

    protected override bool IsMonsterEnemy(BaseMonsterCharacterEntity monsterCharacter, BaseCharacterEntity? targetCharacter) =>
        false; // not built yet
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
