namespace Vantrel.Game.Tests.Control;

public class CameraTests : GameTest
{
    /// <summary>With wall evasion, a wall pulls the camera in and a post doesn't.</summary>
    [TestCase(false, 0.3f, 3.05f, ExpectedResult = 2.8, Description = "the plain spring goes to any hit")]
    [TestCase(true, 0, 0, ExpectedResult = 6)]
    [TestCase(true, 4, 3, ExpectedResult = 2.3)]
    [TestCase(true, 0.3f, 3, ExpectedResult = 6, Description = "a post on the way")]
    [TestCase(true, 0.3f, 3, 2, ExpectedResult = 6, Description = "a collider that is large, but narrow from here")]
    [TestCase(true, 0.3f, 6, ExpectedResult = 5.3, Description = "a post where the camera would be")]
    public double TheCameraStaysInFrontOfWalls(bool isEvading, float width, float distance, float depth = 0.5f)
    {
        var camera = Make(out var target, isEvading);
        (camera.startZoomDistance, camera.enableWallHitSpring) = (6, true);
        if (width > 0)
        {
            var wall = new SceneObject("Wall") { Transform = { Position = target.Position - Vector3.UnitZ * distance } };
            wall.Add<BoxCollider>().size = new Vector3(width, 4, depth);
        }
        World.Frame(0.02);
        return Math.Round(Vector3.Distance(camera.Transform.Position, target.Position), 1);
    }

    /// <summary>
    /// A roof hangs low over the target, or water reaches up to it: there is room, only not where the player looks from.
    /// </summary>
    [TestCase("Roof", 20, ExpectedResult = true)]
    [TestCase("Water", -20, ExpectedResult = true)]
    [TestCase("Nothing", 20, ExpectedResult = false)]
    public bool TheCameraMovesToWhereThereIsRoom(string obstacle, float angle)
    {
        var camera = Make(out var target, isEvading: true);
        (camera.startZoomDistance, camera.startXRotation, camera.enableWallHitSpring) = (5, angle, true);
        camera.SceneObject.Get<CameraEvasion>()!.steepestEvasion = 60;
        bool isWater = obstacle == "Water";
        var place = target.Position + Vector3.UnitY * (isWater ? -2.5f : 1.3f);
        var thing =
            new SceneObject(obstacle) { Layer = isWater ? BuiltInLayers.WATER : 0, Transform = { Position = place } };
        if (obstacle != "Nothing")
            (thing.Add<BoxCollider>().size, thing.Get<BoxCollider>()!.isTrigger) =
                (new Vector3(20, isWater ? 4 : 1, 20), isWater);
        for (int frame = 0; frame < 60; frame++)
            World.Frame(0.02);
        Assert.That(Vector3.Distance(camera.Transform.Position, target.Position), Is.GreaterThan(2.4f));
        return Math.Abs(MathEx.AngleChange(angle, camera.Transform.EulerAngles.X)) > 1;
    }

    [Test]
    public void ZoomingInBeforeAWallNeverCarriesItPastTheTarget()
    {
        var camera = Make(out var target, isEvading: true);
        (camera.startZoomDistance, camera.enableWallHitSpring) = (14, true);
        var wall = new SceneObject("Wall") { Transform = { Position = target.Position - Vector3.UnitZ * 2 } };
        wall.Add<BoxCollider>().size = new Vector3(4, 4, 0.5f);
        World.Frame(0.02);
        camera.zoomDistance = 0;
        World.Frame(0.02);
        Assert.That(camera.Transform.Position.Z, Is.InRange(-0.01f, 0));
    }

    /// <summary>The farther one is made first, so an unsorted search would find it first.</summary>
    [TestCase(360, ExpectedResult = 1, Description = "the nearer one, to the right")]
    [TestCase(1, ExpectedResult = 0, Description = "both lie outside the angle")]
    public int AimAssistTurnsToTheNearestTarget(float angle)
    {
        var camera = Make(out var target);
        (camera.enableAimAssist, camera.aimAssistLayerMask, camera.aimAssistAngleLessThan) = (true, LayerMask.All, angle);
        foreach (var offset in new[] { new Vector3(-0.8f, 0, 8), new Vector3(0.8f, 0, 4), new Vector3(-0.8f, 0, 6) })
            new SceneObject("Foe") { Transform = { Position = target.Position + offset } }.Add<SphereCollider>();
        camera.Transform.Position = target.Position;
        World.Frame(0.02);
        return Math.Sign(camera.yRotation);
    }

    [Test]
    public void AimAssistLooksUpToWhoeverStandsHigher()
    {
        var camera = Make(out var target);
        (camera.limitXRotation, camera.minXRotation, camera.maxXRotation) = (true, -70, 75);
        (camera.enableAimAssist, camera.aimAssistLayerMask) = (true, LayerMask.All);
        new SceneObject("Foe") { Transform = { Position = target.Position + new Vector3(0, 1, 8) } }.Add<SphereCollider>();
        for (int frame = 0; frame < 50; frame++)
            World.Frame(0.02);
        Assert.That(camera.xRotation, Is.InRange(-8, -5));
    }

    [Test]
    public void ASmoothZoomGoesAsFarAtAnyFrameRate([Values(5, 30, 240)] int framesASecond)
    {
        var camera = Make(out _);
        (camera.smoothZoom, camera.startZoomDistance) = (true, 5);
        World.Frame(1.0 / framesASecond);
        camera.ZoomVelocity = 0.2f;
        for (int frame = 0; frame < framesASecond * 2; frame++)
            World.Frame(1.0 / framesASecond);
        Assert.That(camera.zoomDistance, Is.EqualTo(6.2f).Within(0.01f));
    }

    [Test]
    public void ItStaysWhereItsLastTargetWasAndWrapsItsAngles()
    {
        var camera = Make(out var target);
        (camera.startXRotation, camera.startZoomDistance) = (350, 4);
        World.Frame(0.02);
        var before = camera.Transform.Position;
        camera.XRotationVelocity = -20;
        World.Frame(0.02);
        Assert.That(camera.xRotation, Is.EqualTo(10));
        camera.xRotation = 350;
        World.Destroy(target.SceneObject);
        World.Frame(0.02);
        Assert.That(Vector3.Distance(camera.Transform.Position, before), Is.LessThan(0.001f));
    }

    /// <summary>At 16:10 only the entry for that aspect ratio applies.</summary>
    [Test]
    public void TheAspectRatioSetsTheZoom()
    {
        World.ScreenSize = new Vector2(1600, 1000);
        var camera = Make(out _);
        camera.zoomByAspectRatio = true;
        World.Frame(0.02);
        Assert.That(camera.zoomDistance, Is.EqualTo(1.75f));
    }

    [Test]
    public void TheCameraRestoresItsSavedView()
    {
        var camera = Make(out _);
        camera.isSaveCamera = true;
        World.Frame(0.02);
        camera.YRotationVelocity = 30;
        World.Frame(0.02);
        var next = Make(out _);
        (next.isSaveCamera, next.startYRotation) = (true, 5);
        World.Frame(0.02);
        Assert.That(next.yRotation, Is.EqualTo(30));
    }

    [TestCase(1024, 768, ExpectedResult = "0 0.125 1 0.75")]
    [TestCase(2560, 720, ExpectedResult = "0.25 0 0.5 1")]
    public string LetterboxingKeepsTheAspectRatio(float width, float height)
    {
        World.ScreenSize = new Vector2(width, height);
        var responsive = Make(out _).SceneObject.Add<ResponsiveCamera>();
        (responsive.targetWidth, responsive.targetHeight) = (16, 9);
        World.Frame(0.02);
        var seen = responsive.SceneObject.Get<Camera>()!.viewport;
        Assert.That(World.Rendering.MainCamera?.SceneObject, Is.SameAs(responsive.SceneObject));
        return FormattableString.Invariant($"{seen.X} {seen.Y} {seen.Width} {seen.Height}");
    }

    [TestCase(1.5f, -3, ExpectedResult = true, Description = "its crown is in the way, its trunk isn't")]
    [TestCase(3, -3, ExpectedResult = false)]
    [TestCase(0, 1, ExpectedResult = false, Description = "the figure stands before it, under its crown")]
    [TestCase(0, -3, 3, 0.5f, ExpectedResult = true, Description = "a stall with a roof, over a low counter")]
    [TestCase(0, -3, 8, 0.5f, ExpectedResult = false, Description = "a house")]
    public bool WhatHidesTheFigureFades(float x, float z, float width = 1.35f, float height = 4)
    {
        var camera = Make(out var target, isEvading: true);
        (camera.startZoomDistance, camera.enableWallHitSpring) = (6, true);
        var model = new SceneObject("Model") { Transform = { Position = new Vector3(x, 0, z) } };
        new SceneObject("Base", model).Add<BoxCollider>().size = new Vector3(width, height, width);
        new SceneObject("Top", model).Add<MeshRenderer>().mesh = new Mesh { Positions = [new(-2, 0, -2), new(2, 5, 2)] };
        Pass();
        bool isFaded = model.Opacity < 0.5f;
        target.Position += Vector3.UnitX * 20;
        Pass();
        Assert.That(model.Opacity, Is.EqualTo(1));
        return isFaded;

        void Pass()
        {
            for (int frame = 0; frame < 30; frame++)
                World.Frame(0.02);
        }
    }

    /// <summary>An input of 2 degrees; with a smoothing of 10 it decays by a sixth per frame.</summary>
    [TestCase(false, 0, ExpectedResult = "-2 2")]
    [TestCase(true, 0, ExpectedResult = "-12 12")]
    [TestCase(true, 5, ExpectedResult = "-12 5")]
    [TestCase(true, 0, 100, ExpectedResult = "-2 2", Description = "over within the frame")]
    public string SmoothRotationRunsOnUpToItsLimit(bool isSmooth, float maxYaw, float smoothing = 10)
    {
        var camera = Make(out _);
        (camera.rotateXSmoothing, camera.rotateYSmoothing) = (smoothing, smoothing);
        (camera.smoothRotateX, camera.smoothRotateY) = (isSmooth, isSmooth);
        (camera.limitYRotation, camera.minYRotation, camera.maxYRotation) = (maxYaw > 0, -maxYaw, maxYaw);
        camera.XRotationVelocity = camera.YRotationVelocity = 2;
        for (int frame = 0; frame < 60; frame++)
            World.Frame(1 / 60.0);
        return FormattableString.Invariant($"{camera.xRotation:0} {camera.yRotation:0}");
    }

    [Test]
    public void ItCanTakeItsYawFromTheTarget()
    {
        var camera = Make(out var target);
        (camera.useTargetYRotation, camera.startYRotation, target.EulerAngles) = (true, 10, new Vector3(0, 70, 0));
        World.Frame(0.02);
        Assert.That(camera.Transform.EulerAngles.Y, Is.EqualTo(70).Within(0.1));
    }

    private static FollowCameraControls Make(out Transform target, bool isEvading = false)
    {
        target = new SceneObject("Target") { Transform = { Position = new Vector3(0, 1, 0) } }.Transform;
        var holder = new SceneObject("Camera");
        holder.Add<Camera>();
        if (isEvading)
            holder.Add<CameraEvasion>();
        var camera = holder.Add<FollowCameraControls>();
        camera.target = target;
        return camera;
    }
}
