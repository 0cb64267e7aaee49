namespace Vantrel.Game.Entities;

/// <summary>
/// Items on the ground, either dropped or rolled by a drop of the map. Clients know and show only the first item.
/// </summary>
public class ItemDropEntity : BaseGameEntity
{
    /// <summary>Metres over the dropper's feet from which a thing falls.</summary>
    private const float FALL_HEIGHT = 1;
    private const float GROUND_DETECTION_DISTANCE = 30;
    private const int FIND_GROUND_RAYCAST_HIT_SIZE = 10;

    /// <summary>Seconds after which a drop with nothing in it goes.</summary>
    private const float EMPTY_DURATION = 1;

    /// <summary>
    /// Where the thing's own model is shown; the drop itself when unset. A sprite there shows its picture instead.
    /// </summary>
    [Authored] private Transform? modelContainer;

    /// <summary>Of a drop that shows no thing.</summary>
    [Authored] private string itemTitle = "";
    [Authored] private List<LanguageData> itemTitles = [];

    /// <summary>Seconds between the pick-up and its end.</summary>
    [Authored] private float destroyDelay;

    /// <summary>From then on until a drop of the map is there again.</summary>
    [Authored] private float destroyRespawnDelay = 5;

    /// <summary>Maximum number of rolls.</summary>
    [Authored] private byte maxDropItems = 5;
    [Authored] private List<ItemDrop> randomItems = [];

    /// <summary>More to draw from, shared with others.</summary>
    [Authored] private ItemDropTable? itemDropTable;

    /// <summary>Raised on every client when somebody takes it.</summary>
    public ContentEvent onItemDropDestroy = new();

    /// <summary>Raised on a client that first sees it taken.</summary>
    public ContentEvent onInitialItemDropDestroy = new();

    private readonly SyncField<ItemDropData> itemDropData = new();
    private readonly SyncField<bool> isPickedUp = new();

    private SpawnOrigin<ItemDropEntity> origin;

    /// <summary>By object id: who may take it while it is locked; none where nobody has earned it.</summary>
    private readonly SyncList<uint> looters = new();

    /// <summary>When it spawned on this peer: clients time the loot lock themselves.</summary>
    private double dropTime;

    public Transform CacheModelContainer => modelContainer ??= Transform;

    /// <summary>What the clients know; the server sets it.</summary>
    public ItemDropData ItemDropData
    {
        get => itemDropData.Value;
        set => itemDropData.Value = value;
    }

    /// <summary>On the server: all that a pick-up takes.</summary>
    public List<CharacterItem> DropItems { get; private set; } = [];

    /// <summary>True when the items were dropped; false when the drop rolls its own.</summary>
    public bool PutOnPlaceholder { get; private set; }

    public bool IsPickedUp => isPickedUp.Value;

    public string ItemTitle => Language.GetText(itemTitles, itemTitle);

    public float DestroyDelay => destroyDelay;

    public float DestroyRespawnDelay => destroyRespawnDelay;

    public GameSpawnArea<ItemDropEntity>? SpawnArea => origin.Area;

    public ItemDropEntity? SpawnTemplate => origin.Template;

    public short SpawnLevel => origin.Level;

    public Vector3 SpawnPosition => origin.Position;

    /// <summary>By object id: who may pick it up during the loot lock.</summary>
    public IEnumerable<uint> Looters => looters;

    /// <summary>Setting it does nothing.</summary>
    public override string Title
    {
        get => ItemDropData.putOnPlaceholder && GameInstance.Items.TryGetValue(ItemDropData.dataId, out var item)
            ? item.Title
            : ItemTitle;
        set { }
    }

    private List<ItemDrop> CacheRandomItems => field ??= [.. randomItems, .. itemDropTable?.randomItems ?? []];

    /// <summary>Drops an item near an entity. On the server.</summary>
    /// <param name="looters">By object id; for the first seconds only they may take it.</param>
    /// <returns>None where the game has no template for drops.</returns>
    public static ItemDropEntity? DropItem(BaseGameEntity dropper, CharacterItem item, IEnumerable<uint> looters)
    {
        // Nobody could fetch them from below the map.
        if (dropper.IsBelowMap)
            return Spawn(dropper.LastGroundedPosition, GameplayUtils.GetRandomRotation(), item, looters);
        var game = GameInstance.Singleton;
        float x = game.World.Random.Float(-game.dropDistance, game.dropDistance);
        float z = game.World.Random.Float(-game.dropDistance, game.dropDistance);
        var place = game.dimensionType == DimensionType.Dimension2D
            ? dropper.Transform.Position + new Vector3(x, z, 0)
            : FindPlace(dropper, new Vector3(x, 0, z));
        return Spawn(place, GameplayUtils.GetRandomRotation(), item, looters);
    }

    public static ItemDropEntity? DropItem(
        Vector3 position, Quaternion rotation, CharacterItem item, IEnumerable<uint> looters)
    {
        var game = GameInstance.Singleton;
        if (game.dimensionType == DimensionType.Dimension3D)
        {
            position = PhysicUtils.FindGroundedPosition(
                position, FIND_GROUND_RAYCAST_HIT_SIZE, GROUND_DETECTION_DISTANCE,
                game.GetItemDropGroundDetectionLayerMask());
        }
        return Spawn(position, rotation, item, looters);
    }

    /// <summary>Beside the dropper, or at its feet where something bars the way or the ground lies out of reach.</summary>
    private static Vector3 FindPlace(BaseGameEntity dropper, Vector3 aside)
    {
        float reach = GameInstance.Singleton.pickUpItemDistance;
        var feet = dropper.Transform.Position;
        // From a boat nobody reaches the ground of a lake: there it floats.
        if (FindGround(feet) is { } ground
            && (feet.Y - ground.Y <= reach || !dropper.MovementState.Has(MovementState.IsUnderWater)))
            feet = ground;
        bool isFree = Meet(feet + Vector3.UnitY * FALL_HEIGHT, aside) == null;
        return isFree && FindGround(feet + aside) is { } beside && feet.Y - beside.Y <= reach ? beside : feet;

        Vector3? FindGround(Vector3 place) =>
            Meet(place + Vector3.UnitY * FALL_HEIGHT, -Vector3.UnitY * GROUND_DETECTION_DISTANCE);

        Vector3? Meet(Vector3 from, Vector3 way)
        {
            var hits = new RaycastHit[FIND_GROUND_RAYCAST_HIT_SIZE];
            int count = PhysicUtils.SortedRaycastNonAlloc3D(
                from, way, hits, way.Length(), GameInstance.Singleton.GetItemDropGroundDetectionLayerMask(),
                TriggerMode.Ignore);
            foreach (var hit in hits.AsSpan(0, count))
            {
                // A structure that is torn down goes, and a vehicle drives off.
                var entity = hit.Collider.SceneObject.GetInParents<BaseGameEntity>();
                if (entity != dropper && entity is not VehicleEntity)
                    return hit.Point;
            }
            return null;
        }
    }

    private static ItemDropEntity? Spawn(
        Vector3 position, Quaternion rotation, CharacterItem item, IEnumerable<uint> looters)
    {
        var game = GameInstance.Singleton;
        if (game.itemDropEntityTemplate is not { } template)
            return null;
        var drop = game.World.Instantiate(template, position, rotation);
        (drop.PutOnPlaceholder, drop.DropItems) = (true, [item]);
        foreach (uint looter in looters)
            drop.looters.Add(looter);
        BaseGameNetworkManager.Singleton.Assets.Spawn(drop.Identity);
        return drop;
    }

    /// <summary>During the loot lock only the looters may pick it up. Drops of the map have no lock.</summary>
    public bool IsAbleToLoot(BaseCharacterEntity character) =>
        !IsPickedUp
        && (!ItemDropData.putOnPlaceholder || looters.Contains(character.ObjectId)
            || World.RealTime - dropTime > CurrentGameInstance.itemLootLockDuration);

    /// <summary>Called on the server after its items were taken.</summary>
    public void PickedUp()
    {
        if (!IsServer || IsPickedUp)
            return;
        isPickedUp.Value = true;
        CallAllOnItemDropDestroy();
        origin.Leave(this, destroyDelay, destroyRespawnDelay, InitDropItems);
    }

    /// <param name="template">The template that the area respawns.</param>
    public virtual void SetSpawnArea(
        GameSpawnArea<ItemDropEntity> area, ItemDropEntity template, short level, Vector3 position) =>
        origin = new(area, template, level, position);

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddItems(CacheRandomItems);
    }

    protected override void EntityAwake()
    {
        base.EntityAwake();
        (SceneObject.Tag, SceneObject.Layer) = (CurrentGameInstance.itemDropTag, CurrentGameInstance.itemDropLayer);
        itemDropData.Changed += OnItemDropDataChange;
        isPickedUp.Changed += OnIsPickedUpChange;
    }

    protected override void OnSetup()
    {
        base.OnSetup();
        dropTime = World.RealTime;
        if (SpawnArea == null)
            origin = origin with { Position = Transform.Position };
        InitDropItems();
    }

    public bool CallAllOnItemDropDestroy() => Call(AllOnItemDropDestroy);

    [ToAll]
    protected virtual void AllOnItemDropDestroy() => onItemDropDestroy.Invoke();

    protected virtual void InitDropItems()
    {
        if (!IsServer)
            return;
        isPickedUp.Value = false;
        if (!PutOnPlaceholder)
            DropItems = RollItems();
        if (DropItems is not [var first, ..] || first.GetItem() == null)
        {
            Identity.Leave(EMPTY_DURATION);
            return;
        }
        ItemDropData = new ItemDropData
        {
            putOnPlaceholder = PutOnPlaceholder,
            dataId = first.dataId,
            level = first.level,
            amount = first.amount,
        };
        if (PutOnPlaceholder)
            Identity.Leave(CurrentGameInstance.itemAppearDuration);
    }

    /// <summary>Falls back to one random entry when no roll succeeds.</summary>
    private List<CharacterItem> RollItems()
    {
        var items = new List<CharacterItem>();
        for (int i = Math.Min(CacheRandomItems.Count, maxDropItems); i > 0; i--)
        {
            var drop = World.Random.Pick(CacheRandomItems);
            if (World.Random.Value <= drop.dropRate)
                Add(drop);
        }
        if (items.Count == 0)
            Add(World.Random.Pick(CacheRandomItems));
        return items;

        void Add(ItemDrop drop)
        {
            if (drop.item != null)
                items.Add(CharacterItem.Create(drop.item, 1, drop.amount));
        }
    }

    private void OnIsPickedUpChange(bool isInitial, bool isPickedUp)
    {
        if (isInitial && isPickedUp)
            onInitialItemDropDestroy.Invoke();
    }

    protected virtual void OnItemDropDataChange(bool isInitial, ItemDropData data)
    {
        if (!IsClient || !data.putOnPlaceholder || GameInstance.Items.GetValueOrDefault(data.dataId) is not { } item)
            return;
        var container = CacheModelContainer.SceneObject;
        if (container.Get<SpriteRenderer>() is { } picture)
        {
            picture.sprite = item.icon;
            return;
        }
        if (item.DropModel is not { } template)
            return;
        var model = World.Instantiate(template, container);
        model.SetLayerRecursively(CurrentGameInstance.itemDropLayer, includeInactive: true);
        model.SetActive(true);
        model.RemoveComponentsInChildren<Collider>(includeInactive: false);
        model.Transform.LocalPosition = Vector3.Zero;
    }
}
