namespace Vantrel.Game.Entities;

/// <summary>
/// Keeps lists of the entities near the local player, nearest first. One that dies in range stays listed until it leaves or
/// is destroyed.
/// </summary>
public sealed class NearbyEntityDetector : Component
{
    public float detectingRadius;

    // What it looks for.
    public bool findPlayer;
    public bool findOnlyAlivePlayers;
    public bool findPlayerToAttack;
    public bool findMonster;
    public bool findOnlyAliveMonsters;
    public bool findMonsterToAttack;
    public bool findNpc;
    public bool findItemDrop;
    public bool findBuilding;
    public bool findOnlyAliveBuildings;
    public bool findOnlyActivatableBuildings;
    public bool findVehicle;
    public bool findWarpPortal;

    /// <summary>Players and monsters together.</summary>
    public readonly List<BaseCharacterEntity> characters = [];

    public readonly List<BasePlayerCharacterEntity> players = [];
    public readonly List<BaseMonsterCharacterEntity> monsters = [];
    public readonly List<NpcEntity> npcs = [];
    public readonly List<ItemDropEntity> itemDrops = [];
    public readonly List<BuildingEntity> buildings = [];
    public readonly List<VehicleEntity> vehicles = [];
    public readonly List<WarpPortalEntity> warpPortals = [];

    /// <summary>Listed or not. An entity with several colliders is near as long as one of them is.</summary>
    private readonly Dictionary<AnyCollider, BaseGameEntity> touching = [];

    private SphereCollider? cacheCollider;
    private CircleCollider2D? cacheCollider2D;

    public event Action? onUpdateList;

    private static BasePlayerCharacterEntity? OwningCharacter => BasePlayerCharacterController.OwningCharacter;

    protected override void OnCreate() => SceneObject.Layer = BuiltInLayers.IGNORE_RAYCAST;

    protected override void OnBegin()
    {
        // Its collider would find what lies at the origin.
        if (OwningCharacter is { } character)
            Transform.Position = character.Transform.Position;
        if (GameInstance.Singleton.dimensionType == DimensionType.Dimension2D)
        {
            var body = SceneObject.Add<Body2D>();
            (body.isKinematic, body.gravityScale, body.frozen) = (true, 0, FrozenMotion.All);
            cacheCollider2D = SceneObject.Add<CircleCollider2D>();
            (cacheCollider2D.isTrigger, cacheCollider2D.radius) = (true, detectingRadius);
        }
        else
        {
            var body = SceneObject.Add<Body>();
            (body.isKinematic, body.useGravity, body.frozen) = (true, false, FrozenMotion.All);
            cacheCollider = SceneObject.Add<SphereCollider>();
            (cacheCollider.isTrigger, cacheCollider.radius) = (true, detectingRadius);
        }
    }

    protected override void OnFrame()
    {
        if (OwningCharacter is not { } character)
            return;
        cacheCollider?.radius = detectingRadius;
        cacheCollider2D?.radius = detectingRadius;
        Transform.Position = character.Transform.Position;
        // Whoever was dead or in a safe area when he came near may be wanted now. One a frame: there may be hundreds.
        if (touching.Count > 0)
            Notice(touching.Values.ElementAt(World.FrameCount % touching.Count));
        SortNearestEntity(characters);
        SortNearestEntity(players);
        SortNearestEntity(monsters);
        SortNearestEntity(npcs);
        SortNearestEntity(itemDrops);
        SortNearestEntity(buildings);
        SortNearestEntity(vehicles);
        SortNearestEntity(warpPortals);
    }

    protected override void OnZoneEnter(Collider other) => Enter(other);

    protected override void OnZoneExit(Collider other) => Exit(other);

    protected override void OnZoneEnter2D(Collider2D other) => Enter(other);

    protected override void OnZoneExit2D(Collider2D other) => Exit(other);

    /// <summary>
    /// The distance to an entity of the lists: to the middle of a person, but to the side of a thing. Of a cart that the
    /// player stands beside, the middle is far away.
    /// </summary>
    public float MeasureTo(BaseGameEntity entity) => entity is BasePlayerCharacterEntity or NpcEntity
        ? GetDistance(entity)
        : touching.Where(pair => pair.Value == entity)
            .Min(pair => GameplayUtils.BoundsDistance(pair.Key.Bounds, Transform.Position));

    private void Enter(AnyCollider collider)
    {
        var entity = collider.SceneObject.Get<BuildingMaterial>()?.BuildingEntity
            ?? collider.SceneObject.Get<BaseGameEntity>();
        if (entity == null)
            return;
        touching[collider] = entity;
        Notice(entity);
    }

    private void Notice(BaseGameEntity entity)
    {
        if (entity.IsAlive() && IsWanted(entity) && ChangeLists(entity, isNear: true))
            onUpdateList?.Invoke();
    }

    private void Exit(AnyCollider collider)
    {
        if (touching.Remove(collider, out var entity) && !touching.ContainsValue(entity)
            && ChangeLists(entity, isNear: false))
            onUpdateList?.Invoke();
    }

    private bool IsWanted(BaseGameEntity entity) => entity switch
    {
        BasePlayerCharacterEntity player => findPlayer && player != OwningCharacter
            && (!findOnlyAlivePlayers || !player.IsDead())
            && (!findPlayerToAttack || player.CanReceiveDamageFrom(OwningCharacter)),
        BaseMonsterCharacterEntity monster => findMonster
            && (!findOnlyAliveMonsters || !monster.IsDead())
            && (!findMonsterToAttack || monster.CanReceiveDamageFrom(OwningCharacter)),
        NpcEntity => findNpc,
        ItemDropEntity => findItemDrop,
        BuildingEntity building => findBuilding
            && (!findOnlyAliveBuildings || !building.IsDead())
            && (!findOnlyActivatableBuildings || building.Activatable),
        VehicleEntity => findVehicle,
        WarpPortalEntity => findWarpPortal,
        _ => false,
    };

    private bool ChangeLists(BaseGameEntity entity, bool isNear) => entity switch
    {
        BasePlayerCharacterEntity player => Change(characters, player, isNear) && Change(players, player, isNear),
        BaseMonsterCharacterEntity monster => Change(characters, monster, isNear) && Change(monsters, monster, isNear),
        NpcEntity npc => Change(npcs, npc, isNear),
        ItemDropEntity itemDrop => Change(itemDrops, itemDrop, isNear),
        BuildingEntity building => Change(buildings, building, isNear),
        VehicleEntity vehicle => Change(vehicles, vehicle, isNear),
        WarpPortalEntity warpPortal => Change(warpPortals, warpPortal, isNear),
        _ => false,
    };

    /// <returns>Whether the list changed.</returns>
    private static bool Change<T>(List<T> entities, T entity, bool isNear)
    {
        if (!isNear)
            return entities.Remove(entity);
        if (entities.Contains(entity))
            return false;
        entities.Add(entity);
        return true;
    }

    /// <summary>Drops what is gone and brings the others in order; equally near ones keep theirs.</summary>
    private void SortNearestEntity<T>(List<T> entities) where T : BaseGameEntity
    {
        for (int i = entities.Count - 1; i >= 0; i--)
        {
            if (entities[i].IsAlive())
                continue;
            entities.RemoveAt(i);
            onUpdateList?.Invoke();
        }
        // Insertion sort: the order barely changes between frames.
        for (int i = 1; i < entities.Count; i++)
        {
            for (int at = i; at > 0 && GetDistance(entities[at - 1]) > GetDistance(entities[at]); at--)
                (entities[at - 1], entities[at]) = (entities[at], entities[at - 1]);
        }
    }

    private float GetDistance(BaseGameEntity entity) => Vector3.Distance(Transform.Position, entity.Transform.Position);
}
