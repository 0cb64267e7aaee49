namespace Vantrel.Engine.Tests.Maths;

public class RandomTests
{
    [TestCase(null)]
    [TestCase(1)]
    public void DrawsFromTheWholeRangeAndNothingElse(int? seed)
    {
        var random = new RandomStream(seed);
        int[] drawn = [.. Enumerable.Range(0, 1000).Select(_ => random.Int(-1, 2))];
        Assert.That(drawn.Distinct().Order(), Is.EqualTo(new[] { -1, 0, 1 }));
        int[] wide = [.. Enumerable.Range(0, 1000).Select(_ => random.Int(int.MinValue, int.MaxValue))];
        Assert.That(wide.Count(number => number < 0), Is.InRange(350, 650));
        Assert.That(wide.Distinct().Count(), Is.GreaterThan(990));
        Assert.That(random.Int(4, 4), Is.EqualTo(4));
    }
}
