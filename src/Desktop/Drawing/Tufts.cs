/*
 * Builds tufts procedurally as lists of coloured triangles. MakeGrass and MakeReed pass their
 * measures to Make, which scatters blades around the origin by rolls on the blade's index, and Add
 * appends one triangle with its own foot and tip colours.
 */
namespace Vantrel.Desktop.Drawing;

/// <summary>The grass and reed meshes. Blades are single, double-sided triangles.</summary>
internal static class Tufts
{
    private static readonly Vector3 FootColor = new(0.54f, 0.58f, 0.6f);

    public static GpuMesh MakeGrass() => Make(10, 0.32f, 0.026f, 0.34f, default);

    public static GpuMesh MakeReed() => Make(12, 1.35f, 0.028f, 0.5f, new Vector3(0.5f, 0.36f, 0.3f));

    /// <param name="head">Colour of the cobs on some blades; none when black.</param>
    private static GpuMesh Make(int blades, float height, float width, float radius, Vector3 head)
    {
        var points = new List<GpuPoint>();
        for (int i = 0; i < blades; i++)
        {
            float turn = Scatter.Roll(i, 1, 0) * MathF.Tau, out_ = Scatter.Roll(i, 2, 0) * radius;
            // For rolls from 0 to 1, grass blades are 0.144 to 0.32 tall.
            float tall = height * (0.45f + 0.55f * Scatter.Roll(i, 3, 0));
            float lean = tall * (0.12f + 0.25f * Scatter.Roll(i, 4, 0));
            var foot = new Vector3(MathF.Cos(turn) * out_, -0.03f, MathF.Sin(turn) * out_);
            // Half the blade's base; tripling the angle turns blades to face differently from the
            // way they lean.
            var side = new Vector3(MathF.Cos(turn * 3), 0, MathF.Sin(turn * 3)) * width;
            var tip = foot + new Vector3(MathF.Cos(turn) * lean, tall, MathF.Sin(turn) * lean);
            float light = 0.8f + 0.2f * Scatter.Roll(i, 5, 0);
            Add(points, foot - side, foot + side, tip, FootColor, new Vector3(light, light, light * 0.9f));
            // Of twelve reed blades, 0, 4 and 8 get a cob.
            if (head == default || i % 4 != 0)
                continue;
            var cob = Vector3.Lerp(foot, tip, 0.86f);
            Add(points, cob - side * 1.3f, cob + side * 1.3f, cob + new Vector3(0, 0.24f, 0), head, head);
            // Left and right are swapped because the tip points down, which keeps the winding of
            // the triangle above.
            Add(points, cob + side * 1.3f, cob - side * 1.3f, cob - new Vector3(0, 0.08f, 0), head, head);
        }
        // Triangles share no vertices, so the indices just count up: 30 for grass, 54 for reed.
        return new GpuMesh([.. points], [.. Enumerable.Range(0, points.Count).Select(static i => (ushort)i)]);
    }

    private static void Add(List<GpuPoint> points, Vector3 left, Vector3 right, Vector3 tip, Vector3 low, Vector3 high)
    {
        foreach (var (corner, color) in (ReadOnlySpan<(Vector3, Vector3)>)[(left, low), (right, low), (tip, high)])
            points.Add(new GpuPoint { Position = corner, Color = GpuPoint.Pack(new Color(color.X, color.Y, color.Z)) });
    }
}
