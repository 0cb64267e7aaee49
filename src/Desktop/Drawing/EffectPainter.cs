using Raylib_cs;
using Color = Vantrel.Engine.Maths.Color;

namespace Vantrel.Desktop.Drawing;

/// <summary>Draws particles, lines, ground marks and lamp halos in one call, back to front.</summary>
internal sealed class EffectPainter : IDisposable
{
    /// <summary>The radius of a lamp's halo, as a fraction of its range.</summary>
    private const float SHINE = 0.22f;
    private const float WIDEST_SHINE = 3.2f;

    /// <summary>Metres by which ground marks are raised, and moved towards the camera.</summary>
    private const float MARK_LIFT = 0.04f;
    private const float MARK_IN_FRONT = 0.12f;

    private readonly GpuStream stream = new();
    private readonly GpuProgram program = new("effects", Shaders.EFFECT, Shaders.EffectLight);
    private readonly List<(float Distance, Quad Quad)> quads = [];

    public void Clear() => quads.Clear();

    public void Add(ParticleSystem system, in SceneView view)
    {
        if (system.Particles.IsEmpty || !view.Sees(system))
            return;
        uint style = Pack(system.soft ? 1 : 0, system.glow);
        float scale = system.Transform.Scale.Y;
        foreach (ref readonly var particle in system.Particles)
        {
            float radius = particle.Size * float.Lerp(1, system.endSize, particle.Age) * scale / 2;
            var color = system.color.Evaluate(particle.Age);
            var (place, share) = view.PutInFront(particle.Position - view.Eye, system.inFront);
            if (system.stretch > 0)
            {
                var axis = MathEx.Normalize(particle.Velocity) * radius + particle.Velocity * (system.stretch / 2);
                AddStretched(place, axis * share, radius * share, color, style, system.soft);
                continue;
            }
            // Hard particles spin quickly, soft ones slowly.
            float turn = particle.Turn + particle.Age * (system.soft ? 0.5f : 9);
            Add(place, radius * share, turn, color, style, view);
        }
    }

    /// <summary>Interpolates between the trail's samples, since a quick swing lasts only a few frames.</summary>
    public void Add(Trail trail, in SceneView view)
    {
        const int PIECES = 4;
        var steps = trail.Steps;
        uint style = Pack(0, 1);
        for (int i = 1; i < steps.Length; i++)
        {
            var (before, from, to, after) =
                (steps[Math.Max(i - 2, 0)], steps[i - 1], steps[i], steps[Math.Min(i + 1, steps.Length - 1)]);
            var old = from;
            for (int piece = 1; piece <= PIECES; piece++)
            {
                float share = (float)piece / PIECES;
                var next = new TrailStep(
                    Curve(before.From, from.From, to.From, after.From, share),
                    Curve(before.To, from.To, to.To, after.To, share), float.Lerp(from.Age, to.Age, share));
                quads.Add(((next.To - view.Eye).LengthSquared(), new Quad(
                    old.From - view.Eye, old.To - view.Eye, next.To - view.Eye, next.From - view.Eye,
                    GpuPoint.Pack(trail.color.Evaluate(old.Age)), GpuPoint.Pack(trail.color.Evaluate(next.Age)), style)));
                old = next;
            }
        }
    }

    /// <summary>Below all other effects.</summary>
    public void Add(GroundMark mark, in SceneView view)
    {
        if (mark.mesh is not { } mesh || mark.color.A <= 0
            || !view.Sees(mark.Transform.Position, mark.Bounds.Size.Length() / 2))
            return;
        uint style = Pack(0, 1);
        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            var shade = mesh.Colors[mesh.Indices[i]];
            uint color = GpuPoint.Pack(new Color(
                shade.R * mark.color.R, shade.G * mark.color.G, shade.B * mark.color.B, mark.color.A));
            var (a, b, c) = (Lay(mesh.Indices[i], view), Lay(mesh.Indices[i + 1], view), Lay(mesh.Indices[i + 2], view));
            quads.Add((float.MaxValue, new Quad(a, b, c, c, color, color, style)));
        }

        Vector3 Lay(int corner, in SceneView view) => view.PutInFront(
            mark.Lay(mesh.Positions[corner]) + new Vector3(0, MARK_LIFT, 0) - view.Eye, MARK_IN_FRONT).Place;
    }

    public void Add(LineRenderer line, in SceneView view)
    {
        int count = line.loop ? line.points.Count : line.points.Count - 1;
        uint color = GpuPoint.Pack(line.color), style = Pack(0, line.glow);
        for (int i = 0; i < count; i++)
        {
            var from = line.Transform.ToWorld(line.points[i]) - view.Eye;
            var to = line.Transform.ToWorld(line.points[(i + 1) % line.points.Count]) - view.Eye;
            var side = MathEx.Normalize(Vector3.Cross(to - from, from + to)) * line.width / 2;
            quads.Add((
                (from + to).LengthSquared() / 4,
                new Quad(from - side, to - side, to + side, from + side, color, color, style)));
        }
    }

    /// <summary>Adds a halo to each lamp in view, about half as strong by day.</summary>
    public void AddShine(SceneLight light, in SceneView view)
    {
        float dark = 1 - light.Day.Brightness * 0.45f;
        foreach (var (_, lamp) in light.Near)
        {
            // More saturated than the lamp, or it would add up to white against the blue night.
            float strength = Math.Clamp(0.2f * lamp.intensity * dark, 0, 1);
            var color = lamp.color with { G = lamp.color.G * 0.8f, B = lamp.color.B * 0.5f, A = strength };
            // Moved towards the camera, or the ground would clip it.
            float radius = MathF.Min(lamp.range * SHINE, WIDEST_SHINE);
            var (place, share) = view.PutInFront(lamp.Transform.Position - view.Eye, 1.3f * radius);
            Add(place, radius * share, 0, color, Pack(1, 1), view);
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
                new StreamPoint(quad.A, quad.Color, new Vector2(-1, -1), quad.Style),
                new StreamPoint(quad.B, quad.Color, new Vector2(1, -1), quad.Style),
                new StreamPoint(quad.C, quad.EndColor, new Vector2(1, 1), quad.Style),
                new StreamPoint(quad.D, quad.EndColor, new Vector2(-1, 1), quad.Style));
        }
        GpuCalls.Do(Rlgl.DisableBackfaceCulling);
        // Before the program: raylib puts its own in place here.
        GpuCalls.Do(() => Rlgl.SetBlendMode(BlendMode.AlphaPremultiply));
        light.Set(program, view);
        stream.Flush();
        GpuCalls.Do(() => Rlgl.SetBlendMode(BlendMode.CustomSeparate));
        GpuCalls.Do(Rlgl.EnableBackfaceCulling);
    }

    public void Dispose()
    {
        stream.Dispose();
        program.Dispose();
    }

    /// <summary>A Catmull-Rom spline from b to c.</summary>
    private static Vector3 Curve(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float share) =>
        b + 0.5f * share * (c - a + share * (2 * a - 5 * b + 4 * c - d + share * (3 * (b - c) + d - a)));

    private static uint Pack(float softness, float glow) => GpuPoint.Pack(new Color(softness, glow, 0));

    /// <param name="axis">From the middle to the front end.</param>
    private void AddStretched(Vector3 place, Vector3 axis, float radius, Color color, uint style, bool isSoft)
    {
        if (color.A <= 0)
            return;
        uint packed = GpuPoint.Pack(color);
        var side = MathEx.Normalize(Vector3.Cross(axis, place)) * radius;
        // Hard ones are kites: blunt in front, drawn out behind.
        var (back, front) = (place - axis, place + axis);
        var quad = isSoft
            ? new Quad(back - side, front - side, front + side, back + side, packed, packed, style)
            : new Quad(back, place + axis * 0.4f - side, front, place + axis * 0.4f + side, packed, packed, style);
        quads.Add((place.LengthSquared(), quad));
    }

    private void Add(Vector3 place, float radius, float turn, Color color, uint style, in SceneView view)
    {
        if (color.A <= 0)
            return;
        var (sin, cos) = MathF.SinCos(turn);
        var right = (view.Right * cos + view.Up * sin) * radius;
        var up = (view.Up * cos - view.Right * sin) * radius;
        uint packed = GpuPoint.Pack(color);
        quads.Add((place.LengthSquared(), new Quad(
            place - right - up, place + right - up, place + right + up, place - right + up, packed, packed, style)));
    }

    /// <param name="EndColor">Of the last two corners.</param>
    private readonly record struct Quad(Vector3 A, Vector3 B, Vector3 C, Vector3 D, uint Color, uint EndColor, uint Style);
}
