namespace Vantrel.Game.Tests.Control;

public class TouchTests : DeviceRoad
{
    /// <summary>Where the screen shows nothing but the world.</summary>
    private static readonly Vector2 Open = new(500, 450);

    protected override string StartScene => "StartTouch";

    [Test]
    public void TheLayoutEditorMovesSizesAndFadesTheRealControlOnlyWhenSaved()
    {
        PlayAs("HillWayfarerByTouch");
        var attack = Hud("Ground/Controls/Attack");
        var (before, wanted) = (Hand.MiddleOf(attack), new Vector2(700, 250));
        foreach (string answer in (string[])["Cancel", "Save"])
        {
            Assert.That(Hand.MiddleOf(attack), Is.EqualTo(before));
            OpenFromMenuBar("Rest");
            Press(Hud("SystemMenu/Box/Ways/Layout"));
            Slide(before, wanted);
            Press(Hud("Layout/Box/Selected/Size/Level"));
            Press(Hud("Layout/Box/Selected/Opacity/Level"));
            Press(Hud($"Layout/Box/Buttons/{answer}"));
        }
        Press(attack);
        Assert.That(Hand.MiddleOf(attack), Is.EqualTo(wanted));
        Assert.That(attack.Transform.LocalScale.X, Is.EqualTo(1.1f).Within(0.01f));
        Assert.That(attack.Get<OpacityGroup>()!.alpha, Is.EqualTo(0.6f).Within(0.01f), "also after a press");
        Assert.That(World.Preferences.GetFloat("TOUCH_ATTACK_Y", 0), Is.EqualTo(wanted.Y));
    }

    [Test]
    public void OnlyOneHotkeyStickAimsAndTheCancelAreaUsesNothing()
    {
        PlayAs("HillWayfarerByTouch");
        Player.Skills.Add(CharacterSkill.Create(BaseGameData.MakeDataId("EmberRain"), 1));
        Player.AssignSkillHotkey("1", World.Asset<BaseSkill>("EmberRain"));
        Player.AssignItemHotkey("2",
            Player.NonEquipItems[Player.IndexOfNonEquipItem(BaseGameData.MakeDataId("OatBannock"))]);
        Player.CurrentFood = 20;
        Run(0.2);
        var (second, cancel) = (Hud("Hotkeys/Second"), Hud("Ground/Cancel"));
        Hand.Touch(1, Hand.MiddleOf(Hud("Hotkeys/Eighth")));
        Assert.That(cancel.IsActive, Is.False, "an empty slot takes no touch");
        Hand.Lift(1);

        Hand.Touch(1, Hand.MiddleOf(Hud("Hotkeys/First")));
        Press(second);
        Assert.That(cancel.IsActive);
        Hand.Touch(1, Hand.MiddleOf(cancel));
        Hand.Lift(1);
        Run(2);
        Assert.That((cancel.IsActive, Player.SkillUsages.Count, Player.CurrentFood > 20), Is.EqualTo((false, 0, false)));
        Press(second);
        Until(static () => Player.CurrentFood > 20, "a tap uses what needs no aim");
    }

    /// <summary>Where the system makes a mouse of the finger, the swipe area sees that mouse come out of the bag.</summary>
    [Test]
    public void AThingDraggedFromTheBagIsBoundToAHotkeyAndTurnsNoCamera()
    {
        PlayAs("HillWayfarerByTouch");
        OpenFromMenuBar("Inventory");
        float yaw = View.yRotation;
        Hand.Press(Hand.MiddleOf(Hud("Inventory/Body/Slots/View/Slots").Children[0]));
        Hand.MoveTo(Open);
        Hand.MoveTo(Open - Vector2.UnitX * 200);
        Assert.That(View.yRotation, Is.EqualTo(yaw));
        Hand.MoveTo(Hand.MiddleOf(Hud("Hotkeys/First")));
        Hand.Release();
        Run(0.2);
        Assert.That(Player.Hotkeys.Select(static hotkey => hotkey.hotkeyId), Is.EqualTo(new[] { "1" }));
    }

    [Test]
    public void AStructureFromTheBagIsPlacedByATap()
    {
        PlayAs("HillWayfarerByTouch");
        var box = Player.NonEquipItems.First(static item => item.GetBuildingItem() != null);
        UICharacterHotkeys.SetupAndUseOtherHotkey(HotkeyType.Item, box.id);
        Run(0.2);
        Slide(Open, Open);
        Assert.That((UICharacterHotkeys.UsingHotkey, Hud("Construct").IsActive),
            Is.EqualTo((default(UICharacterHotkey), true)));
    }

    /// <summary>
    /// Before the character, free even if something was built there before; a tap on the ground moves it, a button turns it.
    /// </summary>
    [TestCase("HillWayfarerByTouch")]
    [TestCase("HillWayfarerByTouch", PlayerCharacterControllerMode.WASD)]
    [TestCase("HillDuellist")]
    [TestCase("ReedDancer")]
    public void AStructureFromATappedHotkeyStartsOnFreeGround(
        string body, PlayerCharacterControllerMode mode = PlayerCharacterControllerMode.Both)
    {
        PlayAs(body);
        if (BasePlayerCharacterController.Singleton is PlayerCharacterController controller)
            controller.controllerMode = mode;
        Player.IncreaseItems(CharacterItem.Create(World.Asset<BaseItem>("Strongbox"), 1, 2));
        Player.AssignItemHotkey("1",
            Player.NonEquipItems[Player.IndexOfNonEquipItem(BaseGameData.MakeDataId("Strongbox"))]);
        Player.Teleport(new Vector3(-14, 0.1f, -50));
        Run(1);
        foreach (bool isMoved in (bool[])[false, true])
        {
            var slot = Hand.MiddleOf(Hud("Hotkeys/First"));
            Slide(slot, slot + Vector2.UnitX * 4);
            var preview = BasePlayerCharacterController.Singleton!.ConstructingBuildingEntity!;
            Assert.That(preview.CanBuild());
            if (isMoved)
            {
                var place = Player.Transform.Position + new Vector3(-2, 0, 1);
                var point = View.CacheCamera!.WorldToScreenPoint(place).AsVector2();
                Slide(point, point);
                Assert.That(Vector3.Distance(preview.Position, place), Is.LessThan(0.3f));
                Press(Hud("Ground/Controls/Turn"));
                Assert.That(preview.Transform.EulerAngles.Y, Is.EqualTo(45).Within(1));
            }
            Press(Hud("Construct/Ways/Build"));
        }
        Assert.That(World.FindAll<StorageEntity>().Count(static box => box.IsCreator(Player)), Is.EqualTo(2));
    }

    [Test]
    public void ButtonsComeWithTheWeaponAndTheMount()
    {
        PlayAs("ReedMarksman");
        var controls = Hud("Ground/Controls");
        string Shown() =>
            string.Join(" ", ((string[])["Reload", "Zoom", "Leave", "Enemy"]).Where(name => controls.Find(name)!.IsActive));
        Wield("WatchBlade");
        Assert.That(Shown(), Is.Empty);
        Wield("LongFlashlock");
        Assert.That(Shown(), Is.EqualTo("Reload Zoom"));
        Player.Mount(World.Asset<SceneObject>("MoorRam").Get<VehicleEntity>());
        Run(0.5);
        Press(controls.Find("Leave")!);
        Assert.That((Player.IsRiding, Shown()), Is.EqualTo((false, "Reload Zoom")));
    }

    [Test]
    public void TheMarksmansRunSwitchHoldsUntilItsScreenIsGone()
    {
        PlayAs("ReedMarksman");
        Press(Hud("Ground/Controls/Sprint"));
        WalkAndTurnRight(seconds: 0.5);
        Assert.That(Player.ExtraMovementState, Is.EqualTo(ExtraMovementState.IsSprinting));
        World.DestroyNow(BaseUISceneGameplay.Singleton!.SceneObject);
        Assert.That(InputManager.GetButton("Sprint"), Is.False);
    }

    [Test]
    public void OnlyAFingerThatBeganOnTheWorldAims()
    {
        PlayAs("HillDuellist");
        var (stick, right) = (Hand.MiddleOf(Hud("Ground/Controls/Stick")), (World.ScreenSize / 2) + new Vector2(200, 0));
        Hand.Touch(1, stick);
        Hand.Touch(1, stick + new Vector2(0, 200));
        Run(0.5);
        var facing = Player.Transform.Forward;
        Hand.Touch(1, right);
        Hand.Touch(1, stick + new Vector2(0, 200));
        Hand.Lift(1);
        Run(0.3);
        Assert.That(MathEx.Angle(Player.Transform.Forward, facing), Is.LessThan(1), "a thumb that slid off the stick");
        Hand.Touch(2, right);
        Run(0.3);
        Assert.That(MathEx.Angle(Player.Transform.Forward, View.CacheCameraTransform.Right), Is.LessThan(1));
    }

    [Test]
    public void EventButtonsReloadAndSprint()
    {
        PlayAs("HillWayfarerByTouch");
        Wield("LongFlashlock");
        Assert.That((Hud("Hints/Reload").IsActive, Hud("Hints/NoAmmo").IsActive), Is.EqualTo((false, true)));
        Player.IncreaseItems(CharacterItem.Create(World.Asset<BaseItem>("FlashCartridge"), 1, 10));
        Run(0.1);
        Assert.That((Hud("Hints/Reload").IsActive, Hud("Hints/NoAmmo").IsActive), Is.EqualTo((true, false)));
        var buttons = new SceneObject("Buttons").Add<Zerv_Input_Mobile>();
        buttons.ReloadWeapon();
        Until(static () => !Hud("Hints/Reload").IsActive, "it has reloaded");
        buttons.Sprint();
        WalkAndTurnRight(seconds: 0.2);
        Assert.That(Player.ExtraMovementState, Is.EqualTo(ExtraMovementState.IsSprinting));
    }

    [Test]
    public void NothingOnAFullHudCoversAControlAndAFingerMayJustMissASmallButton()
    {
        PlayAs("ReedMarksman");
        Wield("LongFlashlock");
        foreach (var quest in GameInstance.Quests.Values)
            Player.Quests.Add(CharacterQuest.Create(quest));
        for (int i = 0; i < 9; i++)
            Hud("Chat").Get<UIChatHandler>()!.OnReceiveChat(new ChatMessage { sender = "Ann", message = new('W', 60) });
        Run(0.5);
        foreach (var control in Hud("Ground/Controls").Children.Where(static control => control.IsActive))
        {
            var reach = control.Get<RectTransform>()!.Size * 0.3f;
            foreach (var offset in (Vector2[])[reach, -reach])
            {
                var top = World.Ui.HitsAt(Hand.MiddleOf(control) + offset)[0].SceneObject;
                Assert.That(top == control || top.Parent == control, $"{top} covers {control}.");
            }
        }
        Press(Hud("Ground/Controls/Crawl"));
        Assert.That(Player.ExtraMovementState, Is.EqualTo(ExtraMovementState.IsCrawling));

        OpenFromMenuBar("Inventory");
        foreach (var (miss, staysOpen) in new[] { (40, true), (32, false) })
        {
            var beside = Hand.MiddleOf(Hud("Inventory/Close")) - Vector2.UnitX * miss;
            Slide(beside, beside);
            Assert.That(Hud("Inventory").IsActive, Is.EqualTo(staysOpen), $"{miss} pixels beside the middle");
        }
    }

    [Test]
    public void AHeldFingerReadsTooltipsButUsesHotkeysAndSticks()
    {
        PlayAs("HillWayfarerByTouch");
        Player.StatPoint = 2;
        Player.AssignItemHotkey("1",
            Player.NonEquipItems[Player.IndexOfNonEquipItem(BaseGameData.MakeDataId("OatBannock"))]);
        OpenFromMenuBar("Sheet");
        string[] explained = [.. new[] { "Menu", "SocialMenu" }.SelectMany(bar => Hud(bar).Children
            .Where(static button => button.Get<Button>() != null).Select(button => $"{bar}/{button.Name}"))];
        Assert.That(explained, Has.Length.EqualTo(13));
        foreach (string path in (string[])[.. explained, "Sheet/Body/Person/Brawn/Title", "Gauges/Panel/Stamina"])
            Assert.That(ReadTip(path), Is.Not.Empty, path);
        string[] held = ["Hotkeys/First", "Hotkeys/Second", "Ground/Controls/Stick", "Ground/Controls/Attack"];
        foreach (string path in held)
            Assert.That(ReadTip(path), Is.Null, path);
        Assert.That((Hud("Sheet").IsActive, Hud("Inventory").IsActive), Is.EqualTo((true, false)), "it has slid off");
    }

    [Test]
    public void AThumbRaisesTheAttributeThatItMeans([Values(-20, 20)] int miss)
    {
        PlayAs("HillWayfarerByTouch");
        Player.StatPoint = 4;
        OpenFromMenuBar("Sheet");
        string[] names = ["Brawn", "Deftness", "Wits", "Grit"];
        foreach (string name in names)
        {
            int before = Amount();
            var thumb = Hand.MiddleOf(Hud($"Sheet/Body/Person/{name}/Add")) + new Vector2(0, miss);
            Slide(thumb, thumb);
            Run(0.4);
            Assert.That(Amount(), Is.EqualTo(before + 1), name);
            int Amount() => int.Parse(Hud($"Sheet/Body/Person/{name}/Amount").Get<Text>()!.text);
        }
    }

    [Test]
    public void ALongLineIsTypedOnTheScreenAndSeenToItsEnd()
    {
        const string SIGNS = "!':_@ß";
        PlayAs("HillWayfarerByTouch");
        Press(Hud("Chat/Open"));
        Press(Hud("Chat/Field"));
        string text = new('W', 60);
        Hand.Type(text);
        var keys = World.FindAll<ScreenKeyboard>().Single();
        foreach (char sign in SIGNS)
            Press(keys.keyContainer!.Children.First(key => key.GetInChildren<Text>()!.text == $"{sign}"));
        var field = Hud("Chat/Field").Get<InputField>()!;
        Assert.That((field.text, keys.echo!.Layout.Letters.Length), Is.EqualTo((text + SIGNS, text.Length + SIGNS.Length)));
    }

    protected override void Press(SceneObject control) => Slide(Hand.MiddleOf(control), Hand.MiddleOf(control));

    protected override void CloseWindows()
    {
        foreach (var button in World.FindAll<Button>().Where(static button => button.isCancel))
        {
            if (button.SceneObject.ActiveInHierarchy)
                Press(button.SceneObject);
        }
    }

    /// <summary>With both thumbs at once; the left one slides off its stick onto the swipe area.</summary>
    protected override void WalkAndTurnRight(double seconds)
    {
        var stick = Hand.MiddleOf(Hud("Ground/Controls/Stick"));
        Hand.Touch(1, stick);
        Hand.Touch(1, stick + new Vector2(200, 200));
        for (int x = 0; x <= 200; x += 20)
            Hand.Touch(2, Open + new Vector2(x, 0));
        Run(seconds);
        Hand.Lift(1);
        Hand.Lift(2);
    }

    protected override void Activate()
    {
        Assert.That(Hud("Ground/Controls/Activate/Lit").IsActive && !Hud("Ground/Controls/PickUp").IsActive);
        Press(Hud("Ground/Controls/Activate"));
    }

    protected override void Attack() => Press(Hud("Ground/Controls/Attack"));

    protected override void OpenAssignerOfFirstHotkey()
    {
        OpenFromMenuBar("Assign");
        Press(Hud("Assign/Slots/First"));
    }

    protected override void UseFirstHotkeyAimedRight()
    {
        var slot = Hand.MiddleOf(Hud("Hotkeys/First"));
        Slide(slot, slot + new Vector2(40, 0));
    }

    /// <summary>The finger slides off before it is lifted, so it presses nothing.</summary>
    private string? ReadTip(string path)
    {
        Hand.Touch(1, Hand.MiddleOf(Hud(path)));
        Run(0.6);
        var tip = World.FindAll<Tip>().FirstOrDefault(static tip => tip.shown?.IsActive == true);
        string? text = tip?.shown!.GetInChildren<Text>()?.text;
        Hand.Touch(1, Open);
        Hand.Lift(1);
        return text;
    }

    private void Wield(string weapon)
    {
        Player.EquipWeapons = new EquipWeapons { rightHand = CharacterItem.Create(World.Asset<BaseItem>(weapon)) };
        Run(0.3);
    }

    private void Slide(Vector2 from, Vector2 to)
    {
        Hand.Touch(0, from);
        Hand.Touch(0, to);
        Hand.Lift(0);
        Run(0.2);
    }
}
