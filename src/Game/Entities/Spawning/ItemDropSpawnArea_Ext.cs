namespace Vantrel.Game.Entities;

/// <summary>An item-drop area with rarity tiers, a height band and chosen ground.</summary>
public class ItemDropSpawnArea_Ext : ItemDropSpawnArea
{
    /// <summary>Switches the tiers and the height band on.</summary>
    public bool Advanced;
    public Rules Rules = new();

    public int CommonObjectChance = 50;
    public List<ItemDropEntity> CommonObjects = [];

    public int UncommonObjectChance = 30;
    public List<ItemDropEntity> UncommonObjects = [];

    public int RareObjectChance = 20;
    public List<ItemDropEntity> RareObjects = [];

    public int EpicObjectChance = 10;
    public List<ItemDropEntity> EpicObjects = [];

    public AdvancedTerrainSpawnSettings TerrainSpawnSettings = new();

    protected override IEnumerable<ItemDropEntity> RareTemplates => Advanced ? Tiers.All : [];

    private SpawnTiers<ItemDropEntity> Tiers => new(
        (CommonObjectChance, CommonObjects), (UncommonObjectChance, UncommonObjects),
        (RareObjectChance, RareObjects), (EpicObjectChance, EpicObjects));

    /// <summary>Rolls the tier; an empty one keeps the current template.</summary>
    public ItemDropEntity ResourceMgr(ItemDropEntity currentTemplate) =>
        Advanced ? Tiers.Roll(skipsEmpty: false).Template ?? currentTemplate : currentTemplate;

    protected override (ItemDropEntity Template, short Level) ChooseTemplate(ItemDropEntity template, short level) =>
        (ResourceMgr(template), level);

    protected override SpawnFailure FindPosition(out Vector3 position) =>
        TerrainSpawnSettings.FindPosition(this, Rules, Advanced, out position);

    protected override string Describe(SpawnFailure failure) => failure == SpawnFailure.WrongTexture
        ? "Cannot spawn item it is placed on wrong terrain texture, pending harvestable amount "
        : "Cannot spawn item it is collided to another entities, pending harvestable amount ";
}
