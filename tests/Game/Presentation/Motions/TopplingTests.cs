namespace Vantrel.Game.Tests.Presentation;

public class TopplingTests : GameTest
{
    /// <summary>The crown lands 2.5 m away; its thickness keeps the trunk from lying flat.</summary>
    [TestCase(0, ExpectedResult = 76)]
    [TestCase(1, ExpectedResult = 57, Description = "uphill")]
    [TestCase(-1, ExpectedResult = 99, Description = "downhill")]
    public int ATreeFallsAwayFromThePlayerAndRestsOnTheGround(float height)
    {
        var ground = new SceneObject("Ground") { Layer = 5 }.Add<BoxCollider>();
        (ground.size, ground.Transform.Position) = (new Vector3(2, 0.01f, 2), new Vector3(0, height, 2.5f));
        var feller = new SceneObject("Feller").Add<BarePlayer>();
        (feller.IsEnabled, feller.Transform.Position) = (false, new Vector3(0, 0, -1));
        var tree = new SceneObject("Tree");
        tree.Transform.Rotation = MathEx.Euler(0, 70, 0);
        var toppling = tree.Add<Toppling>();
        World.Frame(0.1);

        toppling.Fall();
        for (int i = 0; i < 30; i++)
            World.Frame(0.1);
        var top = Vector3.Transform(Vector3.UnitY, tree.Transform.Rotation);
        Assert.That(top.X, Is.Zero.Within(0.01));
        int tilt = (int)MathF.Round(MathF.Atan2(top.Z, top.Y) * 180 / MathF.PI);

        tree.SetActive(false);
        tree.SetActive(true);
        Assert.That(Vector3.Transform(Vector3.UnitY, tree.Transform.Rotation).Y,
            Is.EqualTo(1).Within(0.001), "stands again");
        return tilt;
    }
}
