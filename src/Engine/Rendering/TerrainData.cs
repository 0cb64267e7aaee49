namespace Vantrel.Engine.Rendering;

/// <summary>A terrain's immutable surface and weights, shared by all terrains with the same description.</summary>
internal sealed class TerrainData(float[,] heights, float[,,] weights, Vector3 size) : HeightField(heights, size)
{
    public float[,] Heights { get; } = heights;

    public float[,,] Weights { get; } = weights;

    public static TerrainData Make(
        Vector3 size, float cellSize, IReadOnlyList<TerrainLayer> layers, IReadOnlyList<TerrainStroke> shape)
    {
        int columns = Math.Max(1, (int)MathF.Round(size.X / cellSize));
        int rows = Math.Max(1, (int)MathF.Round(size.Z / cellSize));
        var canvas = new TerrainCanvas(size, columns, rows, layers);
        foreach (var stroke in shape)
            stroke.Apply(canvas);
        for (int z = 0; z <= rows; z++)
        {
            for (int x = 0; x <= columns; x++)
                canvas.Heights[z, x] = Math.Clamp(canvas.Heights[z, x] / size.Y, 0, 1);
        }
        return new TerrainData(canvas.Heights, canvas.Weights, size);
    }
}

/// <summary>What strokes work on. Heights are in world units until all is done.</summary>
public sealed class TerrainCanvas
{
    private readonly IReadOnlyList<TerrainLayer> layers;

    internal TerrainCanvas(Vector3 size, int columns, int rows, IReadOnlyList<TerrainLayer> layers)
    {
        this.layers = layers;
        Cell = new Vector2(size.X / columns, size.Z / rows);
        Heights = new float[rows + 1, columns + 1];
        Weights = new float[rows, columns, Math.Max(1, layers.Count)];
        for (int z = 0; z < rows; z++)
        {
            for (int x = 0; x < columns; x++)
                Weights[z, x, 0] = 1;
        }
    }

    public float[,] Heights { get; }

    public float[,,] Weights { get; }

    private Vector2 Cell { get; }

    /// <summary>Changes the height of all points, of which some may lie outside the stroke.</summary>
    /// <param name="change">Maps a point of the plane and its height to the new height.</param>
    public void Raise(Func<Vector2, float, float> change)
    {
        for (int z = 0; z < Heights.GetLength(0); z++)
        {
            for (int x = 0; x < Heights.GetLength(1); x++)
                Heights[z, x] = change(new Vector2(x, z) * Cell, Heights[z, x]);
        }
    }

    /// <param name="cover">How much of a cell the layer takes, 0 to 1, by the cell's middle, height and steepness.</param>
    public void Paint(string layer, Func<Vector2, float, float, float> cover)
    {
        int index = layers.ToList().FindIndex(known => known.name == layer);
        if (index < 0)
            throw new ArgumentException(
                $"The terrain has no layer \"{layer}\". It has: {string.Join(", ", layers.Select(known => known.name))}.");
        for (int z = 0; z < Weights.GetLength(0); z++)
        {
            for (int x = 0; x < Weights.GetLength(1); x++)
            {
                float a = Heights[z, x], b = Heights[z, x + 1], c = Heights[z + 1, x], d = Heights[z + 1, x + 1];
                var rise = new Vector2(b + d - a - c, c + d - a - b) / Cell / 2;
                float steepness = MathF.Atan(rise.Length()) * 180 / MathF.PI;
                float share = Math.Clamp(
                    cover(new Vector2(x + 0.5f, z + 0.5f) * Cell, (a + b + c + d) / 4, steepness), 0, 1);
                if (share == 0)
                    continue;
                for (int i = 0; i < Weights.GetLength(2); i++)
                    Weights[z, x, i] *= 1 - share;
                Weights[z, x, index] += share;
            }
        }
    }
}
