namespace Vantrel.Gallery;

/// <summary>A walk through the maps, by day and by night, with the minimap and the character's portrait.</summary>
public class WalkPages : Page
{
    private static readonly Vector3[] Way =
        [new(0, 0, -19), new(5, 0, -7), new(6.5f, 0, 0), new(14, 0, 0), new(43, 0, 0), new(67, 0, 0)];

    [Test]
    public void Town()
    {
        World.Rendering.MainCamera!.IsEnabled = false;
        // The chests that stand there belong to the game.
        Show("Game").Get<GameInstance>()!.DoNotLoadHomeScene = true;
        var loading = World.LoadScene("Candlewharf");
        while (!loading.IsDone)
            Pass(0.02);
        var walker = MakeFigure("Hillfolk", Way[0]).Add<Walker>();
        walker.Way.AddRange(Way[1..]);
        MakeFigure("Marda", new Vector3(-1, 0, -9)).Transform.EulerAngles = new Vector3(0, 150, 0);
        MakeFigure("Osk", new Vector3(16, 0, -1.5f)).Transform.EulerAngles = new Vector3(0, 90, 0);
        ShowPicture(new Vector2(-110, -110), LookFromAbove(walker.Transform));
        ShowPicture(new Vector2(-110, -320), LookAtFace(walker.Transform));
        for (int i = 0; walker.Way.Count > 0 && i < 60; i++)
        {
            Hour = i % 2 == 0 ? 10 : 21;
            Look($"{i:00}", seconds: 1);
        }
        Assert.That(Vector3.Distance(walker.Transform.Position, Way[^1]), Is.LessThan(0.5f), "on the jetty's end");
    }

    private static SceneObject MakeFigure(string person, Vector3 place)
    {
        var figure = new SceneObject(person);
        var body = new ContentFile(GameContent.Folder, $"models/people/{person}.glb", "").Whole<Model>().MakeTemplate();
        body.SetParent(figure);
        figure.Transform.Position = place;
        var player = figure.Add<ClipPlayer>();
        foreach (string name in (string[])["Idle", "MoveForward"])
            player.Store(name, Clip.Read(new ContentFile(GameContent.Folder, "models/human.glb", name)));
        player.CrossFade("Idle", 0);
        return figure;
    }

    private static Texture LookFromAbove(Transform walker)
    {
        var camera = new SceneObject("MapCamera", walker.SceneObject).Add<Camera>();
        (camera.orthographic, camera.orthographicSize, camera.hasSky) = (true, 28, false);
        camera.Transform.LocalPosition = new Vector3(0, 60, 0);
        camera.Transform.EulerAngles = new Vector3(90, 0, 0);
        return camera.target = new Texture(400, 400);
    }

    private static Texture LookAtFace(Transform walker)
    {
        var camera = new SceneObject("FaceCamera", walker.SceneObject).Add<Camera>();
        (camera.fieldOfView, camera.nearClipPlane, camera.farClipPlane, camera.hasSky) = (38, 0.1f, 4, false);
        camera.Transform.LocalPosition = new Vector3(0, 1.25f, 2.8f);
        camera.Transform.LocalRotation = MathEx.Euler(6, 180, 0);
        return camera.target = new Texture(400, 400);
    }

    private static void ShowPicture(Vector2 place, Texture texture)
    {
        var canvas = new SceneObject("Canvas");
        canvas.Add<Canvas>();
        var picture = new SceneObject("Picture", canvas).Add<RawImage>();
        picture.texture = texture;
        (picture.Rect.anchorMin, picture.Rect.anchorMax) = (Vector2.One, Vector2.One);
        (picture.Rect.anchoredPosition, picture.Rect.sizeDelta) = (place, new Vector2(200));
    }

    /// <summary>Walks from point to point, with the camera behind.</summary>
    private sealed class Walker : Component
    {
        private const float SPEED = 3.6f;

        private CapsuleController capsule = null!;
        private Transform eye = null!;

        public List<Vector3> Way { get; } = [];

        protected override void OnCreate()
        {
            capsule = SceneObject.Add<CapsuleController>();
            capsule.SetShape(0.3f, 1.7f, new Vector3(0, 0.86f, 0));
            var camera = new SceneObject("Eye").Add<Camera>();
            camera.nearClipPlane = 0.1f;
            eye = camera.Transform;
        }

        protected override void OnFrame()
        {
            var left = Way.Count > 0 ? (Way[0] - Transform.Position) with { Y = 0 } : default;
            if (left.Length() < 0.2f && Way.Count > 0)
                Way.RemoveAt(0);
            var step = MathEx.ClampLength(left, SPEED * World.DeltaTime);
            capsule.Move(step - new Vector3(0, 4 * World.DeltaTime, 0));
            if (step.Length() > 0.001f)
                Transform.Rotation = MathEx.Slerp(Transform.Rotation, MathEx.LookRotation(step), World.DeltaTime * 8);
            var player = SceneObject.Get<ClipPlayer>()!;
            if (!player.IsPlaying("MoveForward"))
                player.CrossFade("MoveForward", 0.2f);
        }

        protected override void OnAfterFrame()
        {
            var behind = Transform.Position - Transform.Forward * 4.6f + new Vector3(0, 2.6f, 0);
            eye.Position = Vector3.Lerp(eye.Position, behind, Math.Min(World.DeltaTime * 4, 1));
            eye.Rotation = MathEx.LookRotation(Transform.Position + new Vector3(0, 1.3f, 0) - eye.Position);
        }
    }
}
