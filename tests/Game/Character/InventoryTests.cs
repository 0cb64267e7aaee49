namespace Vantrel.Game.Tests.Character;

/// <summary>Lists are written as "Ale:7 - Nut:10": stacks with their amounts, and empty slots.</summary>
public class InventoryTests : RecordTest
{
    [SetUp]
    public void MakeItems() => Load("""
        <AmmoType name="Arrow"/>
        <JunkItem name="Nut" maxStack="10" weight="2"/><JunkItem name="Pea" maxStack="4"/><JunkItem name="Jug"/>
        <AmmoItem name="Elm" ammoType="Arrow" maxStack="10"/><AmmoItem name="Ash" ammoType="Arrow" maxStack="10"/>
        <WeaponItem name="Bow"/><ArmorItem name="Cap" equipPosition="Head"/>
        """);

    [TestCase("Nut:7 - Nut:10", "Nut:25", ExpectedResult = "Nut:10 Nut:10 Nut:10 Nut:10 Nut:2")]
    [TestCase("Pea:2 -", "Pea:3", ExpectedResult = "Pea:4 Pea:1")]
    [TestCase("Jug:1 - Jug:1 -", "Nut:25", ExpectedResult = "Jug:1 Nut:10 Jug:1 Nut:10 Nut:5")]
    [TestCase("Pea:9 Pea:3", "Pea:1", ExpectedResult = "Pea:9 Pea:4", Description = "an overfull stack takes nothing")]
    [TestCase("Nut:1", "-", ExpectedResult = "Nut:1")]
    public string Add(string before, string added)
    {
        var items = List(before);
        var incoming = List(added)[0];
        Assert.That(items.IncreaseItems(incoming), Is.EqualTo(incoming.amount > 0));
        Assert.That(items, Does.Not.Contain(incoming));
        Assert.That(items.Select(item => item.id), Is.Unique);
        return Text(items);
    }

    [TestCase("Pea:3 Jug:1 Pea:4", 5, false, ExpectedResult = "2:4 0:1 | Pea:2 Jug:1")]
    [TestCase("Pea:3 Jug:1 Pea:4", 5, true, ExpectedResult = "2:4 0:1 | Pea:2 Jug:1 -")]
    [TestCase("Pea:3 Jug:1 Pea:4", 7, false, ExpectedResult = "2:4 0:3 | Jug:1")]
    [TestCase("Pea:3 Jug:1 Pea:4", 8, false, ExpectedResult = "no | Pea:3 Jug:1 Pea:4")]
    public string Remove(string before, int amount, bool isLimitSlot)
    {
        var items = List(before);
        bool isDone = items.DecreaseItems(Id("Pea"), amount, isLimitSlot, out var taken);
        return $"{(isDone ? string.Join(' ', taken.Select(entry => $"{entry.Key}:{entry.Value}")) : "no")} | {Text(items)}";
    }

    [TestCase(0, 2, ExpectedResult = "Pea:1 -")]
    [TestCase(0, 4, ExpectedResult = "Pea:3 -")]
    [TestCase(0, -5, ExpectedResult = "Pea:3 -", Description = "a negative amount would create items")]
    [TestCase(-1, 1, ExpectedResult = "Pea:3 -")]
    [TestCase(1, 0, ExpectedResult = "Pea:3 -")]
    [TestCase(2, 1, ExpectedResult = "Pea:3 -")]
    public string RemoveFromOneSlot(int index, int amount)
    {
        var items = List("Pea:3 -");
        items.DecreaseItemsByIndex(index, amount, true);
        return Text(items);
    }

    [TestCase("Nut:1 Jug:1", true, 4, ExpectedResult = "Nut:1 Jug:1 - -")]
    [TestCase("Nut:1 - Jug:1 -", true, 2, ExpectedResult = "Nut:1 Jug:1")]
    [TestCase("Nut:1 - Jug:1 -", true, 3, ExpectedResult = "Nut:1 - Jug:1", Description = "the last empty slots go first")]
    [TestCase("Nut:1 Jug:1", true, 1, ExpectedResult = "Nut:1 Jug:1")]
    [TestCase("- Nut:1 - Lost:5", false, 9, ExpectedResult = "Nut:1 -",
        Description = "what the game no longer knows may come back")]
    public string FillEmptySlots(string before, bool isLimitSlot, int slotLimit)
    {
        var items = List(before);
        items.FillEmptySlots(isLimitSlot, slotLimit);
        return Text(items);
    }

    // Weight limit 100, four slots.
    [TestCase("Nut:1", "Nut:999", 100, false, ExpectedResult = false, Description = "the new weight doesn't count")]
    [TestCase("Nut:1", "Nut:1", 100.5f, false, ExpectedResult = true)]
    [TestCase("Nut:1", "Lost:1", 100.5f, false, ExpectedResult = false)]
    [TestCase("Nut:1", "Nut:0", 100.5f, false, ExpectedResult = false)]
    [TestCase("Jug:1 Jug:1 Jug:1", "Nut:20", 0, true, ExpectedResult = true)]
    [TestCase("Jug:1 Jug:1 Jug:1", "Nut:10", 0, true, ExpectedResult = false)]
    [TestCase("Jug:1 - Nut:7 Pea:9", "Nut:13", 0, true, ExpectedResult = false)]
    [TestCase("Jug:1 - Nut:7 Pea:9", "Nut:14", 0, true, ExpectedResult = true)]
    [TestCase("Jug:1 Jug:1 Nut:1", "Nut:1 Nut:1", 0, true, ExpectedResult = false)]
    [TestCase("Jug:1 Jug:1 Nut:1", "Nut:1 Jug:1", 0, true, ExpectedResult = true,
        Description = "each entry is given a slot of its own")]
    [TestCase("Jug:1", "Nut:20 Nut:20", 0, true,
        ExpectedResult = true, Description = "an entry of two stacks takes two slots")]
    public bool Overwhelm(string before, string added, float weight, bool isLimitSlot)
    {
        var items = List(before);
        var incoming = List(added);
        bool willOverwhelm = items.IncreasingItemsWillOverwhelming(incoming, true, 100, weight, isLimitSlot, 4);
        if (incoming.Count == 1)
        {
            var (dataId, amount) = (incoming[0].dataId, incoming[0].amount);
            Assert.That(
                items.IncreasingItemsWillOverwhelming(dataId, amount, true, 100, weight, isLimitSlot, 4),
                Is.EqualTo(willOverwhelm));
        }
        Assert.That(Text(items), Is.EqualTo(before));
        return willOverwhelm;
    }

    [Test]
    public void AmmunitionIsTakenByItsTypeFromTheEnd()
    {
        var character = new CharacterData { NonEquipItems = List("Elm:3 Nut:9 Ash:2") };
        Assert.That(character.CountAmmos(World.Asset<AmmoType>("Arrow")), Is.EqualTo(5));
        Assert.That(character.DecreaseAmmos(World.Asset<AmmoType>("Arrow"), 6), Is.False);
        Assert.That(character.DecreaseAmmos(World.Asset<AmmoType>("Arrow"), 3, out var taken), Is.True);
        Assert.That(taken.Select(entry => (entry.Key.GetItem()!.Name, entry.Value)),
            Is.EqualTo(new[] { ("Ash", 2), ("Elm", 1) }));
        Assert.That(Text(character.NonEquipItems), Is.EqualTo("Elm:2 Nut:9"));
    }

    [Test]
    public void AnItemIsFoundInTheHandsFirst()
    {
        var (bow, cap) = (CharacterItem.Create(Id("Bow")), CharacterItem.Create(Id("Cap")));
        var character = new CharacterData
        {
            SelectableWeaponSets = [new(), new() { leftHand = bow }],
            NonEquipItems = [new(), bow],
            EquipItems = [cap],
        };
        Assert.That(character.IsEquipped(bow.id, out var place, out int index, out byte set, out var found), Is.True);
        Assert.That((place, index, set, found), Is.EqualTo((InventoryType.EquipWeaponLeft, -1, 1, bow)));
        character.SelectableWeaponSets.Clear();
        Assert.That(character.IsEquipped(bow.id, out _, out _, out _, out _), Is.False);
        Assert.That(character.FindItemById(bow.id, out place, out index, out _, out _), Is.True);
        Assert.That((place, index), Is.EqualTo((InventoryType.NonEquipItems, 1)));
        Assert.That(character.IsEquipped(cap.id, out place, out index, out _, out _), Is.True);
        Assert.That((place, index), Is.EqualTo((InventoryType.EquipItems, 0)));
        Assert.That(character.FindItemById(""), Is.False, "the empty slot in the bag has no id");
        Assert.That(character.IndexOfEquipItemByEquipPosition("Head", 0), Is.Zero);
        Assert.That(character.IndexOfEquipItemByEquipPosition("Head", 1), Is.EqualTo(-1));
    }

    [Test]
    public void SlotsAndWeightAreCountedForTheCharacter()
    {
        Game.inventorySystem = InventorySystem.LimitSlots;
        Game.baseSlotLimit = 3;
        var character = new CharacterData { NonEquipItems = List("Nut:5 -"), EquipItems = List("Cap:1") };
        character.FillEmptySlots();
        Assert.That(Text(character.NonEquipItems), Is.EqualTo("Nut:5 - -"));
        var caches = character.GetCaches();
        Assert.That((caches.TotalItemWeight, caches.TotalItemSlot, caches.LimitItemSlot), Is.EqualTo((10, 1, 3)));
        Assert.That((character.UnEquipItemWillOverwhelming(2), character.UnEquipItemWillOverwhelming(3)),
            Is.EqualTo((false, true)));
    }

    private static List<CharacterItem> List(string text) => [.. text.Split(' ').Select(entry => entry.Split(':')).Select(
        parts => parts is [var name, var amount]
            ? CharacterItem.Create(Id(name), 1, short.Parse(amount))
            : CharacterItem.CreateEmptySlot())];

    private static string Text(IEnumerable<CharacterItem> items) => string.Join(' ', items.Select(
        item => item.IsEmptySlot() ? "-" : $"{item.GetItem()!.Name}:{item.amount}"));
}
