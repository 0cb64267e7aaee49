namespace Vantrel.Game.Entities;

/// <summary>The same for all entities of a world: each search is done before the next begins.</summary>
internal sealed class SearchBuffers
{
    private const int ALLOC_SIZE = 512;

    public IPhysicFunctions Find { get; } = Make();

    public IPhysicFunctions Attack { get; } = Make();

    /// <summary>The entities that the running hit has struck.</summary>
    public HashSet<BaseGameEntity> Struck { get; } = [];

    private static IPhysicFunctions Make() => GameInstance.Singleton.dimensionType == DimensionType.Dimension2D
        ? new PhysicFunctions2D(ALLOC_SIZE)
        : new PhysicFunctions(ALLOC_SIZE);
}
