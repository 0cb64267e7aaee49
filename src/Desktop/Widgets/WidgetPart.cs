using Raylib_cs;
using Vantrel.Desktop.Drawing;

namespace Vantrel.Desktop.Widgets;

/// <summary>Draws world-space canvases with the scene, and screen canvases on top.</summary>
internal sealed class WidgetPart : WindowPart
{
    /// <summary>
    /// The largest scale of a world-space canvas, in screen units. Without it a name plate next to the camera would cover
    /// the view, and its glyphs, rasterized for each height, would fill the atlas.
    /// </summary>
    private const float LARGEST_UNIT = 1.3f;

    private const float NEAREST_DEPTH = -1;

    /// <summary>
    /// Pixels per unit of a lettering canvas: below the minimum it is culled, above the maximum its glyphs are stretched.
    /// </summary>
    private const float SMALLEST_LETTERING = 0.16f, LARGEST_LETTERING = 2;

    private readonly Atlas atlas = new();
    private readonly uint indices = Quads.MakeIndices();
    private readonly GpuProgram program = new("widgets", WidgetShader.VERTEX, WidgetShader.FRAGMENT);
    private readonly WidgetDrawer drawer;
    private readonly Dictionary<Canvas, DrawnCanvas> screen = [];
    private readonly List<(float Depth, Canvas Canvas)> signs = [];
    private readonly Quads signQuads;
    private readonly Action<uint> bind;

    public WidgetPart(TextureStore textures)
    {
        drawer = new WidgetDrawer(atlas, textures);
        signQuads = new Quads(indices);
        bind = Bind;
    }

    public override void Follow(World world)
    {
        world.Ui.ReadClipboard = static () => Raylib.GetClipboardText_() ?? "";
        world.Ui.WriteClipboard = Raylib.SetClipboardText;
    }

    public override void DrawInScene(World world, Camera camera, SceneView view)
    {
        // Only for the main camera: they would cover a minimap.
        if (camera != world.Rendering.MainCamera)
            return;
        signs.Clear();
        var canvases = world.Ui.SceneCanvases;
        for (int i = 0; i < canvases.Count; i++)
        {
            var canvas = canvases[i];
            if (!view.Sees(canvas.SceneObject) || Project(canvas, view) is not { W: > 0 } place)
                continue;
            if (canvas.isLettering)
                DrawLettering(world, canvas, view, camera.PixelArea.Height / 2 * UnitHeight(canvas, view) / place.W);
            else
                signs.Add((place.W, canvas));
        }
        if (signs.Count == 0)
            return;
        signs.Sort(static (a, b) => b.Depth.CompareTo(a.Depth));
        signQuads.Clear();
        var size = new Vector2(camera.PixelArea.Width, camera.PixelArea.Height);
        foreach (var (distance, canvas) in signs)
        {
            var place = Project(canvas, view) / distance;
            var point = new Vector2((1 + place.X) / 2 * size.X, (1 - place.Y) / 2 * size.Y);
            float unit = canvas.isOverlay
                ? world.ScreenScale
                : MathF.Min(size.Y / 2 * UnitHeight(canvas, view) / distance, LARGEST_UNIT * world.ScreenScale);
            var origin = new Vector2(MathF.Round(point.X), MathF.Round(point.Y));
            drawer.Draw(world.Ui.DrawList(canvas), signQuads, origin, unit, canvas.isOverlay ? NEAREST_DEPTH : place.Z);
        }
        Begin(size);
        signQuads.Draw(bind);
        Rlgl.DisableShader();
    }

    public override void Draw(World world)
    {
        // Indexed loops throughout: foreach over an interface would allocate each frame.
        var canvases = world.Ui.ScreenCanvases;
        bool isStartingOver = drawer.StartOverIfFull();
        for (int i = 0; i < canvases.Count; i++)
        {
            var canvas = canvases[i];
            if (!screen.TryGetValue(canvas, out var drawn))
                screen[canvas] = drawn = new DrawnCanvas(new Quads(indices));
            var items = world.Ui.DrawList(canvas);
            if (isStartingOver || drawn.Changes != canvas.Changes || drawn.Size != world.ScreenPixels)
            {
                (drawn.Changes, drawn.Size) = (canvas.Changes, world.ScreenPixels);
                drawn.Quads.Clear();
                drawer.Draw(items, drawn.Quads, new Vector2(0, world.ScreenPixels.Y), world.ScreenScale, 0);
            }
        }
        RemoveDestroyed();
        DrawAgain(world);
    }

    /// <summary>Draws the quads of the last <see cref="Draw"/> without checking for changes.</summary>
    internal void DrawAgain(World world)
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
        Begin(world.ScreenPixels);
        var canvases = world.Ui.ScreenCanvases;
        for (int i = 0; i < canvases.Count; i++)
            screen[canvases[i]].Quads.Draw(bind);
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.EnableBackfaceCulling();
    }

    public override void Dispose()
    {
        foreach (var drawn in screen.Values)
            drawn.Quads.Dispose();
        signQuads.Dispose();
        drawer.Dispose();
        program.Dispose();
        atlas.Dispose();
        Rlgl.UnloadVertexBuffer(indices);
    }

    private static Vector4 Project(Canvas canvas, in SceneView view) =>
        Vector4.Transform(new Vector4(canvas.Transform.Position - view.Eye, 1), view.Matrix);

    /// <summary>The projected height of one canvas unit at distance 1, facing the camera.</summary>
    private static float UnitHeight(Canvas canvas, in SceneView view) =>
        new Vector3(view.Matrix.M12, view.Matrix.M22, view.Matrix.M32).Length() * canvas.Transform.Scale.Y;

    /// <param name="unit">Pixels per canvas unit; glyphs are rasterized at their size on screen.</param>
    private void DrawLettering(World world, Canvas canvas, in SceneView view, float unit)
    {
        var place = canvas.Transform;
        if (unit < SMALLEST_LETTERING || Vector3.Dot(place.Forward, place.Position - view.Eye) <= 0)
            return;
        // It fades with the board that carries it.
        float opacity = ScenePainter.FindOpacity(canvas.SceneObject, view.Eye, out _);
        if (opacity <= 0)
            return;
        unit = MathF.Min(unit, LARGEST_LETTERING);
        signQuads.Clear();
        drawer.Draw(world.Ui.DrawList(canvas), signQuads, Vector2.Zero, unit, 0, opacity);
        var toWorld = Matrix4x4.CreateScale(1 / unit, -1 / unit, 1) * place.Matrix;
        Begin(toWorld * Matrix4x4.CreateTranslation(-view.Eye) * view.Matrix);
        signQuads.Draw(bind);
        Rlgl.DisableShader();
    }

    /// <summary>For quads in pixels from the top left corner.</summary>
    private void Begin(Vector2 size) =>
        Begin(Matrix4x4.CreateScale(2 / size.X, -2 / size.Y, 1) * Matrix4x4.CreateTranslation(-1, 1, 0));

    private void Begin(in Matrix4x4 toClip)
    {
        program.Use();
        program.Set("uToClip", toClip);
        program.Set("uPicture", 0);
        Rlgl.ActiveTextureSlot(0);
    }

    private void Bind(uint texture)
    {
        program.Set("uTexels", texture == 0
            ? new Vector2(1f / 16 / Atlas.WIDTH, 1f / 16 / atlas.Height)
            : new Vector2(1f / ushort.MaxValue));
        Rlgl.EnableTexture(texture == 0 ? atlas.Texture : texture);
    }

    /// <summary>Frees the quads of destroyed canvases.</summary>
    private void RemoveDestroyed()
    {
        foreach (var (canvas, drawn) in screen)
        {
            if (canvas.IsAlive())
                continue;
            drawn.Quads.Dispose();
            screen.Remove(canvas);
        }
    }

    private sealed class DrawnCanvas(Quads quads)
    {
        public Quads Quads => quads;
        public int Changes { get; set; }
        public Vector2 Size { get; set; }
    }
}
