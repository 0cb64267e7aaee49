namespace Vantrel.Game.Tests.Network;

public class DiscoveryDataTests
{
    [Test]
    public void DiscoveryDataRoundTripsAsJson()
    {
        var ann = new DiscoveryData("id-Ann", "Ann", 1);
        Assert.That(ann.ToString(), Is.EqualTo("""{"id":"id-Ann","characterName":"Ann","level":1}"""));
        Assert.That((DiscoveryData.TryRead(ann.ToString(), out var read), read), Is.EqualTo((true, ann)));
    }

    [TestCase("")]
    [TestCase("hello")]
    [TestCase("[]")]
    [TestCase("null")]
    [TestCase("{}")]
    [TestCase("""{"id":"","characterName":"Ann","level":1}""")]
    [TestCase("""{"id":"id-Ann","characterName":"Ann","level":99999999}""")]
    public void InvalidDiscoveryTextsAreRejected(string text) => Assert.That(DiscoveryData.TryRead(text, out _), Is.False);
}
