namespace Vantrel.Game.Entities;

/// <summary>
/// Fills its area with one kind of entity, on the server, and retries spawns that found no place. An entity that it has
/// spawned asks it for a respawn when it is destroyed.
/// </summary>
public abstract class GameSpawnArea<T> : GameArea where T : BaseGameEntity
{
    /// <summary>Positions tried before a spawn becomes pending.</summary>
    private const int TRIES = 20;

    public T? template;
    public short level = 1;
    public short amount = 1;

    /// <summary>Seconds from one try to the next for what found no place.</summary>
    public float respawnPendingEntitiesDelay = 5;

    /// <summary>Further ones, each with a number of its own.</summary>
    [Authored] private List<SpawnTemplateData<T>> spawningTemplates = [];

    private readonly List<SpawnTemplateData<T>> pending = [];
    private float respawnPendingEntitiesTimer;

    public virtual IReadOnlyList<SpawnTemplateData<T>> SpawningTemplates => spawningTemplates;

    /// <summary>What the log calls the entities.</summary>
    protected abstract string Kind { get; }

    /// <summary>Templates that may be spawned in place of the area's own.</summary>
    protected virtual IEnumerable<T> RareTemplates => [];

    /// <summary>Stands in for a missing template: content may fill only an extended area's tiers.</summary>
    protected virtual T? FirstOfTiers => RareTemplates.FirstOrDefault();

    /// <summary>On every peer: a client can only spawn templates that it has registered.</summary>
    public virtual void RegisterTemplates()
    {
        var templates = SpawningTemplates.Select(static entry => entry.template).Prepend(template).Concat(RareTemplates)
            .OfType<T>().ToList();
        foreach (var known in templates)
            BaseGameNetworkManager.Singleton.Assets.Register(known.Identity);
        Register(templates);
    }

    public virtual void SpawnAll()
    {
        SpawnByAmount(template ?? FirstOfTiers, level, amount);
        foreach (var entry in SpawningTemplates)
            SpawnByAmount(entry.template, entry.level, entry.amount);
    }

    public virtual void SpawnByAmount(T? template, short level, int amount)
    {
        for (int i = 0; template != null && i < amount; i++)
            Spawn(template, level, 0);
    }

    /// <summary>Even without a delay it comes a frame later, so callers may still be walking a list.</summary>
    /// <param name="delay">In seconds of play.</param>
    public virtual void Spawn(T template, short level, float delay) => World.Start(this, async () =>
    {
        await World.Delay(GameplayUtils.ToMilliseconds(delay), Clock.Game);
        SpawnInternal(template, level);
    });

    /// <summary>Registers the templates with the game instance.</summary>
    protected abstract void Register(List<T> templates);

    /// <summary>Gives a new entity its origin, before the network spawns it.</summary>
    /// <param name="template">What the area was asked for, and so makes again.</param>
    protected abstract void Setup(T entity, T template, short level, Vector3 position);

    protected virtual void SetLevel(T entity, short level) { }

    /// <summary>Lets an area spawn something else than it was asked for.</summary>
    protected virtual (T Template, short Level) ChooseTemplate(T template, short level) => (template, level);

    protected virtual SpawnFailure FindPosition(out Vector3 position)
    {
        position = GetRandomPosition();
        return SpawnFailure.None;
    }

    protected virtual bool IsFree(T template, Vector3 position) => true;

    /// <summary>The warning, up to the number of pending spawns.</summary>
    protected virtual string Describe(SpawnFailure failure) => failure == SpawnFailure.Occupied
        ? $"Cannot spawn {Kind}, it is collided to another entities, pending {Kind} amount "
        : $"Cannot spawn {Kind}, it cannot find grounded position, pending {Kind} amount ";

    /// <returns>None when no place was found; the spawn is pending then.</returns>
    protected virtual T? SpawnInternal(T template, short level)
    {
        var (chosen, chosenLevel) = ChooseTemplate(template, level);
        var failure = SpawnFailure.None;
        for (int i = 0; i < TRIES; i++)
        {
            failure = FindPosition(out var position);
            if (failure != SpawnFailure.None)
                continue;
            if (!IsFree(chosen, position))
                failure = SpawnFailure.Occupied;
            else if (MakeOnGround(chosen, position) is { } entity)
            {
                // Not what was chosen, or rare ones would take over an area where the common tier is empty.
                Setup(entity, template, level, entity.Transform.Position);
                SetLevel(entity, chosenLevel);
                BaseGameNetworkManager.Singleton.Assets.Spawn(entity.Identity);
                return entity;
            }
            else
                failure = SpawnFailure.NoGround;
        }
        pending.Add(new SpawnTemplateData<T> { template = template, level = level, amount = 1 });
        NetLog.Warning(this, Describe(failure) + pending.Count);
        return null;
    }

    protected override void OnAfterFrame()
    {
        if (pending.Count == 0)
            return;
        respawnPendingEntitiesTimer += World.DeltaTime;
        if (respawnPendingEntitiesTimer < respawnPendingEntitiesDelay)
            return;
        respawnPendingEntitiesTimer = 0;
        foreach (var entry in pending)
        {
            string? name = entry.template?.SceneObject.Name;
            NetLog.Warning(this, $"Spawning pending entities, Template: {name}, Amount: {entry.amount}.");
            SpawnByAmount(entry.template, entry.level, entry.amount);
        }
        pending.Clear();
    }

    private T? MakeOnGround(T template, Vector3 position)
    {
        var entity = World.Instantiate(template, position, GameplayUtils.GetRandomRotation());

        // Inactive until the network spawns it, yet it can already tell where it would stand.
        entity.SceneObject.SetActive(false);
        if (!entity.FindGroundedPosition(position, GROUND_DETECTION_DISTANCE, out var ground))
        {
            World.Destroy(entity.SceneObject);
            return null;
        }
        entity.Transform.Position = ground;
        return entity;
    }
}

/// <summary>A template that an area spawns so many times.</summary>
public sealed class SpawnTemplateData<T> where T : BaseGameEntity
{
    public T? template;
    public short level;
    public short amount;
}
