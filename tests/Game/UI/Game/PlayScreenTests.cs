using System.Text.RegularExpressions;

namespace Vantrel.Game.Tests.UI;

/// <summary>The gameplay screens in their real layouts, used by a guest.</summary>
public class PlayScreenTests
{
    private Session session = null!;
    private Seat guest = null!;

    private BasePlayerCharacterEntity Player => guest.Player;

    private IReadOnlyList<SceneObject> Bag => guest["Inventory/Body/Slots/View/Slots"].Children;

    [SetUp]
    public void Join()
    {
        session = new Session(guests: 1);
        guest = session.Seats[1];
    }

    [TearDown]
    public void Leave() => session.Dispose();

    [Test]
    public void AStatPointIsSpentOnTheSheet()
    {
        guest.OnServer(static player => player.StatPoint = 3);
        guest.Tap(KeyCode.L);
        guest.Tap(KeyCode.H);
        Assert.That(guest.Shows("Quests"), "there is room for both");
        guest.Click("Sheet/Body/Person/Brawn/Add");
        Assert.That((Player.StatPoint, guest.TextOf("Sheet/Body/Person/Brawn/Amount")), Is.EqualTo((2, "9")));
    }

    [Test]
    public void SprintingTiresAndTheBreathHasToReturn()
    {
        guest.OnServer(static player => player.CurrentStamina = 12);
        guest.Tap(KeyCode.LeftShift);
        guest.World.Input.Next.WentDown.Add(KeyCode.D);
        session.Run(1);
        Assert.That(Player.ExtraMovementState, Is.EqualTo(ExtraMovementState.IsSprinting));
        session.Run(5);
        Assert.That(
            (Player.ExtraMovementState, Player.CurrentStamina > 0, guest.Shows("Warnings/StaminaCritical")),
            Is.EqualTo((ExtraMovementState.None, true, true)));
    }

    [Test]
    public void TheOpenSheetFollowsALevelUp()
    {
        guest.Tap(KeyCode.H);
        guest.OnServer(static player => player.Level = 5);
        Assert.That(guest.TextOf("Sheet/Body/Numbers/Stats/Hp"), Is.EqualTo($"Health: {Player.GetCaches()!.MaxHp}"));
    }

    [Test]
    public void ArmourIsPutOnByDragAndTakenOffByButton()
    {
        guest.Give("WatchCoat");
        guest.Tap(KeyCode.I, KeyCode.U);
        guest.Drag(Bag[guest.IndexInBag("WatchCoat")], guest["Equipment/Body/Figure/Coat"]);
        var coat = guest["Equipment/Body/Figure/Coat"];
        guest.Hand.Press(coat);
        guest.Hand.MoveTo(Hand.MiddleOf(coat) + new Vector2(12, 0));
        guest.Hand.Release();
        session.Run(0.2);
        Assert.That(guest.IndexInBag("WatchCoat"), Is.EqualTo(-1), "it stays on when a click slips");
        guest.Click(coat);
        guest.Click("Equipment/Details/Ways/TakeOff");
        Assert.That(guest.IndexInBag("WatchCoat"), Is.Not.EqualTo(-1));
    }

    [TestCase(false, ExpectedResult = true)]
    [TestCase(true, ExpectedResult = false)]
    public bool AStackIsDroppedOnlyWhileItsSlotStillHoldsIt(bool isSwapped)
    {
        int Carried() => Player.NonEquipItems.Sum(static item => item.amount);
        int before = Carried();
        guest.Tap(KeyCode.I);
        guest.Hand.Press(Bag[0]);
        guest.Hand.MoveTo(guest.World.ScreenSize * 0.42f);
        guest.Hand.Release();
        session.Run(0.1);
        if (isSwapped)
        {
            guest.OnServer(static player =>
                (player.NonEquipItems[0], player.NonEquipItems[3]) = (player.NonEquipItems[3], player.NonEquipItems[0]));
        }
        if (guest.Do(static () => UISceneGlobal.Singleton!.uiInputDialog!.IsVisible()))
            guest.EnterAmount(1);
        return Carried() < before;
    }

    [Test]
    public void SkillsAndItemsAreBoundToHotkeysAndUsed()
    {
        guest.OnServer(static player => (player.Level, player.SkillPoint, player.CurrentFood) = (4, 3, 20));
        var (skills, bar) = (guest["Skills/Body/List/View/Rows"].Children, guest["Hotkeys"].Children);
        bool IsAssigned(int slot) => guest.Do(bar[slot].Get<UICharacterHotkey>()!.IsAssigned);
        guest.Tap(KeyCode.K);
        guest.Click(skills[0].Find("Add")!);
        guest.Drag(skills[0].Find("Picture")!, bar[7]);
        guest.Drag(skills[2].Find("Picture")!, bar[5]);
        Assert.That(IsAssigned(5), Is.False, "A passive skill can't be bound.");
        guest.Tap(KeyCode.I);
        guest.Drag(Bag[guest.IndexInBag("OatBannock")], bar[3]);
        guest.Drag(bar[7], bar[4]);
        guest.Tap(KeyCode.Digit4);
        guest.Tap(KeyCode.Digit5);
        session.Run(0.5);
        Assert.That((Player.CurrentFood > 20, Player.SkillUsages.Count), Is.EqualTo((true, 1)));
        guest.Click(bar[6], KeyCode.Mouse1);
        guest.Click(guest["HotkeyChoice/Body/Things/View/Slots"].Children[3]);
        Assert.That(IsAssigned(6));
    }

    /// <summary>What is bought with points shows in its own window.</summary>
    [Test]
    public void TheFeedTellsWhatBooksAndSeedsChange()
    {
        guest.OnServer(static player => (player.Level, player.SkillPoint, player.StatPoint) = (4, 3, 3));
        guest.Do(() => Player.CallServerAddSkill(guest.World.Asset<BaseSkill>("HookedCut").DataId));
        guest.Do(() => Player.CallServerAddAttribute(guest.World.Asset<Attribute>("Brawn").DataId));
        session.Run(0.3);
        foreach (string item in (string[])["PrimerOfSparks", "OxheartSeed", "BookOfForgetting"])
        {
            guest.Give(item);
            guest.Do(() => Player.CallServerUseItem((short)guest.IndexInBag(item)));
            session.Run(0.3);
        }
        Assert.That(
            guest["Feed"].Children.Select(static line => line.Find("Words")!.Get<Text>()!.text),
            Is.EqualTo(new[] { "You know Wax Bolt, level 1", "+ 1 Brawn", "Skill Points: 4" }));
    }

    [Test]
    public void TheClickThatEndsAimingDoesNotMoveTheCharacter()
    {
        guest.OnServer(static player => player.Skills.Add(CharacterSkill.Create(BaseGameData.MakeDataId("EmberRain"), 2)));
        guest.Do(() => Player.AssignSkillHotkey("1", guest.World.Asset<BaseSkill>("EmberRain")));
        guest.Hand.MoveTo(guest.World.ScreenSize * new Vector2(0.62f, 0.45f));
        session.Run(0.3);
        guest.Tap(KeyCode.Digit1);
        guest.Hand.Press(guest.World.Input.Pointer);
        guest.Hand.Release();
        var place = Player.Transform.Position;
        session.Run(1);
        Assert.That(
            (guest.Do(static () => UICharacterHotkeys.UsingHotkey), Player.SkillUsages.Count, Player.Transform.Position),
            Is.EqualTo((default(UICharacterHotkey), 1, place)));
    }

    /// <summary>Over a slow line, the first of two quick uses takes the last one away while the second is aimed.</summary>
    [Test]
    public void TheMarkerGoesWithTheItemThatIsAimed()
    {
        guest.Give("SignalFlare");
        guest.Do(() => Player.CallServerAssignHotkey("1", HotkeyType.Item, "SignalFlare"));
        session.Run(0.3);
        guest.Tap(KeyCode.Digit1);
        var marker = guest.Do(() => ((BaseAreaSkill)guest.World.Asset<BaseSkill>("EmberRain")).CacheTargetObject!);
        Assert.That(marker.IsActive);
        int index = guest.IndexInBag("SignalFlare");
        guest.OnServer(player => player.DecreaseItemsByIndex(index, 1));
        Assert.That((marker.IsActive, guest.Do(static () => UICharacterHotkeys.UsingHotkey)),
            Is.EqualTo((false, default(UICharacterHotkey))));
    }

    [Test]
    public void TheShopSellsAndOffersToBuy()
    {
        guest.OnServer(static player => player.Gold = 100);
        guest.TalkTo("Nell Oakum");
        guest.Answer(0);
        guest.Click(guest["Shop/Body/Wares/View/Rows"].Children[1]);
        guest.Click("Shop/Offer/Buy");
        var question = guest.Do(static () => UISceneGlobal.Singleton!.uiInputDialog!);
        guest.Hand.Type("3");
        Assert.That(
            (question.Title, question.Description),
            Is.EqualTo(("Buy Item: Oat Bannock", "Enter amount of item\nYou pay 12 gold")));
        guest.ConfirmInput();
        Assert.That(Player.Gold, Is.EqualTo(88));
        guest.Click(Bag[guest.IndexInBag("WillowTea")]);
        Assert.That((guest.Shows("Inventory/Details/Ways/Sell"), guest.Shows("Shop/Offer")), Is.EqualTo((true, false)));
        guest.Click(Bag[guest.IndexInBag("WaterFlask")]);
        guest.Click("Inventory/Details/Ways/Sell");
        Assert.That(question.Description, Does.EndWith("You get 0 gold"), "nobody pays for water");
    }

    [TestCase("Shop", "Wares")]
    [TestCase("Box", "Slots")]
    [TestCase("Campfire", "Slots")]
    [TestCase("Recipes", "List")]
    public void WhatIsFilledForSomebodyElseOpensAtItsTop(string window, string list)
    {
        var view = guest[$"{window}/Body/{list}"].Get<ScrollView>()!;
        view.vertical = 0.3f;
        guest.Do(() => guest[window].SetActive(true));
        Assert.That(view.vertical, Is.EqualTo(1));
    }

    [Test]
    public void AQuestIsAcceptedInTheDialog()
    {
        guest.TalkTo("Marda Tallowhand");
        guest.Answer(0);
        guest.Answer(0);
        Assert.That(Player.Quests, Has.Count.EqualTo(1));
        Assert.That(guest.World.Audio.Voices.Select(static voice => voice.Clip.Path), Does.Contain("sounds/QuestNew.ogg"));

        foreach (bool isComplete in (bool[])[false, true])
        {
            guest.OnServer(player =>
            {
                player.Quests[0].isComplete = isComplete;
                player.Quests[0] = player.Quests[0];
                var page = GameInstance.NpcDialogs.Values.First(static page => page is NpcDialog { quest: not null });
                player.CallOwnerShowNpcDialog(page.DataId);
            });
            Assert.That(guest.Shows("Talk/Menu"), Is.EqualTo(!isComplete), "a finished one asks for no answer");
        }
    }

    [Test]
    public void ARefillLeavesAWindowBehindTheOneOpenedLater()
    {
        guest.Tap(KeyCode.I);
        guest.Click(Bag[0]);
        guest.Tap(KeyCode.P);
        guest.Give("Flax");
        Assert.That(guest.Shows("Inventory/Details"));
        Assert.That(guest["Inventory"].SiblingIndex, Is.LessThan(guest["Party"].SiblingIndex));
    }

    [Test]
    public void EveryWindowOpensInFrontOfWhatTheSmithSays()
    {
        guest.TalkTo("Osk Brasswick");
        guest.Answer(0);
        Assert.Multiple(() => guest.Hud.Get<UISceneGameplay>()!.toggleUis.ForEach(toggle =>
        {
            guest.Do(toggle.ui!.Show);
            var window = toggle.ui.CacheRoot;
            Assert.That(window.SiblingIndex, Is.GreaterThan(guest["Talk"].SiblingIndex), window.Name);
        }));
    }

    [Test]
    public void TheDeathNoticeLeadsToARespawn()
    {
        guest.TalkTo("Nell Oakum");
        guest.Tap(KeyCode.I);
        guest.Click(Bag[0]);
        guest.Click("Inventory/Details/Ways/Drop");
        guest.OnServer(static player =>
        {
            player.CurrentHp = 0;
            player.ValidateRecovery(player);
        });
        session.Run(2.5);
        Assert.That(guest.Shows("Talk"), Is.False);
        Assert.That(guest["Death"].SiblingIndex, Is.GreaterThan(guest["Inventory"].SiblingIndex));
        foreach (var (key, button) in (ReadOnlySpan<(KeyCode, string)>)[
            (KeyCode.P, "Party/Body/Out/Create"), (KeyCode.J, "Guild/Body/Out/Create"),
            (KeyCode.Escape, "SystemMenu/Box/Ways/Home")])
        {
            guest.Tap(key);
            foreach (string path in (string[])[button, "Death/Box/Buttons/Respawn"])
            {
                var top = guest.Do(() => guest.World.Ui.HitsAt(Hand.MiddleOf(guest[path]))[0].SceneObject);
                Assert.That(top.GetInParents<Button>()?.SceneObject, Is.EqualTo(guest[path]));
            }
            guest.Tap(key);
        }
        guest.Click("Death/Box/Buttons/Respawn");
        session.Run(0.5);
        Assert.That((Player.IsDead(), guest.Shows("Death")), Is.EqualTo((false, false)));
    }

    [Test]
    public void TheBankerStoresWhatIsDraggedIn()
    {
        guest.Give("WatchBlade");
        guest.TalkTo("Tobin Sealwax");
        guest.Answer(0);
        guest.Answer(0);
        guest.Drag(Bag[guest.IndexInBag("WatchBlade")], guest["Storage/Body/Slots/View/Slots"].Children[2]);
        Assert.That(Player.StorageItems[2].dataId, Is.EqualTo(BaseGameData.MakeDataId("WatchBlade")));
        guest.Give("BogIron");
        guest.Drag(Bag[guest.IndexInBag("BogIron")], guest["Storage/Body/Slots/View/Slots"].Children[3]);
        Assert.That(guest["Storage"].Get<UIStorageItems>()!.UsedSlots, Is.EqualTo(2));

        guest.Tap(KeyCode.N);
        guest.ChooseLanguage("German");
        Assert.That(
            (guest.TextOf("Storage/Body/Load/Slots"), guest.TextOf("Friends/Body/Count")),
            Is.EqualTo(("Plätze: 2/30", "Freunde: 0")), "open windows follow a change of language");
    }

    /// <summary>German words are longer, and a party may have members with sixteen wide letters.</summary>
    [Test]
    public void TheLongestTextsHaveRoom()
    {
        var cut = new List<string>();
        string[] guns = ["FlashlockCarbine", "FlashlockMusket", "LongFlashlock"];
        guest.ChooseLanguage("German");
        guest.Give("BeetleEgg");
        guest.OnServer(player =>
        {
            player.Gold = int.MaxValue;
            player.Quests.Add(CharacterQuest.Create(World.Current.Asset<Quest>("WaxForTheGreatCandle")));
            Array.ForEach(guns, gun => player.IncreaseItems(CharacterItem.Create(World.Current.Asset<BaseItem>(gun), 5)));
        });
        guest.Do(() => Player.CallServerUseItem((short)guest.IndexInBag("BeetleEgg")));
        guest.Tap(KeyCode.L, KeyCode.O);
        Look("Quests", "Summons");
        guest.TalkTo("Nell Oakum");
        guest.Answer(0);
        Look("Shop");
        foreach (string gun in guns)
        {
            guest.Click(Bag[guest.IndexInBag(gun)]);
            Look("Inventory");
        }
        guest.TalkTo("Tobin Sealwax");
        guest.Answer(0);
        guest.Answer(0);
        guest.Drag(Bag[guest.IndexInBag(guns[0])], guest["Storage/Body/Slots/View/Slots"].Children[0]);
        guest.Click(guest["Storage/Body/Slots/View/Slots"].Children[0]);
        Look("Storage");
        guest.OnServer(static player =>
        {
            player.CallServerCreateParty(true, true);
            var manager = BaseGameNetworkManager.Singleton;
            Assert.That(manager.TryGetParty(player.PartyId, out var party));
            manager.Parties.AddMember(party!, SocialCharacterData.Create(player) with
            {
                id = "wide",
                characterName = new string('W', 16),
            });
        });
        guest.Tap(KeyCode.P);
        session.Run(1.2);
        guest.Click(guest["Party/Body/In/List/View/Rows"].Children.Last(static row => row.IsActive));
        Look("Party/Details");
        Assert.That(cut, Is.Empty);

        void Look(params string[] windows)
        {
            foreach (string window in windows)
            {
                Assert.That(guest.Shows(window), window);
                cut.AddRange(guest[window].GetAllInChildren<Text>().Where(IsCut).Select(static text => text.text));
            }
        }

        static bool IsCut(Text text) => text.SceneObject.ActiveInHierarchy
            && text.Layout.Letters.Length < Regex.Replace(text.text, "<[^>]*>", "").Length;
    }

    [Test]
    public void TheSmithRefinesWhatIsDraggedIn()
    {
        guest.OnServer(static player => player.Gold = 1000);
        guest.Give("WatchBlade");
        guest.Give("BogIron", 5);
        guest.TalkTo("Osk Brasswick");
        guest.Answer(1);
        guest.Answer(0);
        int blade = guest.IndexInBag("WatchBlade");
        guest.Drag(Bag[blade], guest["Refine"]);
        guest.Click("Refine/Do");
        Assert.That((Player.Gold, Player.NonEquipItems[blade].level), Is.EqualTo((940, 2)));
        Assert.That(guest.TextOf("Refine/Item/Next/Failure"), Does.Contain("only the price"));
        guest.OnServer(player =>
            player.NonEquipItems[blade] = CharacterItem.Create(player.NonEquipItems[blade].GetItem()!, 5));
        guest.Drag(Bag[blade], guest["Refine"]);
        Assert.That(guest.TextOf("Refine/Item/Next/Failure"), Does.Contain("destroys"));
    }

    /// <summary>A gamepad's presses enter the dialog, take up the topic, give the quest up, and decline.</summary>
    [Test]
    public void AQuestIsGivenUpOnlyAfterAQuestion()
    {
        guest.OnServer(static player => player.AcceptQuest(BaseGameData.MakeDataId("SmallFlames")));
        guest.TalkTo("Marda Tallowhand");
        for (int press = 0; press < 4; press++)
        {
            guest.Tap(KeyCode.GamepadSouth);
            // Quicker ones would be refused.
            session.Run(0.1);
        }
        Assert.That((Player.Quests.Count, guest.TakeMessage(), guest.Shows("Talk")), Is.EqualTo((1, (string?)null, true)));
        guest.Answer(0);
        guest.Click(guest.Do(static () => UISceneGlobal.Singleton!.uiMessageDialog!.buttonYes!.SceneObject));
        Assert.That(Player.Quests, Is.Empty);
    }

    [Test]
    public void TheQuestionAboutAQuestClosesWithItsPage()
    {
        guest.OnServer(static player => player.AcceptQuest(BaseGameData.MakeDataId("SmallFlames")));
        guest.TalkTo("Marda Tallowhand");
        guest.Answer(0);
        guest.Answer(0);
        Assert.That(guest.IsAsked());
        guest.TalkTo("Osk Brasswick");
        Assert.That((guest.IsAsked(), Player.Quests.Count), Is.EqualTo((false, 1)));
    }

    [Test]
    public void ACampfireIsFuelledAndLitAndGivesBackWhatIsLeft()
    {
        CampFireEntity fire = null!;
        guest.OnServer(player => fire = (CampFireEntity)BaseGameNetworkManager.Singleton.CreateBuildingEntity(
            new BuildingSaveData
            {
                Id = "fire",
                EntityId = player.World.Asset<CampFireEntity>("CookFire").Identity.TemplateId,
                CurrentHp = 100,
                Position = player.Transform.Position + Vector3.UnitX,
            },
            initialize: false)!);
        session.Run(1.2);
        guest.Do(() => Player.CallServerOpenStorage(fire.ObjectId, ""));
        guest.Give("AlderLog", 3);
        var place = guest["Campfire/Body/Slots/View/Slots"].Children[0];
        guest.Drag(Bag[guest.IndexInBag("AlderLog")], place);
        guest.Click("Campfire/Body/Ways/Light");
        Assert.That(fire.IsTurnOn);
        guest.Click(place);
        guest.Click("Campfire/Details/Ways/Take");
        session.Peers.FrameSeconds = 0.1;
        session.Run(21);
        guest.ConfirmInput();
        Assert.That(
            guest.Do(() => Player.CountNonEquipItems(BaseGameData.MakeDataId("AlderLog"))), Is.EqualTo(2),
            "one has burnt since the question");
    }

    [Test]
    public void TheWorkbenchMakesTheSelectedRecipe()
    {
        var bench = guest.World.FindAll<WorkbenchEntity>().First();
        var recipe = guest.Do(() => bench.CacheItemCrafts.Values.First());
        guest.OnServer(player => player.Teleport(bench.Transform.Position + Vector3.UnitX));
        foreach (var (item, amount) in recipe.CacheCraftRequirements)
            guest.Give(item.Id, amount);
        guest.Do(() => BaseUISceneGameplay.Singleton!.ShowWorkbenchDialog(bench));
        session.Run(0.2);
        guest.Click(guest["Recipes/Body/List/View/Rows"].Children[0]);
        guest.Click("Recipes/Details/Make");
        Assert.That(guest.Do(() => Player.CountNonEquipItems(recipe.craftingItem!.DataId)), Is.EqualTo(recipe.Amount));
    }

    [Test]
    public void TheMapsNameGivesWayToTheTargetsPlate()
    {
        Assert.That(guest.Shows("Hints/Arrival"));
        guest.Do(() => BaseUISceneGameplay.Singleton!.SetTargetEntity(guest.World.FindAll<NpcEntity>().First()));
        Assert.That(guest.Shows("Hints/Arrival"), Is.False);
    }

    [Test]
    public void ABuildingFromTheBagIsPlacedAndCancelled()
    {
        bool IsPlacing() =>
            guest.Do(static () => BasePlayerCharacterController.Singleton!.ConstructingBuildingEntity != null);
        guest.Tap(KeyCode.I);
        guest.Click(Bag[guest.IndexInBag("Strongbox")]);
        guest.Click("Inventory/Details/Ways/Use");
        guest.Tap(KeyCode.I);
        guest.Hand.Press(guest.World.ScreenSize * new Vector2(0.5f, 0.6f));
        guest.Hand.Release();
        session.Run(0.4);
        Assert.That(IsPlacing());
        guest.Click("Construct/Ways/Cancel");
        Assert.That(IsPlacing(), Is.False);
    }

    [Test]
    public void TheQuestionAboutABuildingClosesWhenItHasLeftTheBag()
    {
        Use("Strongbox");
        guest.Hand.Press(guest.World.ScreenSize * new Vector2(0.5f, 0.6f));
        guest.Hand.Release();
        session.Run(0.4);
        Assert.That(guest.Shows("Construct"));
        guest.OnServer(static player => player.NonEquipItems.Clear());
        Assert.That(
            (guest.Shows("Construct"), guest.World.FindAll<BuildingEntity>().Exists(static one => one.IsBuildMode)),
            Is.EqualTo((false, false)));
    }

    [Test]
    public void UsingAnotherBuildingTakesBackTheQuestionAboutTheFirst([Values("Strongbox", "CookFire")] string next)
    {
        Use("Strongbox");
        guest.Hand.Press(guest.World.ScreenSize * new Vector2(0.5f, 0.6f));
        guest.Hand.Release();
        session.Run(0.4);
        Assert.That(guest.Shows("Construct"));
        Use(next);
        session.Run(0.3);
        var building = guest.Do(static () => BasePlayerCharacterController.Singleton!.ConstructingBuildingEntity);
        Assert.That((guest.Shows("Construct"), building?.SceneObject.Name), Is.EqualTo((false, $"{next}(Clone)")));
    }

    /// <param name="next">From the bag, or on a hotkey.</param>
    /// <returns>What is being placed or aimed then, and whether the bannock is eaten.</returns>
    [TestCase("OatBannock", false, ExpectedResult = " eaten")]
    [TestCase("CommonChest", false, ExpectedResult = "CommonChest")]
    [TestCase("Strongbox", false, ExpectedResult = "", Description = "a second use cancels")]
    [TestCase("OatBannock", true, ExpectedResult = " eaten")]
    [TestCase("EmberRain", true, ExpectedResult = "EmberRain")]
    public string WhatIsUsedWhileABuildingIsPlacedTakesEffect(string next, bool isOnHotkey)
    {
        guest.Give("CommonChest");
        guest.OnServer(static player =>
        {
            player.CurrentFood = 20;
            player.Skills.Add(CharacterSkill.Create(BaseGameData.MakeDataId("EmberRain"), 1));
        });
        var type = next == "EmberRain" ? HotkeyType.Skill : HotkeyType.Item;
        guest.Do(() => Player.CallServerAssignHotkey("1", type, next));
        Use("Strongbox");
        if (isOnHotkey)
            guest.Tap(KeyCode.Digit1);
        else
            Use(next);
        session.Run(0.3);
        var building = guest.Do(static () => BasePlayerCharacterController.Singleton!.ConstructingBuildingEntity);
        var aimed = guest.Do(static () => UICharacterHotkeys.UsingHotkey?.Data);
        return building?.SceneObject.Name.Replace("(Clone)", "") + (aimed?.type == HotkeyType.Skill ? aimed.relateId : "")
            + (Player.CurrentFood > 20 ? " eaten" : "");
    }

    private void Use(string item)
    {
        if (!guest.Shows("Inventory"))
            guest.Tap(KeyCode.I);
        guest.Click(Bag[guest.IndexInBag(item)]);
        guest.Click("Inventory/Details/Ways/Use");
    }
}
