namespace Vantrel.Game.Network;

// Spawning a map's entities on the server, one entity or area per frame to avoid a stall. Players spawn afterwards.
public abstract partial class BaseGameNetworkManager
{
    public const string INSTANTIATES_OBJECTS_DELAY_STATE_KEY = "INSTANTIATES_OBJECTS_DELAY";

    /// <summary>Real seconds between loading the scene and spawning the first object.</summary>
    public const float INSTANTIATES_OBJECTS_DELAY = 0.5f;

    // On the server; for loading screens and the like.
    public ContentEvent<SceneProgress> onSpawnEntitiesStart = new();
    public ContentEvent<SceneProgress> onSpawnEntitiesProgress = new();
    public ContentEvent<SceneProgress> onSpawnEntitiesFinish = new();

    /// <summary>
    /// All must be true before spawning starts. Extensions set theirs in "UpdateReadyToInstantiateObjectsStates".
    /// </summary>
    protected readonly Dictionary<string, bool> readyToInstantiateObjectsStates = [];

    private bool isReadyToInstantiateObjects;
    private double serverSceneLoadedTime;
    private Routine? spawning;

    /// <summary>The map's entities have been spawned.</summary>
    public bool IsReadyToInstantiatePlayers { get; private set; }

    public bool IsReadyToInstantiateObjects()
    {
        if (isReadyToInstantiateObjects)
            return true;
        readyToInstantiateObjectsStates[INSTANTIATES_OBJECTS_DELAY_STATE_KEY] =
            World.RealTime - serverSceneLoadedTime >= INSTANTIATES_OBJECTS_DELAY;
        DevExtUtils.InvokeInstanceDevExtMethods(this, "UpdateReadyToInstantiateObjectsStates");
        return isReadyToInstantiateObjects = !readyToInstantiateObjectsStates.ContainsValue(false);
    }

    protected override void OnServerOnlineSceneLoaded()
    {
        base.OnServerOnlineSceneLoaded();
        EndSpawning();
        readyToInstantiateObjectsStates.Clear();
        serverSceneLoadedTime = World.RealTime;
        DevExtUtils.InvokeInstanceDevExtMethods(this, "OnServerOnlineSceneLoaded");
        spawning = World.Start(this, SpawnEntities);
    }

    protected override void OnClientOnlineSceneLoaded()
    {
        base.OnClientOnlineSceneLoaded();
        // The last map's server may not have answered any more.
        indexesKnownAt = 0;
        DevExtUtils.InvokeInstanceDevExtMethods(this, "OnClientOnlineSceneLoaded");
        if (!IsServer)
            RegisterEntities();
    }

    protected virtual async Task SpawnEntities()
    {
        while (!IsReadyToInstantiateObjects())
            await World.NextFrame();
        onSpawnEntitiesStart.Invoke(Progress(0));
        await PreSpawnEntities();
        RegisterEntities();

        string mapId = CurrentMapInfo?.Id ?? "";
        Report("Spawning warp portals");
        await SpawnEach(GameInstance.MapWarpPortals.GetValueOrDefault(mapId), 0, 0.25f, Spawn);
        Report("Spawning NPCs");
        await SpawnEach(GameInstance.MapNpcs.GetValueOrDefault(mapId), 0.25f, 0.5f, Spawn);
        Report("Spawning monsters");
        await SpawnEach(
            World.FindAll<GameSpawnArea<BaseMonsterCharacterEntity>>(), 0.5f, 0.75f, static area => area.SpawnAll());
        Report("Spawning harvestables");
        await SpawnEach(World.FindAll<GameSpawnArea<HarvestableEntity>>(), 0.75f, 0.875f, static area => area.SpawnAll());
        await SpawnEach(World.FindAll<GameSpawnArea<ItemDropEntity>>(), 0.875f, 1, static area => area.SpawnAll());

        if (!IsClient && World.HasGraphics && CurrentGameInstance.serverCharacterTemplate is { } serverCharacter)
        {
            Report("Spawning server character");
            World.Instantiate(serverCharacter, CurrentMapInfo?.StartPosition ?? Vector3.Zero, Quaternion.Identity);
        }
        await World.NextFrame();
        onSpawnEntitiesFinish.Invoke(Progress(1));
        await PostSpawnEntities();
        IsReadyToInstantiatePlayers = true;
    }

    /// <summary>Loads what the play mode has saved for this map.</summary>
    protected virtual async Task PreSpawnEntities() => await World.NextFrame();

    protected virtual async Task PostSpawnEntities() => await World.NextFrame();

    /// <summary>Registers the templates that only this map uses. Clients need them too, to instantiate spawns.</summary>
    protected void RegisterEntities()
    {
        World.FindAll<GameSpawnArea<BaseMonsterCharacterEntity>>().ForEach(static area => area.RegisterTemplates());
        World.FindAll<GameSpawnArea<HarvestableEntity>>().ForEach(static area => area.RegisterTemplates());
        World.FindAll<GameSpawnArea<ItemDropEntity>>().ForEach(static area => area.RegisterTemplates());
        PoolSystem.Clear();
        foreach (var template in GameInstance.PoolingObjectTemplates)
        {
            // A dedicated server needs no pools of visual effects.
            if (IsClient || template is not (GameEffect or ProjectileEffect))
                PoolSystem.InitPool(template);
        }
        // Now rather than as a pause in play, which only a player at a window would notice.
        if (World.HasGraphics)
            GC.Collect();
    }

    /// <summary>What stands in the scene. It is set up right afterwards, and a monster without data would be dead.</summary>
    private void RegisterPlacedEntities()
    {
        GameInstance.AddCharacterEntities(World.FindAll<BaseMonsterCharacterEntity>());
        GameInstance.AddHarvestableEntities(World.FindAll<HarvestableEntity>());
        GameInstance.AddItemDropEntities(World.FindAll<ItemDropEntity>());
    }

    private void Spawn(WarpPortal entry)
    {
        if ((entry.entityTemplate ?? CurrentGameInstance.warpPortalEntityTemplate) is not { } template)
            return;
        var portal = World.Instantiate(template, entry.position, Quaternion.Identity);
        portal.warpPortalType = entry.warpPortalType;
        portal.warpToMapInfo = entry.warpToMapInfo;
        portal.warpToPosition = entry.warpToPosition;
        portal.warpOverrideRotation = entry.warpOverrideRotation;
        portal.warpToRotation = entry.warpToRotation;
        Assets.Spawn(portal.Identity);
    }

    private void Spawn(Npc entry)
    {
        if (entry.entityTemplate == null)
            return;
        var npc = World.Instantiate(entry.entityTemplate, entry.position, MathEx.Euler(entry.rotation));
        npc.Title = entry.title;
        if (entry.startDialog != null || entry.graph != null)
            (npc.startDialog, npc.graph) = (entry.startDialog, entry.graph);
        Assets.Spawn(npc.Identity);
    }

    private async Task SpawnEach<T>(List<T>? entries, float from, float to, Action<T> spawn)
    {
        for (int i = 0; i < entries?.Count; i++)
        {
            spawn(entries[i]);
            await World.NextFrame();
            onSpawnEntitiesProgress.Invoke(Progress(from + (to - from) * i / entries.Count));
        }
        await World.NextFrame();
        onSpawnEntitiesProgress.Invoke(Progress(to));
    }

    /// <summary>Cancels spawning in progress and resets the ready flags for the next map.</summary>
    private void EndSpawning()
    {
        spawning?.Stop();
        spawning = null;
        isReadyToInstantiateObjects = IsReadyToInstantiatePlayers = false;
    }

    private SceneProgress Progress(float progress) => new(World.ActiveScene.Name, true, progress);

    private void Report(string text)
    {
        if (Logs(NetLogLevel.Info))
            NetLog.Info(this, text);
    }
}
