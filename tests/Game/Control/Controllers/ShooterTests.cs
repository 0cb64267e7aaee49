using Vantrel.Game.Tests.UI;

namespace Vantrel.Game.Tests.Control;

/// <summary>A guest plays the Reed Marksman, whose movement the host decides.</summary>
public class ShooterTests
{
    private Session session = null!;
    private Seat guest = null!;

    private ShooterPlayerCharacterController Shooter => guest.Controller<ShooterPlayerCharacterController>();

    private FollowCameraControls View => Shooter.CacheGameplayCameraControls!;

    private BasePlayerCharacterEntity Player => guest.Player;

    private int LoadedAmmo => Player.EquipWeapons.rightHand.ammo;

    [TearDown]
    public void Leave() => session.Dispose();

    [Test]
    public void ItSteersOverASlowAndLossyLink()
    {
        Join();
        (session.Peers.Network.Delay, session.Peers.Network.Loss) = (0.1, 0.05);
        (View.xRotation, View.yRotation) = (30, 90);
        var start = Player.Transform.Position;
        guest.Hold(KeyCode.W);
        double pressed = guest.World.Time;
        while (Vector3.Distance(Player.Transform.Position, start) < 0.05f && guest.World.Time < pressed + 1)
            session.Run(Seat.FRAME);
        Assert.That(guest.World.Time - pressed, Is.LessThan(0.45), "the first step is seen");
        for (int frame = 0; frame < 60; frame++)
        {
            var before = Player.Transform.Position;
            session.Run(Seat.FRAME);
            Assert.That(
                Player.Transform.Position.X - before.X, Is.InRange(0.03f, 0.16f), $"frame {frame} neither stalls nor jumps");
        }
        guest.LetGo(KeyCode.W);
        guest.Hold(KeyCode.A);
        session.Run(0.8);
        Assert.That(Player.MovementState & MovementState.Directions, Is.EqualTo(MovementState.Left));
        Assert.That(Player.Transform.EulerAngles.Y, Is.EqualTo(90).Within(2), "it faces the view while it steps aside");
        guest.LetGo(KeyCode.A);
        session.Run(0.7);
        var end = Player.Transform.Position;
        session.Run(0.5);
        Assert.That(Player.Transform.Position, Is.EqualTo(end));
    }

    [Test]
    public void StancesReplaceEachOtherAndAJumpStandsUp()
    {
        Join();
        var stances = new[] { KeyCode.C, KeyCode.T, KeyCode.C, KeyCode.Space }.Select(key =>
        {
            guest.Tap(key);
            return (Player.ExtraMovementState, Player.MovementState.HasFlag(MovementState.IsGrounded));
        });
        Assert.That(stances.ToList(), Is.EqualTo(new[]
        {
            (ExtraMovementState.IsCrouching, true), (ExtraMovementState.IsCrawling, true),
            (ExtraMovementState.IsCrouching, true), (ExtraMovementState.None, true),
        }));
        guest.Tap(KeyCode.C);
        guest.Hold(KeyCode.W);
        guest.Hold(KeyCode.LeftShift);
        session.Run(0.5);
        Assert.That(Player.ExtraMovementState, Is.EqualTo(ExtraMovementState.IsSprinting));
        guest.LetGo(KeyCode.W, KeyCode.LeftShift);
        guest.OnServer(static player => player.Mount(player.World.Asset<SceneObject>("MoorRam").Get<VehicleEntity>()));
        guest.Tap(KeyCode.C);
        guest.Tap(KeyCode.X);
        session.Run(0.5);
        Assert.That((Player.IsRiding, Player.ExtraMovementState), Is.EqualTo((false, ExtraMovementState.None)));
    }

    [TestCase(KeyCode.C, 44, 54.4f)]
    [TestCase(KeyCode.T, 48, 55)]
    public void WhoeverCallsARamInALowWayGetsOffWhereHeCanWalk(KeyCode stance, float x, float z)
    {
        Join("Candlewharf");
        guest.MoveTo(new Vector3(x, 4, z - 1.8f));
        View.yRotation = 0;
        guest.Tap(stance);
        guest.Hold(KeyCode.W);
        for (int frame = 0; frame < 300 && Player.Transform.Position.Z < z; frame++)
            session.Run(Seat.FRAME);
        guest.LetGo(KeyCode.W);
        Assert.That((Player.Transform.Position.Y, Player.Transform.Position.Z), Is.EqualTo((4f, z)).Within(0.2f));
        guest.OnServer(static player => player.Mount(player.World.Asset<SceneObject>("MoorRam").Get<VehicleEntity>()));
        guest.Tap(KeyCode.X);
        session.Run(0.5);
        var place = Player.Transform.Position;
        guest.Hold(KeyCode.S);
        session.Run(0.5);
        Assert.That(Vector3.Distance(Player.Transform.Position, place), Is.GreaterThan(1));
    }

    [TestCase("LongFlashlock", 1.6f, ExpectedResult = 2)]
    [TestCase("LongFlashlock", 1.1f, ExpectedResult = 1)]
    [TestCase("AshBow", 1.6f, ExpectedResult = 2)]
    [TestCase("AshBow", 1.1f, ExpectedResult = 1)]
    [TestCase("WatchBlade", 1.6f, ExpectedResult = 1, Description = "a blow knows no head")]
    public double AShotToTheHeadCountsTwice(string weapon, float height)
    {
        Join();
        guest.Wield(weapon, ammo: weapon == "LongFlashlock" ? (short)1 : (short)0);
        var foe = session.Host.Player;
        session.Host.MoveTo(Player.Transform.Position + Vector3.UnitZ * (weapon == "WatchBlade" ? 1.2f : 9));
        session.Run(0.5);
        return FireAt(foe, height);
    }

    [TestCase("GutterlingBrawler", 0.82f, 0.55f)]
    [TestCase("Snuffer", 2.05f, 1.4f)]
    [TestCase("TallowBrute", 2.2f, 1.4f)]
    public void MonstersOnTwoLegsHaveHeadsToo(string template, float head, float body)
    {
        Join();
        var rates = new[] { head, body }.Select(height =>
        {
            var monster = SpawnIdle(template, Player.Transform.Position + Vector3.UnitZ * 7);
            double rate = FireAt(monster, height);
            session.Host.Do(() => monster.Teleport(monster.Transform.Position + Vector3.UnitX * 5));
            return rate;
        });
        Assert.That(rates.ToList(), Is.EqualTo(new[] { 2, 1 }));
    }

    [Test]
    public void FromTheCartItAimsAtWhatIsBeyondIt()
    {
        Join("Reedmoor");
        var cart = session.Host.Do(session.Host.World.FindAll<VehicleEntity>)
            .Single(static vehicle => vehicle.SceneObject.Name == "Cart");
        guest.MoveTo(cart.Transform.Position + Vector3.UnitX * 3);
        guest.OnServer(player => player.EnterVehicle(cart, seatIndex: 2));
        foreach (float turn in new[] { 0, 90, 180 })
        {
            var way = Vector3.Transform(Vector3.UnitZ, MathEx.Euler(0, turn, 0));
            Assert.That(FireAt(SpawnIdle("TallowBrute", cart.Transform.Position + way * 7), 1.4f), Is.EqualTo(1), $"{turn}");
        }
    }

    [Test]
    public void FromTheCartASkillIsPlacedBeyondIt()
    {
        Join("Reedmoor");
        var cart = session.Host.Do(session.Host.World.FindAll<VehicleEntity>)
            .Single(static vehicle => vehicle.SceneObject.Name == "Cart");
        guest.OnServer(player =>
        {
            player.Skills.Add(CharacterSkill.Create(BaseGameData.MakeDataId("EmberRain"), 1));
            player.EnterVehicle(cart, seatIndex: 2);
        });
        guest.Do(static () => UICharacterHotkeys.SetupAndUseOtherHotkey(HotkeyType.Skill, "EmberRain"));
        foreach (float turn in new[] { 0, 90, 180 })
        {
            var place = cart.Transform.Position + Vector3.Transform(Vector3.UnitZ * 7, MathEx.Euler(0, turn, 0));
            guest.AimAt(place);
            var aimed = guest.Do(static () => UICharacterHotkeys.HotkeyAimPosition)!.Value;
            Assert.That(Vector3.Distance(aimed with { Y = place.Y }, place), Is.LessThan(3), $"{turn}");
        }
    }

    [Test]
    public void ASkillAimedAboveTheHorizonIsPlacedAhead()
    {
        Join("Reedmoor");
        (View.xRotation, View.yRotation) = (-10, 0);
        session.Run(0.2);
        var aimed = guest.Do(() => guest.World.Asset<BaseSkill>("EmberRain").UpdateAimControls(default, 1))!.Value;
        Assert.That(aimed.Z - Player.Transform.Position.Z, Is.EqualTo(10).Within(0.5f), "as far as it reaches");
    }

    /// <summary>The friend is under the crosshair too, as those on the same cart often are.</summary>
    [Test]
    public void AShotPastAFriendGoesWhereTheCrosshairIs()
    {
        Join("Reedmoor");
        var foe = SpawnIdle("TallowBrute", Player.Transform.Position + Vector3.UnitZ * 9);
        guest.AimAt(foe.Transform.Position + Vector3.UnitY * 1.4f);
        var view = View.CacheCameraTransform;
        session.Host.MoveTo((view.Position + view.Forward * 4.5f) with { Y = Player.Transform.Position.Y });
        Assert.That(guest.Do(() => Shooter.SelectedEntity?.ObjectId), Is.EqualTo(session.Host.Player.ObjectId));
        bool isHit = false;
        foe.onReceivedDamage += (_, _, _, _, _, _, _) => isHit = true;
        guest.Tap(KeyCode.Mouse0);
        session.Run(1.5);
        Assert.That(isHit);
    }

    [Test]
    public void ASkillForAFriendReachesHimWhileTheWeaponFires([Values] bool isOnCart)
    {
        Join("Reedmoor");
        int skill = BaseGameData.MakeDataId("LendLight");
        guest.OnServer(player => player.Skills.Add(CharacterSkill.Create(skill, 1)));
        guest.Do(() => Player.CallServerAssignHotkey("1", HotkeyType.Skill, "LendLight"));
        guest.Wield("FlashlockCarbine", ammo: 5);
        var friend = session.Host.Player;
        session.Host.MoveTo(Player.Transform.Position + Vector3.UnitZ * 4);
        if (isOnCart)
        {
            session.Host.OnServer(static player => player.EnterVehicle(
                player.World.FindAll<VehicleEntity>().Single(static one => one.SceneObject.Name == "Cart"), seatIndex: 0));
            guest.MoveTo(friend.Transform.Position - Vector3.UnitZ * 5);
        }
        guest.AimAt(friend.Transform.Position + Vector3.UnitY);
        guest.Hold(KeyCode.Mouse0);
        session.Run(0.2);
        guest.Tap(KeyCode.Digit1);
        session.Run(2);
        Assert.That(friend.IndexOfBuff(skill, BuffType.SkillBuff), Is.EqualTo(0));
    }

    /// <summary>Over the shoulder the view passes the character, which so has to look elsewhere than the camera.</summary>
    [Test]
    public void ABlowHitsWhatTheCrosshairIsOnHoweverNear([Values("WatchBlade", "GuttingKnife")] string weapon)
    {
        Join();
        guest.Wield(weapon);
        var foe = SpawnIdle("Snuffer", Player.Transform.Position + Vector3.UnitZ * 5);
        foreach (float distance in new[] { 0.9f, 1.2f, 1.6f })
        {
            guest.MoveTo(foe.Transform.Position - Vector3.UnitZ * distance);
            Assert.That(FireAt(foe, 1.1f), Is.EqualTo(1), $"{distance}");
        }
    }

    /// <summary>They reach less far to the side than the weapon.</summary>
    [Test]
    public void ASkillHitsWhatTheCrosshairIsOnHoweverNear([Values("KneeKick", "ChokingAsh")] string skill)
    {
        Join();
        guest.Wield("WatchBlade");
        int id = BaseGameData.MakeDataId(skill);
        guest.OnServer(player => player.Skills.Add(CharacterSkill.Create(id, 1)));
        var foe = SpawnIdle("Snuffer", Player.Transform.Position + Vector3.UnitZ * 5);
        var hits = new HashSet<float>();
        float[] distances = [0.8f, 0.9f, 1, 1.2f, 1.4f];
        foreach (float distance in distances)
        {
            foe.onReceiveDamage += (_, _, _, _, by, _) => _ = by?.DataId == id && hits.Add(distance);
            guest.OnServer(player =>
            {
                player.SkillUsages.Clear();
                player.CurrentMp = player.MaxMp;
                player.Teleport(foe.Transform.Position - Vector3.UnitZ * distance);
            });
            guest.AimAt(foe.Transform.Position + Vector3.UnitY * 1.1f);
            guest.Do(() => Shooter.UseHotkey(HotkeyType.Skill, skill, null));
            session.Run(2);
            Assert.That(hits, Does.Contain(distance));
        }
    }

    [Test]
    public void ASkillPressedInAReloadWaitsForItsEnd()
    {
        Join();
        guest.Wield("FlashlockCarbine");
        guest.Give("FlashCartridge", 9);
        guest.OnServer(static player => player.Skills.Add(CharacterSkill.Create(BaseGameData.MakeDataId("SteadyHands"), 1)));
        guest.Tap(KeyCode.R);
        Assert.That(Player.AnimActionType, Is.EqualTo(AnimActionType.ReloadRightHand));
        guest.Do(() => Shooter.UseHotkey(HotkeyType.Skill, "SteadyHands", null));
        session.Peers.Until(() => Player.SkillUsages.Count == 1, "the skill is used");
        Assert.That(LoadedAmmo, Is.GreaterThan(0));
    }

    [TestCase("FlashlockMusket", ExpectedResult = false)]
    [TestCase("FlashlockCarbine", ExpectedResult = true)]
    public bool OnlyAnAutomaticWeaponFiresOnWhileTheButtonIsHeld(string weapon)
    {
        Join();
        guest.Wield(weapon, ammo: 3);
        float pitch = View.xRotation;
        guest.Hold(KeyCode.Mouse0);
        session.Run(3);
        int shots = 3 - LoadedAmmo;
        Assert.That(shots, Is.Positive);
        Assert.That(
            pitch - View.xRotation, Is.EqualTo(shots * Shooter.CurrentCrosshairSetting.recoil).Within(0.01f), "recoil");
        return shots > 1;
    }

    [Test]
    public void AScopeLastsUntilTheWeaponCanBeReloadedAndLeavesThePlayersViewAlone()
    {
        Join();
        guest.Wield("LongFlashlock");
        guest.Tap(KeyCode.Mouse1);
        session.Run(0.8);
        Assert.That(DescribeView(), Is.EqualTo("Fps 14, scope"), "empty, and nothing to load");
        guest.Give("FlashCartridge", 5);
        Assert.That(DescribeView(), Is.EqualTo("Tps 60, crosshair"));
        session.Run(3);
        Assert.That((LoadedAmmo, View.rotationSpeedScale), Is.EqualTo((1, 1)));
        guest.Tap(KeyCode.V);
        guest.Tap(KeyCode.R);
        Assert.That(DescribeView(), Is.EqualTo("Fps 65, crosshair"));
        Assert.That(Player.FpsModel!.SceneObject.IsActive, "the arms");
    }

    /// <summary>The server chooses among the attacks of the body.</summary>
    [Test]
    public void InFirstPersonTheArmsPlayEveryAttackOfTheBody()
    {
        Join();
        guest.Tap(KeyCode.V);
        guest.Do(() =>
        {
            var (body, arms) = ((BaseCharacterModel)Player.Model!, Player.FpsModel!);
            foreach (var type in GameInstance.WeaponTypes.Values)
            {
                for (int i = 0; body.GetRightHandAttackAnimation(type.DataId, i, out _); i++)
                    Assert.That(arms.GetRightHandAttackAnimation(type.DataId, i, out _), $"{type} {i}");
            }
        });
    }

    /// <summary>The hidden body has hands and a weapon, too.</summary>
    [Test]
    public void ACastHasOneLightAndAShotOneFlashInEitherView([Values] bool isFps)
    {
        Join();
        int skill = BaseGameData.MakeDataId("WaxBolt");
        guest.OnServer(player => player.Skills.Add(CharacterSkill.Create(skill, 1)));
        guest.Wield("FlashlockCarbine", ammo: 3);
        if (isFps)
            guest.Tap(KeyCode.V);
        guest.Do(() => Player.CallServerUseSkill(skill, false));
        session.Run(0.3);
        Assert.That(CountEffects("CastLight"), Is.EqualTo(1));
        session.Run(2);
        guest.Hold(KeyCode.Mouse0);
        session.Run(0.15);
        Assert.That(CountEffects("Pan"), Is.EqualTo(1));

        int CountEffects(string name) => guest.Do(guest.World.FindAll<GameEffect>).Count(effect =>
            effect.SceneObject.ActiveInHierarchy && effect.SceneObject.Name.StartsWith(name));
    }

    [Test]
    public void WindowsAndDeathFreeTheCursorAndTheViewComesBack()
    {
        Join();
        guest.Tap(KeyCode.V);
        guest.Tap(KeyCode.Mouse1);
        Assert.That(guest.World.Input.IsCursorLocked);
        guest.Tap(KeyCode.I);
        var place = Player.Transform.Position;
        guest.Hold(KeyCode.W);
        session.Run(1);
        guest.LetGo(KeyCode.W);
        Assert.That((guest.World.Input.IsCursorLocked, Player.Transform.Position), Is.EqualTo((false, place)));
        Assert.That(DescribeView(), Is.EqualTo("Fps 65, crosshair"), "zoomed out");
        guest.Tap(KeyCode.I);
        guest.OnServer(static character =>
        {
            character.CurrentHp = 0;
            character.ValidateRecovery();
        });
        session.Run(2.5);
        Assert.That(
            (guest.World.Input.IsCursorLocked, Shooter.ViewMode), Is.EqualTo((false, ShooterControllerViewMode.Tps)));
        guest.Click("Death/Box/Buttons/Respawn");
        Assert.That((guest.World.Input.IsCursorLocked, Shooter.ViewMode), Is.EqualTo((true, ShooterControllerViewMode.Fps)));
    }

    [Test]
    public void ABuildingStandsAtTheCrosshairAndATapOrAHoldUsesIt()
    {
        Join("Candlewharf");
        var site = new Vector3(-14, 0.1f, -47);
        guest.MoveTo(site - Vector3.UnitZ * 1.8f);
        guest.Do(() => Player.CallServerAssignHotkey("1", HotkeyType.Item, "Strongbox"));
        guest.AimAt(site + new Vector3(0, 2, 30));
        guest.Tap(KeyCode.Digit1);
        Assert.That(
            Shooter.ConstructingBuildingEntity!.Transform.EulerAngles.Y,
            Is.EqualTo(View.CacheCameraTransform.EulerAngles.Y).Within(0.5f), "it faces as the view does beyond its reach");
        guest.AimAt(site);
        Assert.That(Vector3.Distance(Shooter.ConstructingBuildingEntity!.Position, site), Is.LessThan(0.3f));
        int arrows = guest.Do(() => Player.NonEquipItems[guest.IndexInBag("GooseArrow")].amount);
        guest.Hold(KeyCode.Mouse0);
        session.Run(1.5);
        guest.LetGo(KeyCode.Mouse0);
        guest.Click("Construct/Ways/Build");
        var box =
            guest.Do(guest.World.FindAll<StorageEntity>).Single(found => Vector3.Distance(found.Position, site) < 0.3f);
        Assert.That(
            Player.NonEquipItems[guest.IndexInBag("GooseArrow")].amount, Is.EqualTo(arrows), "the click shot nothing");
        guest.AimAt(box.Position + Vector3.UnitY * 0.3f);
        guest.Hold(KeyCode.E);
        session.Run(1.2);
        guest.LetGo(KeyCode.E);
        Assert.That((guest.Shows("Building"), guest.Shows("Box")), Is.EqualTo((true, false)));
        guest.Click("Building/Ways/Leave");
        guest.Tap(KeyCode.E);
        Assert.That(guest.Shows("Box"));
    }

    [Test]
    public void AWallAimedAtBeyondItsReachIsSeenOnTheEdgeOfItsFloor()
    {
        Join("Candlewharf");
        var site = new Vector3(-14, 0.1f, -47);
        guest.MoveTo(site - Vector3.UnitZ * 8);
        guest.Do(() =>
        {
            var area = new SceneObject("Edge") { Layer = 10 }.Add<BuildingArea>();
            (area.buildingType, area.snapBuildingObject) = ("Edge", true);
            area.SceneObject.Add<BoxCollider>().isTrigger = true;
            area.Transform.Position = site + new Vector3(0.3f, 0, 0.3f);
        });
        guest.Give("PlankWall");
        guest.Do(() => Player.CallServerAssignHotkey("1", HotkeyType.Item, "PlankWall"));
        guest.AimAt(site + new Vector3(0, 0, 8));
        guest.Tap(KeyCode.Digit1);
        session.Run(0.5);
        Assert.That(Shooter.ConstructingBuildingEntity!.Position, Is.EqualTo(site + new Vector3(0.3f, 0, 0.3f)));
    }

    [Test]
    public void OnlyWhatIsNearAndUnderTheCrosshairIsPickedUp()
    {
        Join();
        guest.OnServer(static character =>
            ItemDropEntity.DropItem(
                character, CharacterItem.Create(character.World.Asset<BaseItem>("Flax")), [character.ObjectId]));
        var drop = guest.Do(guest.World.FindAll<ItemDropEntity>).Single().Transform.Position;
        foreach (float distance in new[] { 4, 1.3f })
        {
            Assert.That(guest.IndexInBag("Flax"), Is.EqualTo(-1));
            guest.MoveTo(drop - Vector3.UnitZ * distance);
            guest.AimAt(drop + Vector3.UnitY * 0.1f);
            guest.Tap(KeyCode.G);
        }
        Assert.That(guest.IndexInBag("Flax"), Is.Not.EqualTo(-1));
    }

    private void Join(string map = "TallowRing")
    {
        session = new Session(guests: 1, map, "Fowler", "ReedMarksman");
        guest = session.Seats[1];
        if (map == "TallowRing")
            guest.MoveTo(new Vector3(-3, 0, -12));
        session.Run(0.5);
    }

    /// <summary>A monster that does nothing and looks south.</summary>
    private MonsterCharacterEntity SpawnIdle(string template, Vector3 position)
    {
        var monster = session.Peers.Server.Spawn<MonsterCharacterEntity>(template, set: copy =>
            (copy.Transform.Position, copy.Transform.EulerAngles) = (position, new Vector3(0, 180, 0)));
        monster.SceneObject.Get<MonsterActivityComponent>()!.Enabled = false;
        session.Run(0.5);
        return monster;
    }

    /// <summary>Attacks the server's entity once, at that height above its feet.</summary>
    /// <returns>The damage that it receives, as a multiple of the weapon's.</returns>
    private double FireAt(BaseCharacterEntity foe, float height)
    {
        float received = 0, plain = guest.Do(() =>
        {
            bool isLeftHand = false;
            return Player.GetWeaponDamage(ref isLeftHand).Amount.max;
        });
        foe.onReceiveDamage += (_, _, amounts, _, _, _) => received += amounts.Values.Sum(static amount => amount.max);
        guest.AimAt(foe.Transform.Position + Vector3.UnitY * height);
        Assert.That(Shooter.SelectedEntity?.ObjectId, Is.EqualTo(foe.ObjectId));
        var mark = Shooter.crosshairRect!.SceneObject.Find("Dot/Fill")!.Get<Image>()!;
        Assert.That(mark.color.G, Is.LessThan(0.5f), "the crosshair is red");
        guest.Tap(KeyCode.Mouse0);
        session.Run(1.5);
        return Math.Round(received / plain);
    }

    private string DescribeView() => $"{Shooter.ViewMode} {Shooter.CurrentCameraFov:0}, "
        + (Shooter.ShowZoomCrosshair ? "scope" : "") + (Shooter.crosshairRect!.SceneObject.IsActive ? "crosshair" : "");
}
