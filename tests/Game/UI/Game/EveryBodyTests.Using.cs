namespace Vantrel.Game.Tests.UI;

// What a player uses: people, vehicles, building items and hints. In turns, since a player in reach is activated first.
public partial class EveryBodyTests
{
    /// <summary>How each body attacks.</summary>
    private static readonly string[] HINTS = ["Nearest", "Crosshair", "Facing", "Facing"];

    [Test]
    public void PeopleTalkAtTwoMetres(
        [Values(20, 144)] int framesASecond, [Values(KeyCode.E, KeyCode.GamepadSouth)] KeyCode key)
    {
        var session = Enter("Candlewharf", framesASecond);
        var person = Find<NpcEntity>(session, "Marda Tallowhand");
        foreach (var seat in InTurns(session, person.Transform.Position + person.Transform.Forward * 2))
        {
            seat.AimAt(person.Transform.Position + Vector3.UnitY * 1.5f);
            seat.World.Input.Next.HasGamepad = true;
            seat.Tap(key);
            Assert.That(seat.Shows("Talk"), $"{seat.Player}");
            seat.Click("Talk/Close");
        }
    }

    /// <summary>The landing stage lies 0.8 above the boat.</summary>
    [Test]
    public void ABoatIsBoardedFromItsLandingStage(
        [Values(KeyCode.E, KeyCode.GamepadSouth)] KeyCode key, [Values] bool hasDriver)
    {
        var session = Enter("Reedmoor", 50);
        var boat = Find<VehicleEntity>(session, "Punt");
        foreach (var (i, seat) in InTurns(session, new Vector3(-30, -0.4f, 26)).Index())
        {
            var driver = session.Seats[(i + 1) % session.Seats.Count];
            if (hasDriver)
                driver.OnServer(player => player.EnterVehicle(boat, VehicleEntity.DRIVER_SEAT));
            seat.AimAt(boat.Transform.Position + Vector3.UnitY * 0.8f);
            Assert.That(seat.Shows("Hints/Activate"), $"{seat.Player}");
            seat.World.Input.Next.HasGamepad = true;
            seat.Tap(key);
            Assert.That(seat.Player.IsRiding, $"{seat.Player}");
            if (!hasDriver)
                Assert.That(seat.Shows("Hints/Activate"), Is.False, $"{seat.Player}");
            seat.Tap(KeyCode.X);
            Assert.That(seat.Player.IsRiding, Is.False, $"{seat.Player}");
            driver.OnServer(static player => player.ExitVehicle());
        }
    }

    /// <summary>Out on the water the server takes the boat over, and whoever swims arrives at the surface.</summary>
    [Test]
    public void LeavingABoatNeitherTurnsItNorSinksItsDriver()
    {
        const float surface = -0.7f;
        var session = Enter("Reedmoor", 50);
        var boat = Find<VehicleEntity>(session, "Punt");
        // The last one leaves it as it lay.
        float yaw = 30;
        foreach (var seat in InTurns(session, new Vector3(-30, -0.4f, 26)))
        {
            seat.Do(static () => BasePlayerCharacterController.Singleton!.IsEnabled = false);
            seat.Do(() => seat.Player.CallServerEnterVehicle(boat.ObjectId));
            session.Run(0.3);
            seat.Do(() => seat.Player.SetLookRotation(MathEx.Euler(0, yaw, 0)));
            session.Run(0.5);
            seat.Do(() => seat.Player.CallServerExitVehicle());
            session.Run(0.2);
            float turned = MathEx.AngleChange(yaw, boat.Transform.EulerAngles.Y);
            Assert.That(turned, Is.EqualTo(0).Within(2), $"{seat.Player}");
            Assert.That(seat.Player.Transform.Position.Y, Is.GreaterThan(surface - 1.5f), $"{seat.Player}");
            seat.Do(static () => BasePlayerCharacterController.Singleton!.IsEnabled = true);
            yaw += 90;
        }
    }

    [Test]
    public void ABuildingIsPlacedWhereItMayStandAndElseSaysWhyNot([Values] bool isFromBag, [Values] bool isOnPlot)
    {
        var session = Enter("Candlewharf", 50);
        var site = new Vector3(isOnPlot ? -14 : -4, 0.1f, -47);
        foreach (var seat in InTurns(session, site - Vector3.UnitZ * 2))
        {
            string who = $"{seat.Player}";
            if (isFromBag)
            {
                seat.Tap(KeyCode.I);
                seat.Click(seat["Inventory/Body/Slots/View/Slots"].Children[seat.IndexInBag("Strongbox")]);
                seat.Click("Inventory/Details/Ways/Use");
                Assert.That(seat.Shows("Inventory"), Is.False, who);
                // A click on a window isn't meant for the ground behind it.
                seat.Tap(KeyCode.I);
                seat.Click("Inventory/Close");
            }
            else
            {
                seat.Do(() => seat.Player.CallServerAssignHotkey("1", HotkeyType.Item, "Strongbox"));
                session.Run(0.2);
                seat.Tap(KeyCode.Digit1);
            }
            Assert.That(seat.Shows("Construct"), Is.False, who);
            seat.AimAt(site);
            seat.Tap(KeyCode.Mouse0);
            Assert.That((seat.Shows("Construct"), seat.Shows("Construct/NoArea")), Is.EqualTo((true, !isOnPlot)), who);
            seat.Click(isOnPlot ? "Construct/Ways/Build" : "Construct/Ways/Cancel");
            var built = seat.Do(seat.World.FindAll<StorageEntity>).Where(box => Vector3.Distance(box.Position, site) < 0.5f);
            Assert.That(built.Count(), Is.EqualTo(isOnPlot ? 1 : 0), who);
            if (isOnPlot)
                session.Peers.Server.Do(() => session.Peers.Server.Manager.DestroyBuildingEntity(built.Single().Id));
            seat.Give("Strongbox");
        }
    }

    /// <summary>The preview stops at its reach, before the plot that they point at.</summary>
    [Test]
    public void NobodyBuildsBesideAPlotByPointingIntoIt()
    {
        var session = Enter("Candlewharf", 50);
        var plot = new Vector3(-14, 0.1f, -47);
        foreach (var seat in InTurns(session, plot - Vector3.UnitZ * 11.5f))
        {
            seat.Do(() => seat.Player.CallServerAssignHotkey("1", HotkeyType.Item, "Strongbox"));
            session.Run(0.2);
            seat.Tap(KeyCode.Digit1);
            seat.AimAt(plot);
            seat.Tap(KeyCode.Mouse0);
            Assert.That(seat.Shows("Construct/NoArea"), $"{seat.Player}");
            seat.Click("Construct/Ways/Cancel");
        }
    }

    [Test]
    public void AnInvitationNeitherHaltsAGamepadPlayerNorIsAcceptedByTheActivateButton()
    {
        var session = Enter("Candlewharf", 50);
        Place(session, static i => new Vector3(i * 3 - 4, 0.2f, -40));
        session.Host.Do(() => session.Host.Player.CallServerCreateParty(shareExp: false, shareItem: false));
        foreach (var seat in session.Seats.Skip(1))
        {
            (seat.World.Input.Next.HasGamepad, seat.World.Input.Next.LeftStick) = (true, -Vector2.UnitY);
            session.Run(0.2);
            session.Host.Ask(seat, "Party");
            session.Host.OnServer(static player => player.Teleport(player.Transform.Position + Vector3.UnitZ * 10));
            var place = seat.Player.Transform.Position;
            seat.Tap(KeyCode.GamepadSouth);
            session.Run(0.3);
            Assert.That(Vector3.Distance(seat.Player.Transform.Position, place), Is.GreaterThan(1), $"{seat.Player}");
            Assert.That((seat.Shows("PartyInvitation"), seat.Player.PartyId), Is.EqualTo((true, 0)), $"{seat.Player}");
            seat.World.Input.Next.LeftStick = Vector2.Zero;
            seat.Click("PartyInvitation/Buttons/Decline");
        }
    }

    [Test]
    public void NewcomersAreToldHowToAttack()
    {
        var session = Enter("Reedmoor", 50);
        var hare = Find<MonsterCharacterEntity>(session, "Soot Hare");
        foreach (var seat in InTurns(session, hare.Transform.Position + Vector3.UnitX * 5))
        {
            var shown = seat.Rows("Hints/Fight").Select(static hint => hint.Name);
            Assert.That(shown, Is.EqualTo(new[] { HINTS[session.Seats.ToList().IndexOf(seat)] }), $"{seat.Player}");
            seat.OnServer(static player => player.Mount(player.World.Asset<VehicleEntity>("MoorRam")));
            Assert.That(seat.Shows("Hints/Fight"), Is.False, "one can't fight from the saddle");
        }
    }

    /// <summary>The host's copy of the first with that name.</summary>
    private static T Find<T>(Session session, string title) where T : BaseGameEntity =>
        session.Host.Do(() => session.Host.World.FindAll<T>().First(one => one.Title == title));

    /// <summary>Each player has the place for itself; the others wait far away.</summary>
    private static IEnumerable<Seat> InTurns(Session session, Vector3 place)
    {
        foreach (var seat in session.Seats)
        {
            // First all of them away, or the last one would still push the next one aside.
            Place(session, i => place + new Vector3(i * 2 + 12, 1, 0));
            session.Peers.Server.Do(() => seat.ServerCopy.Teleport(place));
            session.Run(0.5);
            yield return seat;
        }
    }
}
