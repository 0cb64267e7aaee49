namespace Vantrel.Game.Entities;

/// <summary>Keeps its area filled with monsters.</summary>
public class MonsterSpawnArea : GameSpawnArea<BaseMonsterCharacterEntity>
{
    /// <summary>The older name of <c>template</c>.</summary>
    [Authored] private BaseMonsterCharacterEntity? monsterCharacterEntity;

    public override int GroundLayerMask => GameInstance.Singleton.GetMonsterSpawnGroundDetectionLayerMask();

    protected override string Kind => "monster";

    protected override void OnCreate() => MigrateAsset();

    protected void MigrateAsset() => template ??= monsterCharacterEntity;

    protected override void Register(List<BaseMonsterCharacterEntity> templates) =>
        GameInstance.AddCharacterEntities(templates);

    protected override void Setup(
        BaseMonsterCharacterEntity entity, BaseMonsterCharacterEntity template, short level, Vector3 position) =>
        entity.SetSpawnArea(this, template, level, position);

    protected override void SetLevel(BaseMonsterCharacterEntity entity, short level) => entity.Level = level;
}
