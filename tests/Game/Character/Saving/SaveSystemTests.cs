using System.Text;

namespace Vantrel.Game.Tests.Character;

public class SaveSystemTests : RecordTest
{
    private readonly Dictionary<string, BuildingEntity> buildings = [];
    private readonly Dictionary<StorageId, List<CharacterItem>> storages = [];
    private PlayerCharacterData host = null!;
    private Manager manager = null!;

    [SetUp]
    public void StartServer()
    {
        buildings.Clear();
        storages.Clear();
        host = new PlayerCharacterData { Id = "abc", LastUpdate = 5 };
        manager = new SceneObject("Manager").Add<Manager>();
        manager.IsEnabled = false;
        manager.SetMapInfo(new MapInfo { Name = "Town" });
        Game.SaveSystem.OnServerStart();
    }

    [Test]
    public void AWorldComesBackAsItWas()
    {
        Load("""<template name="Wall"><BuildingEntity/></template>""");
        Enter();
        var wall = World.Instantiate(World.Asset<BuildingEntity>("Wall"), new Vector3(1, 2, 3), MathEx.Euler(0, 90, 0));
        (wall.Id, wall.CurrentHp, wall.RemainsLifeTime) = ("w1", 30, 4.5f);
        var ruin = World.Instantiate(World.Asset<BuildingEntity>("Wall"));
        (buildings["w1"], buildings["w2"]) = (wall, ruin);
        storages[new StorageId(StorageType.Guild, "7")] = [Make(1), new(), Make(2)];
        storages[new StorageId(StorageType.Guild, "8")] = [new(), CharacterItem.CreateEmptySlot()];
        Save();
        Assert.That(World.Files.List("*"), Is.EqualTo(new[] { "abc.sav", "abc_storage.sav", "abc_world_Town.sav" }));

        Enter();
        var saved = manager.Created.Single();
        Assert.That((saved.Id, saved.CurrentHp, saved.RemainsLifeTime, saved.Position),
            Is.EqualTo(("w1", 30, 4.5f, new Vector3(1, 2, 3))), "the destroyed one is gone");
        Assert.That(MathEx.ToEuler(saved.Rotation).Y, Is.EqualTo(90).Within(1e-3));
        Assert.That(storages.Single().Key, Is.EqualTo(new StorageId(StorageType.Guild, "7")));
        Assert.That(storages.Single().Value.Select(item => item.dataId), Is.EqualTo(new[] { 1, 0, 2 }));

        buildings.Clear();
        manager.SetMapInfo(new MapInfo { Name = "Cave" });
        Save();
        Assert.That(World.Files.List("*_world_*"), Has.Count.EqualTo(2), "each map has its own");
    }

    /// <summary>The host may start once without an extension, or with other content.</summary>
    [Test]
    public void AStructureThatTheContentHasLostStaysInTheFile()
    {
        var saved = new WorldSaveData();
        saved.buildings.Add(new BuildingSaveData { Id = "w1", EntityId = 5 });
        saved.SavePersistentData("abc", "Town");
        // As in old files.
        string file = Encoding.Latin1.GetString(World.Files.Read("abc_world_Town.sav"));
        World.Files.ReplaceFile(
            "abc_world_Town.sav", Encoding.Latin1.GetBytes(file.Replace("\bentityId", "\u0006dataId")));
        Enter();
        Save();
        saved.LoadPersistentData("abc", "Town");
        Assert.That(saved.buildings.Select(static wall => (wall.Id, wall.EntityId)), Is.EqualTo(new[] { ("w1", 5) }));
    }

    [Test]
    public void EmptyStoragesOfOlderSavesAreForgotten()
    {
        var slots = Enumerable.Range(0, 6000).Select(i => new StorageCharacterItem
        {
            storageType = StorageType.Guild,
            storageOwnerId = $"{i / 60}",
            characterItem = i == 75 ? Make(1) : CharacterItem.CreateEmptySlot(),
        });
        new StorageSaveData { storageItems = [.. slots] }.SavePersistentData("abc");
        Enter();
        Assert.That(storages.Keys, Is.EqualTo(new[] { new StorageId(StorageType.Guild, "1") }));
        Assert.That(storages.Values.Single().FindIndex(static item => item.dataId == 1), Is.EqualTo(15));
        Save();
        Assert.That(World.Files.Read("abc_storage.sav"), Has.Length.LessThan(10_000));
    }

    [Test]
    public void NothingIsSavedBeforeItIsLoaded()
    {
        storages[StorageId.Empty] = [Make(1)];
        Save();
        Assert.That(World.Files.List("*"), Is.EqualTo(new[] { "abc.sav" }));
        var entering = Game.SaveSystem.PreSpawnEntities(host, buildings, storages);
        Save();
        World.Frame(0.1);
        Save();
        Assert.That((entering.IsCompleted, World.Files.List("*").Count), Is.EqualTo((false, 1)));
        World.Frame(0.1);
        Save();
        Assert.That((entering.IsCompleted, World.Files.List("*").Count), Is.EqualTo((true, 3)));
    }

    [Test]
    public void AnUnreadableWorldIsKept()
    {
        World.Files.ReplaceFile("abc_world_Town.sav", [1, 2, 3]);
        Assert.That(
            () => Game.SaveSystem.PreSpawnEntities(host, buildings, storages),
            Throws.TypeOf<InvalidDataException>().With.Message.Contains("abc_world_Town.sav"));
        Save();
        Assert.That(World.Files.Read("abc_world_Town.sav"), Is.EqualTo(new byte[] { 1, 2, 3 }));
    }

    [Test]
    public void TheListHoldsEveryReadableCharacter()
    {
        Enter();
        Save();
        Game.SaveSystem.SaveCharacter(new PlayerCharacterData { Id = "xyz", Gold = 7 });
        World.Files.ReplaceFile("broken.sav", [1, 2, 3]);
        World.Files.ReplaceFile(".sav", []);
        var listed = Game.SaveSystem.LoadCharacters();
        Assert.That(listed.Select(player => (player.Id, player.Gold)), Is.EqualTo(new[] { ("abc", 0), ("xyz", 7) }));
        Assert.That(Game.SaveSystem.UnreadableFiles, Is.EqualTo(new[] { "broken.sav" }));
        Assert.That(listed[0].LastUpdate, Is.GreaterThan(host.LastUpdate).And.Not.EqualTo(5));
        Assert.That(host.LastUpdate, Is.EqualTo(5));
        PlayerCharacterDataExtension.DeletePersistentCharacterData("abc");
        Assert.That(World.Files.List("abc*"), Is.EqualTo(new[] { "abc_storage.sav", "abc_world_Town.sav" }));
    }

    /// <summary>A backup, or the copy that a cloud folder makes of a conflict.</summary>
    [Test]
    public void ACopyIsNeitherListedNorDeleted()
    {
        host.SavePersistentCharacterData();
        foreach (string copy in (string[])["a backup.sav", "abc (1).sav"])
            World.Files.ReplaceFile(copy, World.Files.Read("abc.sav"));
        host.Gold = 5000;
        host.SavePersistentCharacterData();
        Assert.That(Game.SaveSystem.LoadCharacters().Select(static player => player.Gold), Is.EqualTo(new[] { 5000 }));
        host.DeletePersistentCharacterData();
        Assert.That(Game.SaveSystem.LoadCharacters(), Is.Empty);
        Assert.That(World.Files.List("*"), Is.EqualTo(new[] { "a backup.sav", "abc (1).sav" }));
    }

    [Test]
    public void WhatHasNotChangedIsNotWrittenAgain()
    {
        host.SavePersistentCharacterData();
        byte[] file = World.Files.Read("abc.sav");
        file[^1] = 0;
        World.Files.ReplaceFile("abc.sav", file);
        host.SavePersistentCharacterData();
        Assert.That(World.Files.Read("abc.sav"), Is.EqualTo(file));
        host.Gold = 1;
        host.SavePersistentCharacterData();
        Assert.That(World.Files.Read("abc.sav"), Is.Not.EqualTo(file));
    }

    [Test]
    public void AnInvalidRecordDoesNotOverwriteTheSave()
    {
        host.SavePersistentCharacterData();
        byte[] file = World.Files.Read("abc.sav");
        host.CurrentRotation = new Vector3(0, float.NaN, 0);
        Assert.Throws<InvalidDataException>(() => host.SavePersistentCharacterData());
        Assert.That(World.Files.Read("abc.sav"), Is.EqualTo(file));
        (host.CurrentRotation, host.Gold) = (Vector3.Zero, 7);
        host.SavePersistentCharacterData();
        Assert.That(Game.SaveSystem.LoadCharacters().Single().Gold, Is.EqualTo(7));
    }

    [Test]
    public void SavePathsAreLogged()
    {
        var lines = new List<LogLine>();
        NetLog.Written += lines.Add;
        Game.SaveSystem.SaveCharacter(host);
        Game.SaveSystem.LoadCharacters();
        NetLog.Written -= lines.Add;
        string path = Path.Combine(World.Folder!, "abc.sav");
        Assert.That(lines.Where(line => line.IsDetail).Select(line => line.Text), Is.EqualTo(new[]
        {
            $"Character Saving to: {path}", $"Character Saved to: {path}",
            $"Characters loading from: {World.Folder}", $"Characters loaded from: {World.Folder}",
        }));
    }

    [Test]
    public void AFailedBackgroundWriteThrowsOnTheNextSave()
    {
        string inTheWay = Path.Combine(World.Folder!, "abc.sav");
        Directory.CreateDirectory(inTheWay);
        host.SavePersistentCharacterData();
        World.Files.Settle();
        Directory.Delete(inTheWay);
        Assert.Throws<IOException>(() => host.SavePersistentCharacterData());
        host.SavePersistentCharacterData();
        Assert.That(World.Files.Exists("abc.sav"), Is.True, "it tried again");
    }

    [Test]
    public void AFailedWriteIsRepeatedOverAnOlderFile()
    {
        string file = Path.Combine(World.Folder!, "abc.sav");
        host.SavePersistentCharacterData();
        World.Files.Settle();
        byte[] old = File.ReadAllBytes(file);
        File.Delete(file);
        Directory.CreateDirectory(file);
        host.Gold = 7;
        host.SavePersistentCharacterData();
        World.Files.Settle();
        Directory.Delete(file);
        File.WriteAllBytes(file, old);
        Assert.Throws<IOException>(() => host.SavePersistentCharacterData());
        host.SavePersistentCharacterData();
        World.Files.Settle();
        Assert.That(File.ReadAllBytes(file).SequenceEqual(old), Is.False);
    }

    [TestCase("")]
    [TestCase("../abc")]
    [TestCase("a b")]
    public void InvalidIdsTouchNoFiles(string id)
    {
        new PlayerCharacterData { Id = id }.SavePersistentCharacterData();
        Assert.That(World.Files.List("*"), Is.Empty);
        World.Files.ReplaceFile("a b.sav", [1]);
        new PlayerCharacterData().LoadPersistentCharacterDataById(id);
        PlayerCharacterDataExtension.DeletePersistentCharacterData(id);
        Assert.That(World.Files.List("*"), Has.Count.EqualTo(1));
    }

    [TestCase("open", "open", ExpectedResult = true)]
    [TestCase("open", "Open", ExpectedResult = false)]
    [TestCase("open", "", ExpectedResult = false)]
    [TestCase("", "", ExpectedResult = true)]
    [TestCase("", "open", ExpectedResult = false)]
    public bool ALockHashMatchesOnlyItsPassword(string password, string tried)
    {
        string hash = LockPasswords.Hash(password);
        Assert.That(
            hash, password == "" ? Is.Empty : Does.Not.Contain(password).And.Not.EqualTo(LockPasswords.Hash(password)));
        return LockPasswords.Matches(tried, hash);
    }

    private static CharacterItem Make(int dataId) => new() { dataId = dataId, amount = 1 };

    private void Enter()
    {
        manager.Created.Clear();
        var entering = Game.SaveSystem.PreSpawnEntities(host, buildings, storages);
        World.Frame(0.1);
        World.Frame(0.1);
        Assert.That(entering.IsCompletedSuccessfully, Is.True);
    }

    private void Save()
    {
        Game.SaveSystem.SaveWorld(host, buildings);
        Game.SaveSystem.SaveStorage(host, storages);
        Game.SaveSystem.SaveCharacter(host);
    }

    private sealed class Manager : BareManager
    {
        public List<BuildingSaveData> Created { get; } = [];

        public override BuildingEntity? CreateBuildingEntity(BuildingSaveData saveData, bool initialize)
        {
            Created.Add(saveData);
            return null;
        }
    }
}
