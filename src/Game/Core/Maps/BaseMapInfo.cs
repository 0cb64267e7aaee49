using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Core;

/// <summary>A place to play in, and who is whose friend there.</summary>
public abstract class BaseMapInfo : BaseGameData
{
    public SceneReference scene;

    /// <summary>For new characters, and for whoever has no other place.</summary>
    public Vector3 startPosition;

    /// <summary>Who falls this deep dies.</summary>
    public float deadY = -100;

    public Vector3 StartPosition => startPosition;

    public float DeadY => deadY;

    public virtual bool AutoRespawnWhenDead => false;

    /// <summary>Off: whoever leaves the game here comes back at the respawn point.</summary>
    public virtual bool SaveCurrentMapPosition => true;

    /// <summary>The player's own, unless the map has another for it.</summary>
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

    protected abstract bool IsPlayerAlly(BasePlayerCharacterEntity playerCharacter, BaseCharacterEntity? targetCharacter);

    protected abstract bool IsMonsterAlly(BaseMonsterCharacterEntity monsterCharacter, BaseCharacterEntity? targetCharacter);

    protected abstract bool IsPlayerEnemy(BasePlayerCharacterEntity playerCharacter, BaseCharacterEntity? targetCharacter);

    protected abstract bool IsMonsterEnemy(BaseMonsterCharacterEntity monsterCharacter, BaseCharacterEntity? targetCharacter);
}

public static class MapInfoExtension
{
    public static bool IsSceneSet([NotNullWhen(true)] this BaseMapInfo? mapInfo) => mapInfo != null && mapInfo.scene.IsSet();

    public static string GetSceneName(this BaseMapInfo? mapInfo) => mapInfo?.scene.SceneName ?? "";
}
