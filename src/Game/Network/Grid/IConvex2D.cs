namespace Vantrel.Game.Network;

/// <summary>
/// A convex 2D shape. Shapes are structs, passed as type parameters so that updates and queries don't allocate.
/// </summary>
public interface IConvex2D
{
    /// <summary>0 inside.</summary>
    float DistanceSquared(Vector2 position);

    /// <summary>All cells of the grid that the shape touches, and for speed perhaps some beside them.</summary>
    Supercover Supercover(IGridDimensions2D grid);

    /// <summary>True when the shapes are certainly apart. They touch if this is false in both directions.</summary>
    bool NoContactCertainty<TShape>(TShape shape) where TShape : IConvex2D;

    /// <summary>Projects the shape onto a unit vector.</summary>
    void Project(Vector2 normal, out float min, out float max);

    /// <summary>Above 0 exactly when the two intervals don't overlap.</summary>
    static float IntervalDistance(float minA, float maxA, float minB, float maxB) => minA < minB ? minB - maxA : minA - maxB;
}
