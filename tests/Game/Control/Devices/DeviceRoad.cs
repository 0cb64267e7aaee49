namespace Vantrel.Game.Tests.Control;

/// <summary>
/// The whole game with one kind of device and the real screens, from the home screen to quitting. Only the long walks and
/// the skill points are skipped by code.
/// </summary>
public abstract class DeviceRoad : GameTest
{
    private const double FRAME = 0.02;

    protected static BasePlayerCharacterEntity Player => BasePlayerCharacterController.OwningCharacter!;

    protected static FollowCameraControls View => BasePlayerCharacterController.Singleton!.CacheGameplayCameraControls!;

    protected Hand Hand => field ??= new Hand(World, () => World.Frame(FRAME));

    protected abstract string StartScene { get; }

    [SetUp]
    public void LoadContent()
    {
        // The start scene brings its own.
        World.DestroyNow(Game.SceneObject);
        World.LoadContent(GameContent.Folder);
    }

    [Test]
    public void FromTheHomeScreenThroughTheGameAndBack()
    {
        CreateCharacter();
        var (start, yaw) = (Player.Transform.Position, View.yRotation);
        WalkAndTurnRight(seconds: 0.5);
        Assert.That(Vector3.Distance(Player.Transform.Position, start), Is.GreaterThan(1), "walked");
        Assert.That(View.yRotation - yaw, Is.InRange(20, 180), "turned");

        TalkTo("Marda Tallowhand");
        Press(Hud("Talk/Menu").Children[0]);
        Press(Hud("Talk/Menu").Children[0]);
        Assert.That(Player.Quests, Has.Count.EqualTo(1));
        CloseWindows();
        Shop();
        Fight();

        Player.CurrentHp = 0;
        Player.ValidateRecovery(Player);
        Run(2.5);
        Press(Hud("Death/Box/Buttons/Respawn"));
        Until(static () => Player?.IsDead() == false, "it lives again");
        Arrive();
        OpenFromMenuBar("Rest");
        Press(Hud("SystemMenu/Box/Ways/Home"));
        Until(() => World.FindAll<UISceneHome>().Count > 0, "it is at the home screen");
        Run(1);
        Press(Home("Menu/Ways/Exit"));
        Assert.That(World.HasQuit);
    }

    [Test]
    public void TheSmithTheBankAndTheChatNeedNeitherDragsNorKeys()
    {
        PlayAs("HillWayfarer");
        Player.Gold = 1000;
        Player.IncreaseItems(CharacterItem.Create(World.Asset<BaseItem>("BogIron"), 1, 5));
        Player.IncreaseItems(CharacterItem.Create(World.Asset<BaseItem>("WatchBlade")));
        TalkTo("Osk Brasswick");
        Press(Hud("Talk/Menu").Children[1]);
        Press(Hud("Talk/Menu").Children[0]);
        Press(InBag("WatchBlade"));
        Press(Hud("Inventory/Details/Ways/Refine"));
        Press(Hud("Refine/Do"));
        Assert.That(Player.Gold, Is.LessThan(1000));
        CloseWindows();

        TalkTo("Tobin Sealwax");
        Press(Hud("Talk/Menu").Children[0]);
        Press(Hud("Talk/Menu").Children[0]);
        Press(InBag("WatchBlade"));
        Press(Hud("Inventory/Details/Ways/Store"));
        Assert.That(Player.StorageItems.Count(static item => item.NotEmptySlot()), Is.EqualTo(1));
        CloseWindows();

        PressOnHud(Hud("Chat/Open"));
        TypeInto(Hud("Chat/Field"), "Hi");
        Press(Hud("Chat/Send"));
        Assert.That(World.FindAll<UIChatMessage>().Select(static line => line.Data.message), Does.Contain("Hi"));
    }

    [TestCase("ReedMarksman")]
    [TestCase("HillDuellist")]
    [TestCase("ReedDancer")]
    public void TheOtherControllersWalkAttackAndOpenWindows(string body)
    {
        PlayAs(body);
        var (start, yaw) = (Player.Transform.Position, View.yRotation);
        WalkAndTurnRight(seconds: 0.5);
        Assert.That(Vector3.Distance(Player.Transform.Position, start), Is.GreaterThan(1), "walked");
        if (BasePlayerCharacterController.Singleton!.AimsAtCrosshair)
            Assert.That(View.yRotation - yaw, Is.InRange(10, 180), "turned");
        Attack();
        Until(static () => Player.IsPlayingActionAnimation(), "it attacks");
        OpenFromMenuBar("Inventory");
        Assert.That(Hud("Inventory").IsActive);
        CloseWindows();
        Assert.That(Hud("Inventory").IsActive, Is.False);
    }

    protected static SceneObject Hud(string path) => Find(BaseUISceneGameplay.Singleton!, path);

    protected abstract void Press(SceneObject control);

    /// <summary>A control of the screen behind all windows.</summary>
    protected virtual void PressOnHud(SceneObject control) => Press(control);

    protected void OpenFromMenuBar(string button) => PressOnHud(Hud($"Menu/{button}"));

    protected abstract void CloseWindows();

    protected abstract void WalkAndTurnRight(double seconds);

    protected abstract void Activate();

    protected abstract void Attack();

    protected abstract void OpenAssignerOfFirstHotkey();

    protected abstract void UseFirstHotkeyAimedRight();

    /// <summary>Starts a single-player game, skipping the menus.</summary>
    protected void PlayAs(string body)
    {
        new GameStarter { StartType = GameStartType.SinglePlayer, BodyName = body }.Begin(StartScene);
        Arrive();
    }

    protected void Run(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += FRAME)
            World.Frame(FRAME);
    }

    protected void Until(Func<bool> isSo, string what)
    {
        for (double end = World.RealTime + 60; !isSo(); World.Frame(FRAME))
            Assert.That(World.RealTime, Is.LessThan(end), $"Timed out waiting until {what}.");
    }

    private static SceneObject Find(Component screen, string path) =>
        screen.SceneObject.Find(path) ?? throw new AssertionException($"{screen} has no \"{path}\".");

    private static SceneObject InBag(string item) =>
        Hud("Inventory/Body/Slots/View/Slots").Children[Player.IndexOfNonEquipItem(BaseGameData.MakeDataId(item))];

    private SceneObject Home(string path) => Find(World.FindAll<UISceneHome>().Single(), path);

    private void Arrive()
    {
        Until(() => Player != null
            && UINetworkSceneLoading.Singleton is { rootObject.IsActive: false }, "it is in the game");
        Run(0.5);
    }

    private void CreateCharacter()
    {
        World.LoadScene(StartScene);
        Until(() => World.FindAll<UISceneHome>().Count > 0, "the home screen is there");
        Run(1);
        Press(Home("Menu/Ways/Alone"));
        Press(Home("Characters/Window/Body/Create"));
        TypeInto(Home("NewCharacter/Name/Field"), "Til");
        Press(Home("NewCharacter/Name/Create"));
        Press(Home("Characters/Choice/Start"));
        Arrive();
        Assert.That(Player.CharacterName, Is.EqualTo("Til"));
    }

    /// <summary>With one letter too many, which is erased.</summary>
    private void TypeInto(SceneObject field, string text)
    {
        Press(field);
        var keys = World.FindAll<ScreenKeyboard>().Single();
        foreach (char letter in text.ToLowerInvariant() + "o")
            Press(keys.keyContainer!.Children[keys.letters.IndexOf(letter)]);
        Press(Find(keys, "Panel/Box/Rest/Erase"));
        Press(Find(keys, "Panel/Box/Rest/Done"));
    }

    private void TalkTo(string title)
    {
        var person = World.FindAll<NpcEntity>().First(person => person.Title == title);
        Player.Teleport(person.Transform.Position + Vector3.UnitX);
        Run(0.6);
        Activate();
        Until(static () => Hud("Talk").IsActive, "they talk");
        Run(0.2);
    }

    private void Shop()
    {
        int gold = Player.Gold;
        TalkTo("Nell Oakum");
        Press(Hud("Talk/Menu").Children[0]);
        Press(Hud("Shop/Body/Wares/View/Rows").Children[1]);
        Press(Hud("Shop/Offer/Buy"));
        Press(UISceneGlobal.Singleton!.uiInputDialog!.buttonConfirm!.SceneObject);
        Assert.That(Player.Gold, Is.LessThan(gold));
        CloseWindows();

        Player.CurrentFood = 20;
        OpenFromMenuBar("Inventory");
        Press(InBag("OatBannock"));
        Press(Hud("Inventory/Details/Ways/Use"));
        Until(static () => Player.CurrentFood > 20, "it has eaten");
        CloseWindows();
    }

    private void Fight()
    {
        Player.Skills.Clear();
        Player.Skills.Add(CharacterSkill.Create(BaseGameData.MakeDataId("EmberRain"), 1));
        Run(0.2);
        OpenAssignerOfFirstHotkey();
        Press(Hud("HotkeyChoice").GetInChildren<UICharacterSkill>()!.SceneObject);
        UseFirstHotkeyAimedRight();
        Until(() => World.FindAll<AreaDamageEntity>().Count > 0, "the skill is used");
        var way = World.FindAll<AreaDamageEntity>()[0].Transform.Position - Player.Transform.Position;
        Assert.That(Vector3.Dot(way, View.CacheCameraTransform.Right), Is.GreaterThan(1), "it lands to the right");

        BaseGameNetworkManager.Singleton.WarpCharacter(
            WarpPortalType.Default, Player, "Reedmoor", GameInstance.MapInfos["Reedmoor"].StartPosition, false, default);
        Until(() => World.FindAll<BaseMonsterCharacterEntity>().Exists(static one => one.Title == "Soot Hare"),
            "it is on the moor");
        Arrive();
        var hare = World.FindAll<BaseMonsterCharacterEntity>().First(static one => one.Title == "Soot Hare");
        Player.Teleport(hare.Transform.Position + Vector3.UnitX);
        Run(0.6);
        Attack();
        Until(static () => Player.Exp > 0, "an enemy has died");
    }
}
