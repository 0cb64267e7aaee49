namespace Vantrel.Game.Network;

/// <summary>The queries of a spatial grid, independent of how it stores its units.</summary>
public interface IGrid2D<T> where T : class
{
    int Count { get; }

    T? FirstContact<TQuery>(TQuery shape) where TQuery : IConvex2D;

    T? FirstContactWhich<TQuery>(TQuery shape, Predicate<T> predicate) where TQuery : IConvex2D;

    /// <summary>Lazy; allocates an enumerator, unlike the same query on the grid's own type.</summary>
    IEnumerable<T> Contact<TQuery>(TQuery shape) where TQuery : IConvex2D;

    IEnumerable<T> ContactWhich<TQuery>(TQuery shape, Predicate<T> predicate) where TQuery : IConvex2D;

    T? GetNearest(Vector2 position);

    T? GetNearest(Vector2 position, float maxDistance);

    T? GetNearestWhich(Vector2 position, Predicate<T> predicate);

    T? GetNearestWhich(Vector2 position, float maxDistance, Predicate<T> predicate);
}
