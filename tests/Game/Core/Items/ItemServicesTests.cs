namespace Vantrel.Game.Tests.Core;

public class ItemServicesTests : GameTest
{
    private readonly JunkItem iron = new() { Name = "BogIron", maxStack = 20 };
    private readonly SocketEnhancerItem bead = new() { Name = "AmberBead", maxStack = 20 };
    private readonly ItemRefine make = new() { Name = "FineMake" };
    private readonly WeaponItem blade = new() { Name = "WatchBlade", maxDurability = 100, maxSocket = 3 };
    private PlayerCharacterData smith = null!;

    [SetUp]
    public void EnterForge()
    {
        make.levels = [Step(1), Step(1), Step(1)];
        make.repairPrices = [Band(0.25f, 100), Band(0.5f, 50), Band(0.75f, 20)];
        blade.itemRefine = make;
        blade.dismantleReturnItems = [Amount(iron, 2)];
        GameInstance.AddItems([iron, bead, blade]);
        smith = new PlayerCharacterData { Gold = 100 };
    }

    [TestCase(1, 1, 100, 5, ExpectedResult = "RefineSuccess 2, 90 gold, 3 iron")]
    [TestCase(2, 1, 100, 5, ExpectedResult = "RefineSuccess 3, 90 gold, 3 iron")]
    [TestCase(3, 1, 100, 5, ExpectedResult = "RefineItemReachedMaxLevel 3, 100 gold, 5 iron")]
    [TestCase(0, 1, 100, 5, ExpectedResult = "CannotRefine 0, 100 gold, 5 iron")]
    [TestCase(2, 0, 100, 5, ExpectedResult = "RefineFail 1, 90 gold, 3 iron", Description = "failures cost too")]
    [TestCase(1, 1, 9, 5, ExpectedResult = "NotEnoughGold 1, 9 gold, 5 iron")]
    [TestCase(1, 1, 100, 1, ExpectedResult = "NotEnoughItems 1, 100 gold, 1 iron")]
    public string Refining(short level, float successRate, int gold, short materials)
    {
        make.levels = [Step(successRate), Step(successRate), Step(successRate)];
        smith.Gold = gold;
        smith.NonEquipItems = [CharacterItem.Create(iron, 1, materials), CharacterItem.Create(blade, level)];
        ItemServices.RefineItem(smith, Bag(1), out var gameMessageType);
        return $"{gameMessageType} {smith.NonEquipItems[1].level}, {smith.Gold} gold, "
            + $"{smith.CountNonEquipItems(iron.DataId)} iron";
    }

    [Test]
    public void AnItemIsNoMaterialForItself()
    {
        make.levels[0].requireItems = [Amount(blade, 1)];
        var refined = CharacterItem.Create(blade);
        smith.NonEquipItems = [refined];
        ItemServices.RefineItem(smith, Bag(0), out var gameMessageType);
        Assert.That(gameMessageType, Is.EqualTo(GameMessage.Type.NotEnoughItems));
        smith.NonEquipItems = [CharacterItem.Create(blade), refined];
        ItemServices.RefineItem(smith, Bag(1), out gameMessageType);
        Assert.That(gameMessageType, Is.EqualTo(GameMessage.Type.RefineSuccess));
        Assert.That(smith.NonEquipItems, Is.EqualTo(new[] { refined }));
        Assert.That(refined.level, Is.EqualTo(2));
    }

    [Test]
    public void MaterialsOfOneKindAddUp()
    {
        make.levels[0].requireItems = [Amount(iron, 2), Amount(iron, 2)];
        smith.NonEquipItems = [CharacterItem.Create(iron, 1, 3)];
        Assert.That(blade.CanRefine(smith, 1, out _), Is.False);
        var craft = new ItemCraft { craftingItem = bead, craftRequirements = make.levels[0].requireItems };
        Assert.That(craft.CanCraft(smith), Is.False);
    }

    [TestCase(InventorySystem.Simple, ExpectedResult = 0)]
    [TestCase(InventorySystem.LimitSlots, ExpectedResult = 1)]
    public int AFailureMayDestroyTheItem(InventorySystem inventorySystem)
    {
        Game.inventorySystem = inventorySystem;
        make.levels = [new ItemRefineLevel { refineFailDestroyItem = true }, Step(1)];
        smith.EquipItems = [CharacterItem.Create(blade)];
        smith.EquipWeapons = new EquipWeapons { rightHand = CharacterItem.Create(blade) };
        ItemServices.RefineItem(smith, new ItemPlace(InventoryType.EquipItems), out _);
        ItemServices.RefineItem(smith, new ItemPlace(InventoryType.EquipWeaponRight), out _);
        Assert.That(smith.EquipWeapons.IsEmptyRightHandSlot());
        Assert.That(smith.EquipItems, Is.All.Matches<CharacterItem>(item => item.IsEmptySlot()));
        return smith.EquipItems.Count;
    }

    [TestCase(10, 100, ExpectedResult = "RepairSuccess 100, 0 gold")]
    [TestCase(30, 100, ExpectedResult = "RepairSuccess 100, 50 gold")]
    [TestCase(80, 100, ExpectedResult = "RepairSuccess 100, 80 gold")]
    [TestCase(99, 100, ExpectedResult = "RepairSuccess 100, 100 gold")]
    [TestCase(30, 49, ExpectedResult = "NotEnoughGold 30, 49 gold")]
    public string Repairing(float durability, int gold)
    {
        smith.Gold = gold;
        var worn = CharacterItem.Create(blade);
        worn.durability = durability;
        smith.EquipWeapons = new EquipWeapons { leftHand = worn };
        ItemServices.RepairItem(smith, new ItemPlace(InventoryType.EquipWeaponLeft), out var gameMessageType);
        return $"{gameMessageType} {worn.durability}, {smith.Gold} gold";
    }

    [TestCase(-1, ExpectedResult = "None bead bead -, 0 left", Description = "the first empty one")]
    [TestCase(2, ExpectedResult = "None bead - bead, 0 left")]
    [TestCase(0, ExpectedResult = "SocketNotEmpty bead - -, 1 left")]
    [TestCase(3, ExpectedResult = "SocketNotEmpty bead - -, 1 left")]
    public string Socketing(int socketIndex)
    {
        // The bead's slot is removed when it is used up, which shifts the blade's index.
        var socketed = CharacterItem.Create(blade);
        socketed.Sockets.Add(bead.DataId);
        smith.NonEquipItems = [CharacterItem.Create(bead), socketed];
        ItemServices.EnhanceSocketItem(smith, Bag(1), bead.DataId, socketIndex, out var gameMessageType);
        Assert.That(smith.NonEquipItems.Count(item => item == socketed), Is.EqualTo(1));
        string sockets = string.Join(' ', socketed.Sockets.Select(socket => socket == 0 ? "-" : "bead"));
        return $"{gameMessageType} {sockets}, {smith.CountNonEquipItems(bead.DataId)} left";
    }

    [Test]
    public void SocketingRefusesWhatIsNoEnhancerOrNotThere()
    {
        smith.NonEquipItems = [CharacterItem.Create(blade), CharacterItem.Create(iron)];
        ItemServices.EnhanceSocketItem(smith, Bag(0), iron.DataId, -1, out var noEnhancer);
        ItemServices.EnhanceSocketItem(smith, Bag(0), bead.DataId, -1, out var notThere);
        ItemServices.EnhanceSocketItem(smith, Bag(1), bead.DataId, -1, out var noEquipment);
        ItemServices.EnhanceSocketItem(smith, Bag(7), bead.DataId, -1, out var nothing);
        Assert.That(new[] { noEnhancer, notThere, noEquipment, nothing }, Is.EqualTo(new[]
        {
            GameMessage.Type.CannotEnhanceSocket, GameMessage.Type.NotEnoughSocketEnchaner,
            GameMessage.Type.CannotEnhanceSocket, GameMessage.Type.CannotEnhanceSocket,
        }));
    }

    [TestCase(0, 10, true, ExpectedResult = "None 1, 90 gold")]
    [TestCase(0, 10, false, ExpectedResult = "None 0, 90 gold")]
    [TestCase(1, 10, true, ExpectedResult = "NoEnhancer 0, 100 gold")]
    [TestCase(2, 10, true, ExpectedResult = "CannotRemoveEnhancer 0, 100 gold")]
    [TestCase(0, 1, true, ExpectedResult = "CannotCarryAnymore 0, 100 gold")]
    public string TakingAnEnhancerOut(int socketIndex, short slotLimit, bool returnEnhancer)
    {
        Game.inventorySystem = InventorySystem.LimitSlots;
        Game.baseSlotLimit = slotLimit;
        Game.enhancerRemoval = new EnhancerRemoval { requireGold = 10 };
        var socketed = CharacterItem.Create(blade);
        socketed.Sockets.AddRange([bead.DataId, 0]);
        smith.NonEquipItems = [socketed];
        ItemServices.RemoveEnhancerFromItem(smith, Bag(0), socketIndex, returnEnhancer, out var gameMessageType);
        return $"{gameMessageType} {smith.CountNonEquipItems(bead.DataId)}, {smith.Gold} gold";
    }

    [Test]
    public void CraftingTakesMaterialsAndGoldForWhatItMakes()
    {
        var craft = new ItemCraft { craftingItem = bead, craftRequirements = [Amount(iron, 2)], requireGold = 30 };
        Assert.That(craft.CanCraft(smith, out var gameMessageType), Is.False);
        Assert.That(gameMessageType, Is.EqualTo(GameMessage.Type.NotEnoughItems));
        smith.NonEquipItems = [CharacterItem.Create(iron, 1, 5)];
        Assert.That(craft.CanCraft(smith));
        craft.CraftItem(smith);
        Assert.That((smith.CountNonEquipItems(bead.DataId), smith.CountNonEquipItems(iron.DataId), smith.Gold),
            Is.EqualTo((1, 3, 70)), "an amount of 0 makes one");
        Assert.That(ItemCraft.Empty.CanCraft(smith, out gameMessageType), Is.False);
        Assert.That(gameMessageType, Is.EqualTo(GameMessage.Type.InvalidItemData));
    }

    [TestCase(2, 3, ExpectedResult = "4 BogIron, 1 AmberBead")]
    [TestCase(2, 1, ExpectedResult = "2 BogIron, 1 AmberBead")]
    [TestCase(2, -1, ExpectedResult = "4 BogIron, 1 AmberBead")]
    [TestCase(2, 0, ExpectedResult = "")]
    [TestCase(20000, -1, ExpectedResult = "32767 BogIron, 7233 BogIron, 1 AmberBead")]
    public string Dismantling(short stack, short amount)
    {
        var item = CharacterItem.Create(blade, 1, stack);
        item.Sockets.AddRange([0, bead.DataId]);
        return string.Join(", ",
            ItemServices.GetDismantleReturnItems(item, amount).Select(entry => $"{entry.amount} {entry.item}"));
    }

    [Test]
    public void OnlyFilteredKindsMayBeDismantled()
    {
        CharacterItem[] items = [CharacterItem.Create(iron), CharacterItem.Empty, CharacterItem.Create(blade)];
        Assert.That(Game.dismantleFilter.Filters(items), Is.EqualTo(new[] { items[2] }));
    }

    private static ItemPlace Bag(int index) => new(InventoryType.NonEquipItems, index);

    private static ItemAmount Amount(BaseItem item, short amount) => new() { item = item, amount = amount };

    private static ItemRepairPrice Band(float rate, int gold) => new() { durabilityRate = rate, requireGold = gold };

    private ItemRefineLevel Step(float successRate) => new()
    {
        successRate = successRate,
        requireGold = 10,
        requireItems = [Amount(iron, 2)],
        refineFailDecreaseLevels = 5,
    };
}
