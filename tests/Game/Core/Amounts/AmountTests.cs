namespace Vantrel.Game.Tests.Core;

public class AmountTests : GameTest
{
    private readonly DamageElement flame = new() { Name = "Flame" };
    private readonly Attribute brawn = new() { Name = "Brawn" };
    private readonly Attribute wits = new() { Name = "Wits" };

    private DamageElement Blow => Game.DefaultDamageElement;

    [Test]
    public void DamageWithoutAnElementIsTheDefaultOnes()
    {
        List<DamageAmount> damages =
        [
            new() { amount = new MinMaxFloat(2, 4) },
            new() { damageElement = flame, amount = new MinMaxFloat(1, 1) },
        ];
        var table = GameDataHelpers.CombineDamages(damages, null, 2);
        Assert.That(table[Blow], Is.EqualTo(new MinMaxFloat(4, 8)));
        Assert.That(table[flame], Is.EqualTo(new MinMaxFloat(2, 2)));
        Assert.That(GameDataHelpers.GetSumDamages(table), Is.EqualTo(new MinMaxFloat(6, 10)));
    }

    [Test]
    public void ListsOfResistancesHaveADefaultElementAndSinglePairsDoNot()
    {
        var table = GameDataHelpers.CombineResistances([new ResistanceAmount { amount = 0.2f }], null, 1);
        Assert.That(GameDataHelpers.CombineResistances(table, null, 5), Is.SameAs(table));
        Assert.That(table, Is.EqualTo(new Dictionary<DamageElement, float> { [Blow] = 0.2f }));
    }

    [Test]
    public void EffectivenessIsAddedAfterLevelAndRate()
    {
        var amount = new IncrementalMinMaxFloat
        {
            baseAmount = new MinMaxFloat(10, 20),
            amountIncreaseEachLevel = new MinMaxFloat(1, 2),
        };
        var damage =
            GameDataHelpers.MakeDamage(new DamageIncremental { damageElement = flame, amount = amount }, 3, 1.5f, 5);
        Assert.That(damage, Is.EqualTo((flame, new MinMaxFloat(23, 41))));
    }

    [Test]
    public void MultiplyingLeavesWhatBothTablesHold()
    {
        var attributes = new Dictionary<Attribute, float> { [brawn] = 10, [wits] = 4 };
        GameDataHelpers.MultiplyAttributes(attributes, new() { [brawn] = 1.5f });
        Assert.That(attributes, Is.EqualTo(new Dictionary<Attribute, float> { [brawn] = 15 }));
        Assert.That(GameDataHelpers.MultiplyAttributes(attributes, null), Is.Empty);
    }

    [Test]
    public void EntriesWithoutAKeyCountForNothingAndRepeatedOnesAddUp()
    {
        var skill = new Skill { Name = "WaxBolt" };
        List<SkillLevel> levels =
            [new() { skill = skill, level = 2 }, new() { level = 9 }, new() { skill = skill, level = 1 }];
        Assert.That(
            GameDataHelpers.CombineSkills(levels, null), Is.EqualTo(new Dictionary<BaseSkill, short> { [skill] = 3 }));
        Assert.That(GameDataHelpers.CombineSkills(new() { [skill] = 30000 }, skill, 30000)[skill], Is.Negative);
    }

    [Test]
    public void ABuffAddsUpItsEntriesAtItsLevel()
    {
        var growth = new IncrementalFloat { baseAmount = 0.1f, amountIncreaseEachLevel = 0.05f };
        var buff = new Buff
        {
            increaseResistances =
            [
                new() { damageElement = flame, amount = growth },
                new() { damageElement = flame, amount = growth },
                new() { amount = growth },
            ],
        };
        var resistances = buff.GetIncreaseResistances(3);
        Assert.That(resistances[flame], Is.EqualTo(0.4f).Within(1e-6));
        Assert.That(resistances[Blow], Is.EqualTo(0.2f).Within(1e-6));
        Assert.That(Buff.Empty.GetDuration(3), Is.Zero);
    }

    [Test]
    public void AttributesRaiseStatsByThePointAndExtensionsJoinIn()
    {
        brawn.statsIncreaseEachLevel = new CharacterStats { hp = 5, testStats = 2 };
        var stats = GameDataHelpers.GetStatsFromAttributes(new() { [brawn] = 3.5f, [wits] = 8 });
        Assert.That(stats, Is.EqualTo(new CharacterStats { hp = 17.5f, testStats = 7 }));
    }

    [TestCase(1, ExpectedResult = 10)]
    [TestCase(3, ExpectedResult = 16)]
    [TestCase(0, ExpectedResult = 7)]
    public float StatsGrowFromTheFirstLevel(short level)
    {
        var stats = new CharacterStatsIncremental
        {
            baseStats = new CharacterStats { water = 10, testStats = 10 },
            statsIncreaseEachLevel = new CharacterStats { water = 3, testStats = 3 },
        }.GetCharacterStats(level);
        Assert.That(stats.testStats, Is.EqualTo(stats.water));
        return stats.water;
    }

    [Test]
    public void StatsOfStatsAreFieldByField()
    {
        var own = new CharacterStats { hp = 200, moveSpeed = 5, testStats = 4 };
        var rates = new CharacterStats { hp = 0.1f, atkSpeed = 0.5f, testStats = 0.5f };
        Assert.That(own * rates, Is.EqualTo(new CharacterStats { hp = 20, testStats = 2 }));
    }

    [TestCase(false, false, ExpectedResult = "UI_FORMAT_HP 1,500|UI_FORMAT_CRITICAL_RATE 5.00|UI_FORMAT_MOVE_SPEED 1.50")]
    [TestCase(true, true,
        ExpectedResult = "UI_FORMAT_HP +150,000.00|UI_FORMAT_CRITICAL_RATE +500.00|UI_FORMAT_MOVE_SPEED +150.00")]
    public string EachStatHasItsNumberFormat(bool isRate, bool isBonus)
    {
        string[] keys = [.. ShownStat.All.Select((_, index) => index switch
        {
            0 => "UI_FORMAT_HP",
            4 => "UI_FORMAT_CRITICAL_RATE",
            10 => "UI_FORMAT_MOVE_SPEED",
            _ => "",
        })];
        foreach (string key in keys.Where(key => key != ""))
            LanguageManager.Texts[key] = key + " {0}";
        var stats = new CharacterStats { hp = 1500, criRate = 0.05f, moveSpeed = 1.5f };
        return stats.GetText(isRate, isBonus, keys).Replace('\n', '|');
    }
}
