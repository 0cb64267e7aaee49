namespace Vantrel.Desktop.Drawing;

/// <summary>The small green that grows on land. Blades are single triangles, seen from both sides.</summary>
internal static class Tufts
{
    public static GpuMesh MakeGrass() => Make(9, 0.34f, 0.035f, 0.2f, default);

    public static GpuMesh MakeReed() => Make(11, 1.15f, 0.03f, 0.3f, new Vector3(0.42f, 0.29f, 0.17f));

    /// <param name="head">Colour of the cobs on some blades; none when black.</param>
    private static GpuMesh Make(int blades, float height, float width, float radius, Vector3 head)
    {
        var points = new List<GpuPoint>();
        for (int i = 0; i < blades; i++)
        {
            float turn = Scatter.Roll(i, 1, 0) * MathF.Tau, out_ = Scatter.Roll(i, 2, 0) * radius;
            float tall = height * (0.45f + 0.55f * Scatter.Roll(i, 3, 0));
            float lean = tall * (0.12f + 0.25f * Scatter.Roll(i, 4, 0));
            var foot = new Vector3(MathF.Cos(turn) * out_, -0.03f, MathF.Sin(turn) * out_);
            var side = new Vector3(MathF.Cos(turn * 3), 0, MathF.Sin(turn * 3)) * width;
            var tip = foot + new Vector3(MathF.Cos(turn) * lean, tall, MathF.Sin(turn) * lean);
            float light = 0.8f + 0.2f * Scatter.Roll(i, 5, 0);
            Add(points, foot - side, foot + side, tip, new Vector3(light, light, light * 0.9f));
            if (head == default || i % 3 != 0)
                continue;
            var cob = Vector3.Lerp(foot, tip, 0.86f);
            Add(points, cob - side * 1.3f, cob + side * 1.3f, cob + new Vector3(0, 0.24f, 0), head);
            Add(points, cob + side * 1.3f, cob - side * 1.3f, cob - new Vector3(0, 0.08f, 0), head);
        }
        return new GpuMesh([.. points], [.. Enumerable.Range(0, points.Count).Select(static i => (ushort)i)]);
    }

    private static void Add(List<GpuPoint> points, Vector3 a, Vector3 b, Vector3 c, Vector3 color)
    {
        uint packed = GpuPoint.Pack(new Color(color.X, color.Y, color.Z));
        foreach (var corner in (ReadOnlySpan<Vector3>)[a, b, c])
            points.Add(new GpuPoint { Position = corner, Color = packed });
    }
}
