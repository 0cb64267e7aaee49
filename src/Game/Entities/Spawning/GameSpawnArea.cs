namespace Vantrel.Game.Entities;

/// <summary>Fills its area with one kind of entity, on the server, and tries again where there was no room.</summary>
public abstract class GameSpawnArea<T> : GameArea where T : BaseGameEntity
{
    public T? template;
    public short level = 1;
    public short amount = 1;
    public float respawnPendingEntitiesDelay = 5;

    private readonly List<SpawnTemplateData<T>> pending = [];
    private float respawnPendingEntitiesTimer;

    protected abstract IReadOnlyList<SpawnTemplateData<T>> SpawningTemplates { get; }

    /// <summary>On every process: a guest can't show what it doesn't know.</summary>
    public virtual void RegisterTemplates()
    {
        var assets = BaseGameNetworkManager.Singleton.Assets;
        if (template != null)
            assets.Register(template.Identity);
        foreach (var entry in SpawningTemplates)
        {
            if (entry.template != null)
                assets.Register(entry.template.Identity);
        }
    }

    public virtual void SpawnAll()
    {
        SpawnByAmount(template, level, amount);
        foreach (var entry in SpawningTemplates)
            SpawnByAmount(entry.template, entry.level, entry.amount);
    }

    /// <summary>Even without a delay it comes a frame later, so callers may still be walking a list.</summary>
    public virtual void Spawn(T template, short level, float delay) => World.Start(this, async () =>
    {
        await World.Delay((int)MathF.Ceiling(delay * 1000), Clock.Game);
        SpawnInternal(template, level);
    });

    protected abstract T? SpawnInternal(T template, short level);

    protected override void OnAfterFrame()
    {
        if (pending.Count == 0)
            return;
        respawnPendingEntitiesTimer += World.DeltaTime;
        if (respawnPendingEntitiesTimer < respawnPendingEntitiesDelay)
            return;
        respawnPendingEntitiesTimer = 0;
        foreach (var entry in pending)
            SpawnByAmount(entry.template, entry.level, entry.amount);
        pending.Clear();
    }

    protected void AddPending(T template, short level, string reason)
    {
        pending.Add(new SpawnTemplateData<T> { template = template, level = level, amount = 1 });
        NetLog.Warning(this, $"{reason}, pending amount {pending.Count}");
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
