namespace Vantrel.Game.Tests.Core;

public class GenericUtilsTests : GameTest
{
    [TestCase(int.MaxValue, 1, ExpectedResult = int.MaxValue)]
    [TestCase(int.MinValue, -1, ExpectedResult = int.MaxValue, Description = "too low is too much as well")]
    [TestCase(5, -8, ExpectedResult = -3)]
    public int AddingStopsAtTheLargestNumber(int a, int b) => a.Increase(b);

    [TestCase(0, ExpectedResult = "+0")]
    [TestCase(-5, ExpectedResult = "-5")]
    [TestCase(12345, ExpectedResult = "+12,345")]
    public string ABonusHasASign(int value) => value.ToBonusString();

    [TestCase(0, 0, 0, ExpectedResult = "Just now")]
    [TestCase(0, 0, 60, ExpectedResult = "1 Minute ago")]
    [TestCase(0, 0, 3540, ExpectedResult = "59 Minutes ago")]
    [TestCase(0, 1, 0, ExpectedResult = "1 Hour ago")]
    [TestCase(0, 23, 0, ExpectedResult = "23 Hours ago")]
    [TestCase(1, 1, 0, ExpectedResult = "Yesterday")]
    [TestCase(6, 1, 0, ExpectedResult = "6 Days ago")]
    [TestCase(7, 1, 0, ExpectedResult = "1 Weeks ago")]
    [TestCase(8, 1, 0, ExpectedResult = "2 Weeks ago")]
    public string TheAgeOfADate(int days, int hours, int seconds) =>
        (DateTime.Now - new TimeSpan(days, hours, 0, seconds)).GetPrettyDate();

    [Test]
    public void AnOldDateIsWrittenOut()
    {
        var date = DateTime.Now.AddDays(-31);
        Assert.That(date.GetPrettyDate(), Is.EqualTo(date.ToShortDateString()));
    }

    [Test]
    public void IdsAreTwelveLettersOfTheirAlphabetAndHashesLowerCase()
    {
        Assert.That(GenericUtils.GetUniqueId(), Does.Match("^[A-Za-z0-9_-]{12}$"));
        Assert.That("tallow".GetMD5(), Does.Match("^[a-f0-9]{32}$"));
    }

    [TestCase(0, ExpectedResult = "Alder")]
    [TestCase(1, ExpectedResult = "Reed")]
    [TestCase(3, ExpectedResult = "Reed")]
    [TestCase(4, ExpectedResult = "Reed", Description = "the sum itself is still the heaviest")]
    [TestCase(5, ExpectedResult = null)]
    public string? HeavierEntriesAreDrawnMoreOften(int roll) =>
        new WeightedRandomizer<string>(new Dictionary<string, int> { ["Reed"] = 3, ["Alder"] = 1 }).Take(roll, 4);

    [Test]
    public void APickerDrawsFromItsTableAsItIsNow()
    {
        var weights = new Dictionary<string, int> { ["Reed"] = 3 };
        var picker = WeightedRandomizer.From(weights);
        weights["Alder"] = picker.noResultWeight = 3;
        Assert.That(Enumerable.Range(0, 200).Select(_ => picker.TakeOne()).Distinct(),
            Is.EquivalentTo(new[] { "Reed", "Alder", null }));
    }

    [Test]
    public void AnEmptyTableYieldsNothing() =>
        Assert.That(new WeightedRandomizer<string>(new Dictionary<string, int>()).TakeOne(), Is.Null);

    [TestCase(1, ExpectedResult = 100)]
    [TestCase(5, ExpectedResult = 278)]
    [TestCase(10, ExpectedResult = 1000)]
    [TestCase(11, ExpectedResult = 1211, Description = "beyond the last level it goes on")]
    public int ACurveRunsFromItsFirstValueToItsLast(short level) =>
        new Int32GraphCalculator { minValue = 100, maxValue = 1000, growth = 2 }.Calculate(level, 10);

    [TestCase(1, ExpectedResult = 10)]
    [TestCase(2, ExpectedResult = 10)]
    [TestCase(3, ExpectedResult = 11)]
    [TestCase(0, ExpectedResult = 10)]
    public int GrowthIsTruncatedBeforeItIsAdded(short level) =>
        new IncrementalInt { baseAmount = 10, amountIncreaseEachLevel = 0.5f }.GetAmount(level);
}
