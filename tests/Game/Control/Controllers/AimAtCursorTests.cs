using Vantrel.Game.Tests.UI;

namespace Vantrel.Game.Tests.Control;

/// <summary>A guest plays the Hill Duellist or the Reed Dancer.</summary>
public class AimAtCursorTests
{
    [Test]
    public void ItRunsByKeysAndFacesTheCursorWhileItStands([Values("HillDuellist", "ReedDancer")] string body)
    {
        using var session = new Session(guests: 1, "TallowRing", body: body);
        var guest = session.Seats[1];
        var own = guest.Player.Transform;
        guest.MoveTo(new Vector3(-6, 0, -12));
        guest.Hold(KeyCode.D);
        session.Run(0.5);
        float from = own.Position.X;
        session.Run(1);
        Assert.That(own.Position.X - from, Is.EqualTo(guest.Do(guest.Player.GetMoveSpeed)).Within(10).Percent);
        Assert.That(own.EulerAngles.Y, Is.EqualTo(90).Within(3));
        guest.LetGo(KeyCode.D);
        from = own.Position.X;
        guest.AimAt(guest.Player.CameraTargetTransform.Position - Vector3.UnitX * 2);
        session.Run(0.6);
        Assert.That(own.Position.X - from, Is.LessThan(0.6f));
        Assert.That(own.EulerAngles.Y, Is.EqualTo(270).Within(3));
        var south = guest.World.Rendering.MainCamera!.WorldToScreenPoint(own.Position - Vector3.UnitZ * 9.5f);
        Assert.That(south.Y, Is.Positive, "who comes from the south is in the picture");
    }

    /// <summary>The view gets steeper there instead of coming close.</summary>
    [TestCase(-25, 18.8f)]
    [TestCase(-25, 18)]
    public void TheCameraStaysFarBehindHouses(float x, float z)
    {
        using var session = new Session(body: "HillDuellist");
        session.Host.MoveTo(new Vector3(x, 0, z));
        session.Run(2);
        var camera = session.Host.World.Rendering.MainCamera!.Transform;
        Assert.That(Vector3.Distance(camera.Position, session.Host.Player.Transform.Position), Is.GreaterThan(15));
    }

    /// <summary>From where a game begins, the first way leads past candles on the ground.</summary>
    [Test]
    public void ItGoesRoundASmallThingInItsWay([Values("HillDuellist", "ReedDancer")] string body)
    {
        using var session = new Session(body: body);
        var own = session.Host.Player.Transform;
        var start = own.Position;
        session.Host.Hold(KeyCode.W);
        session.Host.Hold(KeyCode.D);
        session.Run(3);
        Assert.That(Vector3.Distance(own.Position, start), Is.GreaterThan(10));
    }

    /// <summary>The middle of the screen is the chest, so a foe on the ground behind the feet appears beside them.</summary>
    [Test]
    public void ItFacesALowFoeBesideItUnderTheCursor()
    {
        using var session = new Session(map: "TallowRing", body: "HillDuellist");
        var seat = session.Host;
        var hare = session.Peers.Server.Spawn<MonsterCharacterEntity>("SootHare", set: copy =>
        {
            copy.Transform.Position = seat.Player.Transform.Position + new Vector3(0.6f, 0, 0.6f);
            copy.SceneObject.Get<MonsterActivityComponent>()!.randomWanderDistance = 0;
        });
        session.Run(0.3);
        seat.AimAt(hare.Transform.Position + Vector3.UnitY * 0.3f);
        session.Run(0.1);
        var way = hare.Transform.Position - seat.Player.Transform.Position;
        Assert.That(MathEx.Angle(seat.Player.Transform.Forward, way), Is.LessThan(5));
    }

    [Test]
    public void TheLeftButtonAttacksUnlessItWentDownOnTheHud()
    {
        using var session = new Session(guests: 1, "TallowRing", body: "HillDuellist");
        var guest = session.Seats[1];
        int attacks = 0;
        guest.Player.onAttackRoutine += (_, _, _, _, _, _, _) => attacks++;
        var world = guest.World.ScreenSize * 0.6f;
        guest.Hand.Press(guest["Menu/Sheet"]);
        guest.Hand.MoveTo(world);
        session.Run(1.5);
        guest.Hand.Release();
        Assert.That(attacks, Is.Zero);
        guest.Click("Chat/Open");
        guest.Hand.Press(world);
        session.Run(3);
        Assert.That(attacks, Is.GreaterThan(1));
        guest.Do(() => guest.World.Destroy(BasePlayerCharacterController.Singleton!.SceneObject));
        session.Run(0.1);
        Assert.That(
            guest.Do(static () => InputManager.GetButton("Attack")), Is.False, "the button goes with the controller");
    }

    [Test]
    public void AnArrowHitsASmallEnemyAheadAndAHealFindsItsCaster()
    {
        using var session = new Session(map: "TallowRing", className: "Fowler", body: "ReedDancer");
        var seat = session.Host;
        var hare = session.Peers.Server.Spawn<MonsterCharacterEntity>("SootHare", set: copy =>
        {
            copy.Transform.Position = seat.Player.Transform.Position + Vector3.UnitZ * 6;
            copy.SceneObject.Get<MonsterActivityComponent>()!.randomWanderDistance = 0;
        });
        bool isHit = false;
        hare.onReceiveDamage += (_, _, _, _, _, _) => isHit = true;
        seat.Hand.Press(seat.World.ScreenSize * new Vector2(0.5f, 0.7f));
        seat.Hand.Release();
        session.Run(1.5);
        Assert.That(isHit);
        seat.OnServer(static player => player.Skills.Add(CharacterSkill.Create(BaseGameData.MakeDataId("LendLight"), 1)));
        seat.Do(static () => BasePlayerCharacterController.Singleton!.UseHotkey(HotkeyType.Skill, "LendLight", null));
        session.Run(0.1);
        Assert.That(
            (seat.Player.UsingSkill?.Id, seat.Do(seat.Player.GetTargetEntity)), Is.EqualTo(("LendLight", seat.Player)));

        session.Run(2);
        seat.OnServer(static player =>
        {
            player.SkillUsages.Clear();
            player.World.Asset<Skill>("LendLight").buff.disallowMove = true;
        });
        seat.Do(static () => BasePlayerCharacterController.Singleton!.UseHotkey(HotkeyType.Skill, "LendLight", null));
        session.Run(0.1);
        Assert.That(seat.Do(seat.Player.GetTargetEntity), Is.SameAs(hare), "a curse is for the foe");
    }

    /// <summary>Out of the blade's reach. Until the answer comes, the held button mustn't choose another target.</summary>
    [Test]
    public void AGuestsBoltHitsALowFoeWhileTheAttackButtonIsHeld()
    {
        using var session = new Session(guests: 1, "Reedmoor", "Lampwright", "HillDuellist");
        var guest = session.Seats[1];
        var place = new Vector3(0, 0, 11);
        guest.MoveTo(place);
        guest.Wield("WatchBlade");
        guest.OnServer(static player => player.Skills.Add(CharacterSkill.Create(BaseGameData.MakeDataId("WaxBolt"), 1)));
        var hare = session.Peers.Server.Spawn<MonsterCharacterEntity>("SootHare", set: copy =>
        {
            copy.Transform.Position = place + Vector3.UnitZ * 5;
            copy.SceneObject.Get<MonsterActivityComponent>()!.Enabled = false;
        });
        bool isHit = false;
        hare.onReceiveDamage += (_, _, _, _, _, _) => isHit = true;
        session.Peers.Network.Delay = 0.1;
        guest.AimAt(hare.Transform.Position + Vector3.UnitY * 0.3f);
        guest.Hold(KeyCode.Mouse0);
        session.Run(0.5);
        guest.Do(static () => BasePlayerCharacterController.Singleton!.UseHotkey(HotkeyType.Skill, "WaxBolt", null));
        session.Run(3.5);
        Assert.That(isHit);
    }

    [Test]
    public void AnEmptyGunAsksForAReload([Values("HillDuellist", "ReedDancer")] string body)
    {
        using var session = new Session(map: "Reedmoor", className: "Fowler", body: body);
        var seat = session.Host;
        seat.Wield("LongFlashlock");
        Assert.That((seat.Shows("Hints/Reload"), seat.Shows("Hints/NoAmmo")), Is.EqualTo((false, true)));
        seat.Give("FlashCartridge", 10);
        Assert.That((seat.Shows("Hints/Reload"), seat.Shows("Hints/NoAmmo")), Is.EqualTo((true, false)));
    }

    /// <summary>Another friend stands before him, also under the cursor. A gamepad has none.</summary>
    [Test]
    public void AFallenFriendIsRelit([Values("HillDuellist", "ReedDancer")] string body, [Values] bool isByGamepad)
    {
        using var session = new Session(guests: 2, "Reedmoor", "Lampwright", body);
        var (seat, fallen) = (session.Host, session.Seats[1]);
        var place = new Vector3(0, 0, 11);
        seat.MoveTo(place);
        seat.OnServer(static player =>
        {
            player.Skills.Add(CharacterSkill.Create(BaseGameData.MakeDataId("Relight"), 1));
            // Whoever rises may be weak for a while.
            player.World.Asset<SimpleResurrectionSkill>("Relight").buff.disallowAttack = true;
        });
        fallen.MoveTo(place + new Vector3(0.3f, 0, 2.2f));
        session.Seats[2].MoveTo(place + new Vector3(0.2f, 0, 1.6f));
        fallen.OnServer(static player =>
        {
            player.CurrentHp = 0;
            player.ValidateRecovery();
        });
        seat.AimAt(fallen.ServerCopy.Transform.Position + Vector3.UnitY * 0.2f);
        if (isByGamepad)
        {
            seat.Hold(KeyCode.GamepadWest);
            session.Run(0.1);
        }
        seat.Do(static () => BasePlayerCharacterController.Singleton!.UseHotkey(HotkeyType.Skill, "Relight", null));
        session.Run(4.5);
        Assert.That(fallen.ServerCopy.CurrentHp, Is.Positive);
    }

    [Test]
    public void AFoeBehindAFallenFriendIsFaced()
    {
        using var session = new Session(guests: 1, "TallowRing", body: "HillDuellist");
        var (seat, fallen) = (session.Host, session.Seats[1]);
        var place = new Vector3(0, 0, -12);
        seat.MoveTo(place);
        fallen.MoveTo(place + new Vector3(1, 0, 0));
        fallen.OnServer(static player =>
        {
            player.CurrentHp = 0;
            player.ValidateRecovery();
        });
        var hare = session.Peers.Server.Spawn<MonsterCharacterEntity>("SootHare", set: copy =>
        {
            copy.Transform.Position = place + new Vector3(1, 0, 0.7f);
            copy.SceneObject.Get<MonsterActivityComponent>()!.Enabled = false;
        });
        session.Run(0.3);
        seat.AimAt(hare.Transform.Position + Vector3.UnitY * 0.3f);
        session.Run(0.1);
        Assert.That(
            MathEx.Angle(seat.Player.Transform.Forward, hare.Transform.Position - seat.Player.Transform.Position),
            Is.LessThan(5));
    }

    /// <summary>A seat doesn't turn.</summary>
    [Test]
    public void APassengerShootsAtWhatIsUnderTheCursor()
    {
        using var session = new Session(map: "Reedmoor", className: "Fowler", body: "ReedDancer");
        var seat = session.Host;
        var cart = seat.Do(seat.World.FindAll<VehicleEntity>).Single(static vehicle => vehicle.SceneObject.Name == "Cart");
        seat.OnServer(player => player.EnterVehicle(cart, seatIndex: 2));
        foreach (var way in new[] { Vector3.UnitX, Vector3.UnitZ })
        {
            var brute = session.Peers.Server.Spawn<MonsterCharacterEntity>("TallowBrute", set: copy =>
                copy.Transform.Position = cart.Transform.Position + way * 6);
            brute.SceneObject.Get<MonsterActivityComponent>()!.Enabled = false;
            bool isHit = false;
            brute.onReceiveDamage += (_, _, _, _, _, _) => isHit = true;
            session.Run(0.3);
            seat.AimAt(brute.Transform.Position + Vector3.UnitY);
            seat.Tap(KeyCode.Mouse0);
            session.Run(1.5);
            Assert.That(isHit, $"{way}");
        }
    }

    [Test]
    public void AGamepadMovesItAndAttacksOnceForEachPress()
    {
        using var session = new Session(map: "TallowRing", body: "HillDuellist");
        var (seat, next) = (session.Host, session.Host.World.Input.Next);
        int attacks = 0;
        seat.Player.onAttackRoutine += (_, _, _, _, _, _, _) => attacks++;
        seat.Hand.MoveTo(seat.World.ScreenSize / 2 - Vector2.UnitX * 100);
        (next.HasGamepad, next.LeftStick) = (true, Vector2.UnitX);
        session.Run(0.5);
        next.LeftStick = default;
        seat.Hold(KeyCode.GamepadRightTrigger);
        session.Run(3);
        Assert.That(attacks, Is.EqualTo(1));
        Assert.That(seat.Player.Transform.EulerAngles.Y, Is.EqualTo(90).Within(1), "the cursor no longer turns it");
    }

    [Test]
    public void TheOnScreenStickWalksAgainAfterAGamepad()
    {
        using var session = new Session(map: "TallowRing", body: "HillDuellist", startScene: "StartTouch");
        var seat = session.Host;
        seat.World.Input.Next.HasGamepad = true;
        seat.Tap(KeyCode.GamepadWest);
        var (from, stick) = (seat.Player.Transform.Position, Hand.MiddleOf(seat["Ground/Controls/Stick"]));
        seat.Hand.Touch(1, stick);
        seat.Hand.Touch(1, stick + Vector2.UnitY * 60);
        session.Run(0.5);
        Assert.That(Vector3.Distance(seat.Player.Transform.Position, from), Is.GreaterThan(1));
    }

    [Test]
    public void TheKillerLootsADuellistsBag()
    {
        using var session = new Session(guests: 1, "TallowRing", body: "HillDuellist");
        var (killer, victim) = (session.Seats[1], session.Host);
        victim.Give("Flax", 7);
        killer.MoveTo(new Vector3(0, 0, -12));
        victim.MoveTo(new Vector3(0, 0, -11));
        victim.OnServer(static character => character.CurrentHp = 1);
        killer.Hand.Press(killer.World.ScreenSize * new Vector2(0.5f, 0.7f));
        session.Peers.Until(() => victim.IndexInBag("Flax") < 0, "the victim has died");
        killer.Hand.Release();
        Assert.That(victim.Player.NonEquipItems.Where(static item => item.amount > 0), Is.Empty);
        session.Run(1);
        foreach (var drop in killer.Do(killer.World.FindAll<ItemDropEntity>))
        {
            killer.MoveTo(drop.Transform.Position);
            killer.Tap(KeyCode.G);
        }
        Assert.That(killer.Do(() => killer.Player.CountNonEquipItems(BaseGameData.MakeDataId("Flax"))), Is.EqualTo(7));
    }

    /// <summary>The guest's locked chests enclose it.</summary>
    [Test]
    public void AHostFreesItselfByHoldingTheActivateButton(
        [Values("HillDuellist", "ReedDancer")] string body, [Values(KeyCode.E, KeyCode.GamepadSouth)] KeyCode key)
    {
        using var session = new Session(guests: 1, body: body);
        var (host, server) = (session.Host, session.Peers.Server);
        var place = new Vector3(-14, 0.1f, -47);
        host.MoveTo(place);
        for (int i = 0; i < 5; i++)
        {
            var turn = MathEx.Euler(0, i * 72, 0);
            server.Do(() => server.Manager.CreateBuildingEntity(new BuildingSaveData
            {
                Id = $"chest {i}",
                EntityId = BaseGameData.MakeDataId("CommonChest"),
                CurrentHp = 100,
                IsLocked = true,
                Position = place + Vector3.Transform(Vector3.UnitZ, turn),
                Rotation = turn,
                CreatorId = session.Seats[1].Player.Id,
            }, initialize: false));
        }
        session.Run(0.5);
        host.World.Input.Next.HasGamepad = true;
        host.Hold(key);
        session.Run(1.2);
        host.LetGo(key);
        session.Run(0.2);
        host.Click("Building/Ways/Destroy");
        host.Click("Building/Sure/Ways/Destroy");
        Assert.That(server.Manager.GetBuildingEntities(), Has.Count.EqualTo(4));
    }

    /// <summary>A chest has its back to a wall.</summary>
    [TestCase(0, "CommonChest")]
    [TestCase(-0.9f, "PlankWall", Description = "beside it")]
    public void TheHeldButtonReachesWhatThePlayerFaces(float aside, string expected)
    {
        using var session = new Session(body: "HillDuellist");
        var (seat, server) = (session.Host, session.Peers.Server);
        var chest = new Vector3(-14, 0.1f, -47);
        foreach (var (kind, place) in new[] { ("CommonChest", chest), ("PlankWall", chest + Vector3.UnitZ * 0.4f) })
        {
            server.Do(() => server.Manager.CreateBuildingEntity(new BuildingSaveData
            {
                Id = kind,
                EntityId = BaseGameData.MakeDataId(kind),
                CurrentHp = 100,
                Position = place,
            }, initialize: false));
        }
        seat.MoveTo(chest + new Vector3(aside, 0, -0.7f));
        seat.AimAt(chest + new Vector3(aside, 0.4f, 0));
        seat.Hold(KeyCode.E);
        session.Run(1.2);
        Assert.That(seat.Controller<AimAtCursorPlayerCharacterController>().TargetBuildingEntity?.Id, Is.EqualTo(expected));
    }

    [Test]
    public void ItBoardsAndLeavesAVehicle([Values("HillDuellist", "ReedDancer")] string body)
    {
        using var session = new Session(guests: 1, "Reedmoor", body: body);
        var guest = session.Seats[1];
        var main = guest.Player.CharacterModel;
        var cart = session.Host.Do(session.Host.World.FindAll<VehicleEntity>).First();
        guest.MoveTo(cart.Transform.Position + Vector3.UnitX * 2);
        session.Run(0.5);
        guest.Tap(KeyCode.E);
        Assert.That((guest.Player.IsRiding, guest.Player.CharacterModel!.SceneObject.Name), Is.EqualTo((true, "Rider")));
        guest.Tap(KeyCode.X);
        Assert.That((guest.Player.IsRiding, guest.Player.CharacterModel), Is.EqualTo((false, main)));
        var from = guest.Player.Transform.Position;
        guest.Hold(KeyCode.S);
        session.Run(1);
        Assert.That(Vector3.Distance(guest.Player.Transform.Position, from), Is.GreaterThan(1), "it walks again");
    }
}
