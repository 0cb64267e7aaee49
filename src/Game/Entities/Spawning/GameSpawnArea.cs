namespace Vantrel.Game.Entities;

/// <summary>
/// Fills its area with one kind of entity, on the server, and tries again where there was no room. What it has made comes back
/// to it after its end, to be made anew somewhere else.
/// </summary>
public abstract class GameSpawnArea<T> : GameArea where T : BaseGameEntity
{
    /// <summary>Places looked at before something has to wait.</summary>
    private const int TRIES = 20;

    public T? template;
    public short level = 1;
    public short amount = 1;

    /// <summary>Seconds from one try to the next for what found no place.</summary>
    public float respawnPendingEntitiesDelay = 5;

    /// <summary>Heights count, and rarer things may come instead of the usual ones.</summary>
    public bool Advanced;
    public Rules Rules = new();

    /// <summary>Only on some kinds of ground.</summary>
    public AdvancedTerrainSpawnSettings TerrainSpawnSettings = new();

    /// <summary>Further ones, each with a number of its own.</summary>
    [Authored] private List<SpawnTemplateData<T>> spawningTemplates = [];

    private readonly List<SpawnTemplateData<T>> pending = [];
    private float respawnPendingEntitiesTimer;

    /// <summary>What the log calls them.</summary>
    protected abstract string Kind { get; }

    /// <summary>What may come instead of the usual ones.</summary>
    protected virtual IEnumerable<T?> RareTemplates => [];

    /// <summary>On every process: a guest can't show what it doesn't know.</summary>
    public void RegisterTemplates()
    {
        var templates = spawningTemplates.Select(entry => entry.template).Prepend(template).Concat(Advanced ? RareTemplates : [])
            .OfType<T>().ToList();
        foreach (var known in templates)
            BaseGameNetworkManager.Singleton.Assets.Register(known.Identity);
        Register(templates);
    }

    public void SpawnAll()
    {
        SpawnByAmount(template, level, amount);
        SpawnByAmount(spawningTemplates);
    }

    /// <summary>Even without a delay it comes a frame later, so callers may still be walking a list.</summary>
    /// <param name="delay">In seconds of play.</param>
    public void Spawn(T template, short level, float delay) => World.Start(this, async () =>
    {
        await World.Delay(GameplayUtils.ToMilliseconds(delay), Clock.Game);
        SpawnInternal(template, level);
    });

    /// <summary>Into the game's tables.</summary>
    protected abstract void Register(List<T> templates);

    /// <summary>Tells a new one what it is and where it belongs, before it comes into the world.</summary>
    protected abstract void Setup(T entity, T template, short level, Vector3 position);

    protected virtual (T Template, short Level) SetTemplate(T template, short level) => (template, level);

    protected virtual bool IsFree(T template, Vector3 position) => true;

    protected override void OnAfterFrame()
    {
        if (pending.Count == 0)
            return;
        respawnPendingEntitiesTimer += World.DeltaTime;
        if (respawnPendingEntitiesTimer < respawnPendingEntitiesDelay)
            return;
        respawnPendingEntitiesTimer = 0;
        foreach (var entry in pending)
            NetLog.Warning(this, $"Spawning pending entities, Template: {entry.template?.SceneObject.Name}, Amount: {entry.amount}.");
        SpawnByAmount(pending);
        pending.Clear();
    }

    private void SpawnInternal(T template, short level)
    {
        var (chosen, chosenLevel) = Advanced ? SetTemplate(template, level) : (template, level);
        string reason = "";
        for (int i = 0; i < TRIES; i++)
        {
            if (TrySpawn(chosen, chosenLevel, out reason))
                return;
        }
        AddPending(template, level, reason);
    }

    private bool TrySpawn(T template, short level, out string reason)
    {
        reason = "";
        var position = GetRandomPosition();
        if (TerrainSpawnSettings.IsValid && !TerrainSpawnSettings.TryGetSpawnPosition(this, Rules, out position))
            reason = "it is placed on wrong terrain texture";
        else if (!Rules.Validate(position, ignore: !Advanced))
            reason = "position is not valid";
        else if (!IsFree(template, position))
            reason = "it is collided to another entities";
        else if (!TryMake(template, level, position))
            reason = "it cannot find grounded position";
        return reason.Length == 0;
    }

    private bool TryMake(T template, short level, Vector3 position)
    {
        var entity = World.Instantiate(template, position, GameplayUtils.GetRandomRotation());

        // Inactive until the network brings it to life, yet it can already tell where it would stand.
        entity.SceneObject.SetActive(false);
        if (!entity.FindGroundedPosition(position, GROUND_DETECTION_DISTANCE, out var ground))
        {
            World.Destroy(entity.SceneObject);
            return false;
        }
        entity.Transform.Position = ground;
        Setup(entity, template, level, ground);
        BaseGameNetworkManager.Singleton.Assets.Spawn(entity.Identity);
        return true;
    }

    private void AddPending(T template, short level, string reason)
    {
        pending.Add(new SpawnTemplateData<T> { template = template, level = level, amount = 1 });
        NetLog.Warning(this, $"Cannot spawn {Kind}, {reason}, pending {Kind} amount {pending.Count}");
    }

    private void SpawnByAmount(List<SpawnTemplateData<T>> entries)
    {
        foreach (var entry in entries)
            SpawnByAmount(entry.template, entry.level, entry.amount);
    }

    private void SpawnByAmount(T? template, short level, short amount)
    {
        for (int i = 0; template != null && i < amount; i++)
            Spawn(template, level, 0);
    }
}

public sealed class SpawnTemplateData<T> where T : BaseGameEntity
{
    public T? template;
    public short level;
    public short amount;
}
