using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Vantrel.Engine.Physics;

/// <summary>Something solid that a cast shape can hit. Distances are between the cores, without any radius.</summary>
internal interface IObstacle
{
    float Radius { get; }

    /// <param name="away">Points from the obstacle to the shape; zero when the cores overlap.</param>
    float Distance(in ConvexShape shape, out Vector3 away);
}

/// <summary>
/// A box, ball or capsule: all points within a radius of a core, which is a box that may be flat. A ball's core is a point
/// and a capsule's a line, so one set of formulas serves all three.
/// </summary>
internal readonly record struct ConvexShape(Vector3 Center, Quaternion Rotation, Vector3 Half, float Radius)
    : IObstacle, ISupportMappable
{
    /// <summary>Half the size of the shape's axis-aligned bounding box.</summary>
    public Vector3 Reach
    {
        get
        {
            var reach = new Vector3(Radius);
            if (Half.X != 0)
                reach += Vector3.Abs(Vector3.Transform(Half with { Y = 0, Z = 0 }, Rotation));
            if (Half.Y != 0)
                reach += Vector3.Abs(Vector3.Transform(Half with { X = 0, Z = 0 }, Rotation));
            if (Half.Z != 0)
                reach += Vector3.Abs(Vector3.Transform(Half with { X = 0, Y = 0 }, Rotation));
            return reach;
        }
    }

    public bool IsPoint => Radius == 0 && Half == Vector3.Zero;

    public static ConvexShape Ball(Vector3 center, float radius) => new(center, Quaternion.Identity, Vector3.Zero, radius);

    /// <summary>The distance from the centre to the farthest point along a unit direction.</summary>
    public float Extent(Vector3 direction)
    {
        var local = Vector3.Transform(direction, Quaternion.Conjugate(Rotation));
        return Vector3.Dot(Vector3.Abs(local), Half) + Radius;
    }

    public float Distance(in ConvexShape shape, out Vector3 away)
    {
        if (shape.Half == Vector3.Zero)
        {
            var local = Vector3.Transform(shape.Center - Center, Quaternion.Conjugate(Rotation));
            return Measure(Vector3.Transform(local - Vector3.Clamp(local, -Half, Half), Rotation), out away);
        }
        NarrowPhase.Distance(
            new Core(Half), new Core(shape.Half), Rotation, shape.Rotation, Center, shape.Center,
            out _, out _, out var normal, out float distance);
        away = normal;
        return distance;
    }

    /// <summary>
    /// To a vertical line, as if the shape, which must stand upright, were endlessly high. Below zero inside it.
    /// </summary>
    /// <param name="away">Points aside from the shape to the line; zero in the middle of a round one.</param>
    public float SideDistance(Vector3 line, out Vector3 away)
    {
        var local = Vector3.Transform((line - Center) with { Y = 0 }, Quaternion.Conjugate(Rotation));
        var between = local - Vector3.Clamp(local, -Half, Half);
        var depth = Half - Vector3.Abs(local);
        if (between == Vector3.Zero && MathF.Max(Half.X, Half.Z) > 0)
        {
            // In a box, such as a gate that closes: out by the nearest side.
            bool isAlongX = depth.X < depth.Z;
            away = Vector3.Transform(
                isAlongX ? new(MathF.CopySign(1, local.X), 0, 0) : new(0, 0, MathF.CopySign(1, local.Z)), Rotation);
            return -(isAlongX ? depth.X : depth.Z) - Radius;
        }
        return Measure(Vector3.Transform(between, Rotation) with { Y = 0 }, out away) - Radius;
    }

    /// <summary>Adds the surface's triangles; for spheres and capsules those of their bounding box.</summary>
    public void Fill(List<Triangle> surface)
    {
        // Corner index bits: 1 is right, 2 is top, 4 is front.
        ReadOnlySpan<byte> corners =
        [
            2, 6, 7, 2, 7, 3, 0, 5, 4, 0, 1, 5, 1, 3, 7, 1, 7, 5,
            0, 6, 2, 0, 4, 6, 4, 5, 7, 4, 7, 6, 0, 3, 1, 0, 2, 3,
        ];
        for (int i = 0; i < corners.Length; i += 3)
            surface.Add(new Triangle(Corner(corners[i]), Corner(corners[i + 1]), Corner(corners[i + 2])));
    }

    public void SupportMap(in JVector direction, out JVector result)
    {
        Vector3 along = direction;
        new Core(Half).SupportMap(Vector3.Transform(along, Quaternion.Conjugate(Rotation)), out var corner);
        result = Center + Vector3.Transform(corner, Rotation) + MathEx.Normalize(along) * Radius;
    }

    public void GetCenter(out JVector point) => point = Center;

    private Vector3 Corner(int number)
    {
        var sign = new Vector3((number & 1) * 2 - 1, (number >> 1 & 1) * 2 - 1, (number >> 2) * 2 - 1);
        return Center + Vector3.Transform(sign * (Half + new Vector3(Radius)), Rotation);
    }

    internal static float Measure(Vector3 between, out Vector3 away)
    {
        float distance = between.Length();
        away = distance > 0 ? between / distance : Vector3.Zero;
        return distance;
    }

    internal readonly struct Core(Vector3 half) : ISupportMappable
    {
        public void SupportMap(in JVector direction, out JVector result) => result = new JVector(
            MathF.CopySign(half.X, direction.X), MathF.CopySign(half.Y, direction.Y), MathF.CopySign(half.Z, direction.Z));

        public void GetCenter(out JVector point) => point = JVector.Zero;
    }
}

/// <summary>A piece of a mesh or of terrain. Its front is where (B − A) × (C − A) points.</summary>
internal readonly record struct Triangle(Vector3 A, Vector3 B, Vector3 C) : IObstacle, ISupportMappable
{
    public float Radius => 0;

    public Vector3 Normal => MathEx.Normalize(Vector3.Cross(B - A, C - A));

    public float Distance(in ConvexShape shape, out Vector3 away)
    {
        if (shape.Half == Vector3.Zero)
            return ConvexShape.Measure(shape.Center - Nearest(shape.Center), out away);
        NarrowPhase.Distance(
            this, new ConvexShape.Core(shape.Half), shape.Rotation, shape.Center,
            out _, out _, out var normal, out float distance);
        away = normal;
        return distance;
    }

    public void SupportMap(in JVector direction, out JVector result)
    {
        Vector3 along = direction;
        float a = Vector3.Dot(A, along), b = Vector3.Dot(B, along), c = Vector3.Dot(C, along);
        result = a >= b ? a >= c ? A : C : b >= c ? B : C;
    }

    public void GetCenter(out JVector point) => point = (A + B + C) / 3;

    private Vector3 Nearest(Vector3 point)
    {
        Vector3 ab = B - A, ac = C - A, ap = point - A;
        float abAp = Vector3.Dot(ab, ap), acAp = Vector3.Dot(ac, ap);
        if (abAp <= 0 && acAp <= 0)
            return A;
        var bp = point - B;
        float abBp = Vector3.Dot(ab, bp), acBp = Vector3.Dot(ac, bp);
        if (abBp >= 0 && acBp <= abBp)
            return B;
        float c = abAp * acBp - abBp * acAp;
        if (c <= 0 && abAp >= 0 && abBp <= 0)
            return A + ab * (abAp / (abAp - abBp));
        var cp = point - C;
        float abCp = Vector3.Dot(ab, cp), acCp = Vector3.Dot(ac, cp);
        if (acCp >= 0 && abCp <= acCp)
            return C;
        float b = abCp * acAp - abAp * acCp;
        if (b <= 0 && acAp >= 0 && acCp <= 0)
            return A + ac * (acAp / (acAp - acCp));
        float a = abBp * acCp - abCp * acBp;
        if (a <= 0 && acBp >= abBp && abCp >= acCp)
            return B + (C - B) * ((acBp - abBp) / (acBp - abBp + abCp - acCp));
        return A + (ab * b + ac * c) / (a + b + c);
    }
}

internal enum CastResult
{
    Miss,
    Hit,

    /// <summary>Overlapping at the start.</summary>
    Overlap,
}

internal static class ShapeCast
{
    /// <summary>Well above the float rounding of positions a few hundred units out.</summary>
    private const float TOUCH = 1e-4f;
    private const int MOST_ROUNDS = 32;

    /// <summary>
    /// The first contact of a shape that moves in a straight line. Conservative advancement: a step of gap ÷ approach speed
    /// can't pass a convex obstacle.
    /// </summary>
    /// <param name="reach">The maximum distance; after a hit, the distance to it.</param>
    /// <param name="obstacle">Relative to the shape's start, to keep precision far from the origin.</param>
    /// <param name="normal">Points from the obstacle to the shape.</param>
    public static CastResult Against<T>(
        in ConvexShape shape, Vector3 direction, ref float reach, in T obstacle, out Vector3 normal)
        where T : struct, IObstacle
    {
        float distance = 0;
        normal = default;
        for (int i = 0; i < MOST_ROUNDS; i++)
        {
            float apart = obstacle.Distance(shape with { Center = direction * distance }, out var away);
            float gap = apart - shape.Radius - obstacle.Radius;
            if (i == 0 && gap <= 0)
                return CastResult.Overlap;
            // Touching cores give no direction, so the previous step's normal is kept.
            if (apart > 10 * TOUCH || i == 0)
                normal = away;
            if (gap <= TOUCH)
                break;
            float approach = -Vector3.Dot(direction, away);
            if (approach <= 0)
                return CastResult.Miss;
            distance += gap / approach;
            if (distance > reach)
                return CastResult.Miss;
        }
        reach = distance;
        return CastResult.Hit;
    }
}
