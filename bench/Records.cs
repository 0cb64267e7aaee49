/*
 * Times the work on one well-equipped player: computing stats, changing the bag, serializing and
 * saving. Run enters a world with a temporary folder, reads a small set of game data into it and
 * makes the player from that data. The four Compare methods then share this one player, so each
 * must leave it fit for the next. PackedPlayer and its parts hold the same character for
 * MemoryPack, the baseline of the serialization test.
 */
using MemoryPack;

namespace Vantrel.Bench;

/// <summary>The cost of character data: stats, inventory, serialization and saving.</summary>
internal sealed class Records : Benchmark
{
    /// <summary>
    /// Besides filling the bag, this bounds the baseline loop in CompareBag, which indexes that
    /// many entries.
    /// </summary>
    private const int SLOTS = 200;

    public override void Run()
    {
        // Saves go to a folder of their own, which is removed at the end of the run.
        using var world = new World { Folder = Directory.CreateTempSubdirectory("vantrel").FullName };
        using var entry = world.Enter();
        var game = new SceneObject("Game").Add<GameInstance>();
        game.DoNotLoadHomeScene = true;
        // The content must be read before LoadData takes it up. MakePlayer refers to its entries
        // by name through Id, so a name changed here must be changed there too.
        world.ReadContent("""
            <content>
              <Attribute name="Brawn"><statsIncreaseEachLevel hp="5" weightLimit="2"/></Attribute>
              <Attribute name="Wits"><statsIncreaseEachLevel mp="5"/></Attribute>
              <DamageElement name="Blow"/><DamageElement name="Flame"/>
              <Skill name="Skin" skillType="Passive"><buff>
                <increaseStats><baseStats hp="5"/></increaseStats>
                <increaseResistances><item damageElement="Flame"><amount baseAmount="0.1"/></item></increaseResistances>
              </buff></Skill>
              <PlayerCharacter name="Warden"><stats><baseStats hp="100" mp="50"/></stats></PlayerCharacter>
              <PotionItem name="Ale" maxStack="20"><buff>
                <increaseStats><baseStats hp="5"/></increaseStats>
                <increaseStatsRate><baseStats hp="0.1"/></increaseStatsRate>
                <increaseAttributes><item attribute="Wits"><amount baseAmount="1"/></item></increaseAttributes>
              </buff></PotionItem>
              <JunkItem name="Nut" maxStack="20"/>
              <SocketEnhancerItem name="Bead"><socketEnhanceEffect><stats hp="1"/></socketEnhanceEffect></SocketEnhancerItem>
              <EquipmentSet name="Watch">
                <effects><item><stats hp="10"/></item><item><statsRate hp="0.1"/></item></effects>
              </EquipmentSet>
              <ArmorItem name="Vest" equipmentSet="Watch" maxDurability="100">
                <armorAmount damageElement="Blow"><amount baseAmount="20"/></armorAmount>
                <increaseStats><baseStats hp="50"/></increaseStats>
                <increaseStatsRate><baseStats hp="0.1"/></increaseStatsRate>
                <increaseAttributes><item attribute="Brawn"><amount baseAmount="1"/></item></increaseAttributes>
                <increaseResistances><item damageElement="Flame"><amount baseAmount="0.1"/></item></increaseResistances>
              </ArmorItem>
            </content>
            """);
        game.GameDatabase.LoadData(game);
        var player = MakePlayer();
        CompareStats(player);
        CompareBag(player);
        CompareWire(player);
        CompareSaves(player);
        Directory.Delete(world.Folder, true);
    }

    /// <summary>
    /// Even slots of the bag hold nuts and odd ones ale, all full at 20 except slot 198, which has
    /// 15 nuts. So exactly 5 more nuts fit without a new stack, and the gap is in the last stack of
    /// nuts. Ten worn vests and one in each hand of the first weapon set make the 12 things of the
    /// stats test.
    /// </summary>
    private static PlayerCharacterData MakePlayer() => new()
    {
        Id = "abcdefghijkl",
        CharacterName = "Widow Quill",
        DataId = Id("Warden"),
        Level = 20,
        CurrentMapName = "Candlewharf",
        RespawnMapName = "Candlewharf",
        Attributes = { CharacterAttribute.Create(Id("Brawn"), 10), CharacterAttribute.Create(Id("Wits"), 10) },
        Skills = { CharacterSkill.Create(Id("Skin"), 5) },
        Buffs = [.. Enumerable.Range(0, 10).Select(_ => CharacterBuff.Create(BuffType.PotionBuff, Id("Ale"), 1))],
        EquipItems = [.. Enumerable.Range(0, 10).Select(_ => MakeVest())],
        NonEquipItems = [.. Enumerable.Range(0, SLOTS).Select(i =>
            CharacterItem.Create(Id(i % 2 == 0 ? "Nut" : "Ale"), 1, (short)(i == SLOTS - 2 ? 15 : 20)))],
        SelectableWeaponSets = { new() { rightHand = MakeVest(), leftHand = MakeVest() }, new() },
    };

    /// <summary>
    /// Each vest belongs to the same equipment set and has two beads in its sockets, so set bonuses
    /// and sockets take part in the stats as well.
    /// </summary>
    private static CharacterItem MakeVest()
    {
        var vest = CharacterItem.Create(Id("Vest"));
        vest.Sockets.AddRange([Id("Bead"), Id("Bead"), 0]);
        return vest;
    }

    private static void CompareStats(PlayerCharacterData player)
    {
        var (sum, other) = (new float[15], new float[15]);
        // Marking comes first in each call, so that the stats are computed anew instead of being
        // taken from the last result.
        Compare("stats of 12 things, 10 buffs, a passive skill", () => player.Caches.MarkToMakeCaches().MakeCache(player),
            "adding 100 bare vectors", () =>
            {
                // 100 vectors of 15 floats make 1,500 additions. The values stay 0, as only the
                // time matters.
                for (int i = 0; i < 100; i++)
                {
                    for (int k = 0; k < sum.Length; k++)
                        sum[k] += other[k];
                }
            }, times: 200);
    }

    private static void CompareBag(PlayerCharacterData player)
    {
        // The bag has 99 * 20 + 15 = 1,995 nuts. Adding 5 makes 2,000 and taking 5 brings back
        // 1,995, so each repetition starts with the same number.
        var nuts = CharacterItem.Create(Id("Nut"), 1, 5);
        int found = 0;
        Compare($"5 nuts into a bag of {SLOTS} stacks and out", () =>
            {
                player.IncreaseItems(nuts);
                player.DecreaseItems(nuts.dataId, 5, false);
            }, "looking at each stack twice", () =>
            {
                // Half of i runs 0, 0, 1, 1 up to 199, 199: one look for putting in and one for
                // taking out.
                for (int i = 0; i < SLOTS * 2; i++)
                    found += player.NonEquipItems[i / 2].dataId == nuts.dataId ? 1 : 0;
            }, times: 200);
    }

    private static void CompareWire(PlayerCharacterData player)
    {
        var writer = new ByteWriter();
        var reader = new ByteReader();
        // The conversion is done once, outside the timed code, so MemoryPack is charged only for
        // its own work.
        var packed = new PackedPlayer(player);
        Compare("player to bytes and back", () =>
        {
            // Clearing keeps the player from being appended to the last one. It also leaves the
            // bytes of a single player in the writer, whose length is printed below.
            writer.Clear();
            player.Serialize(writer);
            byte[] bytes = writer.Written.ToArray();
            reader.Reset(bytes, 0, bytes.Length);
            new PlayerCharacterData().Deserialize(reader);
        }, "the same data by MemoryPack", () =>
            MemoryPackSerializer.Deserialize<PackedPlayer>(MemoryPackSerializer.Serialize(packed)), times: 20);
        Console.WriteLine($"  {writer.Length:N0} bytes, {MemoryPackSerializer.Serialize(packed).Length:N0} by MemoryPack");
    }

    private static void CompareSaves(PlayerCharacterData player)
    {
        // This first save creates the file that is read next. Its name is the Id given in
        // MakePlayer, with the ending .sav.
        player.SavePersistentCharacterData();
        byte[] file = World.Current.Files.Read("abcdefghijkl.sav");
        Compare("saving a changed player", () =>
        {
            // The gold differs at each save, so there is a change to write each time.
            player.Gold++;
            player.SavePersistentCharacterData();
        }, "putting its bytes onto the disk", () => World.Current.Files.ReplaceFile("other.sav", file), times: 5);
        // The baseline above writes to other.sav, so the player's own file is still there to be
        // loaded.
        Compare("saving an unchanged player", player.SavePersistentCharacterData, "reading its file", () =>
            new PlayerCharacterData().LoadPersistentCharacterDataById(player.Id), times: 20);
        Console.WriteLine($"  {file.Length:N0} bytes");
    }

    /// <summary>
    /// Ids are derived from names alone, so the player and the content agree without looking
    /// anything up.
    /// </summary>
    private static int Id(string name) => BaseGameData.MakeDataId(name);
}

/// <summary>The same player data in the layout that suits MemoryPack best.</summary>
[MemoryPackable]
internal sealed partial class PackedPlayer
{
    public string id = "";
    public string characterName = "";
    public string currentMapName = "";
    public string respawnMapName = "";
    /// <summary>
    /// Numbers and places are filled with zeros, as only their size counts: 22 ints take 88 bytes,
    /// plus 4 for the array's length.
    /// </summary>
    public int[] numbers = [];
    public Vector3[] places = [];
    /// <summary>
    /// PackedRecord and PackedBuff have only unmanaged fields, so MemoryPack copies such an array
    /// as one block, padding included: a PackedRecord takes 8 bytes, though its fields need 6.
    /// </summary>
    public PackedRecord[] attributes = [];
    public PackedRecord[] skills = [];
    public PackedBuff[] buffs = [];
    public PackedItem[] equipItems = [];
    public PackedItem[] nonEquipItems = [];
    public PackedItem[] hands = [];

    /// <summary>
    /// With two constructors, MemoryPack must be told which one to call when it deserializes.
    /// </summary>
    [MemoryPackConstructor]
    public PackedPlayer() { }

    public PackedPlayer(PlayerCharacterData player)
    {
        (id, characterName) = (player.Id, player.CharacterName);
        (currentMapName, respawnMapName) = (player.CurrentMapName, player.RespawnMapName);
        numbers = new int[22];
        places = new Vector3[3];
        attributes = [.. player.Attributes.Select(record => new PackedRecord(record.dataId, record.amount))];
        skills = [.. player.Skills.Select(record => new PackedRecord(record.dataId, record.level))];
        buffs = [.. player.Buffs.Select(record => new PackedBuff((byte)record.type, record.dataId, record.level, 0))];
        equipItems = [.. player.EquipItems.Select(item => new PackedItem(item))];
        nonEquipItems = [.. player.NonEquipItems.Select(item => new PackedItem(item))];
        // The sets are flattened to right, left, right, left, so two sets give 4 items. Both hands
        // must be non-null even in the empty set, because PackedItem reads their fields.
        hands = [.. player.SelectableWeaponSets
            .SelectMany(set => new[] { new PackedItem(set.rightHand), new PackedItem(set.leftHand) })];
    }
}

[MemoryPackable]
internal readonly partial record struct PackedRecord(int DataId, short Amount);

[MemoryPackable]
internal readonly partial record struct PackedBuff(byte Type, int DataId, short Level, float Remains);

[MemoryPackable]
internal sealed partial class PackedItem
{
    /// <summary>
    /// The string makes this a type that MemoryPack writes member by member, unlike the arrays of
    /// plain records.
    /// </summary>
    public string id = "";
    public int dataId;
    public short level;
    public short amount;
    public byte equipSlotIndex;
    public float durability;
    public int exp;
    public float lockRemainsDuration;
    public short ammo;
    public int[] sockets = [];

    [MemoryPackConstructor]
    public PackedItem() { }

    public PackedItem(CharacterItem item)
    {
        (id, dataId, level, amount, equipSlotIndex) = (item.id, item.dataId, item.level, item.amount, item.equipSlotIndex);
        (durability, exp, lockRemainsDuration, ammo) = (item.durability, item.exp, item.lockRemainsDuration, item.ammo);
        sockets = [.. item.Sockets];
    }
}
