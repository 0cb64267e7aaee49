namespace Vantrel.Game.Entities;

/// <summary>A monster area with rarity tiers, a height band and chosen ground. Each tier has a range of levels.</summary>
public class MonsterSpawnArea_Ext : MonsterSpawnArea
{
    /// <summary>Switches the tiers and the height band on.</summary>
    public bool Advanced;
    public Rules Rules = new();

    // The maximum level itself is never drawn.
    public int CommonChance = 50;
    public int CommonMinLevel = 1;
    public int CommonMaxLevel = 3;
    public List<BaseMonsterCharacterEntity> CommonSpawns = [];

    public int UncommonChance = 30;
    public int UncommonMinLevel = 3;
    public int UncommonMaxLevel = 6;
    public List<BaseMonsterCharacterEntity> UncommonSpawns = [];

    public int RareChance = 20;
    public int RareMinLevel = 6;
    public int RareMaxLevel = 9;
    public List<BaseMonsterCharacterEntity> RareSpawns = [];

    public int EpicChance = 10;
    public int EpicMinLevel = 9;
    public int EpicMaxLevel = 12;
    public List<BaseMonsterCharacterEntity> EpicSpawns = [];

    public AdvancedTerrainSpawnSettings TerrainSpawnSettings = new();

    /// <summary>Registered even while the tiers are off, since a game may switch them on later.</summary>
    protected override IEnumerable<BaseMonsterCharacterEntity> RareTemplates => GetFullSpawnArray();

    protected override BaseMonsterCharacterEntity? FirstOfTiers => Advanced ? base.FirstOfTiers : null;

    private SpawnTiers<BaseMonsterCharacterEntity> Tiers => new(
        (CommonChance, CommonSpawns), (UncommonChance, UncommonSpawns),
        (RareChance, RareSpawns), (EpicChance, EpicSpawns));

    public BaseMonsterCharacterEntity[] GetFullSpawnArray() => Tiers.All;

    public (BaseMonsterCharacterEntity Template, short Level) SetTemplate(
        BaseMonsterCharacterEntity defaultTemplate, short defaultLevel)
    {
        if (!Advanced || Tiers.Roll() is not ({ } rolled, var rarity))
            return (defaultTemplate, defaultLevel);
        rolled.Rarity = rarity;
        var (min, max) = rarity switch
        {
            SpawnResourceRarity.Epic => (EpicMinLevel, EpicMaxLevel),
            SpawnResourceRarity.Rare => (RareMinLevel, RareMaxLevel),
            SpawnResourceRarity.Uncommon => (UncommonMinLevel, UncommonMaxLevel),
            _ => (CommonMinLevel, CommonMaxLevel),
        };
        return (rolled, (short)World.Random.Int(min, max));
    }

    protected override (BaseMonsterCharacterEntity Template, short Level) ChooseTemplate(
        BaseMonsterCharacterEntity template, short level) => SetTemplate(template, level);

    protected override SpawnFailure FindPosition(out Vector3 position) =>
        TerrainSpawnSettings.FindPosition(this, Rules, Advanced, out position);

    protected override string Describe(SpawnFailure failure) => failure == SpawnFailure.NoGround
        ? base.Describe(failure)
        : "Cannot spawn monster, position is not valid, pending monster amount ";
}
