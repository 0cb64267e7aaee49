namespace Vantrel.Engine.Rendering;

/// <summary>
/// One step of terrain generation. Positions are x and z from its corner and heights are above it, all in world units.
/// Its text must tell all its values, lists too: kept ground is found by it.
/// </summary>
public abstract record TerrainStroke
{
    public abstract void Apply(TerrainCanvas canvas);

    /// <summary>1 inside, 0 outside, with a soft border between.</summary>
    protected static float Fade(float distance, float radius, float border)
    {
        float share = Math.Clamp((radius + border - distance) / MathF.Max(border, 1e-3f), 0, 1);
        return share * share * (3 - 2 * share);
    }
}

/// <summary>Rolling hills from fractal noise.</summary>
public sealed record TerrainWaves : TerrainStroke
{
    public float height = 5;

    /// <summary>From one hill to the next.</summary>
    public float width = 60;
    public int seed;

    /// <summary>Noise octaves, each with half the width and less than half the height of the previous one.</summary>
    public int details = 4;

    public override void Apply(TerrainCanvas canvas) => canvas.Raise((at, before) =>
    {
        float sum = 0, share = height, step = width;
        for (int i = 0; i < details; i++, share *= 0.45f, step /= 2)
            sum += share * Noise(at / step, seed + i);
        return before + sum;
    });

    /// <summary>0 to 1, smooth between whole numbers.</summary>
    internal static float Noise(Vector2 at, int seed)
    {
        int x = (int)MathF.Floor(at.X), y = (int)MathF.Floor(at.Y);
        float right = at.X - x, up = at.Y - y;
        right *= right * (3 - 2 * right);
        up *= up * (3 - 2 * up);
        float low = float.Lerp(Knot(x, y, seed), Knot(x + 1, y, seed), right);
        float high = float.Lerp(Knot(x, y + 1, seed), Knot(x + 1, y + 1, seed), right);
        return float.Lerp(low, high, up);
    }

    private static float Knot(int x, int y, int seed)
    {
        uint mixed = unchecked((uint)(x * 73856093 ^ y * 19349663 ^ seed * 83492791));
        mixed = unchecked((mixed ^ mixed >> 13) * 1274126177);
        return (mixed >> 8) / (float)(1 << 24);
    }
}

/// <summary>A round hill, or a hollow when the height is below zero.</summary>
public sealed record TerrainHill : TerrainStroke
{
    public Vector2 at;
    public float radius = 30;
    public float height = 10;

    public override void Apply(TerrainCanvas canvas) =>
        canvas.Raise((point, before) => before + height * Fade(Vector2.Distance(point, at), 0, radius));
}

/// <summary>Even ground, for houses and fields.</summary>
public sealed record TerrainPlain : TerrainStroke
{
    public Vector2 at;
    public float radius = 20;
    public float border = 10;
    public float height = 5;

    public override void Apply(TerrainCanvas canvas) =>
        canvas.Raise((point, before) => float.Lerp(before, height, Fade(Vector2.Distance(point, at), radius, border)));
}

/// <summary>A road or a river bed: its points give x, height and z.</summary>
public sealed record TerrainWay : TerrainStroke
{
    public List<Vector3> points = [];
    public float width = 4;
    public float border = 4;

    /// <summary>Painted on it; nothing when empty.</summary>
    public string layer = "";

    public override void Apply(TerrainCanvas canvas)
    {
        if (points.Count == 0)
            return;
        canvas.Raise((point, before) =>
        {
            var (distance, height) = Nearest(point);
            return float.Lerp(before, height, Fade(distance, width / 2, border));
        });
        if (layer.Length > 0)
            canvas.Paint(layer, (point, _, _) => Fade(Nearest(point).Distance, width / 2, border / 4));
    }

    public override string ToString() => $"{nameof(TerrainWay)} {width} {border} {layer} {string.Join(' ', points)}";

    private (float Distance, float Height) Nearest(Vector2 point)
    {
        var nearest = (Distance: float.MaxValue, Height: 0f);
        for (int i = 0; i < points.Count; i++)
        {
            Vector3 from = points[Math.Max(i - 1, 0)], along = points[i] - from;
            var flat = new Vector2(along.X, along.Z);
            var offset = point - new Vector2(from.X, from.Z);
            float share = Math.Clamp(Vector2.Dot(offset, flat) / MathF.Max(flat.LengthSquared(), 1e-6f), 0, 1);
            float distance = Vector2.Distance(offset, flat * share);
            if (distance < nearest.Distance)
                nearest = (distance, from.Y + along.Y * share);
        }
        return nearest;
    }
}

/// <summary>Paints a layer where all of its conditions hold; without any, everywhere.</summary>
public sealed record TerrainPaint : TerrainStroke
{
    public string layer = "";

    /// <summary>In a circle; everywhere at radius 0.</summary>
    public Vector2 at;
    public float radius;
    public float border = 5;

    /// <summary>Degrees.</summary>
    public float minSteepness;
    public float minHeight = float.MinValue;
    public float maxHeight = float.MaxValue;

    /// <summary>0 to 1: how much of it lies in patches of its own instead of all over.</summary>
    public float patches;
    public int seed;

    public override void Apply(TerrainCanvas canvas) => canvas.Paint(layer, (point, height, steepness) =>
    {
        float cover = radius > 0 ? Fade(Vector2.Distance(point, at), radius, border) : 1;
        if (minSteepness > 0)
            cover *= Math.Clamp((steepness - minSteepness) / 5 + 1, 0, 1);
        cover *= Math.Clamp(height - minHeight + 1, 0, 1) * Math.Clamp(maxHeight - height + 1, 0, 1);
        return patches > 0 ? cover * Math.Clamp((TerrainWaves.Noise(point / 12, seed) - patches) * 6 + 1, 0, 1) : cover;
    });
}
