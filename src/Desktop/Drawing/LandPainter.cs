/*
 * Keeps terrains cut into LandPiece chunks and draws those in view. Clear empties the list of seen
 * chunks, Add cuts a terrain when it first comes and collects its visible chunks with their
 * distance, and Draw, DrawDepth and DrawTufts then work from that list. The distance picks the
 * level of detail and limits the tufts. Chunks stay cached per terrain until Sweep or Dispose
 * frees them.
 */
using Raylib_cs;

namespace Vantrel.Desktop.Drawing;

/// <summary>Draws terrain in square chunks, with less detail at a distance, and its grass and reeds.</summary>
internal sealed class LandPainter : IDisposable
{
    private readonly GpuProgram program = new("land", Shaders.LAND, Shaders.Lit(false, isLand: true));
    private readonly GpuProgram depth = new("land's shadows", Shaders.LAND_DEPTH, Shaders.DEPTH);
    private readonly Dictionary<Terrain, LandPiece[]> lands = [];
    private readonly List<(float Distance, LandPiece Piece)> seen = [];
    private readonly GpuMesh[] tufts = [Tufts.MakeGrass(), Tufts.MakeReed()];
    /// <summary>
    /// Index 0 is grass and 1 is reeds, in step with tufts and with the index that
    /// LandPiece.CollectTufts picks.
    /// </summary>
    private readonly List<GpuCopy>[] copies = [[], []];
    private GpuProgram? shadowed;

    public void Clear() => seen.Clear();

    public void Add(Terrain terrain, in SceneView view)
    {
        if (!lands.TryGetValue(terrain, out var pieces))
            lands.Add(terrain, pieces = LandPiece.Cut(terrain));
        foreach (var piece in pieces)
        {
            // The distance runs to the chunk's bounding sphere and is 0 inside it: a centre 100
            // away with a radius of 30 gives 70.
            if (view.Sees(piece.Center, piece.Radius))
                seen.Add((MathF.Max(Vector3.Distance(piece.Center, view.Eye) - piece.Radius, 0), piece));
        }
    }

    /// <summary>Frees the meshes of destroyed terrains.</summary>
    public void Sweep()
    {
        foreach (var (terrain, pieces) in lands)
        {
            if (terrain.IsAlive())
                continue;
            foreach (var piece in pieces)
                piece.Dispose();
            // A Dictionary allows Remove during its own enumeration, but not Add.
            lands.Remove(terrain);
        }
    }

    public void Draw(SceneLight light, in SceneView view, ShadowMap? shadows)
    {
        if (seen.Count == 0)
            return;
        seen.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        // The shadowed variant is compiled at the first draw with a shadow map and then kept.
        var used = shadows == null
            ? program
            : shadowed ??= new GpuProgram("land in shadows", Shaders.LAND, Shaders.Lit(true, isLand: true));
        light.Set(used, view);
        shadows?.Set(used, view);
        foreach (var (distance, piece) in seen)
            piece.Draw(distance);
    }

    public void DrawDepth(in Matrix4x4 fromWorld)
    {
        depth.Use();
        depth.Set("uView", fromWorld);
        // Distance 0 picks the finest mesh, whatever level Draw uses for the same chunk.
        foreach (var (_, piece) in seen)
            piece.Draw(0);
    }

    /// <param name="things">The shader for instanced meshes, with its light uniforms set.</param>
    /// <param name="mistLevel">Reeds grow where it is wet.</param>
    public void DrawTufts(GpuProgram things, in SceneView view, float reach, float mistLevel)
    {
        foreach (var (distance, piece) in seen)
        {
            if (distance < reach)
                piece.CollectTufts(view, reach, mistLevel, copies);
        }
        things.Use();
        // With culling off, both sides of a blade show; it is turned on again after the loop.
        GpuCalls.Do(Rlgl.DisableBackfaceCulling);
        for (int kind = 0; kind < tufts.Length; kind++)
        {
            if (copies[kind].Count > 0)
                tufts[kind].Draw(
                    System.Runtime.InteropServices.CollectionsMarshal.AsSpan(copies[kind]), 0, tufts[kind].IndexCount);
            copies[kind].Clear();
        }
        GpuCalls.Do(Rlgl.EnableBackfaceCulling);
    }

    public void Dispose()
    {
        foreach (var piece in lands.Values.SelectMany(static pieces => pieces))
            piece.Dispose();
        foreach (var tuft in tufts)
            tuft.Dispose();
        program.Dispose();
        depth.Dispose();
        shadowed?.Dispose();
    }
}
