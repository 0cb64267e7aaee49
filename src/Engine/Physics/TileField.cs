namespace Vantrel.Engine.Physics;

/// <summary>A tile map's solid tiles, merged into few blocks, since sliding shapes would snag on the seams.</summary>
internal sealed class TileField : Triangles
{
    public TileField(TileMap map)
    {
        var open = new Dictionary<(int Left, int Right), int>();
        for (int y = 0; y < map.rows.Count; y++)
        {
            var above = new Dictionary<(int Left, int Right), int>();
            int width = map.rows[^(y + 1)].Length;
            for (int x = 0; x < width; x++)
            {
                int left = x;
                while (x < width && map.At(x, y) is { solid: true })
                    x++;
                if (x > left)
                    above.Add((left, x), open.Remove((left, x), out int bottom) ? bottom : y);
            }
            Close(open, y);
            open = above;
        }
        Close(open, map.rows.Count);
    }

    /// <summary>Their left bottom and right top corners.</summary>
    public List<(Vector2 Min, Vector2 Max)> Blocks { get; } = [];

    public override Vector3 Min => new(Blocks.Min(block => block.Min.X), Blocks.Min(block => block.Min.Y), 0);

    public override Vector3 Max => new(Blocks.Max(block => block.Max.X), Blocks.Max(block => block.Max.Y), 0);

    public override void Find(Vector3 min, Vector3 max, List<Triangle> found)
    {
        foreach (var (low, high) in Blocks)
        {
            if (low.X > max.X || low.Y > max.Y || high.X < min.X || high.Y < min.Y)
                continue;
            Vector3 a = new(low, 0), c = new(high, 0), b = a with { X = c.X }, d = a with { Y = c.Y };
            found.Add(new Triangle(a, b, c));
            found.Add(new Triangle(a, c, d));
        }
    }

    /// <summary>Hits the blocks' outlines, since 2D blocks have no front face.</summary>
    public override bool Raycast(Vector3 origin, Vector3 direction, float side, ref float reach, out Vector3 normal)
    {
        normal = default;
        bool isHit = false;
        foreach (var (low, high) in Blocks)
        {
            var block = new ConvexShape(
                new Vector3((low + high) / 2, 0) - origin, Quaternion.Identity, new Vector3((high - low) / 2, 0), 0);
            var result = ShapeCast.Against(ConvexShape.Ball(default, 0), direction, ref reach, block, out var found);
            if (result == CastResult.Overlap)
                return false;
            if (result != CastResult.Hit)
                continue;
            normal = found;
            isHit = true;
        }
        return isHit;
    }

    private void Close(Dictionary<(int Left, int Right), int> open, int top)
    {
        foreach (var ((left, right), bottom) in open)
            Blocks.Add((new Vector2(left, bottom), new Vector2(right, top)));
    }
}
