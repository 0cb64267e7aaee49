namespace Vantrel.Engine.Tests.Rendering;

public class GroundMarkTests
{
    /// <summary>The ground rises by half a metre per metre; the mark is placed, moved and rotated.</summary>
    [Test]
    public void AMarkFollowsTheSlopeThatItIsPutOn()
    {
        using var world = new World { HasGraphics = true };
        using var entry = world.Enter();
        var slope = new SceneObject("Slope");
        slope.Add<BoxCollider>().size = new Vector3(40, 0.2f, 40);
        slope.Transform.Rotation = MathEx.LookRotation(new Vector3(0, 0.5f, 1));
        var mark = new SceneObject("Mark").Add<GroundMark>();
        mark.mesh = new Mesh { Positions = [new(-1, 0, -1), new(1, 0, 1), new(0, 0.3f, 1)] };
        foreach (var place in (Vector3[])[new(0, 0.1f, 0), new(3, 2.1f, 4), new(3.2f, 2.2f, 4.3f)])
        {
            mark.Transform.Position = place;
            world.Frame(0.02);
            float middle = mark.Lay(Vector3.Zero).Y;
            Assert.That(middle, Is.EqualTo(0.11f + place.Z / 2).Within(0.01));
            Assert.That(mark.Lay(new Vector3(0, 0, 1)).Y - middle, Is.EqualTo(0.5f).Within(0.01));
            Assert.That(mark.Lay(new Vector3(1, 0.3f, -1)).Y - middle, Is.EqualTo(-0.2f).Within(0.01),
                "what stands on it keeps its height");
        }
        var post = new SceneObject("Post").Add<BoxCollider>();
        (post.size, post.Transform.Position) = (new Vector3(0.6f, 2, 0.6f), new Vector3(-3, 0, -2));
        mark.Transform.Position = new Vector3(-3, -1.4f, -3);
        world.Frame(0.02);
        Assert.That(mark.Lay(new Vector3(0, 0, 1)).Y - mark.Lay(Vector3.Zero).Y, Is.EqualTo(0.5f).Within(0.3),
            "it doesn't climb what stands there");
        mark.Transform.Rotation = MathEx.Euler(0, 180, 0);
        world.Frame(0.02);
        Assert.That(mark.Lay(new Vector3(0, 0, 1)).Y, Is.LessThan(mark.Lay(Vector3.Zero).Y));
    }
}
