/*
 * Runs hosts and guests inside a test hamlet and checks which character records one side accepts
 * from the other, then what ends up in save files. Named changes spoil a character, either on a
 * guest before it joins or on the host's copy of a guest's character, and the tests read the
 * verdict from the connection or the saved gold. Two further tests cover limits: how many summons
 * and skills survive a join, and how many items a bag accepts. The last test swaps items between
 * bag and storage while a recording save system notes what the files hold after each write.
 */
namespace Vantrel.Game.Tests.Network;

/// <summary>Validation of character records from other peers, and what reaches the save files.</summary>
public class RecordCheckTests
{
    /// <summary>
    /// Keyed by the test case text, so a key and its TestCase string must match exactly or the
    /// lookup throws. A change runs either on a guest's selected character or on the host's copy of
    /// Bob, so it may rely only on what both have. The numbers follow the key: weapon set index 255
    /// means 256 sets when counting from 0.
    /// </summary>
    private static readonly Dictionary<string, Action<IPlayerCharacterData>> Changes = new()
    {
        ["long name"] = static character => character.CharacterName = new string('a', 900_000),
        ["name of two lines"] = static character => character.CharacterName = "Bob\nAnn",
        ["forged log line"] = static character => character.Id = "x\nError: [Game] forged",
        ["unknown class"] = static character => character.DataId = 5,
        ["long item id"] = static character => Give(character, "Flax", 1).id = new string('a', 600_000),
        ["1600 stacks"] = static character =>
        {
            // Each call appends a separate entry of amount 1, so the list grows by 1600 entries
            // instead of one stack growing.
            for (int i = 0; i < 1600; i++)
                Give(character, "Flax", 1);
        },
        ["2000 skills"] = static character =>
            character.Skills = [.. Enumerable.Range(0, 2000).Select(static id => CharacterSkill.Create(id, 1))],
        ["255 sockets"] = static character =>
            Give(character, "BareFists", 1, static item => item.Sockets.AddRange(new int[255])),
        ["item below level 0"] = static character => Give(character, "BareFists", 1).level = -9,
        ["attribute below 0"] = static character => character.Attributes.Add(CharacterAttribute.Create(5, -9)),
        ["no level"] = static character => character.Level = 0,
        ["300 hotkeys"] = static character =>
            character.Hotkeys = [.. Enumerable.Range(0, 300).Select(i => new CharacterHotkey { hotkeyId = $"{i}" })],
        ["256 weapon sets"] = static character => character.EquipWeaponSet = byte.MaxValue,
        ["another's id"] = static character => character.Id = "id-Other",
        ["a storage's id"] = static character => character.Id = "id-Bob_storage",
        ["lowered stack size"] = static character => Give(character, "Flax", short.MaxValue),
        ["removed item"] = static character => Give(character, "Gone", 999),
    };

    /// <summary>
    /// True means the guest got its own character, false that its connection ended. The last two
    /// cases must pass: items that the current game data limits more tightly or no longer knows are
    /// no reason to refuse a player.
    /// </summary>
    [TestCase("long name", ExpectedResult = false)]
    [TestCase("name of two lines", ExpectedResult = false)]
    [TestCase("forged log line", ExpectedResult = false)]
    [TestCase("unknown class", ExpectedResult = false)]
    [TestCase("long item id", ExpectedResult = false)]
    [TestCase("1600 stacks", ExpectedResult = false)]
    [TestCase("2000 skills", ExpectedResult = false)]
    [TestCase("255 sockets", ExpectedResult = false)]
    [TestCase("item below level 0", ExpectedResult = false)]
    [TestCase("256 weapon sets", ExpectedResult = false)]
    [TestCase("lowered stack size", ExpectedResult = true)]
    [TestCase("removed item", ExpectedResult = true)]
    public bool AGuestIsLetInWith(string change)
    {
        using var hamlet = new Hamlet();
        using var log = new Lines();
        var guest = hamlet.Game.AddClient(isStarted: false);
        guest.Do(() =>
        {
            // The change must come before StartClient, so that the join already carries the
            // altered record.
            Changes[change](guest.Manager.SelectedCharacter!);
            guest.Manager.StartClient();
        });
        // Waiting for either outcome lets refused cases finish too; waiting for the character
        // alone would never end for them.
        hamlet.Game.Until(() => guest.Manager.End != null || Hamlet.OwnOf(guest) != null, "it is decided");
        // Refused text must not reach the log in bulk or as a line of its own: a 900,000 character
        // name has to be cut or left out, and the text after the line break in the forged id must
        // not appear.
        Assert.That(log, Has.None.Matches<LogLine>(line => line.Text.Length > 300 || line.Text.Contains("forged")));
        return guest.Manager.End == null;
    }

    /// <summary>What older game data knew stays; of what there is once, the rest goes. A worn horn raises a skill.</summary>
    [TestCase(0, 2)]
    [TestCase(1, 3)]
    [TestCase(255, 7, Description = "more than anybody can wear")]
    public void AGuestBringsNoMoreThanTheRulesAllow(int horns, int calls)
    {
        using var hamlet = new Hamlet(
            more: """
                <PetItem name="Egg" petEntity="Hare"/>
                <Skill name="Call" maxLevel="3">
                  <summon monsterEntity="Hare"><maxStack baseAmount="1" amountIncreaseEachLevel="0.5"/></summon>
                </Skill>
                <WeaponItem name="Horn" weaponType="Fists">
                  <increaseSkillLevels><item skill="Call" level="2"/></increaseSkillLevels>
                </WeaponItem>
                """,
            prepare: static peer =>
            {
                // Egg, Horn and Call are registered during preparation, so that the ids made from
                // their names below resolve to real data.
                GameInstance.AddItems([peer.World.Asset<BaseItem>("Egg"), peer.World.Asset<BaseItem>("Horn")]);
                GameInstance.AddSkills([peer.World.Asset<BaseSkill>("Call")]);
            });
        var guest = hamlet.Game.AddClient(isStarted: false);
        guest.Do(() =>
        {
            var (egg, call) = (BaseGameData.MakeDataId("Egg"), BaseGameData.MakeDataId("Call"));
            var character = guest.Manager.SelectedCharacter!;
            // The level doubles as a label that shows which summons survive: 1 to 4 are pets, 5 to
            // 40 come from the skill.
            character.Summons =
            [
                .. Enumerable.Range(1, 40).Select(level => new CharacterSummon
                {
                    type = level < 5 ? SummonType.Pet : SummonType.Skill,
                    dataId = level < 5 ? egg : call,
                    level = (short)level,
                    currentHp = 50,
                    summonRemainsDuration = 60,
                }),
            ];
            // Each horn adds 2 levels of Call, and at 0.5 per level that is one more summon, as in
            // the step from 2 to 3 calls. With 255 horns the result stops at 7.
            character.EquipItems =
                [.. Enumerable.Range(0, horns).Select(static _ => CharacterItem.Create(BaseGameData.MakeDataId("Horn")))];
            character.Skills = [.. new[] { call, 7, 7, call }.Select(static id => CharacterSkill.Create(id, 1))];
            guest.Manager.StartClient();
        });
        hamlet.WaitFor(players: 2);
        var bob = hamlet.Find("Bob");
        // The last entries win: pet 4 stays, and with 2 calls so do levels 39 and 40.
        Assert.That(
            bob.Summons.Select(static summon => summon.level), Is.EqualTo([4, .. Enumerable.Range(41 - calls, calls)]));
        // Repeated skills collapse onto their first occurrence, so call, 7, 7, call becomes call,
        // 7.
        Assert.That(
            bob.Skills.Select(static skill => skill.dataId), Is.EqualTo(new[] { BaseGameData.MakeDataId("Call"), 7 }));
        // Counts spawned monsters as well as records: the one pet plus the calls.
        Assert.That(hamlet.Host.World.FindAll<BaseMonsterCharacterEntity>(), Has.Count.EqualTo(1 + calls));
    }

    /// <summary>
    /// Here the host is the one sending bad records, and the result tells whether the guest wrote
    /// the changed one to its own disk.
    /// </summary>
    [TestCase("another's id", ExpectedResult = false)]
    [TestCase("a storage's id", ExpectedResult = false)]
    [TestCase("unknown class", ExpectedResult = false)]
    [TestCase("300 hotkeys", ExpectedResult = false)]
    [TestCase("1600 stacks", ExpectedResult = false)]
    [TestCase("255 sockets", ExpectedResult = false)]
    [TestCase("attribute below 0", ExpectedResult = false)]
    [TestCase("no level", ExpectedResult = false)]
    [TestCase("lowered stack size", ExpectedResult = true)]
    public bool AGuestSavesOnlyValidRecordsFromItsHost(string change)
    {
        using var hamlet = new Hamlet(guests: 1);
        var (game, guest) = (hamlet.Game, hamlet.Game.Clients[0]);
        game.Run(3);
        using var log = new Lines();
        game.ExpectsErrors = true;
        hamlet.Host.Do(() =>
        {
            var bob = hamlet.Find("Bob");
            // Gold of 77 marks the changed record, so finding it in the save later proves that
            // this version was written.
            bob.Gold = 77;
            Changes[change](bob);
        });
        game.Run(5);
        // The changed ids must not create a second file or replace the name of the first.
        Assert.That(guest.Do(() => guest.World.Files.List("*.sav")), Is.EqualTo(new[] { "id-Bob.sav" }));
        bool isSaved = guest.Do(() => GameInstance.Singleton.SaveSystem.LoadCharacters().Single().Gold) == 77;
        // A refused record gives exactly one error, an accepted one none.
        Assert.That(game.TakeErrors(), Has.Count.EqualTo(isSaved ? 0 : 1), "the player is told");
        Assert.That(log.Count(line => !line.IsDetail), Is.LessThan(10));
        return isSaved;
    }

    [Test]
    public void ABagWithoutSlotsTakesNoMoreThanCanBeSaved()
    {
        using var hamlet = new Hamlet();
        var ann = hamlet.Find("Ann");
        // ToArray makes the query run inside Do; otherwise it would be evaluated only later, by
        // the assertion. The limit lies at 20,000, which still fits, while 20,001 does not.
        Assert.That(
            hamlet.Host.Do(() => new[] { 20_000, 20_001 }.Select(amount =>
                ann.IncreasingItemsWillOverwhelming(BaseGameData.MakeDataId("Flax"), amount)).ToArray()),
            Is.EqualTo(new[] { false, true }));
    }

    /// <summary>The program may be killed after any file. Two items swap between bag and storage.</summary>
    [Test]
    public void NoItemIsLostBetweenTwoFiles([Values] bool isMapChanged)
    {
        var disk = new Disk();
        using var hamlet = new Hamlet(more: """<JunkItem name="Wax"/>""", prepare: peer =>
        {
            GameInstance.AddItems([peer.World.Asset<BaseItem>("Wax")]);
            GameInstance.Singleton.saveSystem = disk;
        });
        var (host, ann, chest) = (hamlet.Host, hamlet.Find("Ann"), new StorageId(StorageType.Player, "id-Ann"));
        host.Do(() =>
        {
            Give(ann, "Flax", 1);
            host.Manager.IncreaseStorageItems(chest, CharacterItem.Create(BaseGameData.MakeDataId("Wax")));
        });
        hamlet.Game.Run(3);
        // Drops the states from the setup, when one of the items may not have been written yet.
        disk.States.Clear();
        host.Do(() =>
        {
            // Swaps Flax in the bag with Wax in the storage. The warp follows in the same Do,
            // before the game runs on, so the saves must cope with both at once.
            host.Manager.MoveItemToStorage(ann, chest, 0, 1, 0);
            if (isMapChanged)
                host.Manager.WarpCharacter(ann, "Fen", Vector3.Zero, false, Vector3.Zero);
        });
        hamlet.Game.Run(3);
        // Each write changes one half of the state. From "Flax | Wax", writing the new bag
        // directly gives "Wax | Wax" and loses Flax, and writing the storage first loses Wax.
        // Passing therefore takes a write in between that holds both items.
        Assert.That(disk.States, Has.All.Contains("Flax").And.All.Contains("Wax"));
        Assert.That(disk.States[^1], Is.EqualTo("Wax | Flax"));
    }

    /// <param name="change">Changes the item before it is sent.</param>
    private static CharacterItem Give(
        IPlayerCharacterData character, string name, short amount, Action<CharacterItem>? change = null)
    {
        // The item goes straight into the list, past any bag limit. The returned object is the one
        // in the list, so callers can still alter its id or level.
        var item = CharacterItem.Create(BaseGameData.MakeDataId(name), 1, amount);
        change?.Invoke(item);
        character.NonEquipItems.Add(item);
        return item;
    }

    private sealed class Lines : List<LogLine>, IDisposable
    {
        /// <summary>
        /// The event is static, so without Dispose this list would keep collecting lines from later
        /// tests.
        /// </summary>
        public Lines() => NetLog.Written += Add;

        public void Dispose() => NetLog.Written -= Add;
    }

    /// <summary>Notes what the bag's and the storages' files hold after each write.</summary>
    private sealed class Disk : BaseGameSaveSystem
    {
        private string bag = "";
        private string stored = "";
        private bool isLeft;

        public List<string> States { get; } = [];

        /// <summary>
        /// Once a state has been noted, a new server start makes later storage saves be ignored.
        /// PreSpawnEntities restores no storages here, so such a save could overwrite the noted
        /// content with an empty one.
        /// </summary>
        public override void OnServerStart() => isLeft = States.Count > 0;

        public override Task PreSpawnEntities(
            IPlayerCharacterData? host, IDictionary<string, BuildingEntity> buildings,
            IDictionary<StorageId, List<CharacterItem>> storages) =>
            Task.CompletedTask;

        public override void SaveWorld(IPlayerCharacterData host, IDictionary<string, BuildingEntity> buildings) { }

        public override void SaveStorage(IPlayerCharacterData host, IDictionary<StorageId, List<CharacterItem>> storages)
        {
            if (!isLeft)
                Note(ref stored, storages.Values.SelectMany(items => items));
        }

        public override void SaveCharacter(IPlayerCharacterData character) => Note(ref bag, character.NonEquipItems);

        public override List<PlayerCharacterData> LoadCharacters() => [];

        private void Note(ref string file, IEnumerable<CharacterItem> items)
        {
            // Only the file passed by reference is replaced; the other keeps its last content, as
            // on a disk where the program stopped between two writes.
            file = string.Join(' ', items.Select(item => item.GetItem()?.Id));
            States.Add($"{bag} | {stored}");
        }
    }
}
