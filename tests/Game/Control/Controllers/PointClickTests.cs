using Vantrel.Game.Tests.UI;

namespace Vantrel.Game.Tests.Control;

public class PointClickTests
{
    private const string CART = """
        <template name="Cart" layer="Character">
          <VehicleEntity><seats><item/><item/></seats></VehicleEntity>
          <CapsuleCollider radius="1.8" height="3.6" center="0 1.8 0"/><RigidBodyEntityMovement/>
        </template>
        """;

    /// <summary>The destination is behind the wall, so it needs pathfinding.</summary>
    private static readonly Vector3 Goal = new(0, 0, 12);

    [TestCase(0, 0.1, ExpectedResult = true)]
    [TestCase(20, 0.1, ExpectedResult = false, Description = "dragged, in pixels")]
    [TestCase(0, 1.2, ExpectedResult = false, Description = "held, in seconds")]
    public bool OnlyAClickSetsADestination(float drag, double seconds)
    {
        using var game = new Steered();
        var point = game.PointOf(Goal);
        game.Hand.Press(point);
        game.Hand.MoveTo(point + new Vector2(drag, 0));
        game.Run(seconds);
        game.Hand.Release();
        game.Run(7);
        Assert.That(game.Controller.Destination, Is.Null, "the mark has gone");
        return Vector3.Distance(game.Own.Transform.Position, Goal) < 0.5f;
    }

    [Test]
    public void AClickOnTopOfAWallLeadsToItsFoot()
    {
        using var game = new Steered();
        game.ClickOn(new Vector3(0, 2, 8));
        Assert.That(
            game.Controller.Destination,
            Is.EqualTo(new Vector3(0, 0, 7)).Using<Vector3>((a, b) => Vector3.Distance(a, b) < 0.7f),
            "the mark");
        game.Run(3);
        Assert.That((game.Own.Transform.Position.Z > 6, game.Controller.Destination), Is.EqualTo((true, (Vector3?)null)));
    }

    [Test]
    public void KeysAndPortalsCancelAClickedPath([Values] bool isPortal)
    {
        using var game = new Steered();
        game.ClickOn(Goal);
        game.Run(0.5);
        if (isPortal)
        {
            game.OnServer(() => game.Server.Teleport(new Vector3(20, 0, -20)));
            game.Run(0.3);
        }
        else
            game.Hand.Tap(KeyCode.A);
        var there = game.Own.Transform.Position;
        game.Run(1.5);
        Assert.That((game.Own.Transform.Position, game.Controller.Destination), Is.EqualTo((there, (Vector3?)null)));
    }

    [TestCase(0, ExpectedResult = true)]
    [TestCase(1, ExpectedResult = false, Description = "a passenger")]
    public bool BoardingCancelsAClickedPathAndOnlyADriverChoosesAnother(byte seat)
    {
        using var game = new Steered(content: CART);
        game.ClickOn(Goal);
        game.Run(0.3);
        var cart = game.Home.Spawn<VehicleEntity>("Cart");
        game.OnServer(() => Assert.That(game.Server.EnterVehicle(cart, seat)));
        game.Run(0.3);
        Assert.That(game.Controller.Destination, Is.Null);
        game.ClickOn(new Vector3(9, 0, 0));
        game.Run(0.3);
        return game.Controller.Destination != null;
    }

    /// <summary>It walks up, strikes until the hare is dead, and then stands idle.</summary>
    [Test]
    public void TheFirstClickSelectsAndTheSecondAttacks()
    {
        using var game = new Steered();
        var hare = game.SpawnHare(new Vector3(-9, 0, 0));
        game.ClickOn(hare.Transform.Position + Vector3.UnitY);
        game.Run(0.5);
        Assert.That(
            (game.Controller.SelectedEntity, game.Controller.TargetEntity), Is.EqualTo((hare, (BaseGameEntity?)null)));
        Assert.That(game.Own.Transform.Position.X, Is.Zero);

        game.ClickOn(hare.Transform.Position + Vector3.UnitY);
        game.Run(0.5);
        Assert.That(game.Controller.TargetEntity, Is.EqualTo(hare));
        game.Run(3);
        Assert.That(hare.IsDead());
        Assert.That(game.Own.Transform.Position.X, Is.InRange(-8, -5), "no nearer than it has to be");
        Assert.That(
            (game.Controller.SelectedEntity, game.Controller.TargetEntity),
            Is.EqualTo(((BaseGameEntity?)null, (BaseGameEntity?)null)));
    }

    /// <summary>By then the camera follows the player, and the ground behind the hare lies under the pointer.</summary>
    [TestCase(60, 0.2)]
    [TestCase(10, 0, Description = "the second press comes in the frame after the first release")]
    public void TheSecondOfTwoQuickClicksKeepsWhatTheFirstHasChosen(int framesASecond, double pause)
    {
        using var game = new Steered(framesASecond: framesASecond);
        var hare = game.SpawnHare(new Vector3(-9, 0, 0));
        game.Controller.pointClickSetTargetImmediately = true;
        var place = game.PointOf(hare.Transform.Position + Vector3.UnitY);
        Click();
        game.Run(pause);
        Click();
        Assert.That((game.Controller.TargetEntity, game.Controller.Destination), Is.EqualTo((hare, (Vector3?)null)));

        game.Run(0.3);
        Click();
        Assert.That(game.Controller.TargetEntity, Is.Null, "a click of its own");

        void Click()
        {
            game.Hand.Press(place);
            game.Hand.Release();
        }
    }

    /// <summary>A hold is for what the player has built, and a thumb rests on the screen between two swipes.</summary>
    [Test]
    public void AHoldOnTheFoeOrTheGroundGoesOnWithTheFight([Values] bool isOnFoe)
    {
        using var game = new Steered();
        var hare = game.SpawnHare(new Vector3(-9, 0, 0));
        game.Controller.pointClickSetTargetImmediately = true;
        game.ClickOn(hare.Transform.Position + Vector3.UnitY);
        game.Hand.Press(game.PointOf(isOnFoe ? hare.Transform.Position + Vector3.UnitY : Goal));
        game.Run(1.2);
        Assert.That(game.Controller.TargetEntity, Is.EqualTo(hare));
    }

    /// <summary>A host's map also holds hidden entities, and in a fight the own character covers the enemy.</summary>
    [Test]
    public void AClickOnTheOwnCharacterSelectsTheVisibleEntityBehindIt([Values] bool isHidden)
    {
        using var game = new Steered();
        var hare = game.SpawnHare(new Vector3(0, 0, 1.5f));
        game.Controller.CacheGameplayCameraControls!.xRotation = 20;
        game.Run(0.1);
        hare.SceneObject.IsForcedOff = isHidden;
        game.ClickOn(game.Own.Transform.Position + Vector3.UnitY);
        Assert.That(game.Controller.SelectedEntity, Is.EqualTo(isHidden ? game.Own : hare));
    }

    /// <summary>The collider of a cart is round its riders.</summary>
    [Test]
    public void ARiderClicksOnWhatLiesBehindTheVehicle()
    {
        using var game = new Steered(content: CART);
        var hare = game.SpawnHare(new Vector3(-1.5f, 0, 3.5f));
        game.Controller.CacheGameplayCameraControls!.xRotation = 40;
        var cart = game.Home.Spawn<VehicleEntity>("Cart");
        game.OnServer(() => Assert.That(game.Server.EnterVehicle(cart, VehicleEntity.DRIVER_SEAT)));
        game.Run(0.3);
        game.ClickOn(hare.Transform.Position + Vector3.UnitY);
        Assert.That(game.Controller.SelectedEntity, Is.EqualTo(hare));
        game.ClickOn(new Vector3(2, 0, 4));
        game.Run(2);
        Assert.That(cart.Transform.Position.Z, Is.GreaterThan(2));
    }

    /// <summary>
    /// Tab cycles through nearby enemies, also those who came while the character was safe, and the attack key attacks
    /// without moving.
    /// </summary>
    [Test]
    public void KeysSelectAndAttackEnemies()
    {
        using var game = new Steered();
        game.Own.EnterSafeArea(game.Own);
        var (near, far) = (game.SpawnHare(new Vector3(1.5f, 0, 0)), game.SpawnHare(new Vector3(-6, 0, 0)));
        game.Own.ExitSafeArea(game.Own);
        game.Run(0.1);
        var chosen = new List<BaseGameEntity?>();
        for (int i = 0; i < 3; i++)
        {
            game.Hand.Tap(KeyCode.Tab);
            chosen.Add(game.Controller.SelectedEntity);
        }
        Assert.That(chosen, Is.EqualTo(new[] { near, far, near }));
        game.World.Input.Next.WentDown.Add(KeyCode.F);
        game.Run(2);
        Assert.That((near.IsDead(), far.CurrentHp, game.Own.Transform.Position.X), Is.EqualTo((true, 50, 0f)));
    }

    /// <summary>With a bow, for instance. Only the enemy's side is in reach.</summary>
    [Test]
    public void AStepKeepsTheEnemyThatTabHasFound()
    {
        using var game = new Steered();
        (game.Controller.pointClickSetTargetImmediately, game.Controller.lockAttackTargetDistance) = (true, 30);
        var hare = game.SpawnHare(new Vector3(30.3f, 0, 0));
        game.Run(0.2);
        game.Hand.Tap(KeyCode.Tab);
        game.Hand.Tap(KeyCode.D);
        Assert.That(game.Controller.SelectedEntity, Is.EqualTo(hare));
    }

    /// <summary>What isn't in the navigation mesh, on the map where newcomers fight.</summary>
    [TestCase("Cart", 4.2f)]
    [TestCase("BogIronSeam(Clone)", 2.4f)]
    public void OnePressOfTheAttackKeyLeadsRoundWhatStandsBeforeTheEnemy(string obstacle, float distance)
    {
        using var session = new Session(map: "Reedmoor");
        var (seat, server) = (session.Host, session.Peers.Server);
        server.Do(() =>
        {
            server.World.FindAll<MonsterSpawnArea>().ForEach(static area => area.SceneObject.SetActive(false));
            server.World.FindAll<BaseMonsterCharacterEntity>().ForEach(static monster => monster.Identity.Leave());
        });
        var middle = server.World.FindAll<DamageableEntity>().Where(entity => entity.SceneObject.Name == obstacle)
            .Select(static entity => entity.Transform.Position).MinBy(static position => position.Length());
        var stuck = new List<int>();
        for (int side = 0; side < 360; side += 30)
        {
            var way = Vector3.Transform(Vector3.UnitZ, MathEx.Euler(0, side, 0)) * distance;
            var hare = server.Spawn<BaseMonsterCharacterEntity>(
                "SootHare", set: copy => copy.Transform.Position = middle + way);
            hare.SceneObject.Get<MonsterActivityComponent>()!.Enabled = false;
            seat.OnServer(player => player.Teleport(middle - way));
            seat.Do(() => BasePlayerCharacterController.Singleton!.SelectedEntity = hare);
            seat.Tap(KeyCode.F);
            for (int i = 0; i < 16 && hare.CurrentHp == hare.MaxHp; i++)
                session.Run(0.5);
            if (hare.CurrentHp == hare.MaxHp)
                stuck.Add(side);
            server.Do(() => hare.Identity.Leave());
            seat.Tap(KeyCode.S);
        }
        Assert.That(stuck, Is.Empty);
    }

    [Test]
    public void AfterADeathTheKeyAttacksTheNearestEnemy()
    {
        using var game = new Steered();
        game.Controller.wasdLockAttackTarget = true;
        var (near, far) = (game.SpawnHare(new Vector3(1.5f, 0, 0)), game.SpawnHare(new Vector3(-6, 0, 0)));
        game.Controller.SelectedEntity = far;
        foreach (int hp in new[] { 0, 100 })
        {
            game.OnServer(() => game.Server.CurrentHp = hp);
            game.Run(0.3);
        }
        game.Hand.Tap(KeyCode.F);
        Assert.That(game.Controller.TargetEntity, Is.EqualTo(near));
    }

    /// <summary>The detector classifies an entity only when it enters the range.</summary>
    [Test]
    public void ADeadMonsterIsNoEnemyUntilItReentersTheRangeAlive()
    {
        using var game = new Steered();
        var copy = game.SpawnHare(new Vector3(40, 0, 0));
        var hare = game.Home.CopyOf(copy);
        game.OnServer(() => hare.CurrentHp = 0);
        var enemies = game.Controller.EnemyEntityDetector.characters;
        Meet();
        Assert.That(enemies, Is.Empty);
        game.OnServer(() => hare.CurrentHp = 50);
        Meet();
        Assert.That(enemies, Is.EqualTo(new[] { copy }));

        void Meet()
        {
            game.OnServer(() => hare.Teleport(new Vector3(40, 0, 0)));
            game.Run(0.5);
            game.OnServer(() => hare.Teleport(new Vector3(5, 0, 0)));
            game.Run(0.5);
        }
    }

    /// <summary>The foe falls before the character is free for the skill.</summary>
    [Test]
    public void ASkillForOneselfPressedInTheLastBlowIsUsed()
    {
        using var game = new Steered(content: """<Skill name="Mend" skillBuffType="BuffToUser"/>""");
        game.Controller.wasdLockAttackTarget = true;
        var hare = game.SpawnHare(new Vector3(1.5f, 0, 0));
        game.OnServer(() =>
        {
            game.Server.Skills.Add(CharacterSkill.Create(BaseGameData.MakeDataId("Mend"), 1));
            game.Home.CopyOf(hare).CurrentHp = 1;
        });
        game.Run(0.5);
        bool isUsed = false;
        game.Server.onUseSkillRoutine += (_, _, _, _, _, _, _) => isUsed = true;
        game.Hand.Tap(KeyCode.F);
        game.Client.Do(() => game.Controller.UseHotkey(HotkeyType.Skill, "Mend", null));
        game.Run(1.5);
        Assert.That((hare.IsDead(), isUsed), Is.EqualTo((true, true)));
    }

    // The hare stands 9 m away, Cut reaches 2 m.
    [TestCase("Cut", PlayerCharacterControllerMode.PointClick, "hare", ExpectedResult = "walks up and uses it")]
    [TestCase("Cut", PlayerCharacterControllerMode.WASD, "hare", ExpectedResult = "uses it", Description = "into the air")]
    [TestCase("Brand", PlayerCharacterControllerMode.PointClick, "hare", ExpectedResult = "walks up and uses it")]
    [TestCase("Mend", PlayerCharacterControllerMode.PointClick, "hare", ExpectedResult = "uses it")]
    [TestCase("Lend", PlayerCharacterControllerMode.PointClick, "hare", ExpectedResult = "uses it",
        Description = "on himself")]
    [TestCase("Lend", PlayerCharacterControllerMode.WASD, "oneself", ExpectedResult = "uses it")]
    [TestCase("Lend", PlayerCharacterControllerMode.PointClick, "nobody", ExpectedResult = "NoSkillTarget")]
    public string ASkillIsUsedOnItsIntendedTarget(string skill, PlayerCharacterControllerMode mode, string chosen)
    {
        using var game = new Steered(content: """
            <Skill name="Cut" skillAttackType="BasedOnWeapon"><coolDownDuration baseAmount="60"/></Skill>
            <Skill name="Brand" skillAttackType="BasedOnWeapon" skillBuffType="BuffToTarget">
              <buffDistance baseAmount="2"/><coolDownDuration baseAmount="60"/>
            </Skill>
            <Skill name="Mend" skillBuffType="BuffToUser"><coolDownDuration baseAmount="60"/></Skill>
            <Skill name="Lend" skillBuffType="BuffToTarget">
              <buffDistance baseAmount="2"/><coolDownDuration baseAmount="60"/>
            </Skill>
            """);
        var hare = game.SpawnHare(new Vector3(-9, 0, 0));
        game.OnServer(() => game.Server.Skills.Add(CharacterSkill.Create(BaseGameData.MakeDataId(skill), 1)));
        game.Run(0.5);
        string told = "";
        game.Client.Manager.onClientReceiveGameMessage += message => told += message.type;
        game.Controller.controllerMode = mode;
        game.Controller.SelectedEntity = chosen == "hare" ? hare : chosen == "oneself" ? game.Own : null;
        game.Client.Do(() => game.Controller.UseHotkey(HotkeyType.Skill, skill, null));
        game.Run(4);
        if (game.Own.Transform.Position.X < -5)
            told += "walks up and ";
        return told + (game.Server.SkillUsages.Count == 1 ? "uses it" : "");
    }

    /// <summary>The skill is for a friend or a foe who is too far away.</summary>
    [Test]
    public void OnTheWayToUseASkillAClickOnAThingStillPicksItUp([Values("LendLight", "KneeKick")] string skill)
    {
        using var session = new Session(guests: 1, "Reedmoor", "Lampwright");
        var (seat, friend) = (session.Host, session.Seats[1]);
        var place = new Vector3(0, 0, 11);
        seat.MoveTo(place);
        friend.MoveTo(place + Vector3.UnitZ * 24);
        ItemDropEntity? bow = null;
        seat.OnServer(player =>
        {
            player.Skills.Add(CharacterSkill.Create(BaseGameData.MakeDataId(skill), 1));
            bow = ItemDropEntity.DropItem(
                place + new Vector3(-4, 0, 3), Quaternion.Identity,
                CharacterItem.Create(player.World.Asset<BaseItem>("AshBow")), [player.ObjectId]);
        });
        var foe = session.Peers.Server.Spawn<BaseMonsterCharacterEntity>("TallowBrute", set: foe =>
        {
            foe.Transform.Position = place + new Vector3(2, 0, 24);
            foe.SceneObject.Get<MonsterActivityComponent>()!.Enabled = false;
        });
        var controller = seat.Do(static () => BasePlayerCharacterController.Singleton!);
        controller.SelectedEntity = skill == "LendLight" ? friend.ServerCopy : foe;
        seat.Do(() => controller.UseHotkey(HotkeyType.Skill, skill, null));
        session.Run(0.6);
        // The view moves with him, so a click may miss.
        for (int i = 0; i < 3; i++)
        {
            seat.PointAt(bow!.Transform.Position + Vector3.UnitY * 0.2f);
            seat.Tap(KeyCode.Mouse0);
            session.Run(0.4);
        }
        session.Run(2);
        Assert.That(seat.IndexInBag("AshBow"), Is.Not.Negative);
    }

    /// <summary>Like somebody who drinks from the hotkey bar in the middle of a fight.</summary>
    [Test]
    public void AnAttackKeyHeldOverTheHudGoesOnAfterAClickThere([Values("HillWayfarer", "HillDuellist")] string body)
    {
        using var session = new Session(map: "TallowRing", body: body);
        var seat = session.Host;
        int attacks = 0;
        seat.Player.onAttackRoutine += (_, _, _, _, _, _, _) => attacks++;
        seat.Hold(KeyCode.F);
        seat.Click("Hotkeys/Eighth");
        attacks = 0;
        session.Run(3);
        Assert.That(attacks, Is.GreaterThan(1));
    }

    /// <summary>The newest finger on the screen also is the mouse.</summary>
    [Test]
    public void AHeldAttackGoesOnWhenItsThumbSlidesOffTheButton([Values] bool isWalking)
    {
        using var session = new Session(map: "TallowRing", startScene: "StartTouch");
        var seat = session.Host;
        var hare = session.Peers.Server.Spawn<MonsterCharacterEntity>("SootHare", set: copy =>
            copy.Transform.Position = seat.Player.Transform.Position + Vector3.UnitZ);
        int attacks = 0;
        seat.Player.onAttackRoutine += (_, _, _, _, _, _, _) => attacks++;
        var stick = Hand.MiddleOf(seat["Ground/Controls/Stick"]);
        if (isWalking)
            Slide(1, stick, stick + Vector2.UnitY * 60);
        Slide(2, Hand.MiddleOf(seat["Ground/Controls/Attack"]), seat.World.ScreenSize * 0.6f);
        session.Run(3);
        Assert.That(attacks, Is.GreaterThan(2));

        void Slide(int finger, Vector2 from, Vector2 to)
        {
            seat.Hand.Touch(finger, from);
            session.Run(0.1);
            seat.Hand.Touch(finger, to);
        }
    }

    [Test]
    public void AGamepadDoesNotStrikeWhileThePlayerTypes()
    {
        using var session = new Session(map: "TallowRing");
        var seat = session.Host;
        seat.World.Input.Next.HasGamepad = true;
        seat.Tap(KeyCode.Return);
        seat.Tap(KeyCode.GamepadRightTrigger);
        Assert.That(seat.Player.IsPlayingActionAnimation(), Is.False);
    }

    /// <summary>The right gun has two shots and nothing to load; the left one is empty, with darts in the bag.</summary>
    [Test]
    public void AnEmptyGunHoldsUpNeitherTheOtherHandNorItsOwnReload()
    {
        using var game = new Steered(content: """
            <AmmoType name="Ball"/><AmmoType name="Dart"/><AmmoItem name="Darts" ammoType="Dart" maxStack="9"/>
            <WeaponType name="Pistol" equipType="OneHandCanDual" requireAmmoType="Ball"/>
            <WeaponType name="DartGun" equipType="OneHandCanDual" requireAmmoType="Dart"/>
            <WeaponItem name="Pistol" weaponType="Pistol" ammoCapacity="6"/>
            <WeaponItem name="DartGun" weaponType="DartGun" ammoCapacity="3"/>
            """);
        game.OnServer(() =>
        {
            CharacterItem Make(string name, short amount = 1) =>
                CharacterItem.Create(game.Home.World.Asset<BaseItem>(name), 1, amount);
            var weapons = new EquipWeapons { rightHand = Make("Pistol"), leftHand = Make("DartGun") };
            weapons.rightHand.ammo = 2;
            game.Server.EquipWeapons = weapons;
            game.Server.IncreaseItems(Make("Darts", 3));
        });
        string shots = "";
        game.Own.onAttackRoutine += (isLeftHand, _, _, _, _, _, _) => shots += isLeftHand ? "L" : "R";
        game.World.Input.Next.WentDown.Add(KeyCode.F);
        game.Run(3);
        game.Hand.Tap(KeyCode.R);
        game.Run(6);
        Assert.That(shots, Is.EqualTo("RRLLL"));
    }

    /// <summary>The flare waits for the end of a blow, and meanwhile the bag loses what lay before it.</summary>
    [Test]
    public void AQueuedSkillItemIsFoundWhereItLiesByThen()
    {
        using var game = new Steered(content: """
            <Skill name="Glow" skillBuffType="BuffToUser"/><JunkItem name="Flint"/>
            <SkillItem name="Flare" usingSkill="Glow" usingSkillLevel="1"/>
            """);
        game.OnServer(() => game.Server.NonEquipItems =
            [.. ((string[])["Flint", "Flare"]).Select(name => CharacterItem.Create(BaseGameData.MakeDataId(name)))]);
        game.Run(0.2);
        game.Client.Do(() => game.Own.CallServerAttack(isLeftHand: false));
        game.Run(0.1);
        game.Client.Do(() => game.Controller.UseHotkey(HotkeyType.Item, "Flare", null));
        game.OnServer(() => game.Server.DecreaseItemsByIndex(0, 1));
        game.Run(1);
        Assert.That(game.Server.NonEquipItems, Is.Empty);
    }
}
