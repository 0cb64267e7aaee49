namespace Vantrel.Game.Entities;

/// <summary>A harvestable area with rarity tiers, a height band and chosen ground. Each tier may vary in size.</summary>
public class HarvestableSpawnArea_Ext : HarvestableSpawnArea
{
    /// <summary>Switches the tiers and the height band on.</summary>
    public bool Advanced;
    public Rules Rules = new();

    public int CommonResourceChance = 50;
    public bool CommonResourceRandomSize;
    public float CommonMinSize = 0.8f;
    public float CommonMaxSize = 1.2f;
    public List<HarvestableEntity> CommonResources = [];

    public int UncommonResourceChance = 30;
    public bool UncommonResourceRandomSize;
    public float UncommonMinSize = 0.8f;
    public float UncommonMaxSize = 1.2f;
    public List<HarvestableEntity> UncommonResources = [];

    public int RareResourceChance = 20;
    public bool RareResourceRandomSize;
    public float RareMinSize = 0.8f;
    public float RareMaxSize = 1.2f;
    public List<HarvestableEntity> RareResources = [];

    public int EpicResourceChance = 10;
    public bool EpicResourceRandomSize;
    public float EpicMinSize = 0.8f;
    public float EpicMaxSize = 1.2f;
    public List<HarvestableEntity> EpicResources = [];

    public AdvancedTerrainSpawnSettings TerrainSpawnSettings = new();

    protected override IEnumerable<HarvestableEntity> RareTemplates => Advanced ? Tiers.All : [];

    private SpawnTiers<HarvestableEntity> Tiers => new(
        (CommonResourceChance, CommonResources), (UncommonResourceChance, UncommonResources),
        (RareResourceChance, RareResources), (EpicResourceChance, EpicResources));

    public HarvestableEntity SetTemplate(HarvestableEntity defaultTemplate)
    {
        if (!Advanced || Tiers.Roll() is not ({ } rolled, var rarity))
            return defaultTemplate;
        rolled.Rarity = rarity;
        return rolled;
    }

    protected override (HarvestableEntity Template, short Level) ChooseTemplate(HarvestableEntity template, short level) =>
        (SetTemplate(template), level);

    /// <summary>Sizes the entity by the tier that was last recorded on its template.</summary>
    protected override void Setup(HarvestableEntity entity, HarvestableEntity template, short level, Vector3 position)
    {
        base.Setup(entity, template, level, position);
        var (isRandom, min, max) = entity.Rarity switch
        {
            SpawnResourceRarity.Common => (CommonResourceRandomSize, CommonMinSize, CommonMaxSize),
            SpawnResourceRarity.Uncommon => (UncommonResourceRandomSize, UncommonMinSize, UncommonMaxSize),
            SpawnResourceRarity.Rare => (RareResourceRandomSize, RareMinSize, RareMaxSize),
            SpawnResourceRarity.Epic => (EpicResourceRandomSize, EpicMinSize, EpicMaxSize),
            _ => default,
        };
        if (isRandom)
            entity.Size = World.Random.Float(min, max);
    }

    protected override SpawnFailure FindPosition(out Vector3 position) =>
        TerrainSpawnSettings.FindPosition(this, Rules, Advanced, out position);

    protected override string Describe(SpawnFailure failure) => failure == SpawnFailure.WrongTexture
        ? "Cannot spawn harvestable it is placed on wrong terrain texture, pending harvestable amount "
        : "Cannot spawn harvestable it is collided to another entities, pending harvestable amount ";
}
