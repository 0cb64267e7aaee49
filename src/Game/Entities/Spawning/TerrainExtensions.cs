namespace Vantrel.Game.Entities;

/// <summary>Reads a terrain's texture weights at a point of the world.</summary>
public static class TerrainExtensions
{
    /// <summary>The column and row of the weights there; they may lie outside the terrain.</summary>
    public static Vector2Int GetTerrainPosition(this Terrain terrain, Vector3 worldPos)
    {
        terrain.TryGetCell(worldPos, out int row, out int column);
        return new Vector2Int(column, row);
    }

    /// <summary>A square of weights around the point, by row, column and layer. It must lie inside the terrain.</summary>
    public static float[,,] GetAlphaMapsForPosition(this Terrain terrain, Vector3 worldPos, int size)
    {
        var (x, y) = terrain.GetTerrainPosition(worldPos);
        var maps = new float[size, size, terrain.Weights.GetLength(2)];
        for (int row = 0; row < size; row++)
        {
            for (int column = 0; column < size; column++)
            {
                for (int layer = 0; layer < maps.GetLength(2); layer++)
                    maps[row, column, layer] = terrain.Weights[y - size / 2 + row, x - size / 2 + column, layer];
            }
        }
        return maps;
    }

    /// <summary>The weight of each layer.</summary>
    public static float[] GetTextureMix(this Terrain terrain, Vector3 worldPos) =>
        [.. terrain.GetAlphaMapsForPosition(worldPos, 1).Cast<float>()];

    /// <summary>The layer with the greatest weight, the first of equal ones; -1 outside the terrain.</summary>
    public static int GetMainTexture(this Terrain terrain, Vector3 worldPos)
    {
        // Straight from the weights, without a copy: an area scans tens of thousands of cells.
        if (!terrain.TryGetCell(worldPos, out int row, out int column))
            return -1;
        var weights = terrain.Weights;
        int main = 0;
        for (int i = 1; i < weights.GetLength(2); i++)
        {
            if (weights[row, column, i] > weights[row, column, main])
                main = i;
        }
        return main;
    }
}
