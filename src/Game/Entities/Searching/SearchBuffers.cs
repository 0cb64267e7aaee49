namespace Vantrel.Game.Entities;

/// <summary>The same for all entities of a world: each search is done before the next begins.</summary>
internal sealed class SearchBuffers
{
    private const int ALLOC_SIZE = 512;

    private IPhysicFunctions? find;
    private IPhysicFunctions? attack;

    public SearchBuffers()
    {
        World.Current.ActiveSceneChanged += Forget;
    }

    public IPhysicFunctions Find => find ??= Make();

    public IPhysicFunctions Attack => attack ??= Make();

    /// <summary>The entities that the running hit has struck.</summary>
    public HashSet<BaseGameEntity> Struck { get; } = [];

    /// <summary>A single collider among the last results would keep all of the map that was left.</summary>
    private void Forget()
    {
        (find, attack) = (null, null);
        Struck.Clear();
    }

    private static IPhysicFunctions Make() => GameInstance.Singleton.dimensionType == DimensionType.Dimension2D
        ? new PhysicFunctions2D(ALLOC_SIZE)
        : new PhysicFunctions(ALLOC_SIZE);
}
