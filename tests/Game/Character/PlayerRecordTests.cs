namespace Vantrel.Game.Tests.Character;

public class PlayerRecordTests : RecordTest
{
    private PlayerCharacterData player = null!;

    [SetUp]
    public void MakeClasses()
    {
        Load("""
            <Attribute name="Brawn" maxAmount="10"/><Attribute name="Wits"/>
            <Currency name="Mark"/><Currency name="Bounty"/>
            <Skill name="Bolt"/><Skill name="Kick"/>
            <JunkItem name="Nut" maxStack="10"/><JunkItem name="Pea"/><PotionItem name="Ale"/>
            <ArmorItem name="Cap"/><WeaponItem name="Blade"/>
            <PlayerCharacter name="Warden" rightHandEquipItem="Blade" useOverrideStartPosition="true"
                             overrideStartPosition="1 2 3">
              <stats><baseStats hp="80.9" mp="5" stamina="6" food="7" water="8"/></stats>
              <skillLevels><item skill="Bolt" level="1"/></skillLevels>
              <armorItems><item>Cap</item></armorItems>
              <startItems><item item="Nut" amount="3"/></startItems>
            </PlayerCharacter>
            """);
        player = new PlayerCharacterData();
        Game.startGold = 40;
        Game.startItems = [new ItemAmount { item = World.Asset<BaseItem>("Nut"), amount = 25 }];
    }

    [TestCase(InventorySystem.Simple, ExpectedResult = "Nut:10 Nut:10 Nut:5 Nut:3")]
    [TestCase(InventorySystem.LimitSlots, ExpectedResult = "Nut:10 Nut:10")]
    public string StartItemsComeInStacksOfTheirOwn(InventorySystem system)
    {
        (Game.inventorySystem, Game.baseSlotLimit) = (system, 2);
        return Bag(player.SetNewPlayerCharacterData("Quill", Id("Warden"), 7));
    }

    [Test]
    public void ANewCharacterIsReadyToGo()
    {
        player.SetNewPlayerCharacterData("Quill", Id("Warden"), 7);
        Assert.Multiple(() =>
        {
            Assert.That((player.CharacterName, player.EntityId, player.Level, player.Gold), Is.EqualTo(("Quill", 7, 1, 40)));
            Assert.That(player.Attributes.Select(record => (record.dataId, record.amount)),
                Is.EqualTo(new[] { (Id("Brawn"), 0), (Id("Wits"), 0) }));
            Assert.That(player.Skills.Select(record => (record.dataId, record.level)),
                Is.EqualTo(new[] { (Id("Bolt"), 0) }));
            Assert.That(player.EquipWeapons.rightHand.GetItem()?.Name, Is.EqualTo("Blade"));
            Assert.That(player.EquipItems.Single().GetItem()?.Name, Is.EqualTo("Cap"));
            Assert.That((player.CurrentHp, player.CurrentWater), Is.EqualTo((80, 8)));
            Assert.That(player.RespawnPosition, Is.EqualTo(new Vector3(1, 2, 3)));
        });
        Game.newCharacterSetting = new NewCharacterSetting { startGold = 5 };
        var other = new PlayerCharacterData().SetNewPlayerCharacterData("Nell", Id("Warden"), 7);
        Assert.That((other.Gold, Bag(other)), Is.EqualTo((5, "Nut:3")), "the class's own still follow");
        Assert.That(new PlayerCharacterData().SetNewPlayerCharacterData("Osk", 1, 7).CharacterName, Is.Empty);
    }

    [Test]
    public void ChangedGameDataLosesNoPointsOrItems()
    {
        player.DataId = Id("Warden");
        player.Attributes = [Attribute("Brawn", 3), Attribute("Lost", 2), Attribute("Brawn", 5)];
        player.Skills = [CharacterSkill.Create(Id("Kick"), 4)];
        player.EquipWeapons = new EquipWeapons { rightHand = CharacterItem.Create(Id("Ale")) };
        player.EquipItems = [.. new[] { "Cap", "Pea", "Lost" }.Select(static name => CharacterItem.Create(Id(name)))];
        player.ValidateCharacterData();
        Assert.Multiple(() =>
        {
            Assert.That(player.Attributes.Select(record => (record.GetAttribute()!.Name, record.amount)),
                Is.EqualTo(new[] { ("Brawn", 5), ("Wits", 0) }));
            Assert.That(player.Skills.Single().GetSkill()!.Name, Is.EqualTo("Bolt"));
            Assert.That((player.StatPoint, player.SkillPoint), Is.EqualTo((5, 4)));
            Assert.That(player.EquipWeapons.rightHand.IsEmpty(), Is.True);
            Assert.That(player.EquipItems, Has.Count.EqualTo(1));
            Assert.That(
                player.NonEquipItems.Select(static item => item.dataId),
                Is.EqualTo(new[] { "Ale", "Lost", "Pea" }.Select(Id)));
        });
    }

    [TestCase(9, 1, -1, ExpectedResult = "None 10", Description = "up to the limit")]
    [TestCase(10, 1, -1, ExpectedResult = "AttributeReachedMaxAmount 10")]
    [TestCase(1, 0, -1, ExpectedResult = "NotEnoughStatPoint 1")]
    [TestCase(1, 0, 0, ExpectedResult = "None 2", Description = "an item pays")]
    [TestCase(1, 0, 1, ExpectedResult = "None 1", Description = "there is no such item")]
    public string AddAttribute(short amount, short points, int itemIndex)
    {
        player.Attributes.Add(Attribute("Brawn", amount));
        player.StatPoint = points;
        player.NonEquipItems.Add(CharacterItem.Create(Id("Ale")));
        player.AddAttribute(out var message, Id("Brawn"), 1, itemIndex);
        return $"{message} {player.Attributes[0].amount}";
    }

    [Test]
    public void PointsComeBackFromAttributes()
    {
        player.Attributes = [Attribute("Brawn", 3), Attribute("Wits", 4)];
        player.StatPoint = 2;
        Assert.That(player.ResetAttributes(0), Is.False, "nothing to pay with");
        Assert.That(player.ResetAttributes(), Is.True);
        Assert.That((player.StatPoint, player.Attributes.Count), Is.EqualTo((9, 0)));
    }

    [Test]
    public void CurrenciesAreRoundedUpAndStopAtTheirLimit()
    {
        player.IncreaseCurrencies(Currency("Mark", 5), 1.5f);
        player.IncreaseCurrencies(Currency("Bounty", 10), 1.1f);
        Assert.That(player.Currencies.Select(record => record.amount), Is.EqualTo(new[] { 8, 11 }));
        Assert.That(player.HasEnoughCurrencies(Currency("Mark", 8)), Is.True);
        Assert.That(player.HasEnoughCurrencies(Currency("Mark", 3), 3), Is.False);
        Assert.That(player.HasEnoughCurrencies([.. Currency("Mark", 5), .. Currency("Mark", 5)]),
            Is.False, "two lines of one price");
        player.DecreaseCurrencies(Currency("Mark", 10));
        player.IncreaseCurrencies(Currency("Bounty", int.MaxValue), 2);
        Assert.That(player.Currencies.Select(record => record.amount), Is.EqualTo(new[] { -2, int.MaxValue }));
        player.Currencies.Clear();
        Assert.That(player.HasEnoughCurrencies(Currency("Mark", 0)), Is.True);
        Assert.That(player.HasEnoughCurrencies(Currency("Mark", 1)), Is.False);
    }

    [Test]
    public void ListSettersCopyTheirElements()
    {
        List<CharacterAttribute> given = [Attribute("Brawn", 1)];
        player.Attributes = given;
        given.Clear();
        player.Attributes = player.Attributes;
        Assert.That(player.Attributes, Has.Count.EqualTo(1));
        player.EquipWeaponSet = 2;
        Assert.That(player.EquipWeapons, Is.SameAs(player.SelectableWeaponSets[2]));
        var copy = player.CloneTo(new PlayerCharacterData());
        Assert.That((copy.EquipWeaponSet, copy.Attributes[0]), Is.EqualTo((2, player.Attributes[0])));
    }

    [Test]
    public void TheLastSavedComesFirst()
    {
        List<PlayerCharacterData> players =
            [new() { LastUpdate = 100 }, new() { LastUpdate = 300 }, new() { LastUpdate = 200 }];
        players.Sort(new PlayerCharacterDataLastUpdateComparer().Desc());
        Assert.That(players.Select(player => player.LastUpdate), Is.EqualTo(new[] { 300, 200, 100 }));
    }

    private static CharacterAttribute Attribute(string name, short amount) => CharacterAttribute.Create(Id(name), amount);

    private CurrencyAmount[] Currency(string name, int amount) =>
        [new CurrencyAmount { currency = World.Asset<Currency>(name), amount = amount }];

    private static string Bag(PlayerCharacterData player) =>
        string.Join(' ', player.NonEquipItems.Select(item => $"{item.GetItem()!.Name}:{item.amount}"));
}
