namespace Vantrel.Game.Entities;

/// <summary>A monster or a summon. The server updates it only while it has subscribers.</summary>
public abstract partial class BaseMonsterCharacterEntity : BaseCharacterEntity
{
    /// <summary>Authored, because an area writes it on the template for the copies to come.</summary>
    public SpawnResourceRarity Rarity;

    /// <summary>In place of its kind's own title.</summary>
    [Authored] private string characterTitle = "";
    [Authored] private List<LanguageData> characterTitles = [];
    [Authored] private MonsterCharacter? characterDatabase;

    /// <summary>Seconds for which the corpse is there.</summary>
    [Authored] private float destroyDelay = 2;

    /// <summary>From then on until the next one comes.</summary>
    [Authored] private float destroyRespawnDelay = 5;

    // Seen where it dies, and where one that somebody has summoned comes and goes.
    [Authored] private GameEffect? deatheffect;
    [Authored] private GameEffect? deatheffect2;

    private SpawnOrigin<BaseMonsterCharacterEntity> origin;
    private bool isDestroyed;

    public string CharacterTitle => Language.GetText(characterTitles, characterTitle);

    /// <summary>Setting it does nothing.</summary>
    public override string Title
    {
        get
        {
            string title = CharacterTitle.Length > 0 ? CharacterTitle : characterDatabase?.Title ?? "";
            return title.Length > 0 ? title : LanguageManager.GetUnknowTitle();
        }
        set { }
    }

    /// <summary>The monster definition's; setting it does nothing.</summary>
    public override int DataId
    {
        get => characterDatabase?.DataId ?? 0;
        set { }
    }

    public MonsterCharacter? CharacterDatabase => characterDatabase;

    public float DestroyDelay => destroyDelay;

    public float DestroyRespawnDelay => destroyRespawnDelay;

    /// <summary>The rotation with which a scene monster respawns; random when null.</summary>
    protected virtual Quaternion? RespawnRotation => null;

    public GameSpawnArea<BaseMonsterCharacterEntity>? SpawnArea => origin.Area;

    public BaseMonsterCharacterEntity? SpawnTemplate => origin.Template;

    public short SpawnLevel => origin.Level;

    /// <summary>The monster wanders round it.</summary>
    public Vector3 SpawnPosition => origin.Position;

    protected override bool UpdateEntityComponents => !IsServer || Identity.SubscriberCount > 0;

    /// <param name="template">The template that the area respawns.</param>
    public void SetSpawnArea(
        GameSpawnArea<BaseMonsterCharacterEntity> area, BaseMonsterCharacterEntity template,
        short level, Vector3 position) =>
        origin = new(area, template, level, position);

    public override void InitialRequiredComponents()
    {
        base.InitialRequiredComponents();
        if (Movement == null)
            Log.Error(this, "Did not setup entity movement component to this entity.");
    }

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddPoolingObjects([deatheffect, deatheffect2]);
        GameInstance.AddCharacters([characterDatabase]);
    }

    /// <summary>Despawns the monster, once, and schedules its respawn.</summary>
    public virtual void DestroyAndRespawn()
    {
        if (!IsServer)
            return;
        CurrentHp = 0;
        if (isDestroyed)
            return;
        isDestroyed = true;
        origin.Leave(this, destroyDelay, destroyRespawnDelay, InitStats, rotation: RespawnRotation);
    }

    protected override void MoveToRespawnPoint() => Teleport(SpawnPosition);

    protected override void EntityAwake()
    {
        base.EntityAwake();
        SceneObject.Tag = CurrentGameInstance.monsterTag;
    }

    protected override void OnSetup()
    {
        MovementSecure = MovementSecure.ServerAuthoritative;
        base.OnSetup();
        InitStats();
        if (SpawnArea == null)
            origin = origin with { Position = Transform.Position };
    }

    protected override void EntityStart()
    {
        base.EntityStart();
        if (!IsClient)
            return;
        var game = CurrentGameInstance;
        foreach (var template in game.monsterCharacterMiniMapObjects)
            World.Instantiate(
                template, MiniMapUITransform.Position, MiniMapUITransform.Rotation, MiniMapUITransform.SceneObject);
        InstantiateUI(game.monsterCharacterUI);
        if (IsSummoned)
            PlayEffects();
    }

    protected override void EntityUpdate()
    {
        if (!UpdateEntityComponents)
            return;
        base.EntityUpdate();
        if (IsSummoned)
            StayWithSummoner();
    }

    /// <summary>Fills the gauges and applies the default level unless one was set.</summary>
    protected void InitStats()
    {
        if (!IsServer)
            return;
        isDestroyed = false;
        if (Level <= 0)
            Level = characterDatabase?.defaultLevel ?? 1;
        var stats = this.MarkToMakeCaches().MakeCache(this).Stats;
        CurrentHp = (int)stats.hp;
        CurrentMp = (int)stats.mp;
        CurrentStamina = (int)stats.stamina;
        CurrentFood = (int)stats.food;
        CurrentWater = (int)stats.water;
    }
}
