namespace Vantrel.Game.Entities;

/// <summary>Scatters item drops over its area.</summary>
public class ItemDropSpawnArea : GameSpawnArea<ItemDropEntity>
{
    public override int GroundLayerMask => GameInstance.Singleton.GetItemDropGroundDetectionLayerMask();

    protected override string Kind => "item";

    protected override void Register(List<ItemDropEntity> templates) => GameInstance.AddItemDropEntities(templates);

    protected override void Setup(ItemDropEntity entity, ItemDropEntity template, short level, Vector3 position) =>
        entity.SetSpawnArea(this, template, level, position);
}
