namespace Vantrel.Game.Tests.Character;

/// <summary>
/// A program that saves without pause until it is killed, which <see cref="SaveCrashTests"/> does. Each round writes
/// its number into every part of every file, so that a mixture of two would show.
/// </summary>
internal static class SaveForever
{
    public const string ID = "abc";

    /// <param name="args">The folder for the files.</param>
    private static void Main(string[] args)
    {
        using var world = new World { Folder = args[0] };
        using var entry = world.Enter();
        new SceneObject("Game").Add<GameInstance>();
        for (int round = Check() + 1; ; round++)
        {
            List<CharacterItem> things =
                [.. Enumerable.Range(0, round % 100).Select(_ => new CharacterItem { exp = round })];
            new PlayerCharacterData { Id = ID, Gold = round, NonEquipItems = things }.SavePersistentCharacterData();
            var storages = things.Select(item => new StorageCharacterItem { characterItem = item });
            new StorageSaveData { storageItems = [.. storages] }.SavePersistentData(ID);
            var buildings = things.Select(item => new BuildingSaveData { CurrentHp = round });
            new WorldSaveData { buildings = [.. buildings] }.SavePersistentData(ID, "Town");
            world.Files.Settle();
            Console.WriteLine(round);
        }
    }

    /// <summary>Reads all files and throws unless each is of one round.</summary>
    /// <returns>The last round, 0 for none.</returns>
    public static int Check()
    {
        var player = new PlayerCharacterData().LoadPersistentCharacterDataById(ID);
        var storages = new StorageSaveData();
        storages.LoadPersistentData(ID);
        var world = new WorldSaveData();
        world.LoadPersistentData(ID, "Town");
        CheckRound(player.NonEquipItems.Select(item => item.exp), player.Gold);
        CheckRound(storages.storageItems.Select(stored => stored.characterItem.exp), player.Gold);
        CheckRound(world.buildings.Select(building => building.CurrentHp), player.Gold);
        return player.Gold;
    }

    private static void CheckRound(IEnumerable<int> numbers, int last)
    {
        int[] found = [.. numbers];
        int round = found.Length == last % 100 ? last : last - 1;
        if (found.Length != round % 100 || found.Any(number => number != round))
            throw new InvalidDataException(
                $"Round {last} left {found.Length} entries of {string.Join(", ", found.Distinct())}.");
    }
}
