namespace Vantrel.Game.Entities;

/// <summary>
/// The same for all entities of a world: each search is done before the next begins. Only a hit may lead to further ones,
/// as when its victim strikes back at once; they get buffers of their own, so that the attacker can go on with its results.
/// </summary>
internal sealed class SearchBuffers
{
    private const int ALLOC_SIZE = 512;

    private readonly List<Level> levels = [new()];
    private int depth;

    public SearchBuffers()
    {
        World.Current.ActiveSceneChanged += Forget;
    }

    public IPhysicFunctions Find => levels[depth].Find ??= Make();

    public IPhysicFunctions Attack => levels[depth].Attack ??= Make();

    /// <summary>The entities that the running attack has struck.</summary>
    public HashSet<BaseGameEntity> Struck => levels[depth].Struck;

    public void BeginHit()
    {
        if (++depth == levels.Count)
            levels.Add(new Level());
    }

    public void EndHit() => depth--;

    /// <summary>A single collider among the last results would keep all of the map that was left.</summary>
    private void Forget()
    {
        foreach (var level in levels)
        {
            (level.Find, level.Attack) = (null, null);
            level.Struck.Clear();
        }
    }

    private static IPhysicFunctions Make() => GameInstance.Singleton.dimensionType == DimensionType.Dimension2D
        ? new PhysicFunctions2D(ALLOC_SIZE)
        : new PhysicFunctions(ALLOC_SIZE);

    private sealed class Level
    {
        public IPhysicFunctions? Find { get; set; }

        public IPhysicFunctions? Attack { get; set; }

        public HashSet<BaseGameEntity> Struck { get; } = [];
    }
}
