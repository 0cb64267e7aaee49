namespace Vantrel.Game.Tests.Network;

/// <summary>A host's items move between three files: its bag, its storages, and the buildings made of them.</summary>
public class FailedWriteTests
{
    private const string CONTENT = """
        <JunkItem name="Wax"/>
        <template name="Wall"><BuildingEntity buildingTypes="Ground"/></template>
        <BuildingItem name="WallKit" buildingEntity="Wall"/>
        """;

    private static readonly StorageId Chest = new(StorageType.Player, "id-Ann");

    private static readonly Dictionary<string, string> Files = new()
    {
        ["bag"] = "id-Ann.sav",
        ["storages"] = "id-Ann_storage.sav",
        ["buildings"] = "id-Ann_world_Moor.sav",
    };

    /// <param name="isLate">The write fails in the background, after the save has returned.</param>
    [Test]
    public void AFileLosesAnItemOnlyWhenAnotherHasIt(
        [Values("put", "take", "build")] string move, [Values("bag", "storages", "buildings")] string broken,
        [Values] bool isLate, [Values] bool isMapChanged)
    {
        using var hamlet = new Hamlet(more: CONTENT, prepare: peer =>
        {
            GameInstance.AddItems([peer.World.Asset<BaseItem>("Wax"), peer.World.Asset<BaseItem>("WallKit")]);
            GameInstance.AddBuildingEntities([peer.World.Asset<BuildingEntity>("Wall")]);
            peer.Manager.SelectedCharacter!.NonEquipItems = [Make("Flax"), Make("WallKit")];
        });
        var (game, host, ann) = (hamlet.Game, hamlet.Host, hamlet.Find("Ann"));
        hamlet.AddPlot();
        host.Do(() => host.Manager.IncreaseStorageItems(Chest, Make("Wax")));
        game.Run(3);
        Assert.That(ReadAll(), Is.EqualTo("Flax WallKit | Wax | -"));

        string file = Path.Combine(host.World.Folder!, Files[broken]);
        string inTheWay = isLate ? file : $"{file}.unfinished";
        File.Move(file, $"{file}.old");
        Directory.CreateDirectory(inTheWay);
        game.ExpectsErrors = true;
        host.Do(() =>
        {
            if (move == "put")
                host.Manager.MoveItemToStorage(ann, Chest, 0, 1, -1);
            else if (move == "take")
                Take();
            else
                ann.CallServerConstructBuilding(1, Vector3.Zero, Quaternion.Identity, 0);
        });
        if (isMapChanged)
        {
            game.Run(0.1);
            host.Do(() => host.Manager.WarpCharacter(ann, "Fen", Vector3.Zero, false, Vector3.Zero));
        }
        game.Run(5);
        host.Do(host.World.Files.Settle);
        Directory.Delete(inTheWay);
        File.Move($"{file}.old", file, overwrite: true);
        string left = ReadAll();
        Assert.That(left, Does.Contain("Flax").And.Contain("Wax").And.Contain("Wall"));

        game.Run(7);
        Assert.That(game.TakeErrors(), Is.Not.Empty, "the player was told");
        Assert.That(ReadAll(), Is.EqualTo(move switch
        {
            "put" => "WallKit | Wax Flax | -",
            "take" => "Flax WallKit Wax | - | -",
            _ => "Flax | Wax | Wall",
        }), left);

        // The last user of an emptied storage closes it.
        void Take()
        {
            ann.OpenStorage(Chest.storageType, null);
            host.Manager.MoveItemFromStorage(ann, Chest, 0, 1, -1);
            host.Manager.CloseStorage(ann);
        }

        string ReadAll() => host.Do(() =>
        {
            var (stored, built) = (new StorageSaveData(), new WorldSaveData());
            stored.LoadPersistentData("id-Ann");
            built.LoadPersistentData("id-Ann", "Moor");
            var carried = GameInstance.Singleton.SaveSystem.LoadCharacters().Single().NonEquipItems;
            string storedItems = Write(stored.storageItems.Select(static entry => entry.characterItem));
            return $"{Write(carried)} | {storedItems} | {(built.buildings.Count > 0 ? "Wall" : "-")}";
        });
    }

    [Test]
    public void ThePlayerIsToldThatTheLastSaveHasFailed()
    {
        using var hamlet = new Hamlet();
        var (game, host) = (hamlet.Game, hamlet.Host);
        game.Run(3);
        game.ExpectsErrors = true;
        host.Do(() =>
        {
            host.World.Files.Delete(Files["bag"]);
            Directory.CreateDirectory(Path.Combine(host.World.Folder!, Files["bag"]));
            host.Manager.StopHost();
        });
        game.Run(0.1);
        Assert.That(game.TakeErrors(), Has.One.Contains("Nothing is saved any more"));
    }

    private static CharacterItem Make(string name) => CharacterItem.Create(BaseGameData.MakeDataId(name));

    private static string Write(IEnumerable<CharacterItem> items) =>
        string.Join(' ', items.Select(static item => item.GetItem()!.Id).DefaultIfEmpty("-"));
}
