namespace Vantrel.Game.Network;

/// <summary>
/// A convex figure in the plane. Shapes are values, and whatever asks them does so through type parameters, so that moving and
/// searching allocate nothing. A variable of this interface may hold any of them.
/// </summary>
public interface IConvex2D
{
    /// <summary>0 inside.</summary>
    float DistanceSquared(Vector2 position);

    /// <summary>All cells of the grid that the shape touches, and for speed perhaps some beside them.</summary>
    Supercover Supercover(GridDimensions2D grid);

    /// <summary>True: both are apart. False: ask the other one too, and if it doesn't know either, they touch.</summary>
    bool NoContactCertainty<TShape>(TShape shape) where TShape : IConvex2D;

    /// <summary>From where to where the shape reaches along a direction of length 1.</summary>
    void Project(Vector2 normal, out float min, out float max);

    /// <summary>Above 0 exactly when two such stretches are apart.</summary>
    static float IntervalDistance(float minA, float maxA, float minB, float maxB) => minA < minB ? minB - maxA : minA - maxB;
}
