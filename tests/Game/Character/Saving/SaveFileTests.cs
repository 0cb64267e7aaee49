using System.Runtime.CompilerServices;
using System.Text;

namespace Vantrel.Game.Tests.Character;

/// <summary>
/// The samples in Saves pin the file format: a change that reads or writes them differently breaks players' saves.
/// Add new samples; never change these.
/// </summary>
public class SaveFileTests : RecordTest
{
    private static readonly TestCaseData[] Files =
    [
        new(Samples.Player(), "character.sav"),
        new(new WorldSaveData { buildings = [MakeChest()] }, "world.sav"),
        new(new StorageSaveData
        {
            storageItems =
                [new() { storageType = StorageType.Guild, storageOwnerId = "7", characterItem = Samples.Item(5) }],
        }, "storage.sav"),
    ];

    [TestCaseSource(nameof(Files))]
    public void FilesStayTheSame<T>(T record, string sample) where T : new()
    {
        byte[] file = File.ReadAllBytes(SamplePath(sample));
        Assert.That(new SaveWriter().Write(record).ToArray(), Is.EqualTo(file));
        Assert.That(new SaveWriter().Write(SaveReader.Read<T>(file)).ToArray(), Is.EqualTo(file));
        for (int length = 0; length < file.Length; length += 7)
            Assert.That(() => SaveReader.Read<T>(file[..length]), Throws.TypeOf<InvalidDataException>());
    }

    [Test]
    public void WritingAssignsNothingToTheRecords()
    {
        var player = Samples.Player();
        var world = new WorldSaveData { buildings = [MakeChest()] };
        var (buildings, items) = (world.buildings, player.NonEquipItems.GetEnumerator());
        new SaveWriter().Write(player);
        new SaveWriter().Write(world);
        Assert.That(() => items.MoveNext(), Throws.Nothing, "the list was not refilled");
        Assert.That(world.buildings, Is.SameAs(buildings));
    }

    [Test]
    public void AnExtensionSavesMembersOfItsOwn()
    {
        SaveForms.All.Add<Settler>("Settler", (record, target, members) =>
            record.Exchange(record.Player, target.Player, members));
        var saved = new Settler { Player = { Id = "ann" }, Plot = new(-1, 2), Cellar = new(3, -4, int.MaxValue) };
        var read = SaveReader.Read<Settler>(new SaveWriter().Write(saved).ToArray());
        Assert.That((read.Plot, read.Cellar), Is.EqualTo((saved.Plot, saved.Cellar)));
    }

    [Test]
    public void MembersMissingFromOlderFilesGetDefaults()
    {
        var writer = new OldWriter(
            "factionId", "userGold", "userCash", "equipWeaponSet", "currentRotation", "mountDataId", "id",
            "equipSlotIndex", "ammo", "sockets", "completedTasks", "relateId");
        var player = SaveReader.Read<PlayerCharacterData>(writer.Write(Samples.Player()).ToArray());
        Assert.Multiple(() =>
        {
            Assert.That((player.FactionId, player.MountDataId, player.CurrentRotation), Is.EqualTo((0, 0, Vector3.Zero)));
            Assert.That((player.UserGold, player.UserCash), Is.EqualTo((0, 0)));
            Assert.That((player.EquipWeaponSet, player.SelectableWeaponSets.Count), Is.EqualTo((0, 1)));
            Assert.That(player.EquipWeapons.leftHand.dataId, Is.EqualTo(5));
            Assert.That(player.NonEquipItems[1].id, Has.Length.EqualTo(12), "a new one");
            Assert.That((player.NonEquipItems[1].ammo, player.NonEquipItems[1].Sockets.Count), Is.EqualTo((0, 0)));
            Assert.That(player.Quests[0].CompletedTasks, Is.Empty);
        });
        var building = SaveReader.Read<WorldSaveData>(
            new OldWriter("entityId", "remainsLifeTime", "isLocked", "lockPassword", "extraData")
                .Write(new WorldSaveData { buildings = [MakeChest()] }).ToArray()).buildings[0];
        Assert.That(
            (building.EntityId, building.RemainsLifeTime, building.IsLocked, building.LockPassword, building.CurrentHp),
            Is.EqualTo((0, 0, false, "", 40)));
    }

    [Test]
    public void BankGoldIsReadWithoutCash()
    {
        var player = SaveReader.Read<PlayerCharacterData>(new OldWriter("userCash").Write(Samples.Player()).ToArray());
        Assert.That((player.UserGold, player.UserCash), Is.EqualTo((Samples.Player().UserGold, 0)));
    }

    [TestCase("statPoint", "statPaint", Description = "a missing member")]
    [TestCase("attributes_[1]", "attributes_[2]", Description = "a gap in a list")]
    [TestCase("Vantrel.CharacterQuest", "Vantrel.CharacterSkill", Description = "another kind of record")]
    [TestCase("Vantrel.CharacterQuest", "Vantrex.CharacterQuest", Description = "a foreign namespace")]
    public void OneFaultFailsTheFile(string text, string other)
    {
        string file = Encoding.Latin1.GetString(File.ReadAllBytes(SamplePath("character.sav")));
        string changed = file.Replace(text, other);
        Assert.That(changed, Is.Not.EqualTo(file));
        Assert.That(
            () => SaveReader.Read<PlayerCharacterData>(Encoding.Latin1.GetBytes(changed)),
            Throws.TypeOf<InvalidDataException>());
    }

    /// <summary>As .NET's own serialiser wrote them: the list as an object of its own, with spare capacity.</summary>
    [Test]
    public void ListsSerialisedAsObjectsAreRead()
    {
        string[] members =
            ["storageType", "dataId", "level", "amount", "durability", "exp", "lockRemainsDuration", "ammo", "storageId"];
        byte[] file =
        [
            0, .. Int(1), .. Int(-1), .. Int(1), .. Int(0),
            12, .. Int(2), .. Text("Vantrel"),
            5, .. Int(1), .. Text("StorageSaveData"), .. Int(1), .. Text("storageItems"), 2, .. Int(2),
            9, .. Int(3),
            4, .. Int(3), .. Text("System.Collections.Generic.List`1[[StorageCharacterItem, Vantrel]]"),
            .. Int(3), .. Text("_items"), .. Text("_size"), .. Text("_version"),
            4, 0, 0, .. Text("StorageCharacterItem[]"), .. Int(2), 8, 8,
            9, .. Int(4), .. Int(1), .. Int(1),
            7, .. Int(4), 0, .. Int(1), .. Int(4), 4, .. Text("StorageCharacterItem"), .. Int(2),
            9, .. Int(5), 13, 3,
            5, .. Int(5), .. Text("StorageCharacterItem"), .. Int(9), .. members.SelectMany(Text),
            0, 0, 0, 0, 0, 0, 0, 0, 1, 2, 8, 7, 7, 11, 8, 11, 7, .. Int(2),
            3, .. Int(8), 1, 0, 6, 0, .. Int(0), .. Int(0), .. Int(0), 0, 0,
            6, .. Int(6), .. Text("b1"),
            11,
        ];
        var stored = SaveReader.Read<StorageSaveData>(file).storageItems.Single();
        Assert.That((stored.storageType, stored.storageOwnerId, stored.characterItem.dataId, stored.characterItem.amount),
            Is.EqualTo((StorageType.Building, "b1", 8, 6)));

        static byte[] Int(int value) => BitConverter.GetBytes(value);

        static byte[] Text(string text) => [(byte)text.Length, .. Encoding.ASCII.GetBytes(text)];
    }

    private static string SamplePath(string name, [CallerFilePath] string source = "") =>
        Path.Combine(Path.GetDirectoryName(source)!, "Saves", name);

    private static BuildingSaveData MakeChest() => new()
    {
        Id = "lkjihgfedcba",
        ParentId = "abcdefghijkl",
        EntityId = 6,
        CurrentHp = 40,
        RemainsLifeTime = 1.5f,
        IsLocked = true,
        LockPassword = "c2FsdA==",
        Position = new Vector3(1, 2, 3),
        Rotation = new Quaternion(0, 1, 0, 0),
        CreatorId = "abc",
        CreatorName = "Nell",
        ExtraData = "1",
    };

    /// <summary>Writes as the game did before it knew some members.</summary>
    private sealed class OldWriter(params string[] unknown) : SaveWriter
    {
        public override bool Has(string name) => !unknown.Contains(name);
    }

    /// <summary>
    /// A player's forms with two more members. It is the file's root too, so that the game's own form stays.
    /// </summary>
    private sealed class Settler : CharacterSaveForms
    {
        public PlayerCharacterData Player { get; } = new();

        public Vector2Int Plot { get; set; }

        public Vector3Int Cellar { get; set; }

        [DevExtMethods("GetObjectData")]
        public void Write(PlayerCharacterData player, SaveMembers members)
        {
            members.Value($"plot of {player.Id}", Plot);
            members.Value("cellar", Cellar);
        }

        [DevExtMethods("SetObjectData")]
        public void Read(PlayerCharacterData player, SaveMembers members) =>
            (Plot, Cellar) = (members.Value($"plot of {player.Id}", Plot), members.Value("cellar", Cellar));
    }
}
