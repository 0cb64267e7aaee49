namespace Vantrel.Game.Entities;

/// <summary>
/// A resource such as a tree or a rock. Each hit with the right tool yields items; it respawns after a delay.
/// </summary>
public class HarvestableEntity : DamageableEntity
{
    /// <summary>Authored, because an area writes it on the template for the copies to come.</summary>
    public SpawnResourceRarity Rarity;

    [Authored] private int maxHp = 100;

    /// <summary>What it yields, and to which tools.</summary>
    [Authored] private Harvestable? harvestable;
    [Authored] private HarvestableCollectType collectType;

    /// <summary>Nothing else may stand so near where it comes into the world.</summary>
    [Authored] private float colliderDetectionRadius = 2;

    /// <summary>Seconds for which its remains are there.</summary>
    [Authored] private float destroyDelay = 2;

    /// <summary>From then on until it is back.</summary>
    [Authored] private float destroyRespawnDelay = 5;

    /// <summary>Raised on every process by each blow with the right tool.</summary>
    public ContentEvent onHarvested = new();

    /// <summary>Raised on every client when it falls, or when a client first sees it felled.</summary>
    public ContentEvent onHarvestableDestroy = new();

    /// <summary>Areas make some bigger than others.</summary>
    private readonly SyncField<float> size = new(1);

    private SpawnOrigin<HarvestableEntity> origin;
    private bool isDestroyed;

    public float DestroyDelay => destroyDelay;

    public float DestroyRespawnDelay => destroyRespawnDelay;

    public GameSpawnArea<HarvestableEntity>? SpawnArea => origin.Area;

    public HarvestableEntity? SpawnTemplate => origin.Template;

    public short SpawnLevel => origin.Level;

    public Vector3 SpawnPosition => origin.Position;

    /// <summary>Setting it does nothing.</summary>
    public override string Title
    {
        get => harvestable?.Title ?? "";
        set { }
    }

    public override int MaxHp => maxHp;

    public float ColliderDetectionRadius => colliderDetectionRadius;

    /// <summary>Written before it is spawned.</summary>
    public float Size
    {
        get => size.Value;
        set => size.Value = value;
    }

    /// <summary>What it can be cut with, the best first.</summary>
    public IEnumerable<WeaponType> Tools => harvestable == null
        ? []
        : harvestable.CacheHarvestEffectivenesses
            .OrderByDescending(static tool => tool.Value.damageEffectiveness).Select(static tool => tool.Key);

    public bool YieldsTo(WeaponType tool) => harvestable?.CacheHarvestEffectivenesses.ContainsKey(tool) == true;

    /// <summary>Safe areas don't protect harvestables.</summary>
    public override bool CanReceiveDamageFrom(IGameEntity? attacker) => true;

    /// <param name="template">The template that the area respawns.</param>
    public virtual void SetSpawnArea(
        GameSpawnArea<HarvestableEntity> area, HarvestableEntity template, short level, Vector3 position) =>
        origin = new(area, template, level, position);

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddHarvestables([harvestable]);
    }

    public override void ReceivedDamage(
        Vector3 fromPosition, IGameEntity? attacker, CombatAmountType combatAmountType, int damage,
        CharacterItem? weapon, BaseSkill? skill, short skillLevel)
    {
        base.ReceivedDamage(fromPosition, attacker, combatAmountType, damage, weapon, skill, skillLevel);
        if (attacker.GetCharacter() is { } attackingCharacter)
        {
            CurrentGameplayRule.OnHarvestableReceivedDamage(
                attackingCharacter, this, combatAmountType, damage, weapon, skill, skillLevel);
        }
        if (this.IsDead())
            DestroyAndRespawn();
    }

    /// <summary>Once in each life, on the server.</summary>
    public virtual void DestroyAndRespawn()
    {
        if (!IsServer)
            return;
        CurrentHp = 0;
        if (isDestroyed)
            return;
        isDestroyed = true;
        CallAllOnHarvestableDestroy();
        origin.Leave(this, destroyDelay, destroyRespawnDelay, InitStats);
    }

    protected override void EntityAwake()
    {
        base.EntityAwake();
        (SceneObject.Tag, SceneObject.Layer) = (CurrentGameInstance.harvestableTag, CurrentGameInstance.harvestableLayer);
        size.Changed += OnSizeChange;
        currentHp.Changed += OnCurrentHpChange;
    }

    protected override void OnSetup()
    {
        base.OnSetup();
        InitStats();
        if (SpawnArea == null)
            origin = origin with { Position = Transform.Position };
    }

    /// <summary>The weapon's own damage doesn't count, only how well it cuts this.</summary>
    protected override void ApplyReceiveDamage(
        Vector3 fromPosition, IGameEntity? attacker, Dictionary<DamageElement, MinMaxFloat> damageAmounts,
        CharacterItem? weapon, BaseSkill? skill, short skillLevel,
        out CombatAmountType combatAmountType, out int totalDamage)
    {
        var attackingCharacter = attacker.GetCharacter();
        float harvestDamage = 0;
        if (harvestable != null && weapon?.GetWeaponItem() is { } weaponItem
            && harvestable.CacheHarvestEffectivenesses.TryGetValue(weaponItem.WeaponType, out var effectiveness))
        {
            harvestDamage =
                weaponItem.HarvestDamageAmount.GetAmount(weapon.level).Random() * effectiveness.damageEffectiveness;
            Yield(harvestable.CacheHarvestItems[weaponItem.WeaponType].TakeOne(), harvestDamage, attackingCharacter);
            attackingCharacter?.RewardExp(
                new Reward { exp = (int)(harvestDamage * harvestable.expPerDamage) }, 1, RewardGivenType.Harvestable);
        }
        (combatAmountType, totalDamage) = (CombatAmountType.NormalDamage, (int)harvestDamage);
        CurrentHp -= totalDamage;
    }

    /// <summary>A hit with the wrong tool arrives with amount 0.</summary>
    protected override void AllAppendCombatAmount(CombatAmountType combatAmountType, int amount)
    {
        base.AllAppendCombatAmount(combatAmountType, amount);
        if (amount > 0)
            onHarvested.Invoke();
    }

    public bool CallAllOnHarvestableDestroy() => Call(AllOnHarvestableDestroy);

    [ToAll]
    protected virtual void AllOnHarvestableDestroy() => onHarvestableDestroy.Invoke();

    /// <summary>Into the bag where there is room for it, else to the ground. A small hit may yield nothing.</summary>
    private void Yield(ItemDropByWeight entry, float harvestDamage, BaseCharacterEntity? character)
    {
        short amount = (short)Math.Min(harvestDamage * entry.amountPerDamage, short.MaxValue);
        if (entry.item == null || amount <= 0)
            return;
        var item = CharacterItem.Create(entry.item, 1, amount);
        if (character == null || collectType == HarvestableCollectType.DropToGround
            || character.IncreasingItemsWillOverwhelming(item.dataId, amount))
        {
            ItemDropEntity.DropItem(this, item, []);
            return;
        }
        CurrentGameManager.SendNotifyRewardItem(character.ConnectionId, item.dataId, amount);
        character.IncreaseItems(item);
        character.FillEmptySlots();
    }

    protected virtual void InitStats()
    {
        if (!IsServer)
            return;
        isDestroyed = false;
        CurrentHp = MaxHp;
    }

    private void OnCurrentHpChange(bool isInitial, int currentHp)
    {
        if (isInitial && currentHp <= 0)
            onHarvestableDestroy.Invoke();
    }

    private void OnSizeChange(bool isInitial, float size)
    {
        if (size != 1)
            Transform.LocalScale = new Vector3(size);
    }
}

/// <summary>Where the yield goes.</summary>
public enum HarvestableCollectType : byte
{
    CollectToInventory = 0,
    DropToGround = 1,
}
