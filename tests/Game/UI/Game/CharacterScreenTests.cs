namespace Vantrel.Game.Tests.UI;

/// <summary>Skills, hotkeys, quests, recipes and the building panel in their real layouts.</summary>
public class CharacterScreenTests
{
    private Session session = null!;
    private Seat host = null!;

    [SetUp]
    public void Begin()
    {
        session = new Session();
        host = session.Host;
    }

    [TearDown]
    public void Leave() => session.Dispose();

    [Test]
    public void AnEmptyHotkeyCanTakeTheFirstFittingItem()
    {
        var (automatic, plain) =
            (host["Hotkeys/Eighth"].Get<UICharacterHotkey>()!, host["Hotkeys/Seventh"].Get<UICharacterHotkey>()!);
        automatic.autoAssignItem = true;
        host.OnServer(static player => player.NonEquipItems.Clear());
        host.Give("GooseArrow");
        host.Give("SignalFlare");
        Assert.That((automatic.uiCharacterItem!.Item?.Name, plain.IsAssigned()), Is.EqualTo(("SignalFlare", false)));
    }

    [Test]
    public void TheHintToPutFoodOnAHotkeyNeedsFood()
    {
        host.OnServer(static player => player.Exp = 1);
        Assert.That(host.Shows("Hints/Bar"));
        host.OnServer(static player => player.NonEquipItems.Clear());
        Assert.That(host.Shows("Hints/Bar"), Is.False);
    }

    [Test]
    public void ARebindDoesNotInheritTheCoolDownOfTheSkillBefore()
    {
        var slot = host["Hotkeys/Eighth"];
        bool IsCounting() => slot.GetInChildren<UICharacterSkill>()!.uiTextCoolDownRemainsDuration!.SceneObject.IsActive;
        void Bind(string skill) => host.OnServer(player =>
        {
            player.Skills.Add(CharacterSkill.Create(BaseGameData.MakeDataId(skill), 1));
            player.AssignSkillHotkey("8", player.World.Asset<BaseSkill>(skill));
        });
        Bind("EmberRain");
        host.OnServer(static player =>
        {
            var usage = CharacterSkillUsage.Create(SkillUsageType.Skill, BaseGameData.MakeDataId("EmberRain"));
            usage.coolDownRemainsDuration = 20;
            player.SkillUsages.Add(usage);
        });
        Assert.That(IsCounting());
        Bind("WaxBolt");
        Assert.That(IsCounting(), Is.False);
    }

    /// <summary>The ring adds a level to the skill.</summary>
    [Test]
    public void ASkillIsLearnedToItsLastLevelWithARingOnToo()
    {
        host.OnServer(static player =>
        {
            (player.DataId, player.Level, player.SkillPoint) = (BaseGameData.MakeDataId("Fowler"), 20, 5);
            player.EquipItems.Add(CharacterItem.Create(player.World.Asset<BaseItem>("AmberRing")));
        });
        host.Tap(KeyCode.K);
        var row = host["Skills/Body/List/View/Rows"].Children
            .Single(static row => row.Get<UICharacterSkill>()!.Skill!.Id == "SteadyHands");
        host.Click(row);
        var requirement = host["Skills/Details/Requirement"];
        Assert.That(requirement.IsActive);
        while (host.Player.SkillPoint > 0)
            host.Click(row.Find("Add")!);
        Assert.That(requirement.IsActive, Is.False, "nothing comes after the last level");
    }

    [Test]
    public void ASkillsDamageFollowsLevelAndAttributes()
    {
        host.OnServer(static player =>
            player.Skills.Add(CharacterSkill.Create(player.World.Asset<BaseSkill>("KneeKick"), 1)));
        host.Tap(KeyCode.K);
        host.Click(host["Skills/Body/List/View/Rows"].Children
            .Single(static row => row.Get<UICharacterSkill>()!.Skill!.Id == "KneeKick"));
        string Damage() => host.TextOf("Skills/Details/Now/Damage");
        string first = Damage();
        host.OnServer(static player => player.Level = 20);
        string later = Damage();
        host.OnServer(static player =>
            player.Attributes.Add(CharacterAttribute.Create(player.World.Asset<Attribute>("Brawn"), 20)));
        Assert.That(new[] { first, later, Damage() }, Is.Unique);
    }

    [Test]
    public void TheAssignerKeepsWhatTheLayoutPutIntoItsLists()
    {
        var heading = host.Do(() => new SceneObject("Heading", host["HotkeyChoice/Body/Things/View/Slots"]));
        host.Click(host["Hotkeys/Eighth"], KeyCode.Mouse1);
        Assert.That((host.Shows("HotkeyChoice"), heading.IsAlive()), Is.EqualTo((true, true)));
    }

    [Test]
    public void TheOpenAssignerOffersWhatTheNextKeyAccepts()
    {
        const string THINGS = "HotkeyChoice/Body/Things/View/Slots";
        host.Click(host["Hotkeys/Seventh"], KeyCode.Mouse1);
        Assert.That(host.Rows(THINGS), Is.Not.Empty);
        // As on a second bar.
        host["Hotkeys"].Get<UICharacterHotkeys>()!.filterItemTypes = [ItemType.Mount];
        host.Click(host["Hotkeys/Eighth"], KeyCode.Mouse1);
        Assert.That(host.Rows(THINGS), Is.Empty);
    }

    [Test]
    public void TheOpenAssignerListsWhatIsLearnedBesideIt()
    {
        const string SKILLS = "HotkeyChoice/Body/Skills/View/Slots";
        host.Click(host["Hotkeys/Eighth"], KeyCode.Mouse1);
        int before = host.Rows(SKILLS).Count;
        host.OnServer(static player =>
            player.Skills.Add(CharacterSkill.Create(player.World.Asset<BaseSkill>("KneeKick"), 1)));
        Assert.That(host.Rows(SKILLS), Has.Count.EqualTo(before + 1));
    }

    [Test]
    public void DetailsShowWhatADebuffForbidsAndAPetsLevel()
    {
        host.World.Asset<Skill>("KneeKick").consumeHp.baseAmount = 7;
        host.Tap(KeyCode.K);
        host.Click(host["Skills/Body/List/View/Rows"].Children
            .Single(static row => row.Get<UICharacterSkill>()!.Skill!.Id == "KneeKick"));
        Assert.That(
            (host.Shows("Skills/Details/Next/Debuff/NoMove"), host.Shows("Skills/Details/Next/Debuff/NoAttack")),
            Is.EqualTo((true, false)));
        Assert.That(
            (host.TextOf("Skills/Details/Next/Health"), host.Shows("Skills/Details/Next/Costs/Mp")),
            Is.EqualTo(("Consume Health: 7", false)), "it lists only what it costs");

        host.Tap(KeyCode.I);
        var level = host["Inventory/Details/Head/Words/Level"];
        foreach (var (item, isShown) in (ReadOnlySpan<(string, bool)>)[("WatchCap", false), ("BeetleEgg", true)])
        {
            host.Give(item);
            host.Click(host["Inventory/Body/Slots/View/Slots"].Children[host.IndexInBag(item)]);
            Assert.That(level.ActiveInHierarchy && level.Get<Text>()!.IsEnabled, Is.EqualTo(isShown), item);
        }
    }

    [Test]
    public void DetailsCompareWithWhatIsWornNow()
    {
        host.Give("GuttingKnife");
        host.Tap(KeyCode.I);
        host.Click(host["Inventory/Body/Slots/View/Slots"].Children[host.IndexInBag("GuttingKnife")]);
        var worn = host["Inventory/Details/Worn/First"];
        Assert.That(worn.IsActive);
        host.OnServer(static player => player.EquipWeaponSet = 1);
        Assert.That(worn.IsActive, Is.False);
    }

    [Test]
    public void ARequirementFollowsThePointsThatAreSpentBesideIt()
    {
        host.Give("Billhook");
        host.Tap(KeyCode.I);
        host.Click(host["Inventory/Body/Slots/View/Slots"].Children[host.IndexInBag("Billhook")]);
        string Brawn() => host.TextOf("Inventory/Details/Requirement/Attributes");
        Assert.That(Brawn(), Does.Contain("red"));
        host.OnServer(static player =>
            player.Attributes.Add(CharacterAttribute.Create(player.World.Asset<Attribute>("Brawn"), 10)));
        session.Run(0.5);
        Assert.That(Brawn(), Does.Not.Contain("red"));
    }

    [Test]
    public void CompletedQuestsAreMarkedAndCanBeHidden()
    {
        host.OnServer(static player =>
        {
            foreach (var quest in GameInstance.Quests.Values.Take(2))
            {
                var record = CharacterQuest.Create(quest);
                record.isComplete = player.Quests.Count == 0;
                player.Quests.Add(record);
            }
        });
        var rows = host["Quests/Body/List/View/Rows"].Children;
        bool[] Marks() => [.. from row in rows where row.IsActive select row.Find("Complete")!.IsActive];
        host.Tap(KeyCode.L);
        Assert.That(Marks(), Is.EqualTo(new[] { true, false }));
        host.Click("Quests/Body/HideCompleted");
        Assert.That(Marks(), Is.EqualTo(new[] { false }));
    }

    [TestCase(4, ExpectedResult = "Brawn: <color=red>9.5/10</color>")]
    [TestCase(5, ExpectedResult = "Brawn: 10/10")]
    public string ARequirementIsMetWhenItsNumbersSaySo(short level)
    {
        host.Give("Billhook");
        host.OnServer(player => player.Level = level);
        host.Tap(KeyCode.I);
        host.Click(host["Inventory/Body/Slots/View/Slots"].Children[host.IndexInBag("Billhook")]);
        return host.TextOf("Inventory/Details/Requirement/Attributes");
    }

    [Test]
    public void TheRecipeListShowsCraftSkillsAndClosesWithItsParent()
    {
        host.OnServer(static player => player.Skills.Add(CharacterSkill.Create(BaseGameData.MakeDataId("Fletching"), 1)));
        var list = host["Recipes"].Get<UICraftItems>()!;
        host.Do(() => list.Show(CrafterType.Character, null));
        Assert.That(
            host["Recipes/Body/List/View/Rows"].Children
                .Select(static row => row.Get<UICraftItem>()!.ItemCraft.craftingItem!.Id),
            Is.EqualTo(new[] { "GooseArrow" }));
        var hud = host.Hud;
        host.Do(() => hud.SetActive(false));
        Assert.That(list.IsVisible(), Is.False);
    }

    [Test]
    public void TheRecipeListClosesOnceItsBenchIsTornDown()
    {
        var bench = host.World.FindAll<WorkbenchEntity>().First();
        host.Do(() => BaseUISceneGameplay.Singleton!.ShowWorkbenchDialog(bench));
        Assert.That(host.Shows("Recipes"));
        host.Do(bench.Destroy);
        session.Run(0.1);
        Assert.That(host.Shows("Recipes"), Is.False);
    }

    [Test]
    public void TheBuildingPanelServesAnyKindAndTearsDownOnlyOnesOwn()
    {
        var heard = new List<string>();
        var hud = host.Hud.Get<UISceneGameplay>()!;
        hud.onShowCurrentBuildingDialog += building => heard.Add(building.Id);
        bool[] owned = [false, true];
        foreach (bool isOwn in owned)
        {
            var box = Build("CookFire", $"{isOwn}", isOwn ? host.Player.Id : "somebody");
            OpenPanel(box);
            host.Click("Building/Ways/Destroy");
            Assert.That(box.IsDead(), Is.False, "it asks first");
            if (isOwn)
                host.Click("Building/Sure/Ways/Destroy");
            Assert.That((box.IsAlive() && !box.IsDead(), host.Shows("Building")), Is.EqualTo((!isOwn, !isOwn)));
        }
        Assert.That(heard, Is.EqualTo(new[] { "False", "True" }));
    }

    /// <summary>Or its buttons would act on the fire beside the chest.</summary>
    [Test]
    public void TheBuildingPanelClosesOnceItsBuildingIsNoLongerMeant([Values] bool isGone, [Values] bool isAsking)
    {
        var (chest, fire) = (Build("CommonChest", "chest", host.Player.Id), Build("CookFire", "fire", host.Player.Id));
        OpenPanel(chest);
        if (isAsking)
            host.Click("Building/Ways/Destroy");
        Assert.That(host.Shows("Building"));
        host.Do(() =>
        {
            if (isGone)
                BaseGameNetworkManager.Singleton.DestroyBuildingEntity(chest.Id);
            else
                BasePlayerCharacterController.Singleton!.TargetEntity = fire;
        });
        session.Run(0.1);
        Assert.That(host.Shows("Building"), Is.False);
    }

    [Test]
    public void ALockNeedsAPassword()
    {
        var chest = Build("CommonChest", "chest", host.Player.Id);
        var question = host.Do(static () => UISceneGlobal.Singleton!.uiPasswordDialog!);
        foreach (string password in (string[])["", "123456"])
        {
            OpenPanel(chest);
            host.Click("Building/Ways/Lock");
            host.Hand.Type(password);
            host.Click(question.buttonConfirm!.SceneObject);
            Assert.That(chest.IsLocked, Is.EqualTo(password.Length > 0));
            Assert.That(host.Said(), Does.Contain("Not locked: a lock needs a password"));
        }
        host.Do(() => BasePlayerCharacterController.Singleton!.ActivateBuilding(chest));
        Assert.That(question.IsVisible());
        host.Do(() => BaseGameNetworkManager.Singleton.DestroyBuildingEntity(chest.Id));
        session.Run(0.1);
        Assert.That(question.IsVisible(), Is.False, "nothing is left to open");
    }

    private BuildingEntity Build(string kind, string id, string creatorId)
    {
        BuildingEntity built = null!;
        host.OnServer(player => built = BaseGameNetworkManager.Singleton.CreateBuildingEntity(
            new BuildingSaveData
            {
                Id = id,
                EntityId = player.World.Asset<BuildingEntity>(kind).Identity.TemplateId,
                CurrentHp = 100,
                CreatorId = creatorId,
                Position = player.Transform.Position + Vector3.UnitX,
            },
            initialize: false)!);
        return built;
    }

    private void OpenPanel(BuildingEntity building)
    {
        host.Do(() =>
        {
            BasePlayerCharacterController.Singleton!.TargetEntity = building;
            BasePlayerCharacterController.Singleton.ShowCurrentBuildingDialog();
        });
        session.Run(0.1);
    }
}
