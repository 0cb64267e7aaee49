namespace Vantrel.Game.Core;

/// <summary>
/// All registered data, by data id, template id or map name. Each world has its own, since peers in one process must not
/// share it. Registration order is kept: new characters start on the first map, and UI lists use that order.
/// </summary>
public sealed class GameTables
{
    public OrderedDictionary<int, Attribute> Attributes { get; } = [];
    public OrderedDictionary<int, Currency> Currencies { get; } = [];
    public OrderedDictionary<int, BaseItem> Items { get; } = [];
    public OrderedDictionary<int, Harvestable> Harvestables { get; } = [];
    public OrderedDictionary<int, ArmorType> ArmorTypes { get; } = [];
    public OrderedDictionary<int, WeaponType> WeaponTypes { get; } = [];
    public OrderedDictionary<int, BaseCharacter> Characters { get; } = [];
    public OrderedDictionary<int, PlayerCharacter> PlayerCharacters { get; } = [];
    public OrderedDictionary<int, MonsterCharacter> MonsterCharacters { get; } = [];
    public OrderedDictionary<int, BaseSkill> Skills { get; } = [];
    public OrderedDictionary<int, BaseNpcDialog> NpcDialogs { get; } = [];
    public OrderedDictionary<int, Quest> Quests { get; } = [];
    public OrderedDictionary<int, GuildSkill> GuildSkills { get; } = [];
    public OrderedDictionary<int, DamageElement> DamageElements { get; } = [];
    public OrderedDictionary<int, EquipmentSet> EquipmentSets { get; } = [];
    public OrderedDictionary<int, Faction> Factions { get; } = [];
    public OrderedDictionary<int, CashShopItem> CashShopItems { get; } = [];

    public OrderedDictionary<int, BuildingEntity> BuildingEntities { get; } = [];
    public OrderedDictionary<int, BaseCharacterEntity> CharacterEntities { get; } = [];
    public OrderedDictionary<int, BasePlayerCharacterEntity> PlayerCharacterEntities { get; } = [];
    public OrderedDictionary<int, BaseMonsterCharacterEntity> MonsterCharacterEntities { get; } = [];
    public OrderedDictionary<int, ItemDropEntity> ItemDropEntities { get; } = [];
    public OrderedDictionary<int, HarvestableEntity> HarvestableEntities { get; } = [];
    public OrderedDictionary<int, VehicleEntity> VehicleEntities { get; } = [];
    public OrderedDictionary<int, WarpPortalEntity> WarpPortalEntities { get; } = [];
    public OrderedDictionary<int, NpcEntity> NpcEntities { get; } = [];

    public OrderedDictionary<string, BaseMapInfo> MapInfos { get; } = [];
    public OrderedDictionary<string, List<WarpPortal>> MapWarpPortals { get; } = [];
    public OrderedDictionary<string, List<Npc>> MapNpcs { get; } = [];

    /// <summary>Templates whose pools are filled before play.</summary>
    public HashSet<IPoolDescriptor> PoolingObjectTemplates { get; } = [];
}
