using Raylib_cs;
using Color = Vantrel.Engine.Maths.Color;

namespace Vantrel.Desktop.Drawing;

/// <summary>Draws particles, lines and the shine round lamps, all in one call, far ones first.</summary>
internal sealed class EffectPainter : IDisposable
{
    /// <summary>The shine round a lamp, as a share of its range.</summary>
    private const float SHINE = 0.22f;
    private const float WIDEST_SHINE = 3.2f;

    private readonly GpuStream stream = new();
    private readonly GpuProgram program = new("effects", Shaders.EFFECT, Shaders.EffectLight);
    private readonly List<(float Distance, Quad Quad)> quads = [];

    public void Clear() => quads.Clear();

    public void Add(ParticleSystem system, in SceneView view)
    {
        if (system.Particles.IsEmpty || !view.Sees(system.Transform.Position, system.Bounds.Size.X / 2))
            return;
        uint ways = Pack(system.soft ? 1 : 0, system.glow);
        float scale = system.Transform.Scale.Y;
        foreach (ref readonly var particle in system.Particles)
        {
            float radius = particle.Size * float.Lerp(1, system.endSize, particle.Age) * scale / 2;
            // Chips tumble, smoke hardly turns.
            float turn = particle.Turn + particle.Age * (system.soft ? 0.5f : 9);
            Add(particle.Position, radius, turn, system.color.Evaluate(particle.Age), ways, view);
        }
    }

    public void Add(LineRenderer line, in SceneView view)
    {
        int count = line.loop ? line.points.Count : line.points.Count - 1;
        uint color = GpuPoint.Pack(line.color), ways = Pack(0, line.glow);
        for (int i = 0; i < count; i++)
        {
            var from = line.Transform.ToWorld(line.points[i]) - view.Eye;
            var to = line.Transform.ToWorld(line.points[(i + 1) % line.points.Count]) - view.Eye;
            var side = MathEx.Normalize(Vector3.Cross(to - from, from + to)) * line.width / 2;
            quads.Add(
                ((from + to).LengthSquared() / 4, new Quad(from - side, to - side, to + side, from + side, color, ways)));
        }
    }

    /// <summary>Mist makes lamps shine wider; by day the sun drowns them.</summary>
    public void AddShine(SceneLight light, in SceneView view)
    {
        float dark = 1 - light.Day.Brightness;
        if (dark == 0)
            return;
        foreach (var (_, lamp) in light.Near)
        {
            // Deeper than the lamp itself, or a blue night would make it white.
            float strength = Math.Clamp(0.2f * lamp.intensity * dark, 0, 1);
            var color = lamp.color with { G = lamp.color.G * 0.8f, B = lamp.color.B * 0.5f, A = strength };
            // Nearer to the eye, or the ground would cut it.
            float radius = MathF.Min(lamp.range * SHINE, WIDEST_SHINE);
            float away = MathF.Max(Vector3.Distance(lamp.Transform.Position, view.Eye), 0.1f);
            float share = MathF.Max(1 - 1.3f * radius / away, 0.5f);
            Add(Vector3.Lerp(view.Eye, lamp.Transform.Position, share), radius * share, 0, color, Pack(1, 1), view);
        }
    }

    public void Draw(SceneLight light, in SceneView view)
    {
        if (quads.Count == 0)
            return;
        quads.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
        foreach (var (_, quad) in quads)
        {
            stream.Add(
                new StreamPoint(quad.A, quad.Color, new Vector2(-1, -1), quad.Ways),
                new StreamPoint(quad.B, quad.Color, new Vector2(1, -1), quad.Ways),
                new StreamPoint(quad.C, quad.Color, new Vector2(1, 1), quad.Ways),
                new StreamPoint(quad.D, quad.Color, new Vector2(-1, 1), quad.Ways));
        }
        GpuCalls.Do(Rlgl.DisableBackfaceCulling);
        // Before the program: raylib puts its own in place here.
        GpuCalls.Do(() => Rlgl.SetBlendMode(BlendMode.AlphaPremultiply));
        light.Set(program, view);
        stream.Flush();
        GpuCalls.Do(() => Rlgl.SetBlendMode(BlendMode.Alpha));
        GpuCalls.Do(Rlgl.EnableBackfaceCulling);
    }

    public void Dispose()
    {
        stream.Dispose();
        program.Dispose();
    }

    private static uint Pack(float softness, float glow) => GpuPoint.Pack(new Color(softness, glow, 0));

    private void Add(Vector3 position, float radius, float turn, Color color, uint ways, in SceneView view)
    {
        if (color.A <= 0)
            return;
        var place = position - view.Eye;
        var (sin, cos) = MathF.SinCos(turn);
        var right = (view.Right * cos + view.Up * sin) * radius;
        var up = (view.Up * cos - view.Right * sin) * radius;
        quads.Add((place.LengthSquared(), new Quad(
            place - right - up, place + right - up, place + right + up, place - right + up, GpuPoint.Pack(color), ways)));
    }

    private readonly record struct Quad(Vector3 A, Vector3 B, Vector3 C, Vector3 D, uint Color, uint Ways);
}
