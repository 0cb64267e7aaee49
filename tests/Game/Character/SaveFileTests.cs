using System.Runtime.CompilerServices;
using System.Text;

namespace Vantrel.Game.Tests.Character;

/// <summary>
/// The samples in Saves are files as players have them: what can't read them any more, or writes others, costs somebody a
/// character. They may only be joined by new ones.
/// </summary>
public class SaveFileTests : RecordTest
{
    private static readonly TestCaseData[] Samples =
    [
        new(MakePlayer(), "character.sav"),
        new(new WorldSaveData { buildings = [MakeChest()] }, "world.sav"),
        new(new StorageSaveData
        {
            storageItems = [new() { storageType = StorageType.Guild, storageOwnerId = "7", characterItem = MakeItem() }],
        }, "storage.sav"),
    ];

    [TestCaseSource(nameof(Samples))]
    public void FilesStayTheSame<T>(T record, string sample) where T : new()
    {
        byte[] file = File.ReadAllBytes(SamplePath(sample));
        Assert.That(new SaveWriter().Write(record).ToArray(), Is.EqualTo(file));
        Assert.That(new SaveWriter().Write(SaveReader.Read<T>(file)).ToArray(), Is.EqualTo(file));
        for (int length = 0; length < file.Length; length += 7)
            Assert.That(() => SaveReader.Read<T>(file[..length]), Throws.TypeOf<InvalidDataException>());
    }

    [Test]
    public void OlderFilesLackWhatCameLater()
    {
        var writer = new OldWriter(
            "factionId", "userGold", "equipWeaponSet", "currentRotation", "mountDataId", "id", "equipSlotIndex", "ammo",
            "sockets", "completedTasks", "relateId");
        var player = SaveReader.Read<PlayerCharacterData>(writer.Write(MakePlayer()).ToArray());
        Assert.Multiple(() =>
        {
            Assert.That((player.FactionId, player.MountDataId, player.CurrentRotation), Is.EqualTo((0, 0, Vector3.Zero)));
            Assert.That((player.UserGold, player.UserCash), Is.EqualTo((0, 0)));
            Assert.That((player.EquipWeaponSet, player.SelectableWeaponSets.Count), Is.EqualTo((0, 1)));
            Assert.That(player.EquipWeapons.leftHand.dataId, Is.EqualTo(5));
            Assert.That(player.NonEquipItems[0].id, Has.Length.EqualTo(12), "a new one");
            Assert.That((player.NonEquipItems[0].ammo, player.NonEquipItems[0].Sockets.Count), Is.EqualTo((0, 0)));
            Assert.That(player.Quests[0].CompletedTasks, Is.Empty);
        });
        var building = SaveReader.Read<WorldSaveData>(
            new OldWriter("entityId", "remainsLifeTime", "isLocked", "lockPassword", "extraData")
                .Write(new WorldSaveData { buildings = [MakeChest()] }).ToArray()).buildings[0];
        Assert.That((building.EntityId, building.RemainsLifeTime, building.IsLocked, building.LockPassword, building.CurrentHp),
            Is.EqualTo((0, 0, false, "", 40)));
    }

    [TestCase("statPoint", "statPaint", Description = "a missing member")]
    [TestCase("attributes_[1]", "attributes_[2]", Description = "a gap in a list")]
    [TestCase("Vantrel.CharacterQuest", "Vantrel.CharacterSkill", Description = "another kind of record")]
    [TestCase("Vantrel.CharacterQuest", "Vantrex.CharacterQuest", Description = "somebody else's kind")]
    public void OneFaultFailsTheFile(string text, string other)
    {
        string file = Encoding.Latin1.GetString(File.ReadAllBytes(SamplePath("character.sav")));
        string changed = file.Replace(text, other);
        Assert.That(changed, Is.Not.EqualTo(file));
        Assert.That(
            () => SaveReader.Read<PlayerCharacterData>(Encoding.Latin1.GetBytes(changed)), Throws.TypeOf<InvalidDataException>());
    }

    private static string SamplePath(string name, [CallerFilePath] string source = "") =>
        Path.Combine(Path.GetDirectoryName(source)!, "Saves", name);

    private static CharacterItem MakeItem() => new()
    {
        id = "abcdefghijkl",
        dataId = 5,
        level = 2,
        amount = 3,
        durability = 0.5f,
        exp = 9,
        lockRemainsDuration = 1.5f,
        ammo = 7,
        Sockets = { 11, 0 },
    };

    private static EquipWeapons MakeWeapons() => new() { rightHand = MakeItem(), leftHand = MakeItem() };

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

    private static PlayerCharacterData MakePlayer() => new()
    {
        Id = "abc",
        DataId = 1,
        EntityId = 2,
        FactionId = 3,
        CharacterName = "Zoë Quill",
        Level = 4,
        Exp = 5,
        CurrentHp = 6,
        CurrentMp = 7,
        CurrentStamina = 8,
        CurrentFood = 9,
        CurrentWater = 10,
        StatPoint = 11,
        SkillPoint = 12,
        Gold = 13,
        UserGold = 14,
        UserCash = 15,
        CurrentMapName = "Candlewharf",
        CurrentPosition = new Vector3(1, 2, 3),
        CurrentRotation = new Vector3(0, 90, 0),
        RespawnMapName = "Reedmoor",
        RespawnPosition = new Vector3(4, 5, 6),
        MountDataId = 16,
        LastUpdate = 17,
        EquipWeaponSet = 1,
        SelectableWeaponSets = { MakeWeapons(), MakeWeapons() },
        Attributes = { CharacterAttribute.Create(1, 2), CharacterAttribute.Create(3, 4) },
        Skills = { CharacterSkill.Create(1, 2) },
        SkillUsages = { new() { type = SkillUsageType.GuildSkill, dataId = 1, coolDownRemainsDuration = 1.5f } },
        Buffs = { new() { type = BuffType.PotionBuff, dataId = 1, level = 2, buffRemainsDuration = 1.5f } },
        EquipItems = { MakeItem() },
        NonEquipItems = { MakeItem() },
        Summons = { new() { type = SummonType.Pet, dataId = 1, level = 2, exp = 3, currentHp = 4, currentMp = 5 } },
        Hotkeys = { new() { hotkeyId = "q", type = HotkeyType.Skill, relateId = "WaxBolt" } },
        Quests = { new() { dataId = 1, isComplete = true, KilledMonsters = { [2] = 3, [4] = 5 }, CompletedTasks = { 6 } } },
        Currencies = { CharacterCurrency.Create(1, 2) },
    };

    /// <summary>Writes as the game did before it knew some members.</summary>
    private sealed class OldWriter(params string[] unknown) : SaveWriter
    {
        public override bool Has(string name) => !unknown.Contains(name);
    }
}
