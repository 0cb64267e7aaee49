namespace Vantrel.Game.Tests.Character;

public class WireTests : RecordTest
{
    [SetUp]
    public void NumberSomeItems()
    {
        Load("""
            <PotionItem name="Ale"/><WeaponItem name="Bow" maxDurability="9"/><ArmorItem name="Vest"/><PetItem name="Egg"/>
            """);
        (GameInstance.Items[5], GameInstance.Items[6], GameInstance.Items[7], GameInstance.Items[8]) =
            (World.Asset<BaseItem>("Ale"), World.Asset<BaseItem>("Bow"),
                World.Asset<BaseItem>("Vest"), World.Asset<BaseItem>("Egg"));
    }

    private const string MEMBER = """
        01000000 61 00000000 01000000 6E 05000000 0600 07000000 08000000 09000000 0A 01000000 02000000 03000000 04000000
        """;

    private static readonly TestCaseData[] Records =
    [
        new(new CharacterAttribute { dataId = 3, amount = -2 }, "06 03"),
        new(new CharacterSkill { dataId = -1, level = 150 }, "01 F13C"),
        new(new CharacterCurrency { dataId = 3, amount = 100000 }, "06 FA400D03"),
        new(new CharacterSkillUsage { type = SkillUsageType.GuildSkill, dataId = 3, coolDownRemainsDuration = 1.5f },
            "01 06 0000C03F"),
        new(new CharacterBuff { type = BuffType.PotionBuff, dataId = 3, level = 2, buffRemainsDuration = 1.5f },
            "02 06 04 0000C03F"),
        new(new CharacterSummon(), "00"),
        new(Summon(SummonType.Skill), "01 03000000 0000C03F 07 04 0A 0C 02"),
        new(Summon(SummonType.Pet), "02 03000000 07 04 0A 0C 02"),
        new(new CharacterHotkey { hotkeyId = "q", type = HotkeyType.Item, relateId = "é" }, "01000000 71 02 02000000 C3A9"),
        new(
            new CharacterQuest
            {
                dataId = 3, isComplete = true, KilledMonsters = { [4] = 1, [5] = 2 }, CompletedTasks = { 2 },
            },
            "06 01 02 08 02 0A 04 01 04"),
        new(new PassengingVehicle { objectId = 300, seatIndex = 2 }, "F13C 02"),
        new(new ItemDropData { putOnPlaceholder = true, dataId = 3, level = 2, amount = 1 }, "01 06 04 02"),
        new(Samples.Item(5), "01 02000000 6162 0A 04 06 01 0000C03F"),
        new(Samples.Item(6), "01 02000000 6162 0C 04 06 01 0000C03F 0000003F 12 0E 02 16 00") { TestName = "Weapon" },
        new(Samples.Item(7), "01 02000000 6162 0E 04 06 01 0000C03F 0000003F 12 02 16 00") { TestName = "Armour" },
        new(Samples.Item(8), "01 02000000 6162 10 04 06 01 0000C03F 12") { TestName = "Pet" },
        new(Samples.Item(9), "03 02000000 6162 12 04 06 01 0000C03F 0000003F 12 0E 02 16 00 12") { TestName = "Unknown" },
        new(new CharacterItem(), "01 00000000 00 00 00 00 00000000") { TestName = "Empty slot" },
        new(new EquipWeapons { leftHand = Samples.Item(5) },
            "01 00000000 00 00 00 00 00000000 01 02000000 6162 0A 04 06 01 0000C03F"),
        new(
            new StorageCharacterItem
            {
                storageType = StorageType.Guild, storageOwnerId = "7", characterItem = Samples.Item(5),
            },
            "02 01000000 37 01 02000000 6162 0A 04 06 01 0000C03F"),
        new(new DealingCharacterItem { nonEquipIndex = 3, characterItem = Samples.Item(5) },
            "03000000 01 02000000 6162 0A 04 06 01 0000C03F"),
        new(Member("a"), MEMBER),
        new(Group(new PartyData { shareItem = true }), $"07000000 01000000 61 01000000 01000000 61 {MEMBER} 00 01"),
        new(Group(new GuildData { guildName = "G", exp = 2, skillPoint = 3, gold = 4 }), $"""
            07000000 01000000 61 01000000 01000000 61 {MEMBER}
            01000000 47 0100 02000000 0300 00000000 04000000 00000000 01000000 01000000 61 00 00000000
            """),
        new(MemberNews(UpdateSocialMemberMessage.UpdateType.Add, false),
            "00 07000000 01000000 61 01000000 6E 05000000 0600 00"),
        new(MemberNews(UpdateSocialMemberMessage.UpdateType.Update, true),
            "01 07000000 01000000 61 01000000 6E 05000000 0600 01 01000000 02000000 03000000 04000000"),
        new(MemberNews(UpdateSocialMemberMessage.UpdateType.Remove, false), "02 07000000 01000000 61"),
        new(MemberNews(UpdateSocialMemberMessage.UpdateType.Clear, false), "03 07000000"),
        new(PartyNews(UpdatePartyMessage.UpdateType.Create), "00 07000000 00 01 01000000 61"),
        new(PartyNews(UpdatePartyMessage.UpdateType.ChangeLeader), "01 07000000 01000000 61"),
        new(PartyNews(UpdatePartyMessage.UpdateType.Setting), "02 07000000 00 01"),
        new(PartyNews(UpdatePartyMessage.UpdateType.Terminate), "03 07000000"),
        new(GuildNews(UpdateGuildMessage.UpdateType.Create), "00 07000000 01000000 47 01000000 61"),
        new(GuildNews(UpdateGuildMessage.UpdateType.ChangeLeader), "01 07000000 01000000 61"),
        new(GuildNews(UpdateGuildMessage.UpdateType.SetGuildMessage), "02 07000000 01000000 48"),
        new(GuildNews(UpdateGuildMessage.UpdateType.SetGuildRole), "03 07000000 05 01000000 52 01 00 09"),
        new(GuildNews(UpdateGuildMessage.UpdateType.SetGuildMemberRole), "04 07000000 01000000 61 05"),
        new(GuildNews(UpdateGuildMessage.UpdateType.SetSkillLevel), "05 07000000 08000000 0100"),
        new(GuildNews(UpdateGuildMessage.UpdateType.LevelExpSkillPoint), "06 07000000 0100 02000000 0300"),
        new(GuildNews(UpdateGuildMessage.UpdateType.Terminate), "07 07000000"),
        new(GuildNews(UpdateGuildMessage.UpdateType.SetGold), "08 07000000 04000000"),
        new(Samples.Player(), """
            01000000 69 02 04 01000000 75 06 01000000 6E 08 0A 0C 0E 10 12 14 16 18 1A 1C 1E 20 22 12 26
            01000000 6D 0000803F 00000000 00000000 00000000 0000803F 00000000 01000000 72 00000000 00000000 0000803F 28 2A
            02 02 04 06 08
            01 02 02 04 0000C03F
            0100 02 04
            01 01 02 0000C03F
            01 00
            01 01 02000000 6162 0A 04 06 01 0000C03F
            0200 01 01000000 65 00 00 00 00 00000000 01 02000000 6162 0A 04 06 01 0000C03F
            01 01000000 71 01 01000000 6B
            0100 02 01 02 04 06 08 0A 01 0C
            01 02 04
            01 02
            01 02000000 6162 0A 04 06 01 0000C03F 01 02000000 6162 0A 04 06 01 0000C03F
            01 02000000 6162 0A 04 06 01 0000C03F 01 02000000 6162 0A 04 06 01 0000C03F
            """),
    ];

    [TestCaseSource(nameof(Records))]
    public void EveryRecordHasItsWireFormat<T>(T record, string bytes) where T : NetSerializable, new()
    {
        byte[] expected = Convert.FromHexString(string.Concat(bytes.Split((char[]?)null)));
        Assert.That(Convert.ToHexString(Write(record)), Is.EqualTo(Convert.ToHexString(expected)));
        var reader = new ByteReader(expected);
        Assert.That(Write(reader.Value<T>()), Is.EqualTo(expected));
        Assert.That(reader.Remaining, Is.Zero);
        for (int length = 0; length < expected.Length; length++)
            Assert.That(() => new ByteReader(expected[..length]).Value<T>(), Throws.TypeOf<MalformedPacketException>());
    }

    [TestCase(5, "00 0A 04 06 01")]
    [TestCase(6, "00 0C 04 06 01 0E 02 16 00")]
    [TestCase(7, "00 0E 04 06 01 02 16 00")]
    [TestCase(9, "02 12 04 06 01 0E 02 16 00")]
    public void NonOwnersGetOnlyTheVisibleItemFields(int dataId, string bytes)
    {
        var writer = new ByteWriter();
        Samples.Item(dataId).Serialize(writer, false);
        Assert.That(Convert.ToHexString(writer.Written), Is.EqualTo(bytes.Replace(" ", "")));
        var read = new ByteReader(writer.Written.ToArray()).Value<CharacterItem>();
        Assert.That((read.id, read.level, read.IsBroken(), read.lockRemainsDuration), Is.EqualTo(("", 2, false, 0)));
    }

    [Test]
    public void CountdownsSendTheirTimeOnly()
    {
        var writer = new ByteWriter();
        var (server, client) = (new Countdowns { Summon(SummonType.Skill) }, new Countdowns { Summon(SummonType.Skill) });
        server[0].summonRemainsDuration = 0.5f;
        server[0].level = 9;
        server.Write(writer);
        Assert.That(Convert.ToHexString(writer.Written), Is.EqualTo("0000003F07"));
        Assert.That(client.Read(new ByteReader(writer.Written.ToArray())), Is.SameAs(client[0]));
        Assert.That((client[0].summonRemainsDuration, client[0].level), Is.EqualTo((0.5f, 2)));
    }

    [Test]
    public void AHandIsNeverReadIntoTheSharedEmptyRecord()
    {
        var weapons = new EquipWeapons { rightHand = CharacterItem.Empty };
        ((NetSerializable)weapons).Deserialize(new ByteReader(Write(new EquipWeapons { rightHand = Samples.Item(5) })));
        Assert.That((weapons.rightHand.dataId, CharacterItem.Empty.dataId), Is.EqualTo((5, 0)));
    }

    [Test]
    public void AnInventoryMayExceed255EntriesButAttributesMayNot()
    {
        var player = new PlayerCharacterData { NonEquipItems = [.. Enumerable.Range(0, 300).Select(_ => Samples.Item(5))] };
        Assert.That(new ByteReader(Write(player)).Value<PlayerCharacterData>().NonEquipItems, Has.Count.EqualTo(300));
        player.Attributes = [.. Enumerable.Range(0, 256).Select(_ => new CharacterAttribute())];
        Assert.That(() => Write(player), Throws.InvalidOperationException);
    }

    [Test]
    public void ImpossibleNumbersAreRefused()
    {
        var lost = new PlayerCharacterData { CurrentPosition = new Vector3(float.NaN, 0, 0) };
        Assert.That(
            () => new ByteReader(Write(lost)) { FiniteOnly = true }.Value<PlayerCharacterData>(),
            Throws.TypeOf<MalformedPacketException>());
        byte[] player = Write(new PlayerCharacterData());
        player[^7] = 0xFF;
        Assert.That(
            () => new ByteReader(player).Value<PlayerCharacterData>(),
            Throws.TypeOf<MalformedPacketException>(), "an item count of −256");
    }

    private static byte[] Write<T>(T record) where T : NetSerializable
    {
        var writer = new ByteWriter();
        record.Serialize(writer);
        return writer.Written.ToArray();
    }

    private static SocialCharacterData Member(string id) => new()
    {
        id = id,
        characterName = "n",
        dataId = 5,
        level = 6,
        factionId = 7,
        partyId = 8,
        guildId = 9,
        guildRole = 10,
        currentHp = 1,
        maxHp = 2,
        currentMp = 3,
        maxMp = 4,
    };

    private static T Group<T>(T group) where T : SocialGroupData
    {
        (group.id, group.leaderId) = (7, "a");
        group.AddMember(Member("a"));
        return group;
    }

    private static UpdateSocialMemberMessage MemberNews(UpdateSocialMemberMessage.UpdateType type, bool isOnline) =>
        new() { type = type, id = 7, isOnline = isOnline, data = Member("a") };

    private static UpdatePartyMessage PartyNews(UpdatePartyMessage.UpdateType type) =>
        new(type, Group(new PartyData { shareItem = true }));

    private static UpdateGuildMessage GuildNews(UpdateGuildMessage.UpdateType type) =>
        new(type, Group(new GuildData { guildName = "G", guildMessage = "H", exp = 2, skillPoint = 3, gold = 4 }))
        {
            guildRole = 5,
            role = new GuildRoleData { roleName = "R", canInvite = true, shareExpPercentage = 9 },
            dataId = 8,
        };

    private static CharacterSummon Summon(SummonType type) => new()
    {
        type = type,
        dataId = 3,
        summonRemainsDuration = 1.5f,
        objectId = 7,
        level = 2,
        exp = 5,
        currentHp = 6,
        currentMp = 1,
    };

    private sealed class Countdowns : SyncListCharacterSummon
    {
        public void Write(ByteWriter writer) => SerializeValueForSetOrDirty(0, writer, this[0]);

        public CharacterSummon Read(ByteReader reader) => DeserializeValueForSetOrDirty(0, reader);
    }
}
