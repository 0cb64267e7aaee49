using System.Globalization;
using Vantrel.Game.Tests.Entities;

namespace Vantrel.Game.Tests.Network;

public class StorageTests : GameTest
{
    private LanRpgNetworkManager manager = null!;

    [SetUp]
    public void MakeManager()
    {
        World.ReadContent(
            "<content><JunkItem name=\"Flax\" maxStack=\"20\"/><JunkItem name=\"Log\" maxStack=\"20\"/></content>");
        GameInstance.AddItems(World.Assets<BaseItem>());
        manager = new SceneObject("Network").Add<LanRpgNetworkManager>();
    }

    /// <summary>Indexes and amounts are whatever a client has sent. −1 as a target is any free slot.</summary>
    [TestCase("Flax 10", "Flax 3", "put 0 5 -1", "Flax 5", "Flax 8")]
    [TestCase("Flax 10", "Log 7", "put 0 5 0", "Log 7", "Flax 10", Description = "different items swap whole stacks")]
    [TestCase("Flax 3", "", "put 0 5 -1", "Flax 3", "")]
    [TestCase("Flax 10", "", "put 0 -5 -1", "Flax 10", "")]
    [TestCase("Flax 10", "", "put -1 5 -1", "Flax 10", "")]
    [TestCase("Flax 10", "", "put 1 5 -1", "Flax 10", "")]
    [TestCase("", "Flax 10", "take 0 4 -1", "Flax 4", "Flax 6")]
    [TestCase("", "Flax 10", "take 0 10 -1", "Flax 10", "")]
    [TestCase("Log 7", "Flax 50", "take 0 50 0", "Log 7,Flax 20,Flax 20,Flax 10", "",
        Description = "a stack above its maximum is split")]
    [TestCase("Log 7", "Flax 32767", "take 0 32767 0", "Log 7", "Flax 32767", Description = "no room for what it makes")]
    [TestCase("Log 7", "Flax 50", "put 0 7 0", "", "Flax 50,Log 7")]
    [TestCase("", "Flax 10", "take 0 -4 -1", "", "Flax 10")]
    [TestCase("", "Flax 10", "take 7 4 -1", "", "Flax 10")]
    [TestCase("", "Flax 15,Flax 15", "join 0 1", "", "Flax 10,Flax 20")]
    [TestCase("", "Flax 8,Flax 8", "join 0 1", "", "Flax 16")]
    [TestCase("", "Flax 20,Flax 5", "join 0 1", "", "Flax 5,Flax 20", Description = "a full stack only moves")]
    [TestCase("", "Flax 8", "join 0 0", "", "Flax 8", Description = "merged with itself it would grow or vanish")]
    public void ThingsMoveBetweenBagAndStorage(
        string bag, string storage, string request, string bagThen, string storageThen)
    {
        var player = new PlayerCharacterData { NonEquipItems = Read(bag) };
        var box = new SceneObject("Box").Add<StorageEntity>();
        var (id, items) = (new StorageId(StorageType.Building, box.Id), manager.GetStorageEntityItems(box));
        items.AddRange(Read(storage));
        string[] words = request.Split(' ');
        short[] numbers = [.. words.Skip(1).Select(word => short.Parse(word, CultureInfo.InvariantCulture))];
        if (words[0] == "put")
            manager.MoveItemToStorage(player, id, numbers[0], numbers[1], numbers[2]);
        else if (words[0] == "take")
            manager.MoveItemFromStorage(player, id, numbers[0], numbers[1], numbers[2]);
        else
            manager.SwapOrMergeStorageItem(player, id, numbers[0], numbers[1]);
        Assert.That((Write(player.NonEquipItems), Write(items)), Is.EqualTo((bagThen, storageThen)));
    }

    [TestCase(100, 0, 100, ExpectedResult = "0, 100")]
    [TestCase(100, 0, 101, ExpectedResult = "100, 0")]
    [TestCase(100, 500, -200, ExpectedResult = "100, 500", Description = "a negative deposit is refused")]
    [TestCase(100, 500, int.MinValue, ExpectedResult = "100, 500")]
    [TestCase(100, int.MaxValue - 30, 100, ExpectedResult = "70, 2147483647", Description = "what doesn't fit stays")]
    public string GoldGoesToTheBank(int gold, int userGold, int amount)
    {
        var player = new SceneObject("Bob").Add<Duellist>();
        (player.Gold, player.UserGold) = (gold, userGold);
        manager.DepositGold(player, amount);
        (int gold, int userGold) paidIn = (player.Gold, player.UserGold);
        // Withdrawing follows the same rules.
        (player.Gold, player.UserGold) = (userGold, gold);
        manager.WithdrawGold(player, amount);
        Assert.That((player.UserGold, player.Gold), Is.EqualTo(paidIn));
        return $"{paidIn.gold}, {paidIn.userGold}";
    }

    private static List<CharacterItem> Read(string text) =>
        [.. text.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(stack => stack.Split(' '))
            .Select(stack => CharacterItem.Create(
                BaseGameData.MakeDataId(stack[0]), 1, short.Parse(stack[1], CultureInfo.InvariantCulture)))];

    private static string Write(IEnumerable<CharacterItem> items) =>
        string.Join(',', items.Where(item => !item.IsEmptySlot()).Select(item => $"{item.GetItem()!.Id} {item.amount}"));
}
