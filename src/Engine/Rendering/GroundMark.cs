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
        // It may turn and grow within the square that it has looked at.
        float width = (mesh?.Bounds.Size.Length() ?? 0) * Transform.Scale.X;
        if (Transform.Position == laidAt && width <= laidWidth)
            return;
        (laidAt, laidWidth) = (Transform.Position, MathF.Max(width, 0.1f));
        for (int row = 0; row < PLACES; row++)
        {
            for (int column = 0; column < PLACES; column++)
            {
                var offset = new Vector3((float)column / (PLACES - 1) - 0.5f, 0, (float)row / (PLACES - 1) - 0.5f) * laidWidth;
                var above = laidAt + offset + Vector3.UnitY * REACH;
                heights[row, column] = World.Physics.FindLevel(above, REACH * 2, out float height) ? height : laidAt.Y;
            }
        }
    }
}
