namespace Vantrel.Game.Tests.Entities;

public class PoolTests : GameTest
{
    [Test]
    public void ReturnedInstancesAreReused()
    {
        World.ReadContent("<content><template name='Spark'><PoolDescriptor poolSize='2'/></template></content>");
        var template = World.Asset<PoolDescriptor>("Spark");
        var taken = Enumerable.Range(0, 3).Select(_ => PoolSystem.GetInstance(template, Vector3.UnitX, Quaternion.Identity)!)
            .ToArray();
        Assert.That(taken, Is.Unique.And.All.Matches<PoolDescriptor>(
            copy => copy.SceneObject.ActiveInHierarchy && copy.Transform.Position == Vector3.UnitX));

        taken[0].PushBack(1);
        taken[0].PushBack();
        taken[0].PushBack();
        Assert.That((taken[0].SceneObject.ActiveInHierarchy, PoolSystem.GetInstance(template)),
            Is.EqualTo((false, taken[0])));
        for (int i = 0; i < 30; i++)
            World.Frame(0.1);
        Assert.That(taken[0].SceneObject.ActiveInHierarchy, Is.True, "the old timer doesn't affect the reused instance");

        taken[1].PushBack(1.5f);
        World.TimeScale = 0;
        World.Frame(2);
        Assert.That(taken[1].SceneObject.ActiveInHierarchy, Is.True);
        World.TimeScale = 1;
        for (int i = 0; i < 16; i++)
            World.Frame(0.1);
        Assert.That(taken[1].SceneObject.ActiveInHierarchy, Is.False);

        PoolSystem.Clear();
        taken[2].PushBack();
        Assert.That(taken.Select(copy => copy.IsAlive()), Is.EqualTo(new[] { true, false, true }));
    }

    [Test]
    public void ReturningAnUnpooledObjectIsLogged()
    {
        var lines = new List<string>();
        void Hear(LogLine line) => lines.Add(line.Text);
        Log.Written += Hear;
        new SceneObject("Stray").Add<PoolDescriptor>().PushBack();
        Log.Written -= Hear;
        Assert.That(lines, Has.One.StartsWith("[PoolSystem] Cannot push back ("));
    }
}
