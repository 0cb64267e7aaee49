namespace Vantrel.Game.Entities;

/// <summary>What a monster does by itself. It runs on the server.</summary>
public abstract class BaseMonsterActivityComponent : BaseGameEntityComponent<BaseMonsterCharacterEntity>
{
    public MonsterCharacter? MonsterDatabase => CacheEntity.CharacterDatabase;
}
