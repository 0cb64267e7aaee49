namespace Vantrel.Game.Tests.UI;

public class ValueTextTests : UITest
{
    private const string DATA = """
        <DamageElement name="Blow" title="Blow"/><DamageElement name="Flame" title="Flame"/>
        <Attribute name="Brawn" title="Brawn"/><Attribute name="Wits" title="Wits"/><JunkItem name="Wax" title="Wax"/>
        """;

    [TestCase(UICharacterStats.DisplayType.Simple, false,
        ExpectedResult = "Hp: 1,250|Evasion: -3|Cri. Rate: 5.00%|Move Speed: 1.50")]
    [TestCase(UICharacterStats.DisplayType.Simple, true,
        ExpectedResult = "Hp: +1,250|Evasion: -3|Cri. Rate: +5.00%|Move Speed: +1.50")]
    [TestCase(UICharacterStats.DisplayType.Rate, false,
        ExpectedResult = "Hp: 125000.00%|Evasion: -300.00%|% of Cri. Rate: 500.00%|Move Speed: 150.00%")]
    public string StatsAreWrittenAsAmountsOrRates(UICharacterStats.DisplayType displayType, bool isBonus)
    {
        var texts = Show("""
            <template name="Shown"><UICharacterStats uiTextStats="#All" uiTextMp="#Mp"/>
              <object name="All"><Text/><TextWrapper/></object><object name="Mp"><Text/><TextWrapper/></object></template>
            """);
        texts.Get<UICharacterStats>()!.As(displayType, isBonus).Data =
            new() { hp = 1250, evasion = -3, criRate = 0.05f, moveSpeed = 1.5f };
        Assert.That(
            texts.Find("Mp")!.Get<Text>()!.text, Does.StartWith("Mp:").And.Contains("0"), "its own text shows also 0");
        string all = texts.Find("All")!.Get<Text>()!.text.Replace("\n", "|").Replace("125,000", "125000");
        texts.Get<UICharacterStats>()!.Data = default;
        Assert.That(texts.Find("All")!.IsActive, Is.False);
        return all;
    }

    /// <summary>The table holds Brawn 5 and Wits 0; the later of two rows for one key counts.</summary>
    [TestCase(UIAttributeAmounts.DisplayType.Simple, true,
        ExpectedResult = "Brawn: +5 / Brawn: +0 / Brawn: +5 / Wits: +0 (hidden)")]
    [TestCase(UIAttributeAmounts.DisplayType.Rate, false,
        ExpectedResult = "Brawn: 500.00% / Brawn: 0.00% / Brawn: 500.00% / Wits: 0.00% (hidden)")]
    [TestCase(UIAttributeAmounts.DisplayType.Requirement, false,
        ExpectedResult = "Brawn: <color=red>0/5</color> / Brawn: 0/0 / Brawn: <color=red>0/5</color> / Wits: 0/0 (hidden)")]
    public string AmountsHaveALineEachAndRowsOfTheirOwn(UIAttributeAmounts.DisplayType displayType, bool isBonus)
    {
        var list = Show(DATA + """
            <template name="Shown">
              <UIAttributeAmounts uiTextAllAmounts="#All" inactiveIfAmountZero="true"><textAmounts>
                <item attribute="Brawn" uiText="#Old"/>
                <item attribute="Brawn" uiText="#Brawn" root="#Brawn"/>
                <item attribute="Wits" uiText="#Wits" root="#Wits"/>
                <item uiText="#Old"/>
              </textAmounts></UIAttributeAmounts>
              <object name="All"><Text/><TextWrapper/></object><object name="Old"><Text/><TextWrapper/></object>
              <object name="Brawn"><Text/><TextWrapper/></object><object name="Wits"><Text/><TextWrapper/></object>
            </template>
            """);
        list.Get<UIAttributeAmounts>()!.As(displayType, isBonus).Data =
            new() { [World.Asset<Attribute>("Brawn")] = 5, [World.Asset<Attribute>("Wits")] = 0 };
        string shown = Read(list);
        list.Get<UIAttributeAmounts>()!.Data = [];
        Assert.That(
            list.Children.Count(text => text.IsActive), Is.EqualTo(1), "an empty table leaves only the row without a root");
        return shown;
    }

    [Test]
    public void AGuildSkillsBonusesAreWrittenInPercent()
    {
        var shown = Show("""
            <GuildSkill name="Table" skillType="Passive">
              <increaseExpGainPercentage baseAmount="5"/><increaseGoldGainPercentage baseAmount="10"/>
              <increaseShareExpGainPercentage baseAmount="15"/><increaseShareGoldGainPercentage baseAmount="20"/>
              <decreaseExpLostPercentage baseAmount="0.5"/>
            </GuildSkill>
            <template name="Shown">
              <UIGuildSkill uiTextIncreaseExpGainPercentage="#Exp" uiTextIncreaseGoldGainPercentage="#Gold"
                uiTextIncreaseShareExpGainPercentage="#SharedExp" uiTextIncreaseShareGoldGainPercentage="#SharedGold"
                uiTextDecreaseExpLostPercentage="#Lost"/>
              <object name="Exp"><Text/><TextWrapper/></object><object name="Gold"><Text/><TextWrapper/></object>
              <object name="SharedExp"><Text/><TextWrapper/></object><object name="SharedGold"><Text/><TextWrapper/></object>
              <object name="Lost"><Text/><TextWrapper/></object>
            </template>
            """);
        shown.Get<UIGuildSkill>()!.Data = new UIGuildSkillData(World.Asset<GuildSkill>("Table"), 1);
        Assert.That(Read(shown), Is.EqualTo(
            "Exp Gain +5.00% / Gold Gain +10.00% / Party Share Exp +15.00% / Party Share Gold +20.00% / "
            + "Exp Penalty -50.00%"));
    }

    [Test]
    public void LargeSumsAreExact()
    {
        var shown = Show("""
            <Currency name="Mark" title="Mark"/>
            <template name="Shown">
              <object name="Price"><Text/><TextWrapper/>
                <UICurrencyAmounts displayType="Requirement" uiTextAllAmounts="#Price"/>
              </object>
              <object name="Purse"><Text/><TextWrapper/><UICharacterCurrency uiTextAmount="#Purse"/></object>
              <object name="Exp"><Text/><TextWrapper/></object>
            </template>
            """);
        var mark = World.Asset<Currency>("Mark");
        shown.GetInChildren<UICurrencyAmounts>()!.Data = new() { [mark] = 123_456_789 };
        shown.GetInChildren<UICharacterCurrency>()!.Data = new(mark, 123_456_789);
        new UIGageValue { textValue = shown.Find("Exp")!.Get<TextWrapper>() }.Update(123_456_789, 200_000_001);
        Assert.That(Read(shown), Is.EqualTo(
            "Mark: <color=red>0/123,456,789</color> / 123,456,789 / 123,456,789/200,000,001"));
    }

    [Test]
    public void DamageIsSummedAndWhatHasNoElementIsOfTheDefaultOne()
    {
        var list = Show(DATA + """
            <template name="Shown">
              <UIDamageElementAmounts uiTextAllDamages="#All" uiTextSumDamage="#Sum">
                <textDamages><item uiText="#Blow"/></textDamages>
              </UIDamageElementAmounts>
              <object name="All"><Text/><TextWrapper/></object>
              <object name="Sum"><Text/><TextWrapper/></object>
              <object name="Blow"><Text/><TextWrapper/></object>
            </template>
            """);
        Game.defaultDamageElement = World.Asset<DamageElement>("Blow");
        var damages = list.Get<UIDamageElementAmounts>()!;
        damages.isBonus = true;
        damages.Data =
            new() { [World.Asset<DamageElement>("Flame")] = new(0, 5), [World.Asset<DamageElement>("Blow")] = new(10, 12) };
        Assert.That(Read(list), Is.EqualTo("Flame Damage: +0~5|Blow Damage: +10~12 / +10~17 / Blow Damage: +10~12"));
        damages.Data = null;
        Assert.That(Read(list), Does.EndWith("+0~0 / Blow Damage: +0~0"));
    }

    /// <summary>Two pieces of the set are worn; its second effect does nothing.</summary>
    [Test]
    public void SetsAndSocketsShowActiveAndInactiveEffects()
    {
        var shown = Show(DATA + """
            <SocketEnhancerItem name="Bead" title="Bead">
              <socketEnhanceEffect><stats hp="5"/></socketEnhanceEffect>
            </SocketEnhancerItem>
            <EquipmentSet name="Livery" title="Livery"><effects>
              <item><stats hp="10"/><damages><item damageElement="Flame"><amount min="1" max="2"/></item></damages></item>
              <item/>
              <item>
                <attributes><item attribute="Brawn" amount="3"/></attributes>
                <attributesRate><item attribute="Wits" amount="-0.05"/></attributesRate>
              </item>
            </effects></EquipmentSet>
            <template name="Shown">
              <object name="Set"><Text/><TextWrapper/><UIEquipmentSet uiTextAllBonus="#Set"/></object>
              <object name="Sockets"><Text/><TextWrapper/><UIEquipmentSockets uiTextAllBonus="#Sockets"/></object>
            </template>
            """);
        GameInstance.AddItems([World.Asset<BaseItem>("Bead"), World.Asset<BaseItem>("Wax")]);
        shown.Find("Set")!.Get<UIEquipmentSet>()!.Data = new(World.Asset<EquipmentSet>("Livery"), 1);
        shown.Find("Sockets")!.Get<UIEquipmentSockets>()!.Data =
            new([BaseGameData.MakeDataId("Bead"), BaseGameData.MakeDataId("Wax")], 3);
        Assert.That(
            Read(shown).Replace("<color=#ffa500ff>", "[").Replace("<color=#800080ff>", "{").Replace("</color>", "]"),
            Is.EqualTo(
                "[Livery]|[(1) Hp: +10|Flame Damage: +1~2]|(3) Brawn: +3|Wits: -5% / "
                + "{(1) - Bead|Hp: +5]|{(2) - Empty]|{(3) - Empty]"));
    }

    [Test]
    public void ABuffShowsOnlyTheEffectsThatItHas()
    {
        var shown = Show("""
            <template name="Shown">
              <UIBuff uiTextDuration="#Duration" uiTextRecoveryHp="#Hp" uiBuffStats="#Stats" disallowMoveObject="#Move"
                  disallowAttackObject="#Attack"/>
              <object name="Duration"><Text/><TextWrapper/></object><object name="Hp"><Text/><TextWrapper/></object>
              <object name="Stats">
                <UICharacterStats uiTextHp="#Stats/Hp"/><object name="Hp"><Text/><TextWrapper/></object>
              </object>
              <object name="Move"/><object name="Attack"/>
            </template>
            """);
        var buff = new Buff { disallowAttack = true, recoveryHp = new() { baseAmount = 20, amountIncreaseEachLevel = 5 } };
        shown.Get<UIBuff>()!.Data = new UIBuffData(buff, 3);
        Assert.That(
            shown.Children.Where(part => part.IsActive).Select(part => part.Name), Is.EqualTo(new[] { "Hp", "Attack" }));
        Assert.That(shown.Find("Hp")!.Get<Text>()!.text, Is.EqualTo("Recovery Hp: 30"));

        buff.increaseStats.baseStats.hp = 7;
        shown.Get<UIBuff>()!.ForceUpdate();
        Assert.That(shown.Find("Stats/Hp")!.Get<Text>()!.text, Is.EqualTo("Hp: +7"));
    }

    private static string Read(SceneObject list) => string.Join(" / ", list.Children.Select(
        text => text.Get<Text>()!.text.Replace("\n", "|") + (text.IsActive ? "" : " (hidden)")));
}
