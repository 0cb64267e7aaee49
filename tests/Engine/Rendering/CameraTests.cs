namespace Vantrel.Engine.Tests.Rendering;

public class CameraTests
{
    [TestCase(false)]
    [TestCase(true)]
    public void WorldAndScreenPointsRoundTrip(bool isOrthographic)
    {
        using var world = new World { ScreenSize = new Vector2(800, 600) };
        using var entry = world.Enter();
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.orthographic, camera.viewport) = (isOrthographic, new Rect(0.5f, 0, 0.5f, 1));
        camera.Transform.Position = new Vector3(3, 2, -4);
        camera.Transform.Rotation = MathEx.Euler(20, 70, 0);

        var ahead = camera.Transform.Position + camera.Transform.Forward * 5;
        var right = ahead + camera.Transform.Right;
        Assert.That(
            camera.WorldToScreenPoint(ahead), IsNear(new Vector3(600, 300, 5)), "the middle of its half of the screen");
        var point = camera.WorldToScreenPoint(right);
        Assert.That(point.X, Is.GreaterThan(600));
        Assert.That(camera.ScreenToWorldPoint(point), IsNear(right));
        var ray = camera.ScreenPointToRay(new Vector2(point.X, point.Y));
        Assert.That(ray.At(Vector3.Dot(right - ray.Origin, ray.Direction)), IsNear(right));
        Assert.That(camera.WorldToScreenPoint(camera.Transform.Position - camera.Transform.Forward).Z,
            Is.EqualTo(-1).Within(1e-4), "behind");
    }

    [TestCase(0, 0.125f, 1, 0.75f, ExpectedResult = true, Description = "between bars")]
    [TestCase(0, 0.2f, 1, 0.8f, ExpectedResult = true, Description = "above a panel")]
    [TestCase(0, 0.8f, 1, 0.2f, ExpectedResult = false, Description = "a mirror at the upper edge")]
    [TestCase(0.3f, 0.3f, 0.4f, 0.4f, ExpectedResult = false, Description = "a picture within the picture")]
    public bool TheMainCameraMayLeaveBars(float x, float y, float width, float height)
    {
        using var world = new World();
        using var entry = world.Enter();
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.viewport = new Rect(x, y, width, height);
        new SceneObject("Later").Add<Camera>();
        return world.Rendering.MainCamera == camera;
    }

    private static NUnit.Framework.Constraints.Constraint IsNear(Vector3 expected) =>
        Is.EqualTo(expected).Using<Vector3, Vector3>((a, b) => Vector3.Distance(a, b) < 1e-2f);
}
