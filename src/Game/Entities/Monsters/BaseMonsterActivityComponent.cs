namespace Vantrel.Game.Entities;

/// <summary>Base of monster AI. It runs on the server.</summary>
public abstract class BaseMonsterActivityComponent : BaseGameEntityComponent<BaseMonsterCharacterEntity>
{
    public MonsterCharacter? MonsterDatabase => CacheEntity.CharacterDatabase;
}
