namespace Vantrel.Game.Tests.UI;

/// <summary>Sockets, the smith, the shop and the banks in their real layouts, used by a guest.</summary>
public class ServiceScreenTests
{
    private const string RIGHT_HAND = "Equipment/Body/Sets/First/Right";
    private const string SPARE_HAND = "Equipment/Body/Sets/Second/Right";

    private Session session = null!;
    private Seat guest = null!;

    private BasePlayerCharacterEntity Player => guest.Player;

    private CharacterItem Blade => Player.SelectableWeaponSets[0].rightHand;

    [SetUp]
    public void Join()
    {
        session = new Session(guests: 1);
        guest = session.Seats[1];
        guest.OnServer(static player => player.Gold = 1000);
    }

    [TearDown]
    public void Leave() => session.Dispose();

    [Test]
    public void ABeadGoesIntoASocketAndComesOutForTheShownPrice()
    {
        guest.Give("AmberBead");
        guest.Give("JetBead");
        guest.Tap(KeyCode.U);
        guest.Click(RIGHT_HAND);
        guest.Click("Equipment/Details/Ways/Sockets");
        var beads = guest["Sockets/Item/Bag/View/Slots"].Children;
        Assert.That(beads.Count(static bead => bead.IsActive), Is.EqualTo(2), "only enhancers are listed");
        foreach (string bead in (string[])["AmberBead", "JetBead"])
        {
            guest.Click(beads[guest.IndexInBag(bead)]);
            guest.Click("Sockets/Item/Chosen/Do");
        }
        Assert.That(guest["Feed"].Children, Is.Empty, "a success has no text");

        // With the first socket empty, the entry that is left still names the second.
        foreach (int socket in (int[])[0, 1])
        {
            guest.Click(guest["Sockets/Item/Applied"].Children.First(static entry => entry.IsActive));
            // Another change of the bag keeps the choice.
            guest.Give("Flax");
            Assert.That(guest.TextOf("Sockets/Item/Cost/Gold"), Does.EndWith("/50"));
            guest.Click("Sockets/Item/Cost/Remove");
            Assert.That(Blade.Sockets.Count(static id => id != 0), Is.EqualTo(1 - socket));
        }
        Assert.That((Player.Gold, Count("AmberBead"), Count("JetBead")), Is.EqualTo((900, 1, 1)));
    }

    [Test]
    public void AWornWeaponIsRefinedByDragOnceTheMaterialsAreThere()
    {
        Visit(NpcDialogType.RefineItem);
        guest.Drag(guest[RIGHT_HAND], guest["Refine"]);
        Assert.That(guest["Refine/Do"].Get<Button>()!.interactable, Is.False);
        Assert.That(guest.TextOf("Refine/Item/Next/Damage"), Is.Not.EqualTo(guest.TextOf("Refine/Item/Damage")));
        guest.Give("BogIron", 2);
        Assert.That(guest.TextOf("Refine/Item/Next/Gold"), Is.EqualTo("Gold: 1,000/60"));
        guest.Click("Refine/Do");
        Assert.That((Blade.level, guest.TextOf("Refine/Item/Next/Gold")), Is.EqualTo((2, "Gold: 940/120")));
    }

    [Test]
    public void EveryWayToRepairShowsItsPriceFirst()
    {
        WearOut();
        guest.Tap(KeyCode.U);
        foreach (string worn in (string[])["Equipment/Body/Figure/Boots", RIGHT_HAND])
            guest.Click(worn);
        Assert.That(guest.TextOf("Equipment/Details/RepairCost/Gold"), Does.Contain("140"));
        guest.OnServer(static player => player.Gold++);
        Assert.That(guest.Shows("Equipment/Details/RepairCost/Gold"), "also once there is more gold");
        guest.OnServer(static player => player.Gold--);
        guest.Click("Equipment/Details/Ways/Repair");
        Assert.That((Player.Gold, Blade.durability), Is.EqualTo((860, 400)), "without a smith, at once");
        Assert.That(guest.Shows("Equipment/Details/RepairCost/Gold"), Is.False, "there is nothing to pay for");

        WearOut();
        Visit(NpcDialogType.RepairItem);
        Assert.That(
            guest["Equipment"].Transform.Position.X, Is.GreaterThan(guest["Repair"].Transform.Position.X),
            "the gear moves aside, or its details would cover the dialog");
        guest.Drag(guest[RIGHT_HAND], guest["Repair"]);
        Assert.That(guest.TextOf("Repair/Item/Gold"), Is.EqualTo("Gold: 860/140"), "at the smith, through the dialog");
        guest.Click("Repair/Item/Do");
        Assert.That(guest["Repair/Item/Do/Anvil"].Get<AudioSource>()!.IsPlaying);
        Assert.That((Player.Gold, Blade.durability), Is.EqualTo((720, 400)));

        WearOut();
        Assert.That(guest.TextOf("Repair/Worn/Gold"), Is.EqualTo("Gold: 720/280"), "blade and boots");
        guest.Click("Repair/Worn/Do");
        Assert.That((Player.Gold, guest.TextOf("Repair/Worn/Gold")), Is.EqualTo((440, "Gold: 440/0")));

        guest.Give("TinRing");
        guest.Click(guest["Repair/Bag/View/Slots"].Children[guest.IndexInBag("TinRing")]);
        Assert.That(guest.TextOf("Repair/Item/Durability"), Is.EqualTo("Durability: 0/0"), "it can't be repaired");

        void WearOut() => guest.OnServer(static player =>
        {
            var (weapons, boots) = (player.EquipWeapons, player.EquipItems[0]);
            weapons.rightHand.durability = boots.durability = 10;
            (player.EquipWeapons, player.EquipItems[0]) = (weapons, boots);
        });
    }

    [Test]
    public void TheSpareWeaponSetIsServicedOnlyOnceItIsInHand()
    {
        guest.Give("WatchBlade");
        Visit(NpcDialogType.RefineItem);
        guest.Drag(InBag("WatchBlade"), guest[SPARE_HAND]);
        guest.Drag(guest[SPARE_HAND], guest["Refine"]);
        guest.Click(SPARE_HAND);
        Assert.That(Offered(), Is.EqualTo(new[] { "TakeOff" }));
        Assert.That((guest.Shows("Refine/Item"), guest.Shows("Equipment/Details/RepairCost")), Is.EqualTo((false, false)));

        guest.Do(() => Player.CallServerAttack(isLeftHand: false));
        session.Run(0.1);
        guest.Click("Equipment/Body/Sets/Second/Choose");
        Assert.That((Player.EquipWeaponSet, IsLit("First"), IsLit("Second")), Is.EqualTo((0, true, false)), "refused");
        session.Run(2);
        guest.Click("Equipment/Body/Sets/Second/Choose");
        Assert.That((Player.EquipWeaponSet, IsLit("First"), IsLit("Second")), Is.EqualTo((1, false, true)));
        Assert.That(Offered(), Is.EquivalentTo(new[] { "TakeOff", "Refine", "Repair", "Sockets" }));

        bool IsLit(string set) => guest[$"Equipment/Body/Sets/{set}/Choose"].Get<Toggle>()!.isOn;
        string[] Offered() => [.. from way in guest["Equipment/Details/Ways"].Children where way.IsActive select way.Name];
    }

    [Test]
    public void ItemsAreDismantledSinglyAndSeveralAtOnce()
    {
        foreach (string item in (string[])["WatchCap", "WatchCoat", "WatchBlade"])
            guest.Give(item);
        Visit(NpcDialogType.DismantleItem);
        guest.Click(InBag("WatchCap"));
        Assert.That(guest.TextOf("Inventory/Details/AtDismantle/Returns/Items"), Is.EqualTo("Flax: 2"));
        guest.Click("Inventory/Details/Ways/Dismantle");
        Assert.That(guest.Shows("Dismantle/One/Item/Amount"), Is.False, "it doesn't stack");
        guest.Click("Dismantle/One/Item/Do");
        Assert.That((Count("Flax"), guest.Shows("Dismantle/One/Item/Head/Title")), Is.EqualTo((2, false)));

        guest.Click("Dismantle/One/Several");
        foreach (string item in (string[])["WatchCoat", "WatchBlade", "Flax"])
            guest.Click(InBag(item));
        Assert.That(
            (guest.TextOf("Dismantle/Many/Parts"), guest.TextOf("Dismantle/Many/Gold")),
            Is.EqualTo(("Flax: 5\nBog Iron: 4", "Gold: 18")));
        guest.Click("Dismantle/Many/Do");
        Assert.That((Count("Flax"), Count("BogIron"), Player.Gold), Is.EqualTo((7, 4, 1023)));

        guest.Do(static () => BaseUISceneGameplay.Singleton!.HideNpcDialog());
        guest.Click(InBag("Flax"));
        Assert.That(guest.Shows("Inventory/Details"), "the bag selects singly again");
        Assert.That(guest.Do(static () => BaseUISceneGameplay.Singleton!.IsDismantleItemDialogVisible()), Is.False);
    }

    [Test]
    public void APartialDismantleKeepsItsAmount()
    {
        foreach (var seat in session.Seats)
            seat.Do(static () => GameInstance.Singleton.dismantleFilter.includeJunk = true);
        guest.Give("Flax", 20);
        Visit(NpcDialogType.DismantleItem);
        guest.Click(InBag("Flax"));
        guest.Click("Inventory/Details/Ways/Dismantle");
        guest.Click("Dismantle/One/Item/Amount/Change");
        guest.EnterAmount(5);
        guest.ChooseLanguage("German");
        guest.Click("Dismantle/One/Item/Do");
        guest.Click("Dismantle/One/Item/Do");
        Assert.That(Count("Flax"), Is.EqualTo(10));
    }

    /// <summary>In a layout whose item details dismantle by themselves.</summary>
    [Test]
    public void TheAmountChosenInAnItemsDetailsOutlastsAChangeOfTheBag()
    {
        guest.Do(static () => GameInstance.Singleton.dismantleFilter.includeJunk = true);
        var details = guest["Inventory/Details"];
        var own = guest.Do(() => new SceneObject("Own", details).Add<UIDismantleItem>());
        details.Get<UICharacterItem>()!.uiDismantleItem = own;
        guest.Give("Flax", 15);
        guest.Tap(KeyCode.I);
        guest.Click(InBag("Flax"));
        guest.Give("Flax", 5);
        Assert.That(own.DismantleAmount, Is.EqualTo(20), "without a choice it is the whole stack");
        guest.Do(() => own.OnDismantleItemAmountConfirmed(5));
        guest.Drag(InBag("Flax"), guest["Inventory/Body/Slots/View/Slots"].Children[20]);
        Assert.That((own.IndexOfData, own.DismantleAmount), Is.EqualTo((20, 5)));
    }

    [Test]
    public void RefiningAndDismantlingWithoutASmithNeedTheirSwitches()
    {
        guest.Give("WatchCap");
        guest.Give("BogIron", 2);
        guest.Tap(KeyCode.I);
        var cap = InBag("WatchCap").Get<UICharacterItem>()!;
        foreach (bool isAllowed in (bool[])[false, true])
        {
            guest.Do(() =>
            {
                GameInstance.Singleton.canRefineItemByPlayer = GameInstance.Singleton.canDismantleItemByPlayer = isAllowed;
                cap.OnClickRefineItem();
            });
            session.Run(0.2);
            guest.Do(cap.OnClickDismantleItem);
            session.Run(0.2);
            Assert.That((Count("BogIron"), Count("WatchCap")), Is.EqualTo(isAllowed ? (0, 0) : (2, 1)));
        }
    }

    [Test]
    public void TheShopBuysWhatIsDraggedInAndSeveralStacksAtOnce()
    {
        guest.Give("WatchBlade");
        guest.Give("WatchCap");
        guest.Give("Flax", 20);
        Visit(NpcDialogType.Shop);
        Assert.That(guest.Shows("Inventory/Body/Hints/Shop"));
        guest.Drag(InBag("WatchBlade"), guest["Shop"]);
        Assert.That(Player.Gold, Is.EqualTo(1060));

        // A digit and Return in one frame: the digit is the amount, and no hotkey.
        int meals = Count("OatBannock");
        guest.Do(() => Player.AssignItemHotkey("2", Player.NonEquipItems[guest.IndexInBag("OatBannock")]));
        guest.Drag(InBag("Flax"), guest["Shop"]);
        guest.World.Input.Next.Typed = "2";
        guest.Tap(KeyCode.Digit2, KeyCode.Return);
        Assert.That((Count("Flax"), Count("OatBannock")), Is.EqualTo((18, meals)));

        int gold = Player.Gold;
        guest.Click("Shop/Body/Purse/Several");
        guest.Click(InBag("WatchCap"));
        guest.Click(InBag("Flax"));
        guest.ChooseLanguage("German");
        string promised = guest.TextOf("Shop/Body/Many/Gold/Text");
        guest.Click("Shop/Body/Many/Ways/Do");
        Assert.That((Count("Flax"), Count("WatchCap"), promised), Is.EqualTo((0, 0, $"Du bekommst {Player.Gold - gold}")));

        guest.Click("Shop/Close");
        Assert.That((guest.Shows("Talk"), guest.Shows("Inventory/Body/Hints/Shop")), Is.EqualTo((false, false)));
    }

    /// <summary>At the second click the next item has moved up to the index that the button still sends.</summary>
    [TestCase("Shop/Body/Many/Ways/Do", ExpectedResult = "1 WatchCap")]
    [TestCase("Dismantle/Many/Do", ExpectedResult = "1 WatchCap")]
    [TestCase("Dismantle/One/Item/Do", ExpectedResult = "1 WatchCap")]
    [TestCase("Refine/Do", ExpectedResult = "2 BogIron")]
    [TestCase("Sockets/Item/Chosen/Do", ExpectedResult = "1 AmberBead")]
    [TestCase("Inventory/Details/Ways/Sell", ExpectedResult = "1 WatchCap")]
    [TestCase("Hotkeys/First", ExpectedResult = "1 HoneyDraught")]
    public string ADoubleClickTakesOnlyWhatWasChosen(string button)
    {
        foreach (var seat in session.Seats)
            seat.Do(static () => GameInstance.Singleton.inventorySystem = InventorySystem.Simple);
        guest.OnServer(static player => player.NonEquipItems.Clear());
        (string Item, short Amount)[] carried =
            [("HoneyDraught", 1), ("WillowTea", 1), ("WatchCap", 1), ("WatchCoat", 1), ("BogIron", 9), ("AmberBead", 2)];
        foreach (var (item, amount) in carried)
            guest.Give(item, amount);
        PrepareFor(button);
        DoubleClick(guest[button]);
        return string.Join(' ', from entry in carried
                                let taken = entry.Amount - Count(entry.Item)
                                where taken > 0
                                select $"{taken} {entry.Item}");
    }

    [Test]
    public void EachOfManyQuickRequestsTakesWhatIsShown()
    {
        foreach (var seat in session.Seats)
            seat.Do(static () => GameInstance.Singleton.inventorySystem = InventorySystem.Simple);
        guest.OnServer(static player => player.NonEquipItems.Clear());
        guest.Give("WatchCap", 30);
        (session.Peers.Network.Delay, session.Peers.Network.Loss) = (0.05, 0.1);
        List<string> taken = [];
        session.Peers.Until(TakeNext, "the bag is empty");
        Assert.That(taken, Has.Count.EqualTo(30).And.Unique);

        bool TakeNext() => guest.Do(() =>
        {
            if (Player.NonEquipItems.FirstOrDefault()?.id is { } shown && Player.CallServerDropItem(0, 1))
                taken.Add(shown);
            return Player.NonEquipItems.Count == 0;
        });
    }

    [Test]
    public void ASecondHotkeyWaitsForTheFirstOne()
    {
        string[] draughts = ["HoneyDraught", "WillowTea"];
        foreach (string draught in draughts)
        {
            guest.Give(draught, 2);
            guest.Do(() => Player.AssignItemHotkey(
                draught == "HoneyDraught" ? "1" : "2", Player.NonEquipItems[guest.IndexInBag(draught)]));
        }
        session.Run(0.2);
        var before = draughts.Select(Count).ToArray();
        session.Peers.Network.Delay = 0.1;
        guest.Hand.Click(guest["Hotkeys"].Children[0]);
        guest.Hand.Click(guest["Hotkeys"].Children[1]);
        session.Run(1);
        Assert.That(draughts.Select(Count), Is.EqualTo(before.Select(static amount => amount - 1)));
    }

    [TestCase(NpcDialogType.PlayerStorage, "Storage")]
    [TestCase(NpcDialogType.GuildStorage, "GuildStorage")]
    public void GoldIsDepositedAndWithdrawn(NpcDialogType page, string window)
    {
        guest.Give("GreatCandle");
        guest.Do(() => Player.CallServerCreateGuild("Wax and Wool"));
        Visit(page, "Tobin Sealwax");
        foreach (var (way, amount) in (ReadOnlySpan<(string, int)>)[("Deposit", 300), ("Withdraw", 100), ("Withdraw", 201)])
        {
            guest.Click($"{window}/Body/Bank/Ways/{way}");
            guest.EnterAmount(amount);
        }
        Assert.That((Player.Gold, guest.TextOf($"{window}/Body/Bank/Gold/Text")[^5..]), Is.EqualTo((300, ": 200")));
        Assert.That(
            guest["Feed"].Children[^1].Get<TextWrapper>()!.text,
            Is.EqualTo(guest.Do(static () => LanguageManager.GetText(GameMessage.Type.NotEnoughGoldToWithdraw))));
        Assert.That(guest["Feed"].SiblingIndex, Is.GreaterThan(guest[window].SiblingIndex));
    }

    [Test]
    public void AWareShowsInRedWhatIsLacking()
    {
        guest.OnServer(static player => player.Gold = 200);
        guest.TalkTo("Nell Oakum");
        guest.Answer(1);
        guest.Click(guest["Shop/Body/Wares/View/Rows"].Children[1]);
        Assert.That(Price(), Is.EqualTo(("<color=red>300</color>", "Moth Bounty: <color=red>0/12</color>")));
        guest.Click("Shop/Offer/Buy");
        Assert.That(guest["Feed"].Children[^1].Get<TextWrapper>()!.text, Is.EqualTo("You can't pay for that"));
        guest.OnServer(static player =>
        {
            player.Gold = 700;
            player.Currencies.Add(CharacterCurrency.Create(BaseGameData.MakeDataId("MothBounty"), 20));
        });
        Assert.That(Price(), Is.EqualTo(("300", "Moth Bounty: 20/12")));
        guest.Click("Shop/Offer/Buy");
        Assert.That(
            (Count("RamWhistle"), Price()), Is.EqualTo((1, ("300", "Moth Bounty: <color=red>8/12</color>"))));

        (string, string) Price() => (guest.TextOf("Shop/Offer/Price/Text"), guest.TextOf("Shop/Offer/Marks"));
    }

    [Test]
    public void ADoubleClickGivesAnNpcOneAnswer()
    {
        guest.TalkTo("Osk Brasswick");
        DoubleClick(guest["Talk/Menu"].Children[0]);
        Assert.That(guest.Shows("Shop"), "the second click would end the talk");
    }

    [Test]
    public void ADoubleClickOnBuyLeavesTheAmountToBeTyped()
    {
        int before = Count("WaterFlask");
        guest.TalkTo("Nell Oakum");
        guest.Answer(0);
        guest.Click(guest["Shop/Body/Wares/View/Rows"].Children[0]);
        DoubleClick(guest["Shop/Offer/Buy"]);
        guest.Hand.Type("2");
        guest.Tap(KeyCode.Return);
        session.Run(0.5);
        Assert.That(Count("WaterFlask") - before, Is.EqualTo(2));
    }

    /// <summary>The button is still the same when the second click comes.</summary>
    /// <param name="delay">Else the second click comes after the answer to the first.</param>
    [TestCase("Shop/Offer/Buy")]
    [TestCase("Refine/Do")]
    [TestCase("Recipes/Details/Make")]
    [TestCase("CashShop/Details/Buy", 0.1, Description = "the answer is a message, which covers the button")]
    public void ADoubleClickPaysOnce(string button, double delay = 0)
    {
        var countPaid = PrepareToPay(button);
        DoubleClick(guest[button], delay);
        Assert.That(countPaid(), Is.EqualTo(1));
        session.Peers.Network.Delay = 0;
        guest.TakeMessage();
        guest.Click(button);
        Assert.That(countPaid(), Is.EqualTo(2), "a click of its own");
    }

    /// <returns>How often the player has paid since.</returns>
    private Func<int> PrepareToPay(string button)
    {
        switch (button.Split('/')[0])
        {
            case "Shop":
                guest.TalkTo("Nell Oakum");
                guest.Answer(0);
                guest.Do(() => guest["Shop/Body/Wares/View/Rows"].GetAllInChildren<UINpcSellItem>()
                    .Find(static ware => ware.Data.item?.Id == "Hatchet")!.OnClickSelect());
                session.Run(0.2);
                return () => Count("Hatchet");
            case "Refine":
                guest.Give("BogIron", 30);
                guest.OnServer(static player =>
                {
                    var weapons = player.EquipWeapons;
                    weapons.rightHand.level = 2;
                    player.EquipWeapons = weapons;
                    // A failure that keeps the level.
                    weapons.rightHand.GetItem()!.ItemRefine!.levels[1].successRate = 0;
                });
                Visit(NpcDialogType.RefineItem);
                guest.Drag(guest[RIGHT_HAND], guest["Refine"]);
                return () => (1000 - Player.Gold) / 120;
            case "CashShop":
                guest.OnServer(static player => player.UserCash = 100);
                guest.Tap(KeyCode.B);
                guest.Click(guest["CashShop/Body/List/View/Rows"].Children
                    .Single(static row => row.Get<UICashShopItem>()!.Data!.Id == "PurseOfGold"));
                return () => (100 - Player.UserCash) / 20;
            default:
                var bench = guest.World.FindAll<WorkbenchEntity>().First();
                var recipe = guest.Do(() => bench.CacheItemCrafts.Values.First());
                guest.OnServer(player => player.Teleport(bench.Transform.Position + Vector3.UnitX));
                foreach (var (item, amount) in recipe.CacheCraftRequirements)
                    guest.Give(item.Id, (short)(2 * amount));
                guest.Do(() => BaseUISceneGameplay.Singleton!.ShowWorkbenchDialog(bench));
                session.Run(0.2);
                guest.Click(guest["Recipes/Body/List/View/Rows"].Children[0]);
                return () => Count(recipe.craftingItem!.Id) / recipe.Amount;
        }
    }

    /// <summary>With a delay, both clicks come before the answer to the first.</summary>
    private void DoubleClick(SceneObject button, double delay = 0.1)
    {
        session.Peers.Network.Delay = delay;
        var place = Hand.MiddleOf(button);
        guest.Hand.Press(place);
        guest.Hand.Release();
        session.Run(0.08);
        guest.Hand.Press(place);
        guest.Hand.Release();
        session.Run(1);
    }

    private void PrepareFor(string button)
    {
        switch (button.Split('/')[0])
        {
            case "Shop":
                Visit(NpcDialogType.Shop);
                guest.Click("Shop/Body/Purse/Several");
                guest.Click(InBag("WatchCap"));
                break;
            case "Dismantle":
                Visit(NpcDialogType.DismantleItem);
                if (button.Contains("Many"))
                    guest.Click("Dismantle/One/Several");
                guest.Click(InBag("WatchCap"));
                if (button.Contains("One"))
                    guest.Click("Inventory/Details/Ways/Dismantle");
                break;
            case "Refine":
                Visit(NpcDialogType.RefineItem);
                guest.Drag(InBag("WatchCap"), guest["Refine"]);
                break;
            case "Sockets":
                guest.Tap(KeyCode.I);
                guest.Click(InBag("WatchCoat"));
                guest.Click("Inventory/Details/Ways/Sockets");
                guest.Click(guest["Sockets/Item/Bag/View/Slots"].Children[guest.IndexInBag("AmberBead")]);
                break;
            case "Hotkeys":
                guest.Do(() => Player.AssignItemHotkey("1", Player.NonEquipItems[guest.IndexInBag("HoneyDraught")]));
                session.Run(0.2);
                break;
            default:
                Visit(NpcDialogType.Shop);
                guest.Click(InBag("WatchCap"));
                break;
        }
    }

    private SceneObject InBag(string item) => guest["Inventory/Body/Slots/View/Slots"].Children[guest.IndexInBag(item)];

    private int Count(string item) => guest.Do(() => Player.CountNonEquipItems(BaseGameData.MakeDataId(item)));

    /// <summary>Chooses the answer that leads to the page, and confirms it where the page asks.</summary>
    private void Visit(NpcDialogType page, string person = "Osk Brasswick")
    {
        guest.TalkTo(person);
        var hello = (NpcDialog)guest["Talk"].Get<UINpcDialog>()!.Data!;
        guest.Answer(hello.menus.FindIndex(menu => (menu.dialog as NpcDialog)?.type == page));
        if (guest.Shows("Talk/Menu"))
            guest.Answer(0);
    }
}
