namespace Vantrel.Game.Entities;

public class MonsterSpawnArea : GameSpawnArea<BaseMonsterCharacterEntity>
{
    [Authored] private List<SpawnTemplateData<BaseMonsterCharacterEntity>> spawningTemplates = [];

    public override int GroundLayerMask => GameInstance.Singleton.GetMonsterSpawnGroundDetectionLayerMask();

    protected override IReadOnlyList<SpawnTemplateData<BaseMonsterCharacterEntity>> SpawningTemplates => spawningTemplates;

    public override void RegisterTemplates()
    {
        base.RegisterTemplates();
        GameInstance.AddCharacterEntities([template]);
    }

    protected override BaseMonsterCharacterEntity? SpawnInternal(BaseMonsterCharacterEntity template, short level)
    {
        var position = GetRandomPosition();
        var monster = World.Instantiate(template, position, GetRandomRotation());

        // Inactive until the network brings it to life, yet it can already tell where it would stand.
        monster.SceneObject.SetActive(false);
        if (!monster.FindGroundedPosition(position, GROUND_DETECTION_DISTANCE, out var ground))
        {
            World.Destroy(monster.SceneObject);
            AddPending(template, level, "Cannot spawn monster, it cannot find grounded position");
            return null;
        }
        monster.Level = level;
        monster.SetSpawnArea(this, template, ground);
        BaseGameNetworkManager.Singleton.Assets.Spawn(monster.Identity);
        return monster;
    }
}
