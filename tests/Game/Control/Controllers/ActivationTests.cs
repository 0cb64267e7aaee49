using Vantrel.Game.Tests.UI;

namespace Vantrel.Game.Tests.Control;

/// <summary>Players use what is near, by key and by pointer.</summary>
public class ActivationTests
{
    private static readonly Vector3 PLOT = new(-14, 0.1f, -47);

    [TestCase("HillWayfarer")]
    [TestCase("HillDuellist")]
    [TestCase("ReedDancer")]
    public void TheKeyUsesWhatIsSelectedAndElseTheNearest(string body)
    {
        using var session = new Session(guests: 1, body: body);
        var (seat, friend) = (session.Host, session.Seats[1]);
        var marda = seat.Do(seat.World.FindAll<NpcEntity>).First(static npc => npc.SceneObject.Name.StartsWith("Marda"));
        seat.MoveTo(marda.Transform.Position + Vector3.UnitX * 0.8f);
        friend.MoveTo(marda.Transform.Position + Vector3.UnitX * 1.8f);
        Assert.That(Use(), Is.EqualTo("Talk"));
        seat.Do(() => BasePlayerCharacterController.Singleton!.SelectedEntity =
            seat.World.FindAll<BasePlayerCharacterEntity>().Single(player => player != seat.Player));
        Assert.That((Use(), Use()), Is.EqualTo(("PlayerMenu", "PlayerMenu")), "a selection outlasts the key");
        seat.Do(static () => BasePlayerCharacterController.Singleton!.SelectedEntity = null);
        Assert.That(Use(), Is.EqualTo("Talk"), "the friend's menu closes");
        seat.MoveTo(marda.Transform.Position - Vector3.UnitX * 1.7f);
        friend.MoveTo(marda.Transform.Position - Vector3.UnitX * 2.6f);
        Assert.That(Use(), Is.EqualTo("PlayerMenu"), "the key's own choice is forgotten");

        string Use()
        {
            seat.Tap(KeyCode.E);
            string shown = string.Join(" ", ((string[])["Talk", "PlayerMenu"]).Where(seat.Shows));
            seat.Do(static () => BaseUISceneGameplay.Singleton!.HideNpcDialog());
            return shown;
        }
    }

    // The name reaches from 0 to 15, the quest mark from 17 to 73, in any window.
    [TestCase(1, 8, ExpectedResult = true)]
    [TestCase(0.5f, 45, ExpectedResult = true, Description = "a small window")]
    [TestCase(3, 45, ExpectedResult = true, Description = "a large screen")]
    [TestCase(3, 90, ExpectedResult = false, Description = "above the mark")]
    public bool AClickOnAPersonsSignLeadsToThePerson(float pixelsPerUnit, int unitsAboveHead)
    {
        using var session = new Session();
        var seat = session.Host;
        seat.World.ScreenScale = pixelsPerUnit;
        var head = seat.Do(() => seat.World.FindAll<NpcQuestIndicator>()
            .First(static sign => sign.npcEntity!.Title.StartsWith("Marda")));
        seat.Hand.Press(seat.PointOf(head.Transform.Position) + Vector2.UnitY * unitsAboveHead);
        seat.Hand.Release();
        return seat.Controller<PlayerCharacterController>().TargetEntity == head.npcEntity;
    }

    [Test]
    public void AClickOnAFriendsNameLeadsToHim()
    {
        using var session = new Session(guests: 1);
        var (seat, friend) = (session.Host, session.Seats[1]);
        friend.MoveTo(seat.Player.Transform.Position + new Vector3(1, 0, 6));
        var copy = seat.Do(seat.World.FindAll<BasePlayerCharacterEntity>).Single(player => player != seat.Player);
        var plate = copy.SceneObject.GetInChildren<UICharacterEntity>()!;
        seat.Hand.Press(seat.PointOf(plate.Transform.Position) + Vector2.UnitY * 14);
        seat.Hand.Release();
        Assert.That(seat.Controller<PlayerCharacterController>().TargetEntity, Is.EqualTo(copy));
        session.Run(2);
        Assert.That(Vector3.Distance(seat.Player.Transform.Position, copy.Transform.Position), Is.LessThan(3));
    }

    [Test]
    public void SettingOffOrAnotherKeyEndsATalkButWalkingOnDoesNot(
        [Values("HillWayfarer", "HillDuellist", "ReedMarksman")] string body, [Values] DeviceKind device,
        [Values] bool isStillWalking)
    {
        using var session = new Session(body: body, startScene: device == DeviceKind.Touch ? "StartTouch" : "Start");
        var (seat, next) = (session.Host, session.Host.World.Input.Next);
        var marda = seat.Do(seat.World.FindAll<NpcEntity>).First(static npc => npc.SceneObject.Name.StartsWith("Marda"));
        seat.MoveTo(marda.Transform.Position + Vector3.UnitX);
        seat.AimAt(marda.Transform.Position + Vector3.UnitY);
        var stick = device == DeviceKind.Touch ? Hand.MiddleOf(seat["Ground/Controls/Stick"]) : default;
        Walk(KeyCode.S, -Vector2.UnitY);
        Activate();
        session.Run(0.2);
        Assert.That(seat.Shows("Talk"));
        if (!isStillWalking)
            Stop();
        session.Run(0.1);
        Assert.That(seat.Shows("Talk"));
        Walk(KeyCode.D, Vector2.UnitX);
        session.Run(0.1);
        // A gamepad chooses among the answers, the touch stick lies under them, and a shooter only points meanwhile.
        Assert.That(seat.Shows("Talk"), Is.EqualTo(device != DeviceKind.Keyboard || body == "ReedMarksman"));

        void Walk(KeyCode key, Vector2 way)
        {
            if (device == DeviceKind.Keyboard)
                seat.Hold(key);
            else if (device == DeviceKind.Gamepad)
                (next.HasGamepad, next.LeftStick) = (true, way);
            else
            {
                if (seat.World.Input.Touches.Count == 0)
                    seat.Hand.Touch(1, stick);
                seat.Hand.Touch(1, stick + way * 60);
            }
        }

        void Stop()
        {
            next.LeftStick = default;
            if (device == DeviceKind.Touch)
                seat.Hand.Lift(1);
            else
                seat.LetGo(KeyCode.S);
        }

        void Activate()
        {
            if (device != DeviceKind.Touch)
            {
                seat.Tap(device == DeviceKind.Gamepad ? KeyCode.GamepadSouth : KeyCode.E);
                return;
            }
            seat.Hand.Touch(2, Hand.MiddleOf(seat["Ground/Controls/Activate"]));
            seat.Hand.Lift(2);
        }
    }

    /// <summary>On the picture the rider sits farther up than the ram stands.</summary>
    [Test]
    public void ARiderInThePaintingReachesAClickedFireFromAbove()
    {
        using var session = new Session(map: "ChapelFrieze", className: "Pilgrim", startScene: "StartPainted");
        var seat = session.Host;
        var place = new Vector3(46, 25.6f, 0);
        seat.MoveTo(place + Vector3.UnitY * 3.2f);
        seat.OnServer(player =>
        {
            player.Mount(player.World.Asset<VehicleEntity>("PaintedRam"));
            BaseGameNetworkManager.Singleton.CreateBuildingEntity(
                new BuildingSaveData
                {
                    Id = "fire",
                    EntityId = player.World.Asset<CampFireEntity>("PaintedFire").Identity.TemplateId,
                    CurrentHp = 100,
                    Position = place,
                },
                initialize: false);
        });
        session.Run(1);
        seat.Hand.Press(seat.PointOf(place));
        seat.Hand.Release();
        session.Run(3);
        Assert.That(seat.Shows("Campfire"));
    }

    /// <summary>The ground that is seen through it is reached round the arch.</summary>
    [Test]
    public void AClickOnAnArchsLightLeadsIntoIt()
    {
        using var session = new Session(guests: 1, "TallowRing");
        var guest = session.Seats[1];
        var arch = guest.Do(guest.World.FindAll<WarpPortalEntity>).Single().Transform.Position;
        guest.MoveTo(arch + new Vector3(10.4f, 0, 6));
        guest.Controller<PlayerCharacterController>().CacheGameplayCameraControls!.yRotation = 240;
        session.Run(0.6);
        guest.Hand.Press(guest.PointOf(arch + Vector3.UnitY * 1.3f));
        guest.Hand.Release();
        session.Peers.Until(
            () => Vector3.Distance(guest.Player.Transform.Position, arch) < 0.8f, "it stands in the light");
    }

    [Test]
    public void AHoldOffersALockWhosePasswordIsThenRequired([Values("CommonChest", "PlankDoor")] string item)
    {
        using var session = new Session();
        var (seat, server) = (session.Host, session.Peers.Server);
        var building = server.Do(() => server.Manager.CreateBuildingEntity(new BuildingSaveData
        {
            Id = item,
            EntityId = BaseGameData.MakeDataId(item),
            CurrentHp = 100,
            Position = PLOT,
            CreatorId = seat.Player.Id,
        }, initialize: false))!;
        seat.MoveTo(PLOT + new Vector3(-1.3f, 0, -0.8f));
        session.Run(1);
        ChooseOption("Password");
        EnterPin("2468");
        if (!building.IsLocked)
            ChooseOption("Lock");
        foreach (string pin in new[] { "1357", "2468" })
        {
            Assert.That(IsOpen(), Is.False);
            seat.Tap(KeyCode.E);
            EnterPin(pin);
        }
        Assert.That(IsOpen());

        bool IsOpen() => building is DoorEntity door ? door.IsOpen : seat.Shows("Box");

        void ChooseOption(string button)
        {
            seat.Hand.Press(seat.PointOf(building.Position + Vector3.UnitY * 0.45f));
            session.Run(1.5);
            seat.Hand.Release();
            seat.Click($"Building/Ways/{button}");
        }

        void EnterPin(string pin)
        {
            var dialog = seat.Do(static () => UISceneGlobal.Singleton!.uiPasswordDialog!);
            Assert.That(dialog.IsVisible());
            seat.Hand.Type(pin);
            seat.Click(dialog.buttonConfirm!.SceneObject);
        }
    }

    /// <summary>The camera follows on the way there, and moves the other chest under the pointer.</summary>
    [Test]
    public void AHoldReachesTheBuildingOnWhichItBegan([Values] bool hasJustClosedAWindow)
    {
        using var session = new Session();
        var seat = session.Host;
        var near = Build(session, "CommonChest");
        Build(session, "CommonChest", Vector3.UnitZ * 1.5f);
        seat.MoveTo(PLOT - Vector3.UnitZ * 5);
        session.Run(1);
        var place = seat.PointOf(near.Position + Vector3.UnitY * 0.45f);
        if (hasJustClosedAWindow)
        {
            seat.Do(() =>
            {
                var window = seat.World.Instantiate(seat.World.Asset<SceneObject>("TextButton"), seat.Hud);
                window.Transform.Position = new Vector3(place, 0);
                window.Get<Button>()!.onClick.Add(() => window.SetActive(false));
            });
            session.Run(0.5);
            seat.Hand.Press(place);
            seat.Hand.Release();
            Assert.That(seat.Hud.Children[^1].IsActive, Is.False);
        }
        seat.Hand.Press(place);
        session.Run(4);
        seat.Hand.Release();
        Assert.That((seat.Shows("Building"), seat.Controller<PlayerCharacterController>().TargetEntity),
            Is.EqualTo((true, near)));
    }

    [Test]
    public void TheAttackKeySparesWhatThePlayerHasBuilt([Values] bool isOwn)
    {
        using var session = new Session();
        var seat = session.Host;
        var box = Build(session, "Strongbox");
        seat.MoveTo(PLOT - Vector3.UnitZ);
        seat.Do(() => seat.Player.SetLookRotation(Quaternion.Identity));
        if (!isOwn)
            seat.OnServer(_ => box.CreatorId = "");
        seat.Hold(KeyCode.F);
        session.Run(3);
        Assert.That(box.CurrentHp == box.MaxHp, Is.EqualTo(isOwn));
    }

    [Test]
    public void BoardingEndsAnAttack()
    {
        using var game = new Steered(content: """
            <template name="Cart" layer="Character">
              <VehicleEntity><seats><item canAttack="true"/></seats></VehicleEntity>
              <CapsuleCollider radius="0.5" height="1" center="0 0.5 0"/><RigidBodyEntityMovement/>
            </template>
            """);
        var hare = game.SpawnHare(new Vector3(9, 0, 0));
        game.Home.Spawn<VehicleEntity>("Cart", set: static cart => cart.Transform.Position = Vector3.UnitZ);
        game.Run(0.3);
        game.Hand.Tap(KeyCode.Tab);
        game.Hand.Tap(KeyCode.F);
        Assert.That(game.Controller.TargetEntity, Is.EqualTo(hare));
        game.Hand.Tap(KeyCode.E);
        game.Run(0.5);
        Assert.That((game.Own.IsRiding, game.Controller.TargetEntity), Is.EqualTo((true, (BaseGameEntity?)null)));
    }

    [Test]
    public void ASwimmerBoardsThePuntFromItsBow()
    {
        using var session = new Session(map: "Reedmoor");
        var seat = session.Host;
        var punt = seat.Do(seat.World.FindAll<VehicleEntity>).First(static vehicle => vehicle.VehicleType?.Id == "Punt");
        seat.MoveTo(punt.Transform.ToWorld(new Vector3(0, 0, 2.9f)));
        session.Run(1);
        seat.Tap(KeyCode.E);
        Assert.That(seat.Player.IsRiding);
        session.Run(0.5);
        var (chest, body) = (seat.Player.MissileDamageTransform, seat.Player.SceneObject.Get<CapsuleController>()!);
        Assert.That(
            (chest.LocalPosition.Y, body.height), Is.EqualTo((1.2f, 1.7f)).Within(0.01f), "it no longer swims");
    }

    /// <summary>The request is the game's own; the player then stands beside it, out of the camera's way.</summary>
    private static BuildingEntity Build(Session session, string item, Vector3 offset = default)
    {
        var (seat, place) = (session.Host, PLOT + offset);
        seat.MoveTo(PLOT + new Vector3(-1.3f, 0, -0.8f));
        seat.Give(item);
        seat.Do(() => seat.Player.CallServerConstructBuilding((short)seat.IndexInBag(item), place, Quaternion.Identity, 0));
        session.Run(1);
        return seat.Do(seat.World.FindAll<BuildingEntity>)
            .Single(found => Vector3.Distance(found.Position, place) < 0.5f);
    }
}
