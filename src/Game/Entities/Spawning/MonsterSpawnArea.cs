namespace Vantrel.Game.Entities;

public class MonsterSpawnArea : GameSpawnArea<BaseMonsterCharacterEntity>
{
    public override int GroundLayerMask => GameInstance.Singleton.GetMonsterSpawnGroundDetectionLayerMask();

    protected override string Kind => "monster";

    protected override void Register(List<BaseMonsterCharacterEntity> templates) => GameInstance.AddCharacterEntities(templates);

    protected override void Setup(
        BaseMonsterCharacterEntity entity, BaseMonsterCharacterEntity template, short level, Vector3 position)
    {
        entity.Level = level;
        entity.SetSpawnArea(this, template, level, position);
    }
}
