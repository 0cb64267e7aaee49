namespace Vantrel.Game.Tests.Character;

/// <summary>The bonuses of a single item or buff.</summary>
public class BonusTests : RecordTest
{
    private const string INCREASES = """
        <increaseStats><baseStats hp="1"/><statsIncreaseEachLevel hp="10"/></increaseStats>
        <increaseStatsRate><baseStats hp="2"/></increaseStatsRate>
        <increaseAttributes>
          <item attribute="Grit"><amount baseAmount="3" amountIncreaseEachLevel="10"/></item>
        </increaseAttributes>
        <increaseAttributesRate><item attribute="Grit"><amount baseAmount="4"/></item></increaseAttributesRate>
        <increaseResistances><item damageElement="Blow"><amount baseAmount="5"/></item></increaseResistances>
        <increaseArmors><item damageElement="Blow"><amount baseAmount="6"/></item></increaseArmors>
        <increaseDamages><item damageElement="Blow"><amount><baseAmount min="7" max="7"/></amount></item></increaseDamages>
        """;

    [SetUp]
    public void LoadItems() => Load($"""
        <Attribute name="Grit"/><DamageElement name="Blow"/><Skill name="Song"/>
        <ShieldItem name="Lid">
          {INCREASES}<increaseSkillLevels><item skill="Song" level="8"/></increaseSkillLevels>
        </ShieldItem>
        <PotionItem name="Tonic"><buff>{INCREASES}</buff></PotionItem>
        <SocketEnhancerItem name="Amber"><socketEnhanceEffect>
          <stats hp="1"/><statsRate hp="2"/>
          <attributes><item attribute="Grit" amount="3"/></attributes>
          <attributesRate><item attribute="Grit" amount="4"/></attributesRate>
          <resistances><item damageElement="Blow" amount="5"/></resistances>
          <armors><item damageElement="Blow" amount="6"/></armors>
          <damages><item damageElement="Blow"><amount min="7" max="7"/></item></damages>
          <skills><item skill="Song" level="8"/></skills>
        </socketEnhanceEffect></SocketEnhancerItem>
        """);

    [TestCase("Lid", ExpectedResult = "11 2 13 4 5 6 7 8")]
    [TestCase("Tonic", ExpectedResult = "0 0 - - - - - -", Description = "no equipment")]
    public string AnItemGivesTheBonusesOfItsLevel(string name)
    {
        var item = CharacterItem.Create(Id(name), level: 2);
        return string.Join(' ', item.GetIncreaseStats().hp, item.GetIncreaseStatsRate().hp,
            Show(item.GetIncreaseAttributes()),
            Show(item.GetIncreaseAttributesRate()), Show(item.GetIncreaseResistances()), Show(item.GetIncreaseArmors()),
            Show(item.GetIncreaseDamages()), Show(item.GetIncreaseSkills()));
    }

    [TestCase("Lid", "Amber", "Gone", "Amber", ExpectedResult = "2 4 6 8 10 12 14 16")]
    [TestCase("Lid", "Gone", ExpectedResult = "0 0 [] [] [] [] [] []")]
    [TestCase("Lid", ExpectedResult = "0 0 - - - - - -")]
    [TestCase("Tonic", "Amber", ExpectedResult = "0 0 - - - - - -")]
    public string SocketsAddUp(string name, params string[] enhancers)
    {
        var item = CharacterItem.Create(Id(name));
        item.Sockets = [.. enhancers.Select(Id)];
        return string.Join(' ', item.GetSocketsIncreaseStats().hp, item.GetSocketsIncreaseStatsRate().hp,
            Show(item.GetSocketsIncreaseAttributes()), Show(item.GetSocketsIncreaseAttributesRate()),
            Show(item.GetSocketsIncreaseResistances()), Show(item.GetSocketsIncreaseArmors()),
            Show(item.GetSocketsIncreaseDamages()), Show(item.GetSocketsIncreaseSkills()));
    }

    [TestCase("Tonic", ExpectedResult = "11 2 13 4 5 6 7")]
    [TestCase("Gone", ExpectedResult = "0 0 [] [] [] [] []")]
    public string ABuffGivesTheBonusesOfItsLevel(string source)
    {
        var buff = CharacterBuff.Create(BuffType.PotionBuff, Id(source), level: 2);
        return string.Join(' ', buff.GetIncreaseStats().hp, buff.GetIncreaseStatsRate().hp,
            Show(buff.GetIncreaseAttributes()),
            Show(buff.GetIncreaseAttributesRate()), Show(buff.GetIncreaseResistances()), Show(buff.GetIncreaseArmors()),
            Show(buff.GetIncreaseDamages()));
    }

    private static object? Show<TKey, TValue>(Dictionary<TKey, TValue>? table) where TKey : notnull => table switch
    {
        null => "-",
        { Count: 0 } => "[]",
        _ => table.Values.Single() is MinMaxFloat range ? range.max : table.Values.Single(),
    };
}
