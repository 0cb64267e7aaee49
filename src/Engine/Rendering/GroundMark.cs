namespace Vantrel.Engine.Rendering;

/// <summary>
/// A decal that follows the ground's slopes, such as a ring around a place. Its mesh lies in x and z and is unlit. It
/// samples the ground only with a window.
/// </summary>
public sealed class GroundMark : Renderer
{
    /// <summary>Height samples along each side.</summary>
    private const int SAMPLES = 13;

    /// <summary>The ground may lie that far above or below the object.</summary>
    private const float REACH = 2.5f;

    /// <summary>The steepest slope followed. Anything steeper is an object standing on the ground.</summary>
    private const float STEEPEST = 1;

    /// <summary>Extra sampled border, or a mark that follows a character would resample in every frame.</summary>
    private const float MARGIN = 0.5f;

    public Mesh? mesh;
    public Color color = Color.White;

    private readonly float[,] heights = new float[SAMPLES, SAMPLES];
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
        var (column, row) = (Math.Clamp(x, 0, 0.999f) * (SAMPLES - 1), Math.Clamp(z, 0, 0.999f) * (SAMPLES - 1));
        var (i, j) = ((int)column, (int)row);
        float near = float.Lerp(heights[j, i], heights[j, i + 1], column - i);
        float far = float.Lerp(heights[j + 1, i], heights[j + 1, i + 1], column - i);
        return place with { Y = float.Lerp(near, far, row - j) + place.Y - Transform.Position.Y };
    }

    internal override void Advance(float seconds)
    {
        // No resampling while it stays within the sampled square.
        float width = (mesh?.Bounds.Size.Length() ?? 0) * Transform.Scale.X;
        var moved = Vector3.Abs(Transform.Position - laidAt);
        if (MathF.Max(moved.X, MathF.Max(moved.Y, moved.Z)) * 2 + width <= laidWidth)
            return;
        (laidAt, laidWidth) = (Transform.Position, width + MARGIN * 2);
        const int MIDDLE = SAMPLES / 2;
        heights[MIDDLE, MIDDLE] = FindHeight(MIDDLE, MIDDLE, laidAt.Y, REACH);
        // From the centre outwards, so each sample has a known neighbour.
        float longestStep = laidWidth / (SAMPLES - 1) * STEEPEST;
        for (int ring = 1; ring <= MIDDLE; ring++)
        {
            for (int row = -ring; row <= ring; row++)
            {
                int stride = Math.Abs(row) == ring ? 1 : ring * 2;
                for (int column = -ring; column <= ring; column += stride)
                {
                    float inner = heights[
                        MIDDLE + Math.Clamp(row, 1 - ring, ring - 1), MIDDLE + Math.Clamp(column, 1 - ring, ring - 1)];
                    heights[MIDDLE + row, MIDDLE + column] = FindHeight(MIDDLE + row, MIDDLE + column, inner, longestStep);
                }
            }
        }
    }

    /// <param name="expected">Also the result when the ground is more than <paramref name="farthest"/> from it.</param>
    private float FindHeight(int row, int column, float expected, float farthest)
    {
        var offset = new Vector3((float)column / (SAMPLES - 1) - 0.5f, 0, (float)row / (SAMPLES - 1) - 0.5f) * laidWidth;
        return World.Physics.FindLevel(laidAt + offset + Vector3.UnitY * REACH, REACH * 2, out float height)
            && MathF.Abs(height - expected) <= farthest ? height : expected;
    }
}
