namespace Vantrel.Engine.Rendering;

/// <summary>
/// A flat picture on the ground that follows its slopes, such as a ring round a place. Its mesh lies in x and z and shines by
/// itself. Lies down only where there is a window.
/// </summary>
public sealed class GroundMark : Renderer
{
    /// <summary>Heights are taken at so many places along each side.</summary>
    private const int PLACES = 13;

    /// <summary>The ground may lie that far above or below the object.</summary>
    private const float REACH = 2.5f;

    /// <summary>Metres up or down for each metre. What rises more steeply stands on the ground.</summary>
    private const float STEEPEST = 1;

    /// <summary>Heights are taken so far beyond it, or one that walks along with a figure would take them all in each frame.</summary>
    private const float MARGIN = 0.5f;

    public Mesh? mesh;
    public Color color = Color.White;

    private readonly float[,] heights = new float[PLACES, PLACES];
    private Vector3 laidAt = new(float.NaN);
    private float laidWidth;

    public override Bounds Bounds
    {
        get
        {
            var bounds = mesh == null ? new Bounds(Transform.Position, default) : mesh.Bounds.Transform(Transform.Matrix);
            return new Bounds(bounds.Center, bounds.Size + new Vector3(0, REACH * 2, 0));
        }
    }

    /// <summary>Where a point of the mesh lies in the world.</summary>
    public Vector3 Lay(Vector3 point)
    {
        var place = Transform.ToWorld(point);
        var (x, z) = ((place.X - laidAt.X) / laidWidth + 0.5f, (place.Z - laidAt.Z) / laidWidth + 0.5f);
        var (column, row) = (Math.Clamp(x, 0, 0.999f) * (PLACES - 1), Math.Clamp(z, 0, 0.999f) * (PLACES - 1));
        var (i, j) = ((int)column, (int)row);
        float near = float.Lerp(heights[j, i], heights[j, i + 1], column - i);
        float far = float.Lerp(heights[j + 1, i], heights[j + 1, i + 1], column - i);
        return place with { Y = float.Lerp(near, far, row - j) + place.Y - Transform.Position.Y };
    }

    internal override void Advance(float seconds)
    {
        // It may turn, grow and move within the square that it has looked at.
        float width = (mesh?.Bounds.Size.Length() ?? 0) * Transform.Scale.X;
        var way = Vector3.Abs(Transform.Position - laidAt);
        if (MathF.Max(way.X, MathF.Max(way.Y, way.Z)) * 2 + width <= laidWidth)
            return;
        (laidAt, laidWidth) = (Transform.Position, width + MARGIN * 2);
        const int MIDDLE = PLACES / 2;
        heights[MIDDLE, MIDDLE] = FindHeight(MIDDLE, MIDDLE, laidAt.Y, REACH);
        // From the middle outwards, each place beside one that is known.
        float longestStep = laidWidth / (PLACES - 1) * STEEPEST;
        for (int ring = 1; ring <= MIDDLE; ring++)
        {
            for (int row = -ring; row <= ring; row++)
            {
                int stride = Math.Abs(row) == ring ? 1 : ring * 2;
                for (int column = -ring; column <= ring; column += stride)
                {
                    float inner = heights[MIDDLE + Math.Clamp(row, 1 - ring, ring - 1), MIDDLE + Math.Clamp(column, 1 - ring, ring - 1)];
                    heights[MIDDLE + row, MIDDLE + column] = FindHeight(MIDDLE + row, MIDDLE + column, inner, longestStep);
                }
            }
        }
    }

    /// <param name="expected">Also the answer where the ground is farther from it than so much.</param>
    private float FindHeight(int row, int column, float expected, float farthest)
    {
        var offset = new Vector3((float)column / (PLACES - 1) - 0.5f, 0, (float)row / (PLACES - 1) - 0.5f) * laidWidth;
        return World.Physics.FindLevel(laidAt + offset + Vector3.UnitY * REACH, REACH * 2, out float height)
            && MathF.Abs(height - expected) <= farthest ? height : expected;
    }
}
