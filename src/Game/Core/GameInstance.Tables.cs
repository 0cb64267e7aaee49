namespace Vantrel.Game.Core;

// Registration of game data. Each entry registers what it refers to, so a few roots bring in the rest.
public sealed partial class GameInstance
{
    public static OrderedDictionary<int, Attribute> Attributes => Tables.Attributes;
    public static OrderedDictionary<int, Currency> Currencies => Tables.Currencies;
    public static OrderedDictionary<int, BaseItem> Items => Tables.Items;
    public static OrderedDictionary<int, Harvestable> Harvestables => Tables.Harvestables;
    public static OrderedDictionary<int, ArmorType> ArmorTypes => Tables.ArmorTypes;
    public static OrderedDictionary<int, WeaponType> WeaponTypes => Tables.WeaponTypes;
    public static OrderedDictionary<int, BaseCharacter> Characters => Tables.Characters;
    public static OrderedDictionary<int, PlayerCharacter> PlayerCharacters => Tables.PlayerCharacters;
    public static OrderedDictionary<int, MonsterCharacter> MonsterCharacters => Tables.MonsterCharacters;
    public static OrderedDictionary<int, BaseSkill> Skills => Tables.Skills;
    public static OrderedDictionary<int, BaseNpcDialog> NpcDialogs => Tables.NpcDialogs;
    public static OrderedDictionary<int, Quest> Quests => Tables.Quests;
    public static OrderedDictionary<int, GuildSkill> GuildSkills => Tables.GuildSkills;
    public static OrderedDictionary<int, DamageElement> DamageElements => Tables.DamageElements;
    public static OrderedDictionary<int, EquipmentSet> EquipmentSets => Tables.EquipmentSets;
    public static OrderedDictionary<int, Faction> Factions => Tables.Factions;
    public static OrderedDictionary<int, CashShopItem> CashShopItems => Tables.CashShopItems;
    public static OrderedDictionary<int, BuildingEntity> BuildingEntities => Tables.BuildingEntities;
    public static OrderedDictionary<int, BaseCharacterEntity> CharacterEntities => Tables.CharacterEntities;
    public static OrderedDictionary<int, BasePlayerCharacterEntity> PlayerCharacterEntities =>
        Tables.PlayerCharacterEntities;
    public static OrderedDictionary<int, BaseMonsterCharacterEntity> MonsterCharacterEntities =>
        Tables.MonsterCharacterEntities;
    public static OrderedDictionary<int, ItemDropEntity> ItemDropEntities => Tables.ItemDropEntities;
    public static OrderedDictionary<int, HarvestableEntity> HarvestableEntities => Tables.HarvestableEntities;
    public static OrderedDictionary<int, VehicleEntity> VehicleEntities => Tables.VehicleEntities;
    public static OrderedDictionary<int, WarpPortalEntity> WarpPortalEntities => Tables.WarpPortalEntities;
    public static OrderedDictionary<int, NpcEntity> NpcEntities => Tables.NpcEntities;
    public static OrderedDictionary<string, BaseMapInfo> MapInfos => Tables.MapInfos;
    public static OrderedDictionary<string, List<WarpPortal>> MapWarpPortals => Tables.MapWarpPortals;
    public static OrderedDictionary<string, List<Npc>> MapNpcs => Tables.MapNpcs;
    public static HashSet<IPoolDescriptor> PoolingObjectTemplates => Tables.PoolingObjectTemplates;

    private static GameTables Tables => World.Current.Get<GameTables>();

    public static List<string> GetGameMapIds() => [.. MapInfos.Keys.Where(id => id.Length > 0)];

    public static void AddAttributes(IEnumerable<Attribute?>? attributes) => AddManyGameData(Attributes, attributes);

    public static void AddCurrencies(IEnumerable<Currency?>? currencies) => AddManyGameData(Currencies, currencies);

    public static void AddCurrencies(IEnumerable<CurrencyAmount>? currencyAmounts) =>
        AddCurrencies(currencyAmounts?.Select(entry => entry.currency));

    public static void AddItems(IEnumerable<BaseItem?>? items) => AddManyGameData(Items, items);

    public static void AddItems(IEnumerable<ItemAmount>? itemAmounts) => AddItems(itemAmounts?.Select(entry => entry.item));

    public static void AddItems(IEnumerable<ItemDrop>? itemDrops) => AddItems(itemDrops?.Select(entry => entry.item));

    public static void AddItems(IEnumerable<ItemDropByWeight>? itemDrops) =>
        AddItems(itemDrops?.Select(entry => entry.item));

    public static void AddHarvestables(IEnumerable<Harvestable?>? harvestables) =>
        AddManyGameData(Harvestables, harvestables);

    public static void AddSkills(IEnumerable<BaseSkill?>? skills) => AddManyGameData(Skills, skills);

    public static void AddSkills(IEnumerable<SkillLevel>? skillLevels) =>
        AddSkills(skillLevels?.Select(entry => entry.skill));

    public static void AddNpcDialogs(IEnumerable<BaseNpcDialog?>? npcDialogs) => AddManyGameData(NpcDialogs, npcDialogs);

    public static void AddQuests(IEnumerable<Quest?>? quests) => AddManyGameData(Quests, quests);

    public static void AddGuildSkills(IEnumerable<GuildSkill?>? guildSkills) => AddManyGameData(GuildSkills, guildSkills);

    public static void AddArmorTypes(IEnumerable<ArmorType?>? armorTypes) => AddManyGameData(ArmorTypes, armorTypes);

    public static void AddWeaponTypes(IEnumerable<WeaponType?>? weaponTypes) => AddManyGameData(WeaponTypes, weaponTypes);

    public static void AddDamageElements(IEnumerable<DamageElement?>? damageElements) =>
        AddManyGameData(DamageElements, damageElements);

    public static void AddDamageElements(IEnumerable<DamageAmount>? damageAmounts) =>
        AddDamageElements(damageAmounts?.Select(entry => entry.damageElement));

    public static void AddDamageElements(IEnumerable<DamageIncremental>? damageIncrementals) =>
        AddDamageElements(damageIncrementals?.Select(entry => entry.damageElement));

    public static void AddEquipmentSets(IEnumerable<EquipmentSet?>? equipmentSets) =>
        AddManyGameData(EquipmentSets, equipmentSets);

    public static void AddFactions(IEnumerable<Faction?>? factions) => AddManyGameData(Factions, factions);

    /// <summary>Into two tables: one that is in the first already may still be missing from the second.</summary>
    public static void AddCharacters(IEnumerable<BaseCharacter?>? characters)
    {
        foreach (var character in characters ?? [])
        {
            AddGameData(Characters, character);
            AddGameData(PlayerCharacters, character as PlayerCharacter);
            AddGameData(MonsterCharacters, character as MonsterCharacter);
        }
    }

    /// <summary>A map without a scene is left out, with all that only it refers to.</summary>
    public static void AddMapInfos(IEnumerable<BaseMapInfo?>? mapInfos)
    {
        foreach (var mapInfo in mapInfos ?? [])
        {
            if (!mapInfo.IsSceneSet() || MapInfos.ContainsKey(mapInfo.Id))
                continue;
            mapInfo.Validate();
            MapInfos.Add(mapInfo.Id, mapInfo);
            mapInfo.PrepareRelatesData();
        }
    }

    public static void AddCharacterEntities(IEnumerable<BaseCharacterEntity?>? characterEntities)
    {
        foreach (var entity in characterEntities ?? [])
        {
            if (entity is { Identity.IsSceneObject: false })
                CharacterEntities.TryAdd(entity.Identity.TemplateId, entity);
            AddGameEntity(PlayerCharacterEntities, entity as BasePlayerCharacterEntity);
            AddGameEntity(MonsterCharacterEntities, entity as BaseMonsterCharacterEntity);
        }
    }

    public static void AddItemDropEntities(IEnumerable<ItemDropEntity?>? itemDropEntities) =>
        AddManyGameEntity(ItemDropEntities, itemDropEntities);

    public static void AddHarvestableEntities(IEnumerable<HarvestableEntity?>? harvestableEntities) =>
        AddManyGameEntity(HarvestableEntities, harvestableEntities);

    public static void AddVehicleEntities(IEnumerable<VehicleEntity?>? vehicleEntities) =>
        AddManyGameEntity(VehicleEntities, vehicleEntities);

    public static void AddBuildingEntities(IEnumerable<BuildingEntity?>? buildingEntities) =>
        AddManyGameEntity(BuildingEntities, buildingEntities);

    public static void AddWarpPortalEntities(IEnumerable<WarpPortalEntity?>? warpPortalEntities) =>
        AddManyGameEntity(WarpPortalEntities, warpPortalEntities);

    public static void AddNpcEntities(IEnumerable<NpcEntity?>? npcEntities) => AddManyGameEntity(NpcEntities, npcEntities);

    /// <summary>Several lists for one map add up.</summary>
    public static void AddMapWarpPortals(IEnumerable<WarpPortals>? mapWarpPortals)
    {
        foreach (var warpPortals in mapWarpPortals ?? [])
        {
            if (warpPortals.mapInfo == null)
                continue;
            AddToMap(MapWarpPortals, warpPortals.mapInfo, warpPortals.warpPortals);
            AddWarpPortalEntities(warpPortals.warpPortals.Select(warpPortal => warpPortal.entityTemplate));
        }
    }

    public static void AddMapNpcs(IEnumerable<Npcs>? mapNpcs)
    {
        foreach (var npcs in mapNpcs ?? [])
        {
            if (npcs.mapInfo == null)
                continue;
            AddToMap(MapNpcs, npcs.mapInfo, npcs.npcs);
            foreach (var npc in npcs.npcs)
            {
                AddNpcEntities([npc.entityTemplate]);
                AddNpcDialogs([npc.startDialog]);
                AddNpcDialogs(npc.graph?.GetDialogs());
            }
        }
    }

    public static void AddPoolingObjects(IEnumerable<IPoolDescriptor?>? poolingObjects) =>
        PoolingObjectTemplates.UnionWith((poolingObjects ?? []).OfType<IPoolDescriptor>());

    public static void AddPoolingObjects(IEnumerable<IPoolDescriptorCollection>? poolingObjects) =>
        AddPoolingObjects(poolingObjects?.SelectMany(collection => collection.PoolDescriptors));

    /// <summary>The muzzle flashes and such of weapons' models.</summary>
    public static void AddPoolingWeaponLaunchEffects(IEnumerable<EquipmentModel>? equipmentModels) => AddPoolingObjects(
        equipmentModels?.SelectMany(equipmentModel => equipmentModel.model?.GetAll<IPoolDescriptorCollection>() ?? []));

    /// <summary>The first registration of an id wins.</summary>
    private static void AddGameData<T>(OrderedDictionary<int, T> table, T? data) where T : class, IGameData
    {
        if (data == null || table.ContainsKey(data.DataId))
            return;
        data.Validate();

        // Added before its references are registered, since references may be cyclic.
        table.Add(data.DataId, data);
        data.PrepareRelatesData();
    }

    private static void AddManyGameData<T>(OrderedDictionary<int, T> table, IEnumerable<T?>? data)
        where T : class, IGameData
    {
        foreach (var datum in data ?? [])
            AddGameData(table, datum);
    }

    /// <summary>Templates are stored and prepared; what a scene holds already is only prepared.</summary>
    private static void AddGameEntity<T>(OrderedDictionary<int, T> table, T? entity) where T : BaseGameEntity
    {
        if (entity != null && (entity.Identity.IsSceneObject || table.TryAdd(entity.Identity.TemplateId, entity)))
            entity.PrepareRelatesData();
    }

    private static void AddManyGameEntity<T>(OrderedDictionary<int, T> table, IEnumerable<T?>? entities)
        where T : BaseGameEntity
    {
        foreach (var entity in entities ?? [])
            AddGameEntity(table, entity);
    }

    private static void AddToMap<T>(OrderedDictionary<string, List<T>> table, BaseMapInfo mapInfo, List<T> entries)
    {
        if (table.TryGetValue(mapInfo.Id, out var known))
            known.AddRange(entries);
        else
            table.Add(mapInfo.Id, [.. entries]);
    }
}
