namespace Vantrel.Game.Entities;

/// <summary>Its rarer things may differ in size too.</summary>
public sealed class HarvestableSpawnArea_Ext : HarvestableSpawnArea
{
    public HarvestableSpawnTier Common = new() { Chance = 50 };
    public HarvestableSpawnTier Uncommon = new() { Chance = 30 };
    public HarvestableSpawnTier Rare = new() { Chance = 20 };
    public HarvestableSpawnTier Epic = new() { Chance = 10 };

    protected override IEnumerable<HarvestableEntity> RareTemplates =>
        [.. Common.Spawns, .. Uncommon.Spawns, .. Rare.Spawns, .. Epic.Spawns];

    protected override (HarvestableEntity Template, short Level) SetTemplate(HarvestableEntity template, short level)
    {
        var (tier, rarity) = HarvestableSpawnTier.Roll(Common, Uncommon, Rare, Epic);
        if (tier == null)
            return (template, level);
        template = World.Random.Pick(tier.Spawns)!;
        template.Rarity = rarity;
        return (template, level);
    }

    /// <summary>By the tier that was last noted on the template.</summary>
    protected override void Setup(HarvestableEntity entity, HarvestableEntity template, short level, Vector3 position)
    {
        base.Setup(entity, template, level, position);
        var tier = entity.Rarity switch
        {
            SpawnResourceRarity.Common => Common,
            SpawnResourceRarity.Uncommon => Uncommon,
            SpawnResourceRarity.Rare => Rare,
            SpawnResourceRarity.Epic => Epic,
            _ => null,
        };
        if (tier is { RandomSize: true })
            entity.Size = World.Random.Float(tier.MinSize, tier.MaxSize);
    }
}

public sealed class HarvestableSpawnTier : SpawnTier<HarvestableEntity>
{
    public bool RandomSize;
    public float MinSize = 0.8f;
    public float MaxSize = 1.2f;
}
