namespace Vantrel.Game.Tests.Network;

public class ServerCharacterTests : GameTest
{
    [Test]
    public void ItWalksWhereItsCameraLooksAndJumps()
    {
        var ground = new SceneObject("Ground").Add<BoxCollider>();
        (ground.size, ground.Transform.Position) = (new Vector3(99, 2, 99), new Vector3(0, -1, 0));
        var walker = new SceneObject("Walker");
        walker.Add<CapsuleCollider>().height = 2;
        walker.Transform.Position = new Vector3(0, 1.1f, 0);
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.Rotation = MathEx.Euler(40, 90, 0);
        walker.Add<ServerCharacter>().controlCamera = camera;
        Run(0.5f);
        InputManager.useMobileInputOnNonMobile = true;
        InputManager.SetAxis("Vertical", 1);
        Run(1);
        Assert.That(Vector3.Distance(walker.Transform.Position, new Vector3(8, 1, 0)), Is.LessThan(0.5));
        Assert.That(MathEx.Angle(walker.Transform.Forward, Vector3.UnitX), Is.LessThan(1), "it has turned there");
        InputManager.SetAxis("Vertical", 0);
        InputManager.SetButtonDown("Jump");
        float highest = 0;
        for (int i = 0; i < 60; i++)
        {
            World.Frame(1 / 60.0);
            highest = MathF.Max(highest, walker.Transform.Position.Y);
        }
        Assert.That(highest, Is.EqualTo(3).Within(0.2));
    }

    private void Run(float seconds)
    {
        for (int i = 0; i < seconds * 60; i++)
            World.Frame(1 / 60.0);
    }
}
