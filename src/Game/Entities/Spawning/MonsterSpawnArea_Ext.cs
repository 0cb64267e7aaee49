namespace Vantrel.Game.Entities;

/// <summary>Its rarer monsters also have higher levels.</summary>
public sealed class MonsterSpawnArea_Ext : MonsterSpawnArea
{
    public MonsterSpawnTier Common = new() { Chance = 50, MinLevel = 1, MaxLevel = 3 };
    public MonsterSpawnTier Uncommon = new() { Chance = 30, MinLevel = 3, MaxLevel = 6 };
    public MonsterSpawnTier Rare = new() { Chance = 20, MinLevel = 6, MaxLevel = 9 };
    public MonsterSpawnTier Epic = new() { Chance = 10, MinLevel = 9, MaxLevel = 12 };

    protected override IEnumerable<BaseMonsterCharacterEntity> RareTemplates =>
        [.. Common.Spawns, .. Uncommon.Spawns, .. Rare.Spawns, .. Epic.Spawns];

    protected override (BaseMonsterCharacterEntity Template, short Level) SetTemplate(
        BaseMonsterCharacterEntity template, short level)
    {
        var (rolled, rarity) = MonsterSpawnTier.Roll(Common, Uncommon, Rare, Epic);
        if (rolled is not MonsterSpawnTier tier)
            return (template, level);
        template = World.Random.Pick(tier.Spawns)!;
        template.Rarity = rarity;
        return (template, (short)World.Random.Int(tier.MinLevel, tier.MaxLevel));
    }
}

public sealed class MonsterSpawnTier : SpawnTier<BaseMonsterCharacterEntity>
{
    public int MinLevel;

    /// <summary>Never reached itself.</summary>
    public int MaxLevel;
}
