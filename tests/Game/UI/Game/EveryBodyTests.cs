namespace Vantrel.Game.Tests.UI;

/// <summary>
/// What every player does, with each body: in the real maps and with the real layouts, at few and at many frames a second.
/// The tests of a map share its players, so each begins by placing them.
/// </summary>
public partial class EveryBodyTests
{
    private const string KEEP = "GreywickKeep";

    /// <summary>Not one of the game's maps: open ground in place of the keep's.</summary>
    private const string PLAIN = "Plain";

    /// <summary>In the order of a session's seats.</summary>
    private static readonly string[] BODIES = ["HillWayfarer", "ReedMarksman", "HillDuellist", "ReedDancer"];

    private readonly Dictionary<string, Session> sessions = [];

    [OneTimeTearDown]
    public void Leave()
    {
        foreach (var session in sessions.Values)
            session.Dispose();
    }

    [Test]
    public void AKeyWalksAsFarAtAnyFrameRateUntilItIsReleased([Values(20, 144)] int framesASecond)
    {
        var session = Enter(KEEP, framesASecond);
        Place(session, static i => new Vector3(i * 3 - 10, 0, -70));
        Hold(session, KeyCode.W, seconds: 1);
        session.Run(0.3);
        var ends = session.Seats.Select(static seat => seat.Player.Transform.Position).ToArray();
        session.Run(0.3);
        foreach (var (seat, end) in session.Seats.Zip(ends))
        {
            float speed = seat.Do(() => seat.Player.GetMoveSpeed());
            // A key takes a moment to full speed.
            Assert.That((end.Z + 70) / speed, Is.InRange(0.75f, 1.2f), $"{seat.Player}");
            Assert.That(Vector3.Distance(seat.Player.Transform.Position, end), Is.LessThan(0.02f), $"{seat.Player}");
        }
    }

    /// <summary>Two of a kind meet first, then different ones.</summary>
    [Test]
    public void TwoOnOneSpotStepAsideAndStayOnTheGround(
        [Values(20, 144)] int framesASecond, [Values("01230123", "00112233", "01221033")] string spots)
    {
        var session = Enter(KEEP, framesASecond);
        Place(session, i => new Vector3((spots[i] - '0') * 5 - 8, 0, -73));
        session.Run(0.5);
        for (int i = 0; i < spots.Length; i++)
        {
            int other = spots.IndexOf(spots[i]) is var first && first != i ? first : spots.LastIndexOf(spots[i]);
            var (player, met) = (session.Seats[i].Player, session.Seats[other].Player);
            var (place, others) = (player.Transform.Position, met.Transform.Position);
            string who = $"{player} {place} and {met} {others}";
            Assert.That(place.Y, Is.EqualTo(0).Within(0.02f), who);
            Assert.That(Vector3.Distance(place, others), Is.InRange(0.65f, 2.2f), who);
        }
    }

    /// <summary>They walk to a point when they are teleported.</summary>
    [Test]
    public void ATeleportEndsTheWalk([Values(20, 144)] int framesASecond)
    {
        var session = Enter(KEEP, framesASecond);
        Place(session, static i => new Vector3(i * 3 - 10, 0, -70));
        foreach (var seat in session.Seats)
            seat.Do(() => seat.Player.PointClickMovement(seat.Player.Transform.Position + new Vector3(0, 0, 8)));
        session.Run(0.5);
        Assert.That(session.Seats.Select(static seat => seat.Player.Transform.Position.Z), Has.All.GreaterThan(-75));
        Place(session, static i => new Vector3(i * 3 - 10, 0, -73));
        foreach (var (i, seat) in session.Seats.Index())
        {
            var place = seat.Player.Transform.Position;
            Assert.That(Vector3.Distance(place, new Vector3(i * 3 - 10, 0, -73)), Is.LessThan(0.05f), $"{seat.Player}");
        }
    }

    /// <summary>One of each body runs at a wall, the other at a locked door.</summary>
    [Test]
    public void WallsDoorsAndTheGateStopEveryBody([Values(20, 144)] int framesASecond)
    {
        const float line = -74;
        var session = Enter(KEEP, framesASecond);
        var (server, manager) = (session.Peers.Server, session.Peers.Server.Manager);
        for (int i = 0; i < session.Seats.Count; i++)
        {
            string kind = i < BODIES.Length ? "PlankWall" : "PlankDoor";
            server.Do(() => manager.CreateBuildingEntity(new BuildingSaveData
            {
                Id = $"obstacle {i}",
                EntityId = BaseGameData.MakeDataId(kind),
                CurrentHp = 100,
                IsLocked = true,
                Position = new Vector3(i * 3 - 10, 0, line),
            }, initialize: false));
        }
        Place(session, static i => new Vector3(i * 3 - 10, 0, line - 2));
        Hold(session, KeyCode.W, seconds: 1.5);
        foreach (var seat in session.Seats)
            Assert.That(seat.Player.Transform.Position.Z, Is.InRange(line - 1, line), $"{seat.Player}");
        for (int i = 0; i < session.Seats.Count; i++)
            server.Do(() => manager.DestroyBuildingEntity($"obstacle {i}"));

        // The second row follows the first one up to the gate.
        Place(session, static i => new Vector3(i % 4 - 1.5f, 0, -19 - i / 4));
        Hold(session, KeyCode.W, seconds: 1.5);
        foreach (var seat in session.Seats)
            Assert.That(seat.Player.Transform.Position.Z, Is.InRange(-19, -16), $"{seat.Player}");
    }

    /// <summary>The last body doesn't jump.</summary>
    [Test]
    public void WhoeverStandsAgainstACartJumps()
    {
        var session = Enter("Candlewharf", framesASecond: 60);
        foreach (var seat in InTurns(session, new Vector3(-20, 0, -4.04f)).Take(BODIES.Length - 1))
        {
            Hold(session, KeyCode.Space, seconds: 0.25);
            Assert.That(seat.Player.Transform.Position.Y, Is.GreaterThan(0.5f), $"{seat.Player}");
        }
    }

    /// <summary>At the side of the gateway the wall is nearer than the way out.</summary>
    [Test]
    public void TheGateShutsNobodyIn()
    {
        var session = Enter(KEEP, 20);
        var gates = session.Seats.Select(static seat => seat.World.FindAll<GuildWarMonsterCharacterEntity>()
            .Single(static one => one.SceneObject.Name == "Gate")).ToArray();
        foreach (var (seat, gate) in session.Seats.Zip(gates))
            seat.Do(() => gate.SceneObject.SetActive(false));
        Place(session, static i => i / 4 == 0 ? new Vector3(1.65f, 0, -15.6f) : new Vector3(-1.65f, 0, -16.4f));
        foreach (var (seat, gate) in session.Seats.Zip(gates))
            seat.Do(() => gate.SceneObject.SetActive(true));
        Hold(session, KeyCode.S, seconds: 1);
        Hold(session, KeyCode.W, seconds: 1);
        foreach (var seat in session.Seats)
            Assert.That(MathF.Abs(seat.Player.Transform.Position.Z + 16), Is.GreaterThan(1.1f), $"{seat.Player}");
    }

    /// <summary>A rigid body is pressed through gaps that are almost wide enough, and not back again.</summary>
    [Test]
    public void NobodySqueezesThroughBetweenTheSeaHouses([Values(20, 60)] int framesASecond)
    {
        var session = Enter("Candlewharf", framesASecond);
        foreach (var seat in InTurns(session, new Vector3(32.2f, 0, 17.1f)))
        {
            Hold(session, KeyCode.D, seconds: 3);
            Assert.That(seat.Player.Transform.Position.X, Is.LessThan(33.5f), $"{seat.Player}");
        }
    }

    /// <summary>All steps lead up to the west. The last body doesn't swim.</summary>
    [Test]
    public void AKeyTowardsTheStepsLeadsOutOfTheWater([Values(20, 144)] int framesASecond)
    {
        (Vector3 Water, float Land)[] ways =
        [
            (new(56, -2.3f, -7), 0), (new(56, -2.3f, 14.9f), 0), (new(72, -2.3f, 50), 0), (new(55, -2.3f, -46), 0.2f),
            (new(38.6f, 1.9f, 51), 4),
        ];
        var session = Enter("Candlewharf", framesASecond);
        var swimmers = session.Seats.SkipLast(1).ToList();
        for (int turn = 0; turn < ways.Length; turn++)
        {
            Place(session, i => ways[(i + turn) % ways.Length].Water);
            var left = swimmers.Index().ToList();
            swimmers.ForEach(static seat => seat.World.Input.Next.WentDown.Add(KeyCode.A));
            for (double passed = 0; passed < 6 && left.Count > 0; passed += session.Peers.FrameSeconds)
            {
                session.Run(session.Peers.FrameSeconds);
                left.RemoveAll(swimmer =>
                    swimmer.Item.Player.Transform.Position.Y > ways[(swimmer.Index + turn) % ways.Length].Land - 0.05f);
            }
            swimmers.ForEach(static seat => seat.World.Input.Next.WentUp.Add(KeyCode.A));
            Assert.That(
                left.Select(static swimmer => $"{swimmer.Item.Player} {swimmer.Item.Player.Transform.Position}"), Is.Empty);
        }
    }

    /// <summary>The last body doesn't swim. In the bay the nearest floor is a cliff that no way leads down from.</summary>
    [TestCase(84, 66)]
    [TestCase(95, -80, Description = "on the open sea")]
    public void WhoLeavesABoatGetsAshore(float x, float z)
    {
        var session = Enter("Candlewharf", 20);
        Place(session, i => new Vector3(x, -1, z + i));
        var place = session.Seats[BODIES.Length - 1].Player.Transform.Position;
        var start = session.Host.Do(static () => GameInstance.MapInfos["Candlewharf"].StartPosition);
        Assert.That(session.Host.Do(() => session.Host.World.Navigation.NearestReachable(start, place, 0.3f, out _)),
            $"{place}");
    }

    /// <summary>The last body doesn't fall.</summary>
    [Test]
    public void NobodyHangsInTheAirWhereTheMapsStartDoes()
    {
        var session = Enter("Candlewharf", 20);
        var map = session.Host.Do(static () => GameInstance.MapInfos["Candlewharf"]);
        var start = map.startPosition;
        map.startPosition += Vector3.UnitY * 5;
        Place(session, i => map.startPosition + Vector3.UnitX * i * 2);
        map.startPosition = start;
        Assert.That(session.Seats[BODIES.Length - 1].Player.Transform.Position.Y, Is.EqualTo(start.Y).Within(0.02f));
    }

    /// <summary>The last body doesn't swim, and can't climb the bank of the moat.</summary>
    [Test]
    public void WhoeverHasWalkedUpToTheMoatWalksAwayAgain()
    {
        var session = Enter(KEEP, framesASecond: 60);
        int last = BODIES.Length - 1;
        Place(session, i => new Vector3(35 + Math.Abs(i - last) * 3, 3, 34.8f));
        Hold(session, KeyCode.A, seconds: 1);
        Hold(session, KeyCode.D, seconds: 1);
        Assert.That(session.Seats[last].Player.Transform.Position.X, Is.GreaterThan(33));
    }

    /// <summary>At the foot of a log, and on a steep hillside: there the last body stands lower than the mesh.</summary>
    [TestCase("Reedmoor", -145.8f, 0.9f, -129.4f, KeyCode.A, KeyCode.S, KeyCode.W)]
    [TestCase("Candlewharf", 46, 21.1f, 85.4f, KeyCode.W, KeyCode.D, KeyCode.A)]
    public void WhoeverHasGoneToTheMapsBorderComesBack(string map, float x, float y, float z, params KeyCode[] keys)
    {
        var session = Enter(map, framesASecond: 60);
        var last = session.Seats[^1];
        Place(session, i => session.Seats[i] == last ? new Vector3(x, y, z) : new Vector3(i * 3, 0, 11));
        foreach (var key in keys.SkipLast(1))
            Hold(session, key, seconds: 0.5);
        var end = last.Player.Transform.Position;
        Hold(session, keys[^1], seconds: 1);
        Assert.That(Vector3.Distance(last.Player.Transform.Position, end), Is.GreaterThan(2), $"{end}");
    }

    /// <summary>The last body doesn't fall. With long steps it leaves the hillside behind the chapel.</summary>
    [Test]
    public void NobodyWalksOnTheAir()
    {
        var session = Enter("Candlewharf", framesASecond: 20);
        var last = session.Seats[^1];
        Place(session, i => session.Seats[i] == last ? new Vector3(-9, 5.5f, 63) : new Vector3(i * 3, 0, -9));
        last.World.Input.Next.WentDown.Add(KeyCode.A);
        Hold(session, KeyCode.W, seconds: 0.7);
        session.Run(0.4);
        last.World.Input.Next.WentUp.Add(KeyCode.A);
        Hold(session, KeyCode.S, seconds: 1.6);
        Assert.That(last.Player.Transform.Position.Y, Is.LessThan(4));
    }

    [Test]
    public void AClickWithinOneFrameAttacks([Values(20, 144)] int framesASecond)
    {
        var session = Enter("Candlewharf", framesASecond);
        Place(session, static i => new Vector3(i * 3 - 4, 0, -20));
        foreach (var seat in session.Seats)
        {
            var key = seat.Player.SceneObject.Name.StartsWith("HillWayfarer") ? KeyCode.F : KeyCode.Mouse0;
            seat.World.Input.Next.Pointer = seat.World.ScreenSize / 2;
            seat.World.Input.Next.WentDown.Add(key);
            seat.World.Input.Next.WentUp.Add(key);
        }
        var idle = session.Seats.ToList();
        for (double passed = 0; passed < 1.5; passed += session.Peers.FrameSeconds)
        {
            session.Run(session.Peers.FrameSeconds);
            idle.RemoveAll(static seat => seat.Do(seat.Player.IsPlayingActionAnimation));
        }
        Assert.That(idle.Select(static seat => seat.Player), Is.Empty);
    }

    /// <summary>They all wake in the same place.</summary>
    [Test]
    public void TheDeadWakeOnTheirFeet([Values(20, 144)] int framesASecond)
    {
        var session = Enter("Candlewharf", framesASecond);
        Place(session, static i => new Vector3(i * 3 - 4, 0, -20));
        session.Peers.Server.Do(() =>
        {
            foreach (var seat in session.Seats)
            {
                seat.ServerCopy.CurrentHp = 0;
                seat.ServerCopy.ValidateRecovery();
            }
        });
        session.Run(0.5);
        foreach (var seat in session.Seats)
            seat.Do(() => seat.Player.CallServerRespawn());
        session.Run(1.5);
        var start = session.Host.Do(() => GameInstance.MapInfos["Candlewharf"].StartPosition);
        foreach (var seat in session.Seats)
        {
            var place = seat.Player.Transform.Position;
            Assert.That(seat.Player.IsDead(), Is.False, $"{seat.Player}");
            Assert.That(place.Y, Is.EqualTo(start.Y).Within(0.02f), $"{seat.Player} {place}");
            Assert.That(Vector3.Distance(place, start), Is.LessThan(2), $"{seat.Player} {place}");
        }
        Hold(session, KeyCode.W, seconds: 1);
        foreach (var seat in session.Seats)
            Assert.That(seat.Player.Transform.Position.Z, Is.GreaterThan(start.Z + 2), $"{seat.Player}");
    }

    /// <summary>From the highest views, too.</summary>
    [Test]
    public void PlayersHearTheirOwnSteps()
    {
        var session = Enter(KEEP, framesASecond: 20);
        Place(session, static i => new Vector3(i * 3 - 10, 0, -70));
        foreach (var seat in session.Seats)
        {
            var ears = seat.Do(static () => BasePlayerCharacterController.Singleton!.CacheGameplayCamera!.HearingPosition);
            Assert.That(Vector3.Distance(ears, seat.Player.Transform.Position), Is.LessThan(11), $"{seat.Player}");
        }
    }

    /// <summary>One player for each body; at the keep two, so that they can meet their like.</summary>
    private Session Enter(string map, int framesASecond)
    {
        if (!sessions.TryGetValue(map, out var session))
        {
            int made = 0;
            session = new Session(BODIES.Length * (map == KEEP ? 2 : 1) - 1, map == PLAIN ? KEEP : map, prepare: peer =>
            {
                peer.Manager.SelectedCharacter!.EntityId = BaseGameData.MakeDataId(BODIES[made++ % BODIES.Length]);
                if (map == PLAIN)
                    LevelTheKeep(peer);
            });
            sessions.Add(map, session);
            if (map == PLAIN)
                session.Peers.Server.Do(() => session.Seats.ToList().ForEach(static seat => seat.ServerCopy.GuildId = 1));
        }
        session.Peers.FrameSeconds = 1.0 / framesASecond;
        return session;
    }

    /// <summary>Teleports the player of each seat and turns its view to the north.</summary>
    private static void Place(Session session, Func<int, Vector3> positionOf)
    {
        session.Peers.Server.Do(() =>
        {
            for (int i = 0; i < session.Seats.Count; i++)
                session.Seats[i].ServerCopy.Teleport(positionOf(i));
        });
        foreach (var seat in session.Seats)
            seat.Do(static () => BasePlayerCharacterController.Singleton!.CacheGameplayCameraControls!.yRotation = 0);
        session.Run(0.5);
    }

    /// <summary>All players press the key together.</summary>
    private static void Hold(Session session, KeyCode key, double seconds)
    {
        foreach (var seat in session.Seats)
            seat.World.Input.Next.WentDown.Add(key);
        session.Run(seconds);
        foreach (var seat in session.Seats)
            seat.World.Input.Next.WentUp.Add(key);
        session.Run(session.Peers.FrameSeconds);
    }
}
