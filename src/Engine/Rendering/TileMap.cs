namespace Vantrel.Engine.Rendering;

/// <summary>Flat ground of square tiles, each one unit wide. The object stands at its left bottom corner.</summary>
public sealed class TileMap : Renderer
{
    /// <summary>The sprites that <see cref="rows"/> names by their letters.</summary>
    public List<Tile> tiles = [];

    /// <summary>The map from top to bottom, a letter per tile; unknown letters stay empty.</summary>
    public List<string> rows = [];

    /// <summary>A background below the tiles, stretched over the whole map.</summary>
    public Sprite? painting;
    public Color color = Color.White;
    public int sortingOrder;

    /// <summary>In tiles.</summary>
    public Vector2 Size => new(rows.Count == 0 ? 0 : rows.Max(row => row.Length), rows.Count);

    public override Bounds Bounds
    {
        get
        {
            var size = new Vector3(Size, 0);
            return new Bounds(size / 2, size).Transform(Transform.Matrix);
        }
    }

    /// <param name="x">From the left.</param>
    /// <param name="y">From the bottom.</param>
    public Tile? At(int x, int y)
    {
        if (y < 0 || y >= rows.Count || x < 0 || x >= rows[^(y + 1)].Length)
            return null;
        char letter = rows[^(y + 1)][x];
        return tiles.Find(tile => tile.letter.Length > 0 && tile.letter[0] == letter);
    }
}

public sealed class Tile
{
    public string letter = "";
    public Sprite? sprite;
    public bool solid;
}
