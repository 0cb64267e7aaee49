using Vantrel.Desktop.Drawing;
using Vantrel.Tests;
using Pixel = Raylib_cs.Color;
using Raylib = Raylib_cs.Raylib;

namespace Vantrel.Desktop.Tests.Drawing;

public class PictureTests : WindowTest
{
    private Camera camera = null!;

    [SetUp]
    public void PlaceCamera()
    {
        camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -5);
    }

    [Test]
    public void AnObjectIsDrawnAtItsProjectedPositionInEachQuality(
        [Values(PictureQuality.Low, PictureQuality.Medium, PictureQuality.High)] PictureQuality quality,
        [Values(0, 0.2f)] float bar)
    {
        World.Rendering.Quality = quality;
        camera.viewport = new Rect(0, bar, 1, 1 - bar);
        AddBox(new Vector3(1.5f, 1, 0), Color.Red);
        var point = camera.WorldToScreenPoint(new Vector3(1.5f, 1, 0));
        var picture = Draw();
        Assert.That(IsRed(picture, (int)point.X, (int)(HEIGHT - point.Y)));
        Assert.That(IsRed(picture, WIDTH / 2, HEIGHT / 2), Is.False);
        Assert.That(IsRed(picture, (int)(WIDTH - point.X), (int)(HEIGHT - point.Y)), Is.False, "not mirrored");
        Assert.That(Light(picture[^1]) == 0, Is.EqualTo(bar > 0), "the bar below stays black");
    }

    [Test]
    public void AFileThatCantBeReplacedByAPictureStays()
    {
        string file = Path.Combine(TestContext.CurrentContext.WorkDirectory, "kept.png");
        File.WriteAllText(file, "old");
        using (File.Open(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.That(() => Window.RunFrame(0.1, file), Throws.TypeOf<DrawingException>());
        Assert.That(File.Exists(file) ? File.ReadAllText(file) : "gone", Is.EqualTo("old"));
    }

    [Test]
    public void AThingIsSeenWhenOnlyItsEdgeIsInThePicture()
    {
        var view = SceneView.Of(camera);
        Assert.That(view.Sees(new Vector3(0, 0, -5.5f), 1), Is.True);
        Assert.That(view.Sees(new Vector3(0, 0, -8), 1), Is.False);
    }

    [Test]
    public void NightIsDarkerThanDayAndDuskIsRedder()
    {
        AddBox(Vector3.Zero, Color.White);
        var (noon, dusk, night) = (DrawAt(12), DrawAt(17.5f), DrawAt(0));
        Assert.That(Light(noon), Is.GreaterThan(Light(night) * 1.5));
        Assert.That((float)dusk.R / dusk.B, Is.GreaterThan((float)noon.R / noon.B));
    }

    [Test]
    public void FarThingsFadeIntoTheHaze()
    {
        Window.Painter.Hour = 7;
        camera.farClipPlane = 2000;
        AddBox(new Vector3(0, 0, 600), Color.Red).LocalScale = new Vector3(200);
        Assert.That(IsRed(Draw(), WIDTH / 2, HEIGHT / 2), Is.False);
    }

    /// <summary>The camera is 5 m away, half the distance over which objects fade into the haze.</summary>
    [TestCase(0.5f, 0)]
    [TestCase(1, 10)]
    public void AFadingObjectIsTranslucent(float alpha, float sightRange)
    {
        AddBox(new Vector3(0, 0, 1), Color.Red);
        var glass = AddBox(Vector3.Zero, Color.Green).SceneObject.Get<MeshRenderer>()!;
        glass.materials = [new Material { color = Color.White with { A = alpha } }];
        glass.SceneObject.SightRange = sightRange;
        var seen = Draw()[HEIGHT / 2 * WIDTH + WIDTH / 2];
        Assert.That((float)seen.R / seen.G, Is.EqualTo(1).Within(0.5));
        AddBox(-Vector3.UnitZ, Color.Red).SceneObject.Get<MeshRenderer>()!.materials =
            [new Material { color = Color.White with { A = 0.95f } }];
        Assert.That(IsRed(Draw(), WIDTH / 2, HEIGHT / 2), "the nearer one covers it");
    }

    [Test]
    public void WhiteThatFadesBeforeWhiteStaysWhite(
        [Values(PictureQuality.Low, PictureQuality.Medium, PictureQuality.High)] PictureQuality quality,
        [Values(0.9f, 0.5f, 0.2f)] float opacity)
    {
        World.Rendering.Quality = quality;
        AddBox(new Vector3(0, 0, 0.01f), Color.White);
        int middle = HEIGHT / 2 * WIDTH + WIDTH / 2;
        int before = Light(Draw()[middle]);
        AddBox(Vector3.Zero, Color.White).SceneObject.Opacity = opacity;
        Assert.That(Light(Draw()[middle]), Is.EqualTo(before).Within(6));
    }

    /// <summary>Such as the minimap, through whose water the scene behind it would show.</summary>
    [Test]
    public void WhatFadesLeavesNoHoleInARenderTexture()
    {
        AddBox(new Vector3(0, 1, 0.1f), Color.Red);
        AddBox(new Vector3(0, 1, 0), Color.Green).SceneObject.Opacity = 0.5f;
        Assert.That(DrawTarget().Top.A, Is.EqualTo(255));
    }

    /// <summary>Such as the strands of a willow.</summary>
    [Test]
    public void TheLayersOfWhatFadesDontAddUp()
    {
        AddBox(new Vector3(0, 0, 1), Color.Red);
        var willow = new SceneObject("Willow") { Opacity = 0.2f };
        for (int i = 0; i < 8; i++)
            AddBox(new Vector3(0, 0, i * -0.1f), Color.Green).SceneObject.SetParent(willow);
        Assert.That(IsRed(Draw(), WIDTH / 2, HEIGHT / 2));
    }

    /// <summary>Its front is part of a mesh whose middle is farther away than its back, as a willow's crown is.</summary>
    [Test]
    public void AnObjectThatBeginsToFadeStillHidesItsOwnBack([Values] PictureQuality quality)
    {
        World.Rendering.Quality = quality;
        var willow = new SceneObject("Willow") { Opacity = 0.95f };
        AddBox(Vector3.Zero, Color.Green).SceneObject.SetParent(willow);
        var crown = AddBox(new Vector3(0, 0, -1), Color.Red).SceneObject;
        crown.SetParent(willow);
        var mesh = crown.Get<MeshRenderer>()!.mesh!;
        crown.Get<MeshRenderer>()!.mesh = new Mesh
        {
            Positions = [.. mesh.Positions, new Vector3(0, 0, 8)],
            Colors = [.. mesh.Colors, Color.Red],
            Indices = mesh.Indices,
        };
        Assert.That(IsRed(Draw(), WIDTH / 2, HEIGHT / 2));
        AddBox(new Vector3(0, 0, -0.5f), Color.Green).SceneObject.Get<MeshRenderer>()!.materials =
            [new Material { color = Color.White with { A = 0.9f } }];
        Assert.That(IsRed(Draw(), WIDTH / 2, HEIGHT / 2), Is.False, "what is drawn later shows through");
    }

    [TestCase(0, 0)]
    [TestCase(0.5f, 0.25f)]
    public void WhatIsDrawnLaterShowsThroughWhatFadesInEachPartOfThePicture(float left, float bottom)
    {
        camera.viewport = new Rect(left, bottom, 1 - left, 1 - bottom);
        foreach (var place in (ReadOnlySpan<Vector3>)[new(-1.4f, -1.4f, 0), new(1.4f, 1, 0)])
        {
            AddBox(place, Color.Green).SceneObject.Opacity = 0.1f;
            AddBox(place + Vector3.UnitZ, Color.Red).SceneObject.Get<MeshRenderer>()!.materials =
                [new Material { color = Color.White with { A = 0.95f } }];
            var point = camera.WorldToScreenPoint(place);
            Assert.That(IsRed(Draw(), (int)point.X, (int)(HEIGHT - point.Y)));
        }
    }

    [TestCase(0, ExpectedResult = true)]
    [TestCase(-4.6f, ExpectedResult = false, Description = "the camera is inside the body")]
    public bool ABurstInFrontOfABodyDoesntFillTheViewFromInsideIt(float z)
    {
        var burst = new SceneObject("Burst").Add<ParticleSystem>();
        (burst.burst, burst.loop, burst.count, burst.lifeTime) = (true, false, 20, 10);
        (burst.speed, burst.radius, burst.size, burst.glow, burst.inFront) = (0, 0, 1, 1, 1);
        burst.color = new ColorGradient { keys = [new() { color = Color.Red }] };
        burst.Transform.Position = new Vector3(0, 0, z);
        Window.RunFrame(0.1);
        return IsRed(Draw(), WIDTH / 2, HEIGHT / 2);
    }

    [Test]
    public void ARenderTextureIsTheRightWayUp()
    {
        AddBox(new Vector3(0, 1, 0), Color.Red);
        var (top, bottom) = DrawTarget();
        Assert.That((top.R > top.G * 2, top.A, bottom.A), Is.EqualTo((true, (byte)255, (byte)0)), "and nothing behind it");
    }

    [Test]
    public void SpritesShowTheirPartOfThePictureAndTheHigherOneLiesInFront()
    {
        (camera.orthographic, camera.orthographicSize, World.Rendering.AmbientColor) = (true, 0.5f, Color.White);
        // Red above green.
        var sheet = Texture.Read(Convert.FromBase64String(
            "iVBORw0KGgoAAAANSUhEUgAAACAAAABACAMAAABMUIWcAAAABlBMVEX/AAAA/wDSh+9xAAAA"
            + "HklEQVRIx2NgGAWjYBSMAhyAkQAYVTCqYFTBiFUAAEi4BAHTLWNLAAAAAElFTkSuQmCC"));
        if (sheet == null)
            Assert.Fail("The sheet is no picture.");
        var below = new SceneObject("Below").Add<SpriteRenderer>();
        (below.sprite, below.sortingOrder) = (Sprite.Cut(sheet!, "0,0,32,32"), 1);
        var above = new SceneObject("Above").Add<SpriteRenderer>();
        (above.sprite, above.sortingOrder) = (Sprite.Cut(sheet!, "0,32,32,32"), 2);
        above.Transform.Position = new Vector3(0.25f, 0, 0);
        var picture = Draw();
        Assert.That((IsRed(picture, WIDTH / 2 - 30, HEIGHT / 2), IsRed(picture, WIDTH / 2 + 10, HEIGHT / 2)),
            Is.EqualTo((true, false)));
        (below.sortingOrder, above.Transform.Position) = (2, new Vector3(0.25f, 0, 0.5f));
        Assert.That(IsRed(Draw(), WIDTH / 2 + 10, HEIGHT / 2), "of equals the nearer one");
        // Red to the left of green.
        var wide = Texture.Read(Convert.FromBase64String(
            "iVBORw0KGgoAAAANSUhEUgAAAEAAAAAgCAIAAAAt/+nTAAAANklEQVR42u3PMQ0AAAgDsPk3PVRwQJrUQNNkVXqcgI"
            + "CAgICAgICAgICAgICAgICAgICAwL/AADaH+GpSPvAsAAAAAElFTkSuQmCC"));
        (below.sprite, below.flipX) = (Sprite.Cut(wide!, "0,0,32,32"), true);
        Assert.That(IsRed(Draw(), WIDTH / 2 - 30, HEIGHT / 2), "a turned one shows its own part");
    }

    [TestCase(PictureQuality.Low)]
    [TestCase(PictureQuality.High, Description = "draws into a picture of its own, which must follow")]
    public void AnObjectKeepsItsPositionWhenTheWindowIsResized(PictureQuality quality)
    {
        World.Rendering.Quality = quality;
        AddBox(new Vector3(1.5f, 0, 0), Color.Red);
        Window.RunFrame(0.1);
        Raylib.SetWindowSize(WIDTH, HEIGHT * 2);
        RealTime.Until(() => World.ScreenSize.Y != HEIGHT, seconds => Window.RunFrame(seconds));
        var point = camera.WorldToScreenPoint(new Vector3(1.5f, 0, 0));
        Assert.That(IsRed(Draw(), (int)point.X, HEIGHT));
    }

    [Test]
    public void ABrokenShaderIsAPlainMessage()
    {
        var fault = Assert.Throws<DrawingException>(
            () => new GpuProgram("moonlight", "#version 330\nvoid main() { moon }", Shaders.DEPTH));
        Assert.That(fault!.Message, Does.Contain("moonlight"));
    }

    private static int Light(Pixel color) => color.R + color.G + color.B;

    private static Transform AddBox(Vector3 place, Color color)
    {
        var box = new SceneObject("Box").Add<MeshRenderer>();
        box.mesh = new Mesh
        {
            Positions = [new(-0.5f, -0.5f, 0), new(0.5f, -0.5f, 0), new(0.5f, 0.5f, 0), new(-0.5f, 0.5f, 0)],
            Colors = [color, color, color, color],
            Indices = [0, 1, 2, 0, 2, 3],
        };
        box.Transform.Position = place;
        return box.Transform;
    }

    /// <summary>A pixel of each half of a picture without a sky.</summary>
    private (Pixel Top, Pixel Bottom) DrawTarget()
    {
        camera.hasSky = false;
        camera.target = new Texture(64, 64);
        Window.RunFrame(0.1);
        var image = Raylib.LoadImageFromTexture(Window.Textures.Get(camera.target));
        var found = (Raylib.GetImageColor(image, 32, 20), Raylib.GetImageColor(image, 32, 44));
        Raylib.UnloadImage(image);
        return found;
    }

    private Pixel DrawAt(float hour)
    {
        Window.Painter.Hour = hour;
        return Draw()[HEIGHT / 2 * WIDTH + WIDTH / 2];
    }
}
