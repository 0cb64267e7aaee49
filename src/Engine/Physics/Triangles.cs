namespace Vantrel.Engine.Physics;

/// <summary>
/// A queryable set of triangles in local space. Immutable, so all colliders of a mesh, in all worlds of the process, share
/// it.
/// </summary>
internal abstract class Triangles
{
    public abstract Vector3 Min { get; }

    public abstract Vector3 Max { get; }

    /// <summary>Adds the triangles whose bounds overlap a box.</summary>
    public abstract void Find(Vector3 min, Vector3 max, List<Triangle> found);

    /// <summary>The nearest front face within <paramref name="reach"/> lengths of the direction.</summary>
    /// <param name="side">−1 for a mirrored copy, whose faces are flipped.</param>
    public abstract bool Raycast(Vector3 origin, Vector3 direction, float side, ref float reach, out Vector3 normal);

    /// <summary>
    /// Ray-triangle test. Edges count with a tolerance, or rays through grid points would slip between adjacent triangles.
    /// </summary>
    protected static bool Meets(
        in Triangle triangle, Vector3 origin, Vector3 direction, float side, ref float reach, ref Vector3 normal)
    {
        Vector3 ab = triangle.B - triangle.A, ac = triangle.C - triangle.A;
        var p = Vector3.Cross(direction, ac);
        float det = Vector3.Dot(ab, p) * side, slack = 1e-5f * det;
        // Parallel, or from behind.
        if (det <= 1e-12f)
            return false;
        var s = (origin - triangle.A) * side;
        var q = Vector3.Cross(s, ab);
        float u = Vector3.Dot(s, p), v = Vector3.Dot(direction, q), along = Vector3.Dot(ac, q);
        if (u < -slack || v < -slack || u + v > det + slack || along < 0 || along > reach * det)
            return false;
        reach = along / det;
        normal = Vector3.Cross(ab, ac) * side;
        return true;
    }

    /// <summary>A direction's reciprocal, for <see cref="Enters"/>. Zeros give large numbers, since 0 × ∞ is NaN.</summary>
    internal static Vector3 Inverse(Vector3 direction) =>
        new(Inverse(direction.X), Inverse(direction.Y), Inverse(direction.Z));

    /// <summary>Whether a ray enters a box before it has gone <paramref name="reach"/> lengths of its direction.</summary>
    internal static bool Enters(Vector3 min, Vector3 max, Vector3 origin, Vector3 inverse, float reach, out float enter)
    {
        // Rounding must not lose a ray along a side of the box.
        var margin = new Vector3(1e-4f);
        Vector3 a = (min - margin - origin) * inverse, b = (max + margin - origin) * inverse;
        Vector3 near = Vector3.Min(a, b), far = Vector3.Max(a, b);
        enter = MathF.Max(MathF.Max(near.X, near.Y), MathF.Max(near.Z, 0));
        return enter <= MathF.Min(MathF.Min(far.X, far.Y), MathF.Min(far.Z, reach));
    }

    internal static bool Touch(Vector3 min, Vector3 max, Vector3 otherMin, Vector3 otherMax) =>
        Vector3.LessThanOrEqualAll(min, otherMax) && Vector3.LessThanOrEqualAll(otherMin, max);

    private static float Inverse(float value) => MathF.Abs(value) > 1e-20f ? 1 / value : 1e20f;
}
