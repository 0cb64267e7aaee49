namespace Vantrel.Desktop;

/// <summary>An empty place with a floor and a camera, to look at a single template or model.</summary>
internal static class Stage
{
    /// <param name="name">A template of the loaded content, or the path of a model below the folder, with a clip after a colon.</param>
    public static void Show(World world, string folder, string name, float turn, float? distance)
    {
        var shown = name.Contains('.') ? Open(folder, name) : world.Instantiate(world.Asset<SceneObject>(name));
        LookAt(shown, turn, distance);
    }

    private static SceneObject Open(string folder, string name)
    {
        string[] parts = name.Split(':', 2);
        var file = new ContentFile(folder, parts[0], parts.ElementAtOrDefault(1) ?? "");
        var shown = file.Whole<Model>().MakeTemplate();
        shown.SetParent(null);
        if (file.Part.Length > 0)
        {
            var player = shown.Add<ClipPlayer>();
            player.Store("", Clip.Read(file));
            player.CrossFade("", 0);
        }
        return shown;
    }

    private static void LookAt(SceneObject shown, float turn, float? distance)
    {
        var all = shown.GetAllInChildren<Renderer>().Select(static renderer => renderer.Bounds).ToArray();
        var bounds = all.Length == 0 ? new Bounds(Vector3.Zero, Vector3.One) : all.Aggregate(static (a, b) => a.Encapsulate(b));
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.fieldOfView, camera.nearClipPlane) = (35, 0.05f);
        // Whatever its shape, all of it is in the picture.
        Lay(bounds);
        float away = distance ?? bounds.Size.Length() / 2 / MathF.Sin(camera.fieldOfView * MathF.PI / 360);
        camera.Transform.Rotation = MathEx.Euler(12, 180 + turn, 0);
        camera.Transform.Position = bounds.Center - camera.Transform.Forward * away;
    }

    /// <summary>A round floor, so that one sees what stands and what floats.</summary>
    private static void Lay(Bounds shown)
    {
        const int CORNERS = 24;
        float radius = MathF.Max(shown.Size.X, shown.Size.Z) * 0.9f + 0.3f;
        var corners = Enumerable.Range(0, CORNERS).Select(i => i * MathF.Tau / CORNERS)
            .Select(turn => new Vector3(MathF.Cos(turn), 0, MathF.Sin(turn)) * radius);
        var floor = new SceneObject("Floor").Add<MeshRenderer>();
        floor.Transform.Position = new Vector3(shown.Center.X, MathF.Min(shown.Min.Y, 0), shown.Center.Z);
        floor.mesh = new Mesh
        {
            Name = "Floor",
            Positions = [Vector3.Zero, .. corners],
            Colors = [.. Enumerable.Repeat(new Color(0.62f, 0.60f, 0.50f), CORNERS + 1)],
            Indices = [.. Enumerable.Range(0, CORNERS).SelectMany(static i => (int[])[0, i + 1, (i + 1) % CORNERS + 1])],
        };
    }
}
