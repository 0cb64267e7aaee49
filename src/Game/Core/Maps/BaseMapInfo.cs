using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Core;

/// <summary>A map: its scene, its start position and the rules for allies and enemies.</summary>
public abstract class BaseMapInfo : BaseGameData
{
    public SceneReference scene;

    /// <summary>For new characters, and the fallback position.</summary>
    public Vector3 startPosition;

    /// <summary>Characters that fall below this height die.</summary>
    public float deadY = -100;

    public virtual SceneReference Scene => scene;

    public virtual Vector3 StartPosition => startPosition;

    public virtual float DeadY => deadY;

    public virtual bool AutoRespawnWhenDead => false;

    /// <summary>When false, a player who logs out here comes back at the respawn point.</summary>
    public virtual bool SaveCurrentMapPosition => true;

    /// <summary>What players build there would not be saved.</summary>
    public override string? FindNameFault(string name) =>
        SaveFiles.IsId(name) ? null : "save files bear its name, which takes only the letters A to Z, digits, _ and -";

    /// <summary>The player's own respawn point, unless the map overrides it.</summary>
    public virtual void GetRespawnPoint(IPlayerCharacterData player, out string mapName, out Vector3 position) =>
        (mapName, position) = (player.RespawnMapName, player.RespawnPosition);

    public bool IsAlly(BaseCharacterEntity? characterA, BaseCharacterEntity? characterB) => characterA switch
    {
        null => false,
        _ when characterA == characterB => true,
        BasePlayerCharacterEntity player => IsPlayerAlly(player, characterB),
        BaseMonsterCharacterEntity monster => IsMonsterAlly(monster, characterB),
        _ => false,
    };

    public bool IsEnemy(BaseCharacterEntity? characterA, BaseCharacterEntity? characterB) => characterA switch
    {
        null => false,
        _ when characterA == characterB => false,
        BasePlayerCharacterEntity player => IsPlayerEnemy(player, characterB),
        BaseMonsterCharacterEntity monster => IsMonsterEnemy(monster, characterB),
        _ => false,
    };

    /// <summary>Whether two players are friends; if not, they are enemies.</summary>
    protected abstract bool IsSameSide(BasePlayerCharacterEntity player, BasePlayerCharacterEntity other);

    protected virtual bool IsPlayerAlly(BasePlayerCharacterEntity playerCharacter, BaseCharacterEntity? targetCharacter) =>
        targetCharacter switch
        {
            BasePlayerCharacterEntity player => IsSameSide(playerCharacter, player),
            BaseMonsterCharacterEntity { IsSummoned: true } monster => monster.Summoner?.IsAlly(playerCharacter) ?? false,
            _ => false,
        };

    protected virtual bool IsPlayerEnemy(BasePlayerCharacterEntity playerCharacter, BaseCharacterEntity? targetCharacter) =>
        targetCharacter switch
        {
            BasePlayerCharacterEntity player => !IsSameSide(playerCharacter, player),
            BaseMonsterCharacterEntity { IsSummoned: true } monster => monster.Summoner?.IsEnemy(playerCharacter) ?? false,
            BaseMonsterCharacterEntity => true,
            _ => false,
        };

    protected virtual bool IsMonsterAlly(BaseMonsterCharacterEntity monsterCharacter, BaseCharacterEntity? targetCharacter)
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

    /// <summary>Wild monsters treat only players as enemies, not their pets and summons.</summary>
    protected virtual bool IsMonsterEnemy(BaseMonsterCharacterEntity monsterCharacter, BaseCharacterEntity? targetCharacter)
    {
        if (targetCharacter == null)
            return false;
        return monsterCharacter is { IsSummoned: true, Summoner: var summoner }
            ? targetCharacter != summoner && summoner?.IsEnemy(targetCharacter) == true
            : targetCharacter is BasePlayerCharacterEntity;
    }
}

public static class MapInfoExtension
{
    public static bool IsSceneSet([NotNullWhen(true)] this BaseMapInfo? mapInfo) => mapInfo != null && mapInfo.Scene.IsSet();

    public static string GetSceneName(this BaseMapInfo? mapInfo) => mapInfo?.Scene.SceneName ?? "";
}
