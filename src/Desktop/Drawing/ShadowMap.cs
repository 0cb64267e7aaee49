using Raylib_cs;

namespace Vantrel.Desktop.Drawing;

/// <summary>The sun's depth map of the area in front of the camera.</summary>
internal sealed class ShadowMap : IDisposable
{
    private const float REACH = 34;
    private const float DEPTH = 90;

    private static readonly Matrix4x4 ToTexture = new(0.5f, 0, 0, 0, 0, 0.5f, 0, 0, 0, 0, 0.5f, 0, 0.5f, 0.5f, 0.5f, 1);

    private readonly int size;
    private readonly uint texture;
    private readonly uint buffer;
    private Vector3 drawnFocus = new(float.MaxValue);
    private Vector3 drawnDirection;

    public ShadowMap(int size)
    {
        this.size = size;
        texture = Rlgl.LoadTextureDepth(size, size, false);
        Gl.CompareDepth(texture);
        buffer = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(buffer, texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        if (!Rlgl.FramebufferComplete(buffer))
            throw new DrawingException("The graphics driver can't draw shadows. Start with --quality low.");
    }

    /// <summary>The light's view; its origin is the centre of the shadowed area.</summary>
    public SceneView View { get; private set; }

    /// <summary>From world space to the light's clip space, for the depth pass.</summary>
    public Matrix4x4 FromWorld => Matrix4x4.CreateTranslation(-View.Eye) * View.Matrix;

    /// <summary>Centres the map in front of the camera. Returns false when it needs no redraw.</summary>
    /// <param name="isSparing">Redraw only when the view or the light has moved far enough.</param>
    public bool Aim(in SceneView camera, Vector3 forward, Vector3 direction, bool isSparing)
    {
        var focus = camera.Eye + forward * REACH * 0.62f;
        if (isSparing && Vector3.Distance(focus, drawnFocus) < REACH * 0.2f
            && Vector3.Dot(direction, drawnDirection) > 0.9998f)
            return false;
        (drawnFocus, drawnDirection) = (focus, direction);
        var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, direction));
        var up = Vector3.Cross(direction, side);
        // Depth grows away from the sun.
        var look = new Matrix4x4(
            side.X, up.X, -direction.X, 0, side.Y, up.Y, -direction.Y, 0, side.Z, up.Z, -direction.Z, 0, 0, 0, 0, 1);
        var at = Vector3.Transform(focus, look);
        // Snapped to whole texels, or edges would shimmer while walking.
        float texel = 2 * REACH / size;
        var rest = new Vector3(at.X - MathF.Round(at.X / texel) * texel, at.Y - MathF.Round(at.Y / texel) * texel, 0);
        var matrix = look * Matrix4x4.CreateTranslation(rest) * Matrix4x4.CreateScale(1 / REACH, 1 / REACH, 1 / DEPTH);
        View = new SceneView(focus, side, up, matrix, -1);
        return true;
    }

    public void Begin()
    {
        GpuCalls.Do(() => Rlgl.EnableFramebuffer(buffer));
        GpuCalls.Do(() => Rlgl.Viewport(0, 0, size, size));
        GpuCalls.Do(Rlgl.ClearScreenBuffers);
    }

    public void Set(GpuProgram program, in SceneView view)
    {
        program.Set("uShadow", Matrix4x4.CreateTranslation(view.Eye - View.Eye) * View.Matrix * ToTexture);
        program.Set("uShadowMap", 1);
        program.Set("uShadowTexel", 0.5f / size);
    }

    public void Bind()
    {
        GpuCalls.Do(() => Rlgl.ActiveTextureSlot(1));
        GpuCalls.Do(() => Rlgl.EnableTexture(texture));
        GpuCalls.Do(() => Rlgl.ActiveTextureSlot(0));
    }

    public void Unbind()
    {
        GpuCalls.Do(() => Rlgl.ActiveTextureSlot(1));
        GpuCalls.Do(Rlgl.DisableTexture);
        GpuCalls.Do(() => Rlgl.ActiveTextureSlot(0));
    }

    public void Dispose()
    {
        Rlgl.UnloadFramebuffer(buffer);
        Rlgl.UnloadTexture(texture);
    }
}
