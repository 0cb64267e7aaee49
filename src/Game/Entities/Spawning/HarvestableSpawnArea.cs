namespace Vantrel.Game.Entities;

/// <summary>Keeps its area filled with harvestables.</summary>
public class HarvestableSpawnArea : GameSpawnArea<HarvestableEntity>
{
    /// <summary>The older name of <c>template</c>.</summary>
    [Authored] private HarvestableEntity? harvestableEntity;

    public override int GroundLayerMask => GameInstance.Singleton.GetHarvestableSpawnGroundDetectionLayerMask();

    protected override string Kind => "harvestable";

    protected override void OnCreate() => MigrateAsset();

    protected void MigrateAsset() => template ??= harvestableEntity;

    protected override void Register(List<HarvestableEntity> templates) => GameInstance.AddHarvestableEntities(templates);

    protected override void Setup(HarvestableEntity entity, HarvestableEntity template, short level, Vector3 position) =>
        entity.SetSpawnArea(this, template, level, position);

    /// <summary>No character, drop, building or other harvestable may stand there.</summary>
    protected override bool IsFree(HarvestableEntity template, Vector3 position)
    {
        var game = GameInstance.Singleton;
        // Without layer 0: the ground is on it, too.
        int entities = ~1
            & (game.characterLayer.Mask | game.itemDropLayer.Mask | game.buildingLayer.Mask | game.harvestableLayer.Mask);
        return game.dimensionType == DimensionType.Dimension2D
            ? World.Physics2D.OverlapCircle(
                position.AsVector2(), template.ColliderDetectionRadius, new Collider2D[1], entities) == 0
            : World.Physics.OverlapSphere(position, template.ColliderDetectionRadius, new Collider[1], entities) == 0;
    }
}
