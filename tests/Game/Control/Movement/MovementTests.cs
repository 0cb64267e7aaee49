using System.Runtime.CompilerServices;

namespace Vantrel.Game.Tests.Control;

public class MovementTests
{
    /// <summary>
    /// With either movement authority and on a bad link, a click leads up the ramp to the same position on all peers.
    /// </summary>
    [Test]
    public void AClickLeadsToTheSamePositionOnAllPeers(
        [Values("Capsule", "Rigid", "Agent")] string kind, [Values] MovementSecure secure, [Values] bool isBadLink)
    {
        using var game = Course.Start(clients: 2);
        var walker = Course.Spawn(game, kind, new Vector3(-10, 0, -3), secure);
        if (isBadLink)
            (game.Network.Delay, game.Network.Jitter, game.Network.Loss) = (0.06, 0.05, 0.2);
        var own = game.Clients[0].CopyOf(walker);
        var goal = new Vector3(2, 3, 20);
        game.Clients[0].Do(() => own.PointClickMovement(goal));
        game.Run(1);
        // As a controller does while its player types.
        game.Clients[0].Do(() => own.KeyMovement(Vector3.Zero, MovementState.None));
        game.Run(1);
        Assert.That(walker.MovementState, Is.EqualTo(MovementState.Forward | MovementState.IsGrounded));
        game.Run(8);
        foreach (var copy in new[] { walker, own, game.Clients[1].CopyOf(walker) })
        {
            Assert.That(Vector3.Distance(copy.Transform.Position, goal), Is.LessThan(0.35f), $"{copy.Transform.Position}");
            Assert.That(copy.MovementState, Is.EqualTo(MovementState.IsGrounded));
        }
    }

    [Test]
    public void AKeyWalksHoweverSoonItFollowsTheLastOne([Values("Capsule", "Rigid", "Agent")] string kind)
    {
        using var game = Course.Start();
        var walker = Course.Spawn(game, kind, new Vector3(0, 0, -30));
        for (int gap = 1; gap <= 10; gap++)
        {
            Hold(Vector3.UnitX, frames: 10);
            Hold(Vector3.Zero, gap);
            var before = walker.Transform.Position;
            Hold(-Vector3.UnitX, frames: 10);
            Assert.That(before.X - walker.Transform.Position.X, Is.GreaterThan(0.3f), $"after {gap} frames");
        }

        void Hold(Vector3 direction, int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                game.Server.Do(() => walker.KeyMovement(direction, MovementState.Forward));
                game.Run(game.FrameSeconds);
            }
        }
    }

    /// <summary>Like a vehicle whose driver gets off on the way and on again.</summary>
    [Test]
    public void WhoeverGetsItBackIsNotTakenToTheOldDestination([Values("Capsule", "Agent", "Flat", "FlatPaths")] string kind)
    {
        using var game = Course.Start(clients: 1);
        var start = kind.StartsWith("Flat") ? new Vector3(-18, -8, 0) : new Vector3(-18, 0, -20);
        var walker = Course.Spawn(game, kind, start, MovementSecure.NotSecure);
        var own = game.Clients[0].CopyOf(walker);
        long owner = walker.ConnectionId;
        game.Clients[0].Do(() => own.PointClickMovement(start + Vector3.UnitX * 14));
        game.Run(1);
        foreach (long next in new[] { -1, owner })
        {
            game.Server.Do(() => game.Server.Manager.Assets.SetOwner(walker.Identity, next));
            game.Run(0.5);
        }
        var before = own.Transform.Position;
        Assert.That(before.X, Is.InRange(-17, -8));
        game.Run(1);
        Assert.That(own.Transform.Position, Is.EqualTo(before));
    }

    [Test]
    public void AnImmobilisedEntityWaitsAndThenWalksOn([Values("Capsule", "Rigid", "Agent")] string kind)
    {
        using var game = Course.Start();
        var walker = Course.Spawn(game, kind, new Vector3(0, 0, -30));
        game.Server.Do(() => walker.PointClickMovement(new Vector3(0, 0, -10)));
        game.Run(1);
        walker.IsHeld = true;
        game.Run(0.1);
        float held = walker.Transform.Position.Z;
        game.Run(1.5);
        Assert.That(walker.Transform.Position.Z, Is.EqualTo(held).Within(0.01f).And.LessThan(-20));
        walker.IsHeld = false;
        game.Run(5);
        Assert.That(walker.Transform.Position.Z, Is.EqualTo(-10).Within(0.35f));
    }

    [TestCase(-30, 0, 30, ExpectedResult = 0, Description = "under a roof")]
    [TestCase(-30, 3.2f, 30, ExpectedResult = 3, Description = "on it")]
    [TestCase(0, 0, 20, ExpectedResult = 3, Description = "inside the terrace")]
    [TestCase(0, -4, -20, ExpectedResult = 0, Description = "under the floor")]
    public double ATeleportEndsOnTheIntendedFloor(float x, float y, float z)
    {
        using var game = Course.Start();
        var walker = Course.Spawn(game, "Capsule", default);
        game.Server.Do(() => walker.Teleport(new Vector3(x, y, z)));
        game.Run(1);
        return Math.Round(walker.Transform.Position.Y);
    }

    [TestCase("ground", MovementState.IsGrounded | MovementState.Forward, ExpectedResult = true)]
    [TestCase("ground", MovementState.Forward, ExpectedResult = false)]
    [TestCase("air", MovementState.Forward, ExpectedResult = true)]
    [TestCase("rest", MovementState.IsGrounded, ExpectedResult = true)]
    [TestCase("rest", MovementState.IsGrounded | MovementState.Left, ExpectedResult = false)]
    public bool RootMotionMovesItOnlyInTheChosenStates(string chosen, MovementState state)
    {
        using var game = Course.Start();
        var walker = Course.Spawn(game, "Animated", default);
        var movement = (BaseWalkingMovement)walker.Movement!;
        movement.useRootMotionForMovement = chosen == "ground";
        movement.useRootMotionForAirMovement = chosen == "air";
        movement.useRootMotionWhileNotMoving = chosen == "rest";
        game.Server.Do(() =>
        {
            walker.SetMovement(state);
            // A world without graphics plays no clips: this is what the animator does after one has moved its root.
            SetRootMotion(movement.CacheAnimator!, Vector3.UnitX);
            RaiseRootMotion(movement);
        });
        game.Run(0.5);
        return walker.Transform.Position.X > 0.9f;

        [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "set_RootMotion")]
        static extern void SetRootMotion(Animator animator, Vector3 motion);

        [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "OnRootMotion")]
        static extern void RaiseRootMotion(BaseWalkingMovement movement);
    }

    [Test]
    public void ItsModeMayChangeWhileItWalks([Values] MovementSecure later, [Values] bool isHost)
    {
        using var game = Course.Start(clients: 1, isHost);
        var walker = game.Server.Spawn<Walker>("Capsule", game.Server.Manager.Players.Last().ConnectionId);
        game.Run(0.3);
        var own = game.Clients[0].CopyOf(walker);
        Walk(later == MovementSecure.NotSecure ? MovementSecure.ServerAuthoritative : MovementSecure.NotSecure);
        float before = own.Transform.Position.X;
        Walk(later);
        Assert.That(own.Transform.Position.X - before, Is.EqualTo(5).Within(0.5f));

        void Walk(MovementSecure mode)
        {
            (walker.MovementSecure, own.MovementSecure) = (mode, mode);
            for (int i = 0; i < 30; i++)
            {
                game.Clients[0].Do(() => own.KeyMovement(Vector3.UnitX, MovementState.Forward));
                game.Run(game.FrameSeconds);
            }
        }
    }

    [Test]
    public void CreaturesAreNoGroundForEachOther()
    {
        using var game = Course.Start();
        Course.Spawn(game, "Turtle", new Vector3(0, 0, -10));
        var walker = Course.Spawn(game, "Agent", new Vector3(1.5f, 0, -14));
        game.Server.Do(() => walker.PointClickMovement(new Vector3(1.5f, 0, -6)));
        for (int i = 0; i < 60; i++)
        {
            game.Run(game.FrameSeconds);
            Assert.That(walker.Transform.Position.Y, Is.EqualTo(0).Within(0.01f), $"{walker.Transform.Position}");
        }
        Assert.That(walker.Transform.Position.Z, Is.GreaterThan(-7));
    }

    [Test]
    public void KeysMoveItUntilTheyAreReleased(
        [Values("Capsule", "Rigid", "Flat", "FlatPaths")] string kind,
        [Values] MovementSecure secure,
        [Values] bool isBadLink)
    {
        using var game = Course.Start(clients: 2);
        var start = new Vector3(-8, -4, kind == "Flat" ? 3 : 0);
        var walker = Course.Spawn(game, kind, kind.StartsWith("Flat") ? start : new Vector3(-8, 0, -8), secure);
        if (isBadLink)
            (game.Network.Delay, game.Network.Jitter, game.Network.Loss) = (0.06, 0.05, 0.2);
        var own = game.Clients[0].CopyOf(walker);
        var before = walker.Transform.Position;
        for (int i = 0; i < 60; i++)
        {
            var direction = i < 30 ? Vector3.UnitX : Vector3.Zero;
            game.Clients[0].Do(() => own.KeyMovement(direction, MovementState.Forward));
            game.Run(game.FrameSeconds);
        }
        game.Run(1);
        float way = walker.Transform.Position.X - before.X;
        // The tolerance covers stopping at a grid cell's centre, drag, and late or lost key input.
        Assert.That(way, Is.EqualTo(5).Within(isBadLink ? 3 : 1));
        foreach (var client in game.Clients)
            Assert.That(
                Vector3.Distance(client.CopyOf(walker).Transform.Position, walker.Transform.Position), Is.LessThan(0.05f));
    }

    [Test]
    public void APathLeadsRoundCornersWithAnyStoppingDistance(
        [Values("Capsule", "Rigid")] string kind, [Values(0, 1)] float stoppingDistance)
    {
        using var game = Course.Start();
        var walker = Course.Spawn(game, kind, new Vector3(-8, 0, 2));
        ((BaseWalkingMovement)walker.Movement!).stoppingDistance = stoppingDistance;
        var behindTheWall = new Vector3(-8, 0, 10);
        game.Server.Do(() => walker.PointClickMovement(behindTheWall));
        game.Run(6);
        Assert.That(Vector3.Distance(walker.Transform.Position, behindTheWall), Is.LessThan(stoppingDistance + 0.1f));
    }

    /// <summary>A cart blocks the path right in front of the walker; in the closed pen the walker gives up.</summary>
    [TestCase("Capsule", 3, ExpectedResult = true)]
    [TestCase("Rigid", 3, ExpectedResult = true)]
    [TestCase("Capsule", 40, ExpectedResult = false)]
    public bool DynamicObstaclesAreAvoided(string kind, float width)
    {
        using var game = Course.Start(clients: 1);
        var walker = game.Clients[0].CopyOf(Course.Spawn(game, kind, new Vector3(0, 0, -20), MovementSecure.NotSecure));
        game.Clients[0].Do(() =>
        {
            walker.PointClickMovement(new Vector3(0, 0, -8));
            var cart = new SceneObject("Cart") { Transform = { Position = new Vector3(0, 1, -15) } }.Add<BoxCollider>();
            cart.size = new Vector3(width, 2, 1);
        });
        game.Run(15);
        Assert.That(walker.MovementState, Is.EqualTo(MovementState.IsGrounded), "rests");
        return Vector3.Distance(walker.Transform.Position, new Vector3(0, 0, -8)) < 0.5f;
    }

    /// <summary>The idle state arrives before the last interpolated steps have been shown.</summary>
    [Test]
    public void ARemoteCopyNeverSlidesWhileIdle()
    {
        using var game = Course.Start(clients: 1);
        var walker = Course.Spawn(game, "Capsule", default);
        (game.Network.Delay, game.Network.Jitter) = (0.05, 0.05);
        var seen = game.Clients[0].CopyOf(walker);
        var direction = Vector3.UnitX;
        for (int frame = 0; frame < 60; frame++)
        {
            if (frame == 30)
                direction = default;
            game.Server.Do(() => walker.KeyMovement(direction, MovementState.Forward));
            var before = seen.Transform.Position;
            game.Run(game.FrameSeconds);
            if (Vector3.Distance(seen.Transform.Position, before) > 0.05f)
                Assert.That(seen.Shown & MovementState.Directions, Is.EqualTo(MovementState.Forward), $"frame {frame}");
        }
        Assert.That(seen.Shown, Is.EqualTo(MovementState.IsGrounded));
    }

    [TestCase("Capsule", ApplyJumpForceMode.ApplyImmediately, ExpectedResult = "0 to 2 m")]
    [TestCase("Capsule", ApplyJumpForceMode.ApplyAfterFixedDuration, ExpectedResult = "0.3 to 2 m")]
    [TestCase("Capsule", ApplyJumpForceMode.ApplyAfterJumpDuration, ExpectedResult = "0 to 2 m", Description = "no model")]
    [TestCase("Capsule", ApplyJumpForceMode.ApplyImmediately, 8, ExpectedResult = "0 to 2 m",
        Description = "a slow machine")]
    [TestCase("Capsule", ApplyJumpForceMode.ApplyImmediately, 60, 0.1f, ExpectedResult = "0 to 2 m")]
    [TestCase("Capsule", ApplyJumpForceMode.ApplyAfterFixedDuration, 60, 0.1f, ExpectedResult = "0.3 to 2 m")]
    [TestCase("Rigid", ApplyJumpForceMode.ApplyImmediately, ExpectedResult = "0 to 2 m")]
    [TestCase("Rigid", ApplyJumpForceMode.ApplyAfterFixedDuration, ExpectedResult = "0.3 to 2 m")]
    public string AJumpLeavesTheGroundInItsTimeAndReachesItsHeight(
        string kind, ApplyJumpForceMode mode, int framesASecond = 60, float airborneDelay = 0.01f)
    {
        using var game = Course.Start();
        game.FrameSeconds = 1.0 / framesASecond;
        var walker = Course.Spawn(game, kind, default);
        var movement = (BaseWalkingMovement)walker.Movement!;
        (movement.applyJumpForceMode, movement.applyJumpForceFixedDuration) = (mode, 0.3f);
        if (movement is RigidBodyEntityMovement capsule)
            capsule.airborneDelay = airborneDelay;
        float ground = walker.Transform.Position.Y, highest = ground;
        game.Server.Do(() => walker.KeyMovement(default, MovementState.Forward | MovementState.IsJump));
        double leftAt = -1;
        for (int i = 0; i < framesASecond * 2; i++)
        {
            game.Run(game.FrameSeconds);
            highest = MathF.Max(highest, walker.Transform.Position.Y);
            if (leftAt < 0 && walker.Transform.Position.Y > ground + 0.05f)
                leftAt = (double)i / framesASecond;
        }
        Assert.That(walker.MovementState, Is.EqualTo(MovementState.IsGrounded));
        // Rounded to 0.2 m.
        return FormattableString.Invariant($"{leftAt:0.#} to {MathF.Round((highest - ground) * 5) / 5:0.#} m");
    }

    [Test]
    public void WhoeverFallsIntoWaterJustBeforeAJumpCanSwim([Values("Capsule", "Rigid")] string kind)
    {
        using var game = Course.Start();
        var post = game.Server.Do(() => new SceneObject("Post") { Transform = { Position = new Vector3(20, 7, 0) } });
        game.Server.Do(post.Add<BoxCollider>);
        var walker = Course.Spawn(game, kind, new Vector3(20, 7.5f, 0));
        var movement = (BaseWalkingMovement)walker.Movement!;
        (movement.applyJumpForceMode, movement.applyJumpForceFixedDuration) =
            (ApplyJumpForceMode.ApplyAfterFixedDuration, 0.3f);
        game.Server.Do(() => walker.KeyMovement(default, MovementState.Forward | MovementState.IsJump));
        game.Run(0.1);
        game.Server.Do(() => game.Server.World.Destroy(post));
        game.Run(1.5);
        game.Server.Do(() => walker.KeyMovement(Vector3.UnitZ, MovementState.Forward));
        game.Run(1);
        Assert.That(walker.Transform.Position.Z, Is.GreaterThan(4));
    }

    /// <summary>In 0.4 s; the ramp rises towards positive z.</summary>
    [TestCase(0, 0.4f, 10.8f, 0, 1, Description = "up the ramp")]
    [TestCase(0, 3.1f, 15.3f, 0, -1, Description = "down the ramp")]
    [TestCase(-2.6f, 1.4f, 12.5f, 1, 0, Description = "across the ramp")]
    [TestCase(0, 0, -20, 0, 1, Description = "against a crate")]
    public void ARunnerJumpsAsHighAsOnFlatGround(float x, float y, float z, float directionX, float directionZ)
    {
        foreach (string kind in new[] { "Capsule", "Rigid" })
        {
            using var game = Course.Start();
            game.Server.Do(() => new SceneObject("Crate") { Transform = { Position = new Vector3(0, 0.4f, -18.5f) } }
                .Add<BoxCollider>().size = new Vector3(2, 0.8f, 1));
            var walker = Course.Spawn(game, kind, new Vector3(x, y, z));
            var direction = new Vector3(directionX, 0, directionZ);
            game.Server.Do(() => walker.KeyMovement(direction, MovementState.Forward));
            game.Run(0.2);
            float before = walker.Transform.Position.Y;
            game.Server.Do(() => walker.KeyMovement(direction, MovementState.Forward | MovementState.IsJump));
            game.Run(0.4);
            Assert.That(walker.Transform.Position.Y - before, Is.EqualTo(1.7f).Within(0.1f), kind);
        }
    }

    [Test]
    public void NobodyHangsFromAnEdgeThatIsTooHigh([Values("Capsule", "Rigid")] string kind, [Values(0, 40)] float yaw)
    {
        using var game = Course.Start();
        game.Server.Do(() => new SceneObject("Crate") { Transform = { Position = new Vector3(0, 1.2f, -15) } }
            .Add<BoxCollider>().size = new Vector3(30, 2.4f, 6));
        var walker = Course.Spawn(game, kind, new Vector3(0, 0, -18.5f));
        var direction = Vector3.Transform(Vector3.UnitZ, MathEx.Euler(0, yaw, 0));
        game.Server.Do(() => walker.SetLookRotation(MathEx.Euler(0, yaw, 0)));
        game.Server.Do(() => walker.KeyMovement(direction, MovementState.Forward | MovementState.IsJump));
        game.Run(0.6);
        Assert.That(walker.Transform.Position.Y, Is.GreaterThan(1.5f));
        game.Server.Do(() => walker.KeyMovement(direction, MovementState.Forward));
        game.Run(0.9);
        Assert.That(walker.Transform.Position.Y, Is.LessThan(0.1f));
    }

    [Test]
    public void SwimmersRiseToTheSurfaceAndStayInTheSecondLakeWhenTheyLeaveTheFirst([Values("Capsule", "Rigid")] string kind)
    {
        using var game = Course.Start();
        game.FrameSeconds = 1 / 60.0;
        // The floor lies at 0, both surfaces at 6.
        var walker = Course.Spawn(game, kind, new Vector3(20, 0, 6));
        ((BaseWalkingMovement)walker.Movement!).autoSwimToSurface = true;
        float highest = 0;
        for (int i = 0; i < 240; i++)
        {
            game.Server.Do(() => walker.KeyMovement(Vector3.Zero, MovementState.Forward));
            game.Run(game.FrameSeconds);
            highest = MathF.Max(highest, walker.Transform.Position.Y);
        }
        Assert.That(highest, Is.EqualTo(6 - 0.75f * 1.8f).Within(0.1f));
        Assert.That(walker.MovementState, Is.EqualTo(MovementState.IsUnderWater), "floats at rest");
        for (int i = 0; i < 90; i++)
        {
            game.Server.Do(() => walker.KeyMovement(Vector3.UnitZ, MovementState.Forward));
            game.Run(game.FrameSeconds);
        }
        Assert.That(walker.Transform.Position.Z, Is.GreaterThan(12), "out of the first lake");
        Assert.That(walker.MovementState & MovementState.IsUnderWater, Is.Not.Zero);
    }

    [Test]
    public void WhatOnlyWadesStopsBeforeDeepWaterButCanLeaveIt(
        [Values("Capsule", "Rigid")] string kind, [Values(5, 30)] int framesASecond)
    {
        using var game = Course.Start();
        game.FrameSeconds = 1.0 / framesASecond;
        // The lake begins at 12 and is 6 deep.
        var walker = Course.Spawn(game, kind, new Vector3(5, 0, 0));
        ((BaseWalkingMovement)walker.Movement!).wadingDepth = 1;
        game.Server.Do(() => walker.KeyMovement(Vector3.UnitX, MovementState.Forward));
        game.Run(4);
        Assert.That(walker.Transform.Position.X, Is.InRange(11, 12));
        game.Server.Do(() => walker.KeyMovement(-Vector3.UnitX, MovementState.Forward));
        game.Run(1);
        Assert.That(walker.Transform.Position.X, Is.LessThan(10));

        game.Server.Do(() => walker.Teleport(new Vector3(15, 0, 0)));
        game.Run(2);
        Assert.That(walker.Transform.Position.X, Is.LessThan(12), "it may leave deep water");
    }

    [Test]
    public void ItFacesItsMoveDirectionAndGoesBackwardsMoreSlowly([Values("Capsule", "Rigid")] string kind)
    {
        using var game = Course.Start();
        var walker = Course.Spawn(game, kind, new Vector3(0, 0, -20));
        game.Server.Do(() => walker.PointClickMovement(new Vector3(10, 0, -20)));
        game.Run(0.3);
        game.Server.Do(() => walker.SetLookRotation(MathEx.Euler(0, 200, 0)));
        game.Run(0.3);
        Assert.That(walker.Transform.EulerAngles.Y, Is.EqualTo(90).Within(1), "no turning while it follows a path");

        game.Server.Do(walker.StopMove);
        game.Server.Do(() => walker.SetLookRotation(MathEx.Euler(0, 200, 0)));
        game.Run(0.1);
        Assert.That(walker.Transform.EulerAngles.Y, Is.EqualTo(200).Within(0.1f));
        game.Server.Do(() => walker.SetLookRotation(Quaternion.Identity));
        var ways = new[] { Vector3.UnitZ, -Vector3.UnitZ }.Select(direction =>
        {
            game.Server.Do(() => walker.KeyMovement(direction, MovementState.Forward));
            game.Run(0.5);
            float before = walker.Transform.Position.Z;
            game.Run(1);
            return MathF.Abs(walker.Transform.Position.Z - before);
        }).ToArray();
        Assert.That(ways[1] / ways[0], Is.EqualTo(0.75f).Within(0.02f));

        walker.IsHeld = true;
        game.Run(0.5);
        var held = walker.Transform.Position;
        game.Run(0.5);
        Assert.That(Vector3.Distance(walker.Transform.Position, held), Is.LessThan(0.01f));
    }

    [Test]
    public void ItStandsStillOnARampAndDoesNotHangOnWalls([Values("Capsule", "Rigid")] string kind)
    {
        using var game = Course.Start();
        var walker = Course.Spawn(game, kind, new Vector3(0, 1.2f, 12));
        game.Run(0.5);
        var before = walker.Transform.Position;
        game.Run(3);
        Assert.That(Vector3.Distance(walker.Transform.Position, before), Is.LessThan(0.05f));

        game.Server.Do(() => walker.Transform.Position = new Vector3(-8, 3.4f, 5));
        for (int i = 0; i < 30; i++)
        {
            game.Server.Do(() => walker.KeyMovement(Vector3.UnitZ, MovementState.Forward));
            game.Run(game.FrameSeconds);
        }
        Assert.That(walker.Transform.Position.Y, Is.LessThan(0.1f));
    }

    [Test]
    public void ATeleportEndsOnTheGroundBelowAndBreaksAFall(
        [Values("Capsule", "Rigid", "Agent")] string kind, [Values] MovementSecure secure)
    {
        using var game = Course.Start(clients: 1);
        var walker = Course.Spawn(game, kind, new Vector3(-10, kind == "Agent" ? 0 : 15, -10), secure);
        game.Server.Do(() => walker.Teleport(new Vector3(0, 6, 20)));
        game.Run(1);
        foreach (var copy in new[] { walker, game.Clients[0].CopyOf(walker) })
            Assert.That(
                Vector3.Distance(copy.Transform.Position, new Vector3(0, 3.01f, 20)),
                Is.LessThan(0.05f),
                $"{copy.Transform.Position}");
    }

    /// <summary>A wall from −5 to 11 stands between them.</summary>
    [Test]
    public void A2DEntityWalksToAClickStraightOrByPath(
        [Values("Flat", "FlatPaths")] string kind, [Values] MovementSecure secure)
    {
        using var game = Course.Start(clients: 2);
        var walker = Course.Spawn(game, kind, new Vector3(-4, 0, 3), secure);
        var own = game.Clients[0].CopyOf(walker);
        game.Clients[0].Do(() => own.PointClickMovement(new Vector3(4, 0, 0)));
        game.Run(0.5);
        Assert.That(walker.Direction2D.X, Is.GreaterThan(0.3f));
        game.Run(7);
        float reached = kind == "Flat" ? -1 : 4;
        foreach (var copy in new[] { walker, own, game.Clients[1].CopyOf(walker) })
        {
            Assert.That(copy.Transform.Position.X, Is.EqualTo(reached).Within(0.4f));
            if (copy.Movement is AstarCharacterMovement2D movement)
                Assert.That(movement.ReachedEndOfPath, Is.True);
        }
    }

    [Test]
    public void AHostInThePassengerSeatDoesNotSteer()
    {
        using var game = Course.Start(clients: 1, isHost: true);
        var cart = game.Server.Spawn<VehicleEntity>("Cart", -1, copy => copy.Transform.Position = new Vector3(-20, 0, -20));
        var walkers = game.Server.Manager.Players.ToList().ConvertAll(player => game.Server.Spawn<Walker>(
            "Capsule", player.ConnectionId, copy => copy.Transform.Position = new Vector3(-20, 0, -23)));
        game.Run(0.3);
        var host = walkers.Single(static walker => walker.IsOwnerClient);
        var guest = walkers.Single(walker => walker != host);
        game.Server.Do(() => Assert.That(guest.EnterVehicle(cart, 0) && host.EnterVehicle(cart, 1)));
        game.Run(0.3);
        var driver = game.Clients[0].CopyOf(guest);
        for (int i = 0; i < 60; i++)
        {
            game.Clients[0].Do(() => driver.KeyMovement(Vector3.UnitX, MovementState.Forward));
            game.Server.Do(() => host.KeyMovement(Vector3.Zero, MovementState.Forward));
            game.Run(game.FrameSeconds);
        }
        Assert.That(cart.Transform.Position.X, Is.EqualTo(-10).Within(1));
    }

    [Test]
    public void ATeleportCancelsThePathOfA2DEntity([Values("Flat", "FlatPaths")] string kind, [Values] MovementSecure secure)
    {
        using var game = Course.Start(clients: 1);
        var walker = Course.Spawn(game, kind, new Vector3(-4, 0, 3), secure);
        var own = game.Clients[0].CopyOf(walker);
        game.Clients[0].Do(() => own.PointClickMovement(new Vector3(-18, 0, 0)));
        game.Run(0.5);
        game.Server.Do(() => walker.Teleport(new Vector3(10, 5, 3)));
        game.Run(1);
        foreach (var copy in new[] { walker, own })
            Assert.That(Vector3.Distance(copy.Transform.Position, new Vector3(10, 5, 3)), Is.LessThan(0.1f));
    }

    [TestCase("Capsule", "Cart")]
    [TestCase("Capsule", "RigidCart")]
    [TestCase("Flat", "FlatCart")]
    public void ADriverSteersACartAndIsNotInItsWay(string rider, string kind)
    {
        using var game = Course.Start(clients: 1);
        bool isFlat = rider == "Flat";
        foreach (var peer in game.Clients.Prepend(game.Server))
            peer.Do(() => GameInstance.Singleton.dimensionType = isFlat ? DimensionType.Dimension2D : default);
        var walker = Course.Spawn(game, rider, isFlat ? new Vector3(-10, -10, 0) : new Vector3(-10, 0, -10),
            MovementSecure.NotSecure);
        var start = isFlat ? new Vector3(-10, -12, 0) : new Vector3(-10, 0, -12);
        var cart = game.Server.Spawn<VehicleEntity>(kind, -1, copy => copy.Transform.Position = start);
        game.Run(0.5);
        var own = game.Clients[0].CopyOf(walker);
        game.Clients[0].Do(() => own.CallServerEnterVehicle(cart.ObjectId));
        game.Run(0.5);
        Steer(Vector3.UnitX);
        Assert.That(Vector3.Distance(cart.Transform.Position, start with { X = 0 }), Is.LessThan(1));
        Assert.That(
            Vector3.Distance(walker.Transform.Position, cart.Transform.Position + new Vector3(0, 0.8f, 0)),
            Is.LessThan(0.01f));
        Assert.That(
            game.Clients[0].Do(() => own.MovementState), Is.EqualTo(MovementState.Forward | MovementState.IsGrounded));

        game.Server.Do(() =>
        {
            game.Server.Manager.Assets.SetOwner(cart.Identity, -1);
            cart.RemovePassenger(VehicleEntity.DRIVER_SEAT);
            walker.Teleport(cart.Transform.Position + Vector3.UnitX * 3);
        });
        game.Run(0.5);
        Steer(-Vector3.UnitX);
        Assert.That(own.Transform.Position.X, Is.GreaterThan(cart.Transform.Position.X + 1), "it stops him again");

        void Steer(Vector3 way)
        {
            for (int i = 0; i < 60; i++)
            {
                game.Clients[0].Do(() => own.KeyMovement(way, MovementState.Forward));
                game.Run(game.FrameSeconds);
            }
        }
    }
}
