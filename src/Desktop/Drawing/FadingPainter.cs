using Raylib_cs;

namespace Vantrel.Desktop.Drawing;

/// <summary>
/// Draws the objects that fade, farthest first. Of each only the nearest surface mixes with what lies behind it, so it looks
/// as it did when it was solid, and a willow's strands don't add up.
/// </summary>
internal sealed class FadingPainter(
    ThingPainter things, FigurePainter figures, GpuProgram copiedDepth, GpuProgram skinnedDepth, GpuProgram veil)
    : IDisposable
{
    /// <summary>
    /// Metres. Farther objects go on hiding the effects behind them, which are small there: many fade at the end of their
    /// sight range, and showing what is behind them takes time.
    /// </summary>
    private const float FAR = 30;

    /// <summary>Metres by which the wind or a pose may move a mesh out of its bounds.</summary>
    private const float MARGIN = 0.5f;

    private readonly GpuProgram copiedBack = new("things' old depth", Shaders.COPIED_DEPTH, Shaders.KEPT_DEPTH);
    private readonly GpuProgram skinnedBack = new("figures' old depth", Shaders.SKINNED_DEPTH, Shaders.KEPT_DEPTH);
    private readonly List<(float Distance, SceneObject Fader)> parts = [];
    private readonly List<(float Distance, SceneObject Fader)> nearestFirst = [];
    private readonly HashSet<SceneObject> found = [];
    private readonly List<MeshRenderer> renderers = [];
    private uint kept;
    private (int Width, int Height) keptSize;

    /// <param name="area">Of the framebuffer, in pixels.</param>
    public void Draw(
        GpuProgram figureProgram, GpuProgram thingProgram, float detailReach, in SceneView view, SceneLight light, Rect area)
    {
        FindOrder();
        if (nearestFirst.Count == 0)
            return;
        foreach (var program in (ReadOnlySpan<GpuProgram>)[copiedDepth, skinnedDepth, copiedBack, skinnedBack])
        {
            program.Use();
            program.Set("uView", view.Matrix);
            program.Set("uEye", view.Eye);
            program.Set("uTime", light.Time);
            program.Set("uKept", 0);
        }
        bool isKept = false;
        for (int i = nearestFirst.Count - 1; i >= 0; i--)
        {
            var (distance, fader) = nearestFirst[i];
            if (!isKept && distance < FAR)
            {
                KeepDepth(view, area);
                isKept = true;
            }
            DrawDepth(skinnedDepth, copiedDepth);
            Draw(figureProgram, thingProgram);
            things.DrawVeils(veil, light, view, fader);
            if (!isKept)
                continue;
            // What is drawn later, such as the effects of a fight, stays visible through it.
            GpuCalls.Do(static () => Gl.CompareDepth(false));
            GpuCalls.Do(() => Rlgl.EnableTexture(kept));
            DrawDepth(skinnedBack, copiedBack);
            GpuCalls.Do(Rlgl.DisableTexture);
            GpuCalls.Do(static () => Gl.CompareDepth(true));

            void DrawDepth(GpuProgram forFigures, GpuProgram forThings)
            {
                GpuCalls.Do(static () => Rlgl.ColorMask(false, false, false, false));
                GpuCalls.Do(Rlgl.EnableDepthMask);
                Draw(forFigures, forThings);
                GpuCalls.Do(Rlgl.DisableDepthMask);
                GpuCalls.Do(static () => Rlgl.ColorMask(true, true, true, true));
            }

            void Draw(GpuProgram forFigures, GpuProgram forThings)
            {
                figures.Draw(forFigures, detailReach, isTransparent: true, fader);
                things.DrawFading(forThings, fader);
            }
        }
    }

    public void Dispose()
    {
        copiedBack.Dispose();
        skinnedBack.Dispose();
        if (kept != 0)
            Rlgl.UnloadTexture(kept);
    }

    private void FindOrder()
    {
        parts.Clear();
        nearestFirst.Clear();
        found.Clear();
        things.CollectFading(parts);
        figures.CollectFading(parts);
        parts.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        foreach (var part in parts)
        {
            if (found.Add(part.Fader))
                nearestFirst.Add(part);
        }
    }

    /// <summary>
    /// Copies the depth buffer, but only where near objects fade: without a graphics card, all of it would take 2 ms.
    /// </summary>
    private void KeepDepth(in SceneView view, Rect area)
    {
        var (from, to) = (Vector2.One, Vector2.Zero);
        foreach (var (distance, fader) in nearestFirst)
        {
            if (distance >= FAR)
                break;
            renderers.Clear();
            fader.GetAllInChildren(renderers);
            foreach (var renderer in renderers)
            {
                var bounds = renderer.Bounds;
                var (min, max) = view.Find(bounds with { Size = bounds.Size + new Vector3(2 * MARGIN) });
                (from, to) = (Vector2.Min(from, min), Vector2.Max(to, max));
            }
        }
        var (x, y) = ((int)(area.X + from.X * area.Width), (int)(area.Y + from.Y * area.Height));
        // Below 0 where all of it lies just outside the picture.
        int width = Math.Max((int)MathF.Ceiling(area.X + to.X * area.Width) - x, 0);
        int height = Math.Max((int)MathF.Ceiling(area.Y + to.Y * area.Height) - y, 0);
        if (keptSize.Width < x + width || keptSize.Height < y + height)
        {
            if (kept != 0)
                Rlgl.UnloadTexture(kept);
            keptSize = (Math.Max(keptSize.Width, x + width), Math.Max(keptSize.Height, y + height));
            kept = Rlgl.LoadTextureDepth(keptSize.Width, keptSize.Height, false);
        }
        GpuCalls.Do(() => Gl.CopyDepth(kept, x, y, width, height));
    }
}
