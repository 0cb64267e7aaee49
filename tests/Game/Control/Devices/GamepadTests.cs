namespace Vantrel.Game.Tests.Control;

public class GamepadTests : DeviceRoad
{
    private static readonly (KeyCode Key, Vector2 Direction)[] Pad =
    [
        (KeyCode.GamepadUp, Vector2.UnitY), (KeyCode.GamepadDown, -Vector2.UnitY),
        (KeyCode.GamepadLeft, -Vector2.UnitX), (KeyCode.GamepadRight, Vector2.UnitX),
    ];

    protected override string StartScene => "Start";

    private InputSnapshot Next => World.Input.Next;

    [SetUp]
    public void PlugIn() => Next.HasGamepad = true;

    [Test]
    public void EveryWindowOfTheMenuBarsIsWalkedThroughAndLeftWithoutMovingTheCharacter()
    {
        PlayAs("HillWayfarer");
        var start = Player.Transform.Position;
        foreach (var button in Hud("Menu").Children.Concat(Hud("SocialMenu").Children))
        {
            PressOnHud(button);
            var window = World.Ui.Selected?.GetInParents<NavigationGroup>();
            Assert.That(window, Is.Not.Null, button.Name);
            window!.SceneObject.GetAllInChildren<Selectable>().FindAll(static control => control.interactable)
                .ForEach(control => GoTo(control.SceneObject));
            Next.LeftStick = Vector2.UnitY;
            Run(0.3);
            Next.LeftStick = Vector2.Zero;
            CloseWindows();
        }
        Assert.That(Vector3.Distance(Player.Transform.Position, start), Is.LessThan(0.01f));
    }

    [Test]
    public void PromptsAndTheCursorFollowTheDeviceInUse()
    {
        PlayAs("HillWayfarer");
        var cursor = Zerv_CursorController.instance!.cursorMainImage!;
        (bool Key, bool Pad, bool Cursor) Shown() => (Hud("Hotkeys/First/Key").IsActive, Hud("Hotkeys/First/Pad").IsActive,
            cursor.IsEnabled && cursor.SceneObject.IsActive);
        Assert.That(Shown(), Is.EqualTo((true, false, true)));
        Tap(KeyCode.GamepadRightStick);
        Assert.That(Shown(), Is.EqualTo((false, true, false)));
        Next.WentDown.Add(KeyCode.GamepadLeftTrigger);
        Run(0.1);
        Assert.That(Shown(), Is.EqualTo((false, true, true)), "while the modifier is held");
        Next.WentUp.Add(KeyCode.GamepadLeftTrigger);
        Tap(KeyCode.Y);
        Assert.That(Shown(), Is.EqualTo((true, false, true)));
        Assert.That((World.Ui.Selected, World.Input.Player(0).Mouse.IsEnabled), Is.EqualTo((default(SceneObject), true)));
    }

    [Test]
    public void TheStickCursorChangesOverAnEnemyAndClicksIt()
    {
        PlayAs("HillWayfarer");
        var beside = Player.Transform.Position + View.CacheCameraTransform.Right * 2;
        var hare = World.Instantiate(World.Asset<SceneObject>("SootHare"), beside, Quaternion.Identity);
        BaseGameNetworkManager.Singleton.Assets.Spawn(hare.Get<BaseGameEntity>()!.Identity);
        World.DestroyNow(hare.Get<NavMeshEntityMovement>()!);
        World.DestroyNow(hare.Get<NavigationAgent>()!);
        Next.WentDown.Add(KeyCode.GamepadLeftTrigger);
        Run(1);
        var place = View.CacheCamera!.WorldToScreenPoint(hare.Transform.Position + Vector3.UnitY * 0.3f).AsVector2();
        Next.RightStick = Vector2.Normalize(place - World.Input.Pointer) / 2;
        Until(() => Vector2.Distance(place, World.Input.Pointer) < 5, "the cursor is on the hare");
        Next.RightStick = Vector2.Zero;
        var cursor = Zerv_CursorController.instance!;
        Assert.That(cursor.cursorMainImage!.sprite, Is.EqualTo(cursor.cursorOverEnemy));
        Tap(KeyCode.GamepadSouth);
        Assert.That(BasePlayerCharacterController.Singleton!.TargetEntity?.SceneObject, Is.EqualTo(hare));
    }

    [TestCase("HillDuellist")]
    [TestCase("ReedDancer")]
    public void TheRightStickAimsWhileTheLeftOneWalks(string body)
    {
        PlayAs(body);
        WalkAndTurnRight(seconds: 0.5);
        Assert.That(MathEx.Angle(Player.Transform.Forward, View.CacheCameraTransform.Right), Is.LessThan(10));
    }

    [Test]
    public void AButtonThatTheMarksmanSharesDoesOneThing()
    {
        PlayAs("ReedMarksman");
        Player.Mount(World.Asset<SceneObject>("MoorRam").Get<VehicleEntity>());
        Run(0.5);
        Tap(KeyCode.GamepadRightStick);
        var shooter = (ShooterPlayerCharacterController)BasePlayerCharacterController.Singleton!;
        Assert.That((Player.IsRiding, shooter.ViewMode), Is.EqualTo((false, ShooterControllerViewMode.Tps)));

        Player.AssignItemHotkey("1", Player.NonEquipItems.First(static item => item.GetBuildingItem() != null));
        Run(0.2);
        Tap(KeyCode.GamepadUp);
        float yaw = shooter.ConstructingBuildingEntity!.Transform.EulerAngles.Y;
        Tap(KeyCode.GamepadLeftShoulder);
        Assert.That(shooter.ConstructingBuildingEntity!.Transform.EulerAngles.Y, Is.Not.EqualTo(yaw).Within(1));
        Assert.That(Player.ExtraMovementState, Is.EqualTo(ExtraMovementState.None));
        Tap(KeyCode.GamepadSouth);
        Assert.That(Hud("Construct").IsActive);
        CloseWindows();

        Tap(KeyCode.GamepadLeftShoulder);
        Assert.That(Player.ExtraMovementState, Is.EqualTo(ExtraMovementState.IsCrouching));
        Tap(KeyCode.GamepadEast);
        Next.WentDown.Add(KeyCode.GamepadLeftShoulder);
        Run(0.8);
        Assert.That(Player.ExtraMovementState, Is.EqualTo(ExtraMovementState.IsCrawling), "held");
    }

    [Test]
    public void LootIsPickedUpWithoutItsListTakingTheGamepad()
    {
        PlayAs("HillWayfarer");
        Tap(KeyCode.GamepadRightStick);
        ItemDropEntity.DropItem(Player, CharacterItem.Create(World.Asset<BaseItem>("Flax")), [Player.ObjectId]);
        Run(1);
        Assert.That((Hud("Pickup/List").IsActive, World.Ui.IsNavigating), Is.EqualTo((true, false)));
        Tap(KeyCode.GamepadSouth);
        Assert.That(Player.IndexOfNonEquipItem(BaseGameData.MakeDataId("Flax")), Is.Not.Negative);
    }

    protected override void Press(SceneObject control)
    {
        GoTo(control);
        Tap(KeyCode.GamepadSouth);
    }

    protected override void PressOnHud(SceneObject control)
    {
        Tap(KeyCode.GamepadStart);
        Press(control);
    }

    protected override void CloseWindows()
    {
        for (int presses = 0; World.Ui.IsNavigating; presses++)
        {
            Assert.That(presses, Is.LessThan(4), $"The east button doesn't leave {World.Ui.Selected}.");
            Tap(KeyCode.GamepadEast);
        }
    }

    protected override void WalkAndTurnRight(double seconds)
    {
        (Next.LeftStick, Next.RightStick) = (-Vector2.UnitY, Vector2.UnitX);
        Run(seconds);
        Next.LeftStick = Next.RightStick = Vector2.Zero;
    }

    protected override void Activate() => Tap(KeyCode.GamepadSouth);

    protected override void Attack() => Tap(KeyCode.GamepadRightTrigger);

    protected override void OpenAssignerOfFirstHotkey() => Tap(KeyCode.GamepadLeftTrigger, KeyCode.GamepadUp);

    protected override void UseFirstHotkeyAimedRight()
    {
        Tap(KeyCode.GamepadUp);
        Next.RightStick = Vector2.UnitX;
        Run(0.3);
        Next.RightStick = Vector2.Zero;
        Tap(KeyCode.GamepadSouth);
    }

    /// <summary>Navigates to the control by D-pad; from a control visited before it tries another direction.</summary>
    private void GoTo(SceneObject control)
    {
        var tries = new Dictionary<(SceneObject?, KeyCode), int>();
        for (int step = 0; World.Ui.Selected != control; step++)
        {
            var from = World.Ui.Selected;
            Assert.That(step, Is.LessThan(60), $"The D-pad doesn't lead to {control}; it stands on {from}.");
            var way = from == null ? Vector2.Zero : Hand.MiddleOf(control) - Hand.MiddleOf(from);
            var key = Pad.MinBy(arm => (tries.GetValueOrDefault((from, arm.Key)), -Vector2.Dot(way, arm.Direction))).Key;
            tries[(from, key)] = tries.GetValueOrDefault((from, key)) + 1;
            Hand.Tap(key);
        }
    }

    /// <summary>Waits until what the press has brought can be pressed too.</summary>
    private void Tap(params KeyCode[] keys)
    {
        Hand.Tap(keys);
        Run(0.3);
    }
}
