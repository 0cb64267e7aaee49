namespace Vantrel.Game.Tests.Network;

/// <summary>A host and a guest of whom one has things that the other's game doesn't know.</summary>
public class OtherContentTests
{
    private const string MORE = """
        <ArmorType name="Finger"/>
        <ArmorItem name="Ring" title="Tin Ring" armorType="Finger" maxDurability="50" maxSocket="2"/>
        <WeaponItem name="Adze" title="Adze" weaponType="Fists" maxDurability="50"/>
        <PetItem name="Egg" title="Egg" petEntity="Hare"/>
        <Skill name="Hum"/><Quest name="Errand"/>
        <template name="Shed"><BuildingEntity/></template>
        <template name="Goat"><MountEntity><seats><item passengingTransform="#"/></seats></MountEntity></template>
        <use template="Body" name="Giant"><PlayerCharacterEntity characterTitle="Giant"/></use>
        """;

    private static readonly Dictionary<string, Action<IPlayerCharacterData>> Things = new()
    {
        ["in the bag"] = static character => character.NonEquipItems.Insert(0, Make("Ring")),
        ["several"] = static character =>
        {
            character.NonEquipItems.Add(Make("Egg"));
            character.NonEquipItems.Add(Make("Ring"));
            character.NonEquipItems.Add(Make("Ring"));
        },
        ["worn"] = static character => character.EquipItems.Add(Make("Ring")),
        ["in hands"] = static character => character.EquipWeapons = new EquipWeapons { leftHand = Make("Adze") },
        ["body"] = static character => character.EntityId = BaseGameData.MakeDataId("Giant"),
        ["skill"] = static character => character.Skills.Add(CharacterSkill.Create(BaseGameData.MakeDataId("Hum"), 2)),
        ["quest"] = static character => character.Quests.Add(
            new CharacterQuest { dataId = BaseGameData.MakeDataId("Errand"), KilledMonsters = { [5] = 3 } }),
        ["hotkey"] = static character =>
            character.Hotkeys.Add(new CharacterHotkey { hotkeyId = "1", type = HotkeyType.Item, relateId = "Ring" }),
        ["buff"] = static character => character.Buffs.Add(
            new CharacterBuff { dataId = BaseGameData.MakeDataId("Hum"), level = 1, buffRemainsDuration = 99 }),
        ["pet"] = static character => character.Summons.Add(
            new CharacterSummon { type = SummonType.Pet, dataId = BaseGameData.MakeDataId("Egg"), level = 3, exp = 30 }),
    };

    /// <summary>Whoever is refused is told why, and nobody's file loses anything.</summary>
    [TestCase("in the bag", ExpectedResult = "Tin Ring")]
    [TestCase("several", ExpectedResult = "Egg, Tin Ring")]
    [TestCase("worn", ExpectedResult = "Tin Ring")]
    [TestCase("in hands", ExpectedResult = "Adze")]
    [TestCase("body", ExpectedResult = "Giant")]
    [TestCase("skill", ExpectedResult = "plays UnknownToHost UnknownToHost")]
    [TestCase("quest", ExpectedResult = "plays UnknownToHost")]
    [TestCase("hotkey", ExpectedResult = "plays UnknownToHost")]
    [TestCase("pet", ExpectedResult = "plays UnknownToHost")]
    public string AGuestBrings(string thing)
    {
        using var hamlet = new Hamlet(more: MORE, prepare: static peer => Learn(peer, isHost: false));
        var (game, guest) = (hamlet.Game, hamlet.Game.AddClient(isStarted: false));
        game.ExpectsErrors = thing == "body";
        var had = guest.Do(() =>
        {
            var character = guest.Manager.SelectedCharacter!;
            character.NonEquipItems.Add(CharacterItem.Create(BaseGameData.MakeDataId("Flax"), 1, 7));
            Things[thing](character);
            GameInstance.Singleton.SaveSystem.SaveCharacter(character);
            guest.Manager.StartGame();
            return Saved();
        });
        game.Until(() => guest.Manager.End != null || Hamlet.OwnOf(guest) != null, "it is decided");
        game.Run(5);
        Assert.That(guest.Do(Saved), Is.EqualTo(had));
        game.TakeErrors();
        if (guest.Manager.End != null)
            return guest.Manager.Refusal!.Split('\n')[1];
        var told = new List<GameMessage.Type>();
        guest.Manager.onClientReceiveGameMessage += message => told.Add(message.type);
        guest.Do(() => Hamlet.OwnOf(guest)!.CallServerAddSkill(BaseGameData.MakeDataId("Hum")));
        guest.Do(() => Hamlet.OwnOf(guest)!.CallServerUseSkill(BaseGameData.MakeDataId("Hum"), false));
        game.Run(1);
        return $"plays {string.Join(' ', told)}";
    }

    /// <summary>At once, when he has nothing to lose yet.</summary>
    [Test]
    public void AGuestWhoLacksAnItemIsTold()
    {
        using var hamlet = new Hamlet(prepare: static peer =>
        {
            if (peer.Manager.SelectedCharacter!.CharacterName != "Ann")
                return;
            peer.World.ReadContent("<content><JunkItem name=\"Ring\"/></content>");
            GameInstance.AddItems([peer.World.Asset<BaseItem>("Ring")]);
        });
        var guest = hamlet.Game.AddClient();
        hamlet.Game.Run(3);
        Assert.That(guest.Manager.End, Is.EqualTo(DisconnectReason.UnknownContent));
    }

    /// <summary>The host has been on a map that has things of its own; the guest comes later.</summary>
    [Test]
    public void AGuestKnowsTheThingsOfMapsThatHeHasntSeen()
    {
        using var hamlet = new Hamlet(more: "<JunkItem name=\"Ring\"/>");
        hamlet.Host.Do(() => GameInstance.AddItems([hamlet.Host.World.Asset<BaseItem>("Ring")]));
        var guest = hamlet.Game.AddClient();
        hamlet.WaitFor(players: 2);
        hamlet.Host.Do(() => hamlet.Find("Bob").NonEquipItems.Add(Make("Ring")));
        hamlet.Game.Run(1);
        Assert.That(guest.Do(() => Hamlet.OwnOf(guest)!.NonEquipItems.Single().GetItem()?.Id), Is.EqualTo("Ring"));
    }

    [TestCase("structure", ExpectedResult = "UnknownHere")]
    [TestCase("mount", ExpectedResult = "UnknownHere")]
    [TestCase("buff", ExpectedResult = "")]
    [TestCase("skill", ExpectedResult = "")]
    [TestCase("quest", ExpectedResult = "")]
    [TestCase("talk", ExpectedResult = "UnknownHere")]
    public string AGuestMeets(string thing)
    {
        using var hamlet = new Hamlet(guests: 1, more: MORE, prepare: static peer => Learn(peer, isHost: true));
        var (game, host, guest) = (hamlet.Game, hamlet.Host, hamlet.Game.Clients[0]);
        var told = new List<GameMessage.Type>();
        guest.Manager.onClientReceiveGameMessage += message => told.Add(message.type);
        host.Do(() =>
        {
            hamlet.Find("Bob").NonEquipItems.Add(CharacterItem.Create(BaseGameData.MakeDataId("Flax"), 1, 7));
            hamlet.Find("Bob").Gold = 77;
        });
        game.Run(3);
        host.Do(() =>
        {
            var (ann, bob) = (hamlet.Find("Ann"), hamlet.Find("Bob"));
            if (thing == "talk")
                bob.CallOwnerShowNpcDialog(5);
            else if (thing == "structure")
                host.Spawn<BuildingEntity>("Shed");
            else if (thing == "mount")
                ann.Mount(host.World.Asset<VehicleEntity>("Goat"));
            else
                Things[thing](thing is "skill" or "quest" ? bob : ann);
        });
        game.Run(3);
        guest.Do(() =>
        {
            var saved = GameInstance.Singleton.SaveSystem.LoadCharacters().Single();
            Assert.That((saved.Gold, saved.NonEquipItems.Single().amount), Is.EqualTo((77, 7)));
        });
        return guest.Manager.End is { } end ? $"{end}" : string.Join(' ', told);
    }

    [Test]
    public void APetThatTheHostDoesntKnowKeepsItsPlaceInTheBag([Values] InventorySystem inventorySystem)
    {
        using var hamlet = new Hamlet(more: MORE, prepare: peer =>
        {
            Learn(peer, isHost: false);
            (GameInstance.Singleton.inventorySystem, GameInstance.Singleton.baseSlotLimit) = (inventorySystem, 2);
        });
        var guest = hamlet.Game.AddClient(isStarted: false);
        guest.Do(() =>
        {
            Things["pet"](guest.Manager.SelectedCharacter!);
            guest.Manager.StartClient();
        });
        hamlet.WaitFor(players: 2);
        hamlet.Host.Do(() =>
        {
            var bob = hamlet.Find("Bob");
            bob.Summons[0].UnSummon(bob);
            bob.Summons.Clear();
            bob.IncreaseItems(CharacterItem.Create(BaseGameData.MakeDataId("Flax")));
            bob.FillEmptySlots();
        });
        hamlet.Game.Run(1);
        var bag = guest.Do(() => Hamlet.OwnOf(guest)!.NonEquipItems);
        Assert.That(bag.Select(static item => (item.GetItem()?.Id, item.level, item.exp)),
            Is.EqualTo(new[] { ("Egg", 3, 30), ("Flax", 1, 0) }));
    }

    /// <summary>Both have taken something out of their content: it may come back.</summary>
    [Test]
    public void WhatNobodyKnowsKeepsAllThatItHas()
    {
        using var hamlet = new Hamlet();
        var guest = hamlet.Game.AddClient(isStarted: false);
        guest.Do(() =>
        {
            guest.Manager.SelectedCharacter!.EquipWeapons = new EquipWeapons { rightHand = Character.Samples.Item(5) };
            guest.Manager.StartClient();
        });
        hamlet.WaitFor(players: 2);
        var item = guest.Do(() => Hamlet.OwnOf(guest)!.EquipWeapons.rightHand);
        Assert.That((item.durability, item.exp, item.ammo, item.Sockets), Is.EqualTo((0.5f, 9, 7, new[] { 11, 0 })));
    }

    /// <summary>One piece is in nobody's content any more, and two go to the same place by now.</summary>
    [Test]
    public void WhatCantBeWornAnyMoreGoesIntoTheBag()
    {
        using var hamlet = new Hamlet(more: MORE, prepare: static peer =>
        {
            GameInstance.AddItems([peer.World.Asset<BaseItem>("Ring")]);
            peer.Manager.SelectedCharacter!.EquipItems = [Make("Lost"), Make("Ring"), Make("Ring")];
        });
        var ann = hamlet.Find("Ann");
        Assert.That((ann.EquipItems.Count, ann.NonEquipItems.Count(static item => item.amount > 0)), Is.EqualTo((1, 2)));
    }

    private static CharacterItem Make(string name) =>
        new() { id = name, dataId = BaseGameData.MakeDataId(name), amount = 1, durability = 20, Sockets = { 5 } };

    [Test]
    public void AWeaponThatNobodyKnowsGoesIntoTheBagForAnother()
    {
        using var hamlet = new Hamlet(more: MORE, prepare: static peer =>
        {
            Learn(peer, isHost: true);
            peer.Manager.SelectedCharacter!.EquipWeapons = new EquipWeapons { rightHand = Make("Lost") };
            peer.Manager.SelectedCharacter!.NonEquipItems = [Make("Adze")];
        });
        var ann = hamlet.Find("Ann");
        hamlet.Host.Do(() => ann.CallServerEquipWeapon(0, 0, isLeftHand: false));
        Assert.That((ann.EquipWeapons.rightHand.id, ann.NonEquipItems[0].id), Is.EqualTo(("Adze", "Lost")));
    }

    private static void Learn(PeerWorld<LanManager> peer, bool isHost)
    {
        var world = peer.World;
        if (peer.Manager.SelectedCharacter!.CharacterName == "Ann" != isHost)
            return;
        GameInstance.AddItems([world.Asset<BaseItem>("Ring"), world.Asset<BaseItem>("Adze"), world.Asset<BaseItem>("Egg")]);
        GameInstance.AddSkills([world.Asset<BaseSkill>("Hum")]);
        GameInstance.AddQuests([world.Asset<Quest>("Errand")]);
        GameInstance.AddCharacterEntities([world.Asset<BasePlayerCharacterEntity>("Giant")]);
        GameInstance.AddBuildingEntities([world.Asset<BuildingEntity>("Shed")]);
        GameInstance.AddVehicleEntities([world.Asset<VehicleEntity>("Goat")]);
    }

    /// <summary>What the guest's file holds.</summary>
    private static string Saved()
    {
        var saved = GameInstance.Singleton.SaveSystem.LoadCharacters().Single();
        var items = RecordCheck.GetItems(saved).Where(static item => item.dataId != 0);
        return string.Join('\n',
        [
            $"{saved.DataId} {saved.EntityId}",
            .. items.Select(static item => $"{item.id} {item.amount} {item.durability} {item.WriteSockets()}"),
            .. saved.Skills.Select(static skill => $"{skill.dataId} {skill.level}"),
            .. saved.Quests.Select(static quest => $"{quest.dataId} {quest.WriteKilledMonsters()}"),
            .. saved.Hotkeys.Select(static hotkey => $"{hotkey.hotkeyId} {hotkey.relateId}"),
            .. saved.Summons.Select(static pet => $"{pet.dataId} {pet.level} {pet.exp} {pet.currentHp}"),
        ]);
    }
}
