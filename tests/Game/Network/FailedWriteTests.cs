namespace Vantrel.Game.Tests.Network;

/// <summary>A host's items move between three files: its bag, its storages, and the buildings made of them.</summary>
public class FailedWriteTests
{
    private const string CONTENT = """
        <JunkItem name="Wax"/>
        <template name="Wall"><BuildingEntity buildingTypes="Ground"/></template>
        <BuildingItem name="WallKit" buildingEntity="Wall"/>
        <template name="Box"><StorageEntity/><SphereCollider radius="0.2"/></template>
        <template name="Heap"><ItemDropEntity/><SphereCollider/></template>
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

        string ReadAll() => host.Do(FailedWriteTests.ReadAll);
    }

    /// <summary>The program may end after any file. Ann's box, which holds wax, is torn down.</summary>
    /// <returns>What is in the files at last.</returns>
    [TestCase("Ann picks it up", ExpectedResult = "Wax | - | -")]
    [TestCase("Ann picks it up later", ExpectedResult = "Wax | - | -")]
    [TestCase("Ann picks it up, but can't save", ExpectedResult = "- | Wax | Box")]
    [TestCase("Ann has just emptied it", ExpectedResult = "Wax | - | -")]
    [TestCase("Bob picks it up", ExpectedResult = "- | - | -", Description = "into a file of his own")]
    [TestCase("it lies until it is gone", ExpectedResult = "- | - | -")]
    [TestCase("Ann ends the game", ExpectedResult = "- | Wax | Box")]
    [TestCase("Ann goes to another map", ExpectedResult = "- | Wax | Box")]
    public string WhatATornDownStorageHeldIsInAFileUntilItIsGone(string deed)
    {
        var saves = new WatchedSaves();
        using var hamlet = new Hamlet(guests: 1, CONTENT, prepare: peer =>
        {
            GameInstance.AddItems([peer.World.Asset<BaseItem>("Wax")]);
            GameInstance.AddBuildingEntities([peer.World.Asset<BuildingEntity>("Box")]);
            GameInstance.Singleton.itemDropEntityTemplate = peer.World.Asset<ItemDropEntity>("Heap");
            GameInstance.Singleton.itemDropLayer.Set(9);
            if (peer.Manager.SelectedCharacter!.CharacterName == "Ann")
                GameInstance.Singleton.saveSystem = saves;
        });
        var (game, host, ann) = (hamlet.Game, hamlet.Host, hamlet.Find("Ann"));
        var boxId = new StorageId(StorageType.Building, "box");
        host.Do(() =>
        {
            host.Manager.CreateBuildingEntity(new BuildingSaveData
            {
                Id = boxId.storageOwnerId,
                EntityId = BaseGameData.MakeDataId("Box"),
                CurrentHp = 1,
                Position = ann.Transform.Position,
                CreatorId = deed.StartsWith("Bob") ? "id-Bob" : "id-Ann",
            }, initialize: false);
            host.Manager.IncreaseStorageItems(boxId, Make("Wax"));
        });
        game.Run(3);
        Assert.That(saves.States[^1], Is.EqualTo("- | Wax | Box"));
        saves.States.Clear();
        game.ExpectsErrors = deed.EndsWith("can't save");
        if (game.ExpectsErrors)
            Directory.CreateDirectory(Path.Combine(host.World.Folder!, $"{Files["bag"]}.unfinished"));
        host.Do(() =>
        {
            if (deed == "Ann has just emptied it")
                host.Manager.MoveItemFromStorage(ann, boxId, 0, 1, -1);
            host.Manager.DestroyBuildingEntity(boxId.storageOwnerId);
        });
        game.Run(deed.EndsWith("later") ? 5 : 0.1);
        host.Do(() =>
        {
            if (deed.Contains("picks"))
                hamlet.Find(deed[..3]).CallServerPickupNearbyItems();
            else if (deed == "Ann ends the game")
                host.Manager.StopHost();
            else if (deed == "Ann goes to another map")
                host.Manager.WarpCharacter(ann, "Fen", Vector3.Zero, false, Vector3.Zero);
        });
        game.Run(deed.StartsWith("it lies") ? 65 : 5);
        string left = host.Do(ReadAll);
        if (deed is "Ann ends the game" or "Ann goes to another map")
            Assert.That(saves.TornDownStorages, Is.Empty, "or the next game or map gets them too");
        Assert.That(game.TakeErrors(), Has.Count.EqualTo(game.ExpectsErrors ? 1 : 0));
        Assert.That(
            saves.States.Where(static state => !state.StartsWith("Wax") && !state.EndsWith("Wax | Box")),
            left == "- | - | -" ? Is.Not.Empty : Is.Empty);
        return left;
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

    /// <returns>What the host's character carries, what is stored and what is built.</returns>
    private static string ReadAll()
    {
        var (stored, built) = (new StorageSaveData(), new WorldSaveData());
        stored.LoadPersistentData("id-Ann");
        built.LoadPersistentData("id-Ann", "Moor");
        var carried = GameInstance.Singleton.SaveSystem.LoadCharacters().SingleOrDefault()?.NonEquipItems ?? [];
        string storedItems = Write(stored.storageItems.Select(static entry => entry.characterItem));
        string structure = built.buildings.Select(static building =>
        {
            string name = building.EntityId == BaseGameData.MakeDataId("Box") ? "Box" : "Wall";
            return building.CurrentHp > 0 ? name : $"broken {name}";
        }).SingleOrDefault("-");
        return $"{Write(carried)} | {storedItems} | {structure}";
    }

    private static CharacterItem Make(string name) => CharacterItem.Create(BaseGameData.MakeDataId(name));

    private static string Write(IEnumerable<CharacterItem> items) =>
        string.Join(' ', items.Select(static item => item.GetItem()!.Id).DefaultIfEmpty("-"));

    /// <summary>Notes what is in the files after each write.</summary>
    private sealed class WatchedSaves : DefaultGameSaveSystem
    {
        public List<string> States { get; } = [];

        public override void SaveWorld(IPlayerCharacterData host, IDictionary<string, BuildingEntity> buildings)
        {
            base.SaveWorld(host, buildings);
            Note();
        }

        public override void SaveStorage(IPlayerCharacterData host, IDictionary<StorageId, List<CharacterItem>> storages)
        {
            base.SaveStorage(host, storages);
            Note();
        }

        public override void SaveCharacter(IPlayerCharacterData character)
        {
            base.SaveCharacter(character);
            Note();
        }

        private void Note()
        {
            World.Current.Files.Settle();
            States.Add(ReadAll());
        }
    }
}
