namespace Vantrel.Game.Entities;

public class ItemDropSpawnArea : GameSpawnArea<ItemDropEntity>
{
    public override int GroundLayerMask => GameInstance.Singleton.GetItemDropGroundDetectionLayerMask();

    protected override string Kind => "item";

    protected override void Register(List<ItemDropEntity> templates) => GameInstance.AddItemDropEntities(templates);

    protected override void Setup(ItemDropEntity entity, ItemDropEntity template, short level, Vector3 position) =>
        entity.SetSpawnArea(this, template, level, position);
}

/// <summary>Also makes rarer drops.</summary>
public sealed class ItemDropSpawnArea_Ext : ItemDropSpawnArea
{
    public SpawnTier<ItemDropEntity> Common = new() { Chance = 50 };
    public SpawnTier<ItemDropEntity> Uncommon = new() { Chance = 30 };
    public SpawnTier<ItemDropEntity> Rare = new() { Chance = 20 };
    public SpawnTier<ItemDropEntity> Epic = new() { Chance = 10 };

    protected override IEnumerable<ItemDropEntity> RareTemplates =>
        [.. Common.Spawns, .. Uncommon.Spawns, .. Rare.Spawns, .. Epic.Spawns];

    /// <summary>A tier without anything leaves the usual one.</summary>
    protected override (ItemDropEntity Template, short Level) SetTemplate(ItemDropEntity template, short level) =>
        (World.Random.Pick(SpawnTier<ItemDropEntity>.Roll(Common, Uncommon, Rare, Epic, mayBeEmpty: true).Tier?.Spawns) ?? template, level);
}
