namespace Vantrel.Desktop;

/// <summary>An empty place with a floor and a camera, to look at a single template or model.</summary>
internal static class Stage
{
    /// <param name="name">A template of the loaded content, or the path of a model below the folder.</param>
    /// <param name="clip">"models/human.glb:Idle" and the like; none for the pose in which it was made.</param>
    public static void Show(World world, string folder, string name, string? clip, float turn, float? distance)
    {
        SceneObject shown;
        if (name.Contains('.'))
        {
            shown = new ContentFile(folder, name, "").Whole<Model>().MakeTemplate();
            shown.SetParent(null);
        }
        else
            shown = world.Instantiate(world.Asset<SceneObject>(name));
        if (clip?.Split(':', 2) is [var file, var part])
        {
            var player = shown.GetOrAdd<ClipPlayer>();
            player.Store("", Clip.Read(new ContentFile(folder, file, part)));
            player.CrossFade("", 0);
        }
        LookAt(shown, turn, distance);
    }

    /// <summary>Adds a fixed camera. It is created first and survives scene changes, so it is the main camera.</summary>
    public static void Watch(World world, Vector3 position, Quaternion rotation)
    {
        var camera = new SceneObject("Watcher").Add<Camera>();
        world.KeepAcrossScenes(camera.SceneObject);
        (camera.nearClipPlane, camera.farClipPlane) = (0.1f, 600);
        camera.layers = new LayerMask(~world.FindLayer("MapMark"));
        (camera.Transform.Position, camera.Transform.Rotation) = (position, rotation);
    }

    private static void LookAt(SceneObject shown, float turn, float? distance)
    {
        var all = shown.GetAllInChildren<Renderer>().Select(static renderer => renderer.Bounds).ToArray();
        var bounds =
            all.Length == 0 ? new Bounds(Vector3.Zero, Vector3.One) : all.Aggregate(static (a, b) => a.Encapsulate(b));
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.fieldOfView, camera.nearClipPlane) = (35, 0.05f);
        // Whatever its shape, all of it is in the picture.
        AddFloor(bounds);
        float away = distance ?? bounds.Size.Length() / 2 / MathF.Sin(camera.fieldOfView * MathF.PI / 360);
        camera.Transform.Rotation = MathEx.Euler(12, 180 + turn, 0);
        camera.Transform.Position = bounds.Center - camera.Transform.Forward * away;
    }

    /// <summary>Adds a round floor, which shows whether the model touches the ground.</summary>
    private static void AddFloor(Bounds shown)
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
