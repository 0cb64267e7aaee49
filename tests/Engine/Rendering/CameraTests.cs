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

    private static NUnit.Framework.Constraints.Constraint IsNear(Vector3 expected) =>
        Is.EqualTo(expected).Using<Vector3, Vector3>((a, b) => Vector3.Distance(a, b) < 1e-2f);
}
