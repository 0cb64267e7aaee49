using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vantrel.Desktop.Drawing;

/// <summary>Renders a world's cameras: opaque meshes first, then terrain, sky, and last everything transparent.</summary>
internal sealed class ScenePainter : IDisposable
{
    /// <summary>The distance over which an object fades out at the end of its sight range.</summary>
    private const float FADE_LENGTH = 10;

    private readonly TextureStore textures;
    private readonly MeshStore meshes = new();
    private readonly ThingPainter things;
    private readonly FigurePainter figures;
    private readonly FadingPainter fading;
    private readonly LandPainter land = new();
    private readonly WaterPainter waters = new();
    private readonly EffectPainter effects = new();
    private readonly SpritePainter sprites;
    private readonly SceneLight light = new();
    private readonly GpuMesh disc = MakeDisc();
    private readonly uint emptyVertexArray = Rlgl.LoadVertexArray();
    private readonly List<GpuCopy> feet = [];

    private readonly GpuProgram skinned = new("figures", Shaders.SKINNED, Shaders.Lit(false));
    private readonly GpuProgram copied = new("things", Shaders.COPIED, Shaders.Lit(false));
    private readonly GpuProgram skinnedDepth = new("figures' shadows", Shaders.SKINNED_DEPTH, Shaders.DEPTH);
    private readonly GpuProgram copiedDepth = new("things' shadows", Shaders.COPIED_DEPTH, Shaders.DEPTH);
    private readonly GpuProgram sky = new("sky", Shaders.SKY_RAY, Shaders.SKY);
    private readonly GpuProgram dark = new("discs", Shaders.DISC, Shaders.DARK);
    private readonly GpuProgram veil = new("veils", Shaders.VEIL, Shaders.VEIL_LIGHT);
    private GpuProgram? skinnedShadowed;
    private GpuProgram? copiedShadowed;

    private Quality quality = Quality.Low;
    private ShadowMap? shadows;
    private RenderTexture2D supersampled;

    public ScenePainter(TextureStore textures)
    {
        this.textures = textures;
        things = new ThingPainter(meshes);
        figures = new FigurePainter(meshes);
        fading = new FadingPainter(things, figures, copiedDepth, skinnedDepth, veil);
        sprites = new SpritePainter(textures);
    }

    /// <summary>May change at any time.</summary>
    public Quality Quality
    {
        get => quality;
        set
        {
            if (quality == value)
                return;
            quality = value;
            shadows?.Dispose();
            shadows = value.ShadowSize > 0 ? new ShadowMap(value.ShadowSize) : null;
            if (shadows != null)
            {
                skinnedShadowed ??= new GpuProgram("figures in shadows", Shaders.SKINNED, Shaders.Lit(true));
                copiedShadowed ??= new GpuProgram("things in shadows", Shaders.COPIED, Shaders.Lit(true));
            }
        }
    }

    /// <summary>Overrides the time of day; null takes it from the scene's sun.</summary>
    public float? Hour { get; set; }

    /// <summary>Raised for each camera after its scene is drawn, for world-space UI.</summary>
    public event Action<Camera, SceneView>? SceneDrawn;

    public void Draw(World world)
    {
        // Render textures first: the screen may show them.
        foreach (var camera in world.Rendering.Cameras)
        {
            if (camera.target != null)
                Draw(world, camera);
        }
        var main = world.Rendering.MainCamera;
        if (main != null)
            Draw(world, main);
        foreach (var camera in world.Rendering.Cameras)
        {
            if (camera.target == null && !camera.IsMain)
                Draw(world, camera);
        }
    }

    /// <summary>Frees what belonged to scenes that are gone.</summary>
    public void Sweep()
    {
        land.Sweep();
        waters.Sweep();
    }

    public void Dispose()
    {
        meshes.Dispose();
        land.Dispose();
        waters.Dispose();
        effects.Dispose();
        fading.Dispose();
        sprites.Dispose();
        disc.Dispose();
        shadows?.Dispose();
        GpuProgram?[] programs =
            [skinned, copied, skinnedDepth, copiedDepth, sky, dark, veil, skinnedShadowed, copiedShadowed];
        foreach (var program in programs)
            program?.Dispose();
        if (supersampled.Id != 0)
            Raylib.UnloadRenderTexture(supersampled);
        Rlgl.UnloadVertexArray(emptyVertexArray);
    }

    private static GpuMesh MakeDisc()
    {
        const int CORNERS = 16;
        var points = new GpuPoint[CORNERS + 1];
        points[0].Color = 0xFFFFFFFF;
        var order = new ushort[CORNERS * 3];
        for (int i = 0; i < CORNERS; i++)
        {
            float turn = i * MathF.Tau / CORNERS;
            points[i + 1].Position = new Vector3(MathF.Cos(turn), 0, MathF.Sin(turn));
            (order[i * 3 + 1], order[i * 3 + 2]) = ((ushort)(i + 1), (ushort)((i + 1) % CORNERS + 1));
        }
        return new GpuMesh(points, order);
    }

    private void Draw(World world, Camera camera)
    {
        var view = SceneView.Of(camera);
        bool isMain = camera == world.Rendering.MainCamera;
        if (camera.hasSky)
            light.Take(world, view, Hour, camera.hasMist);
        else
            light.TakeStudio(world, view, isMap: camera.orthographic);
        things.LampsLit = light.Day.LampsLit;
        BeginScene();
        bool hasShadows = isMain && !camera.orthographic && shadows != null;
        if (hasShadows && shadows!.Aim(view, camera.Transform.Forward, light.Day.Direction, !quality.HasFigureShadows))
            DrawShadows(world);

        var area = camera.PixelArea;
        bool isSupersampled = isMain && quality.Scale != 1;
        uint buffer = camera.target != null ? textures.GetTarget(camera.target).Id : 0;
        if (isSupersampled)
        {
            ResizeSupersampled(area);
            buffer = supersampled.Id;
            area = new Rect(0, 0, supersampled.Texture.Width, supersampled.Texture.Height);
        }
        GpuCalls.Do(() => Rlgl.EnableFramebuffer(buffer));
        Clear(camera, area);
        if (camera.target != null)
        {
            // GL textures are stored bottom-up, so the view is flipped, which reverses the winding order.
            view = view.Flipped();
            GpuCalls.Do(() => Rlgl.SetCullFace(0));
        }
        DrawScene(world, camera, view, area, hasShadows);
        GpuCalls.Do(() => Rlgl.SetCullFace(1));
        EndScene(world);
        if (isSupersampled)
        {
            var place = camera.PixelArea;
            Raylib.DrawTexturePro(
                supersampled.Texture, new Rectangle(0, 0, area.Width, -area.Height),
                new Rectangle(place.X, world.ScreenPixels.Y - place.Y - place.Height, place.Width, place.Height),
                default, 0, Raylib_cs.Color.White);
        }
    }

    private void DrawScene(World world, Camera camera, in SceneView view, Rect area, bool hasShadows)
    {
        Collect(world, view, canFade: true);
        var (figureProgram, thingProgram) = hasShadows ? (skinnedShadowed!, copiedShadowed!) : (skinned, copied);
        foreach (var program in (ReadOnlySpan<GpuProgram>)[figureProgram, thingProgram])
        {
            light.Set(program, view);
            if (hasShadows)
                shadows!.Set(program, view);
        }
        if (hasShadows)
            shadows!.Bind();
        figureProgram.Use();
        figureProgram.Set("uRim", light.Day.Sky * 0.9f);
        figures.Draw(figureProgram, quality.DetailReach, isTransparent: false);
        things.Draw(thingProgram);
        land.DrawTufts(thingProgram, view, quality.GrassReach, world.Rendering.MistLevel);
        land.Draw(light, view, hasShadows ? shadows : null);
        if (camera.hasSky)
            DrawSky(view);

        GpuCalls.Do(Rlgl.EnableColorBlend);
        GpuCalls.Do(Rlgl.DisableDepthMask);
        if (!hasShadows || !quality.HasFigureShadows)
            DrawDiscs(view);
        waters.Draw(world, light, view);
        things.DrawVeils(veil, light, view);
        fading.Draw(figureProgram, thingProgram, quality.DetailReach, view, light, area);
        things.DrawTransparent(thingProgram);
        figures.Draw(figureProgram, quality.DetailReach, isTransparent: true);
        var paper = Hour == null ? world.Rendering.AmbientColor : light.Day.OnPaper;
        sprites.Draw(light, view, paper, isLit: camera.hasSky && camera.orthographic);
        if (!camera.orthographic)
            effects.AddShine(light, view);
        effects.Draw(light, view);
        SceneDrawn?.Invoke(camera, view);
        if (hasShadows)
            shadows!.Unbind();
    }

    /// <param name="canFade">Off for shadows, which stay as they are until the object is gone.</param>
    private void Collect(World world, in SceneView view, bool canFade)
    {
        things.Clear();
        figures.Clear();
        land.Clear();
        waters.Clear();
        effects.Clear();
        sprites.Clear();
        foreach (var renderer in world.Rendering.Renderers)
        {
            if (!view.Sees(renderer.SceneObject)
                || FindOpacity(renderer.SceneObject, view.Eye, out var fader) is not (> 0 and var opacity))
                continue;
            if (!canFade)
                (opacity, fader) = (1, null);
            switch (renderer)
            {
                case SkinnedMeshRenderer figure: figures.Add(figure, view, opacity, fader); break;
                case MeshRenderer thing: things.Add(thing, view, quality, opacity, fader); break;
                case ParticleSystem { mesh: not null } pieces: things.Add(pieces, view); break;
                case ParticleSystem particles: effects.Add(particles, view); break;
                case LineRenderer line: effects.Add(line, view); break;
                case Trail trail: effects.Add(trail, view); break;
                case GroundMark mark: effects.Add(mark, view); break;
                case SpriteRenderer sprite: sprites.Add(sprite); break;
                case TileMap map: sprites.Add(map); break;
                case Terrain terrain: land.Add(terrain, view); break;
                case Water water: waters.Add(water, view); break;
            }
        }
        figures.Sort();
    }

    /// <summary>The lowest opacity along the parent chain; 0 or less when the object isn't drawn.</summary>
    /// <param name="fader">The topmost one that isn't opaque; null when all are.</param>
    internal static float FindOpacity(SceneObject? seen, Vector3 eye, out SceneObject? fader)
    {
        float opacity = 1;
        for (fader = null; seen != null; seen = seen.Parent)
        {
            if (seen.IsForcedOff)
                return 0;
            float own = seen.Opacity;
            if (seen.SightRange > 0)
                own = MathF.Min(own, (seen.SightRange - Vector3.Distance(seen.Transform.Position, eye)) / FADE_LENGTH);
            if (own < 1)
                (opacity, fader) = (MathF.Min(opacity, own), seen);
        }
        return opacity;
    }

    private void DrawShadows(World world)
    {
        var view = shadows!.View;
        Collect(world, view, canFade: false);
        shadows.Begin();
        copiedDepth.Use();
        copiedDepth.Set("uView", view.Matrix);
        copiedDepth.Set("uEye", view.Eye);
        copiedDepth.Set("uTime", light.Time);
        things.Draw(copiedDepth);
        land.DrawDepth(shadows.FromWorld);
        if (!quality.HasFigureShadows)
            return;
        skinnedDepth.Use();
        skinnedDepth.Set("uView", view.Matrix);
        skinnedDepth.Set("uEye", view.Eye);
        figures.Draw(skinnedDepth, 0, isTransparent: false);
    }

    private void DrawSky(in SceneView view)
    {
        Matrix4x4.Invert(view.Matrix, out var back);
        sky.Use();
        sky.Set("uBack", back);
        sky.Set("uSun", light.Day.Sun);
        sky.Set("uNight", light.Day.Night);
        light.SetHaze(sky, view);
        GpuCalls.Do(Rlgl.DisableBackfaceCulling);
        GpuCalls.Do(DrawFullScreenTriangle);
        GpuCalls.Do(Rlgl.EnableBackfaceCulling);
    }

    private void DrawFullScreenTriangle()
    {
        Rlgl.EnableVertexArray(emptyVertexArray);
        Rlgl.DrawVertexArray(0, 3);
    }

    private void DrawDiscs(in SceneView view)
    {
        feet.Clear();
        figures.CollectFeet(feet);
        if (feet.Count == 0)
            return;
        dark.Use();
        dark.Set("uView", view.Matrix);
        dark.Set("uEye", view.Eye);
        disc.Draw(CollectionsMarshal.AsSpan(feet), 0, disc.IndexCount);
    }

    private void ResizeSupersampled(Rect area)
    {
        int width = (int)(area.Width * quality.Scale), height = (int)(area.Height * quality.Scale);
        if (supersampled.Texture.Width == width && supersampled.Texture.Height == height)
            return;
        if (supersampled.Id != 0)
            Raylib.UnloadRenderTexture(supersampled);
        supersampled = Raylib.LoadRenderTexture(width, height);
        Raylib.SetTextureFilter(supersampled.Texture, TextureFilter.Bilinear);
    }

    private static void Clear(Camera camera, Rect area)
    {
        var (x, y, width, height) = ((int)area.X, (int)area.Y, (int)area.Width, (int)area.Height);
        byte alpha = camera.target != null && !camera.hasSky ? (byte)0 : (byte)255;
        GpuCalls.Do(() => Rlgl.Viewport(x, y, width, height));
        GpuCalls.Do(() =>
        {
            Rlgl.EnableScissorTest();
            Rlgl.Scissor(x, y, width, height);
            Rlgl.ClearColor(0, 0, 0, alpha);
            Rlgl.ClearScreenBuffers();
            Rlgl.DisableScissorTest();
        });
    }

    /// <summary>Flushes raylib's 2D batch and sets the GL state for 3D.</summary>
    private static void BeginScene()
    {
        GpuCalls.Do(Rlgl.DrawRenderBatchActive);
        GpuCalls.Do(Rlgl.DisableColorBlend);
        // What is translucent leaves an opaque picture opaque: some pictures are themselves laid over others.
        GpuCalls.Do(static () => Rlgl.SetBlendFactorsSeparate(
            Rlgl.SRC_ALPHA, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD, Rlgl.FUNC_ADD));
        GpuCalls.Do(static () => Rlgl.SetBlendMode(BlendMode.CustomSeparate));
        GpuCalls.Do(Rlgl.EnableDepthTest);
        GpuCalls.Do(Rlgl.EnableDepthMask);
        GpuCalls.Do(Rlgl.EnableBackfaceCulling);
    }

    /// <summary>Restores the GL state that raylib's 2D drawing expects.</summary>
    private static void EndScene(World world)
    {
        GpuCalls.Do(Rlgl.DisableVertexArray);
        GpuCalls.Do(Rlgl.DisableShader);
        GpuCalls.Do(Rlgl.DisableDepthTest);
        GpuCalls.Do(Rlgl.EnableDepthMask);
        GpuCalls.Do(Rlgl.EnableColorBlend);
        GpuCalls.Do(static () => Rlgl.SetBlendMode(BlendMode.Alpha));
        GpuCalls.Do(Rlgl.DisableFramebuffer);
        GpuCalls.Do(() => Rlgl.Viewport(0, 0, (int)world.ScreenPixels.X, (int)world.ScreenPixels.Y));
    }
}
