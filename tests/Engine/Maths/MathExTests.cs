namespace Vantrel.Engine.Tests.Maths;

public class MathExTests
{
    [TestCase(0, 90, 0, 1, 0, 0, Description = "positive yaw turns to the right")]
    [TestCase(30, 0, 0, 0, -0.5f, 0.8660254f, Description = "positive pitch looks down")]
    [TestCase(0, 0, 90, 0, 0, 1)]
    public void EulerAnglesRotateTheForwardVector(
        float x, float y, float z, float forwardX, float forwardY, float forwardZ) =>
        AssertNear(Vector3.Transform(Vector3.UnitZ, MathEx.Euler(x, y, z)), new Vector3(forwardX, forwardY, forwardZ));

    [TestCase(350, 20, 10)]
    [TestCase(45, 270, 300)]
    [TestCase(90, 30, 0, Description = "straight down")]
    [TestCase(270, 30, 0, Description = "straight up")]
    [TestCase(0, 0, 0)]
    public void AnglesAreReadBack(float x, float y, float z) =>
        AssertNear(MathEx.ToEuler(MathEx.Euler(x, y, z)), new Vector3(x, y, z), 0.05f);

    [Test]
    public void LookingAlongAnyDirectionGivesAValidRotation()
    {
        Vector3[] directions =
            [Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, -Vector3.UnitZ, new(1, 2, -3), new(0, 1, 1e-6f)];
        foreach (var direction in directions)
        {
            AssertNear(Vector3.Transform(Vector3.UnitZ, MathEx.LookRotation(direction)),
                Vector3.Normalize(direction), 1e-3f);
            AssertNear(Vector3.Transform(Vector3.UnitX, MathEx.FromTo(Vector3.UnitX, direction)),
                Vector3.Normalize(direction), 1e-3f);
        }
        Assert.That(MathEx.LookRotation(Vector3.Zero), Is.EqualTo(Quaternion.Identity));
    }

    [Test]
    public void ARotationWithoutAUsableLengthIsTheIdentity([Values(0, 3e38f)] float w) =>
        Assert.That(MathEx.Normalize(new Quaternion(0, 0, 0, w)), Is.EqualTo(Quaternion.Identity));

    [TestCase(350, 10, 5, ExpectedResult = 355)]
    [TestCase(10, 350, 5, ExpectedResult = 5)]
    [TestCase(10, 12, 5, ExpectedResult = 12)]
    public float AnglesMoveAlongTheShorterArc(float from, float to, float most) => MathEx.MoveTowardsAngle(from, to, most);

    [Test]
    public void TurnTowardsKeepsToTheMaximumAngle()
    {
        var (from, to) = (Quaternion.Identity, MathEx.Euler(0, 90, 0));
        Assert.That(MathEx.Angle(from, MathEx.TurnTowards(from, to, 30)), Is.EqualTo(30).Within(0.01));
        Assert.That(MathEx.TurnTowards(from, to, 100), Is.EqualTo(to));
        Assert.That(MathEx.TurnTowards(default, to, 0).Length(), Is.EqualTo(1).Within(1e-5), "from all zeros");
    }

    private static void AssertNear(Vector3 value, Vector3 expected, float tolerance = 1e-4f) =>
        Assert.That(Vector3.Distance(value, expected), Is.LessThan(tolerance), $"{value}");
}
