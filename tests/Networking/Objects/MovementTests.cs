namespace Vantrel.Networking.Tests.Objects;

public class MovementTests
{
    /// <summary>
    /// Walking, standing, teleporting and dismounting, moved by the server or by the owner, over a bad link: in the end all
    /// copies agree, and none snaps back to a position from before a teleport.
    /// </summary>
    [Test]
    public void AllAgreeWhereAMoverEndsUp([Values] bool isMovedByOwner, [Range(1, 8)] int seed)
    {
        using var game = Start(clients: 2, seed);
        var walker = Spawn(game, isMovedByOwner);
        (game.Network.Delay, game.Network.Jitter, game.Network.Loss) = (0.05, 0.2, 0.3);
        var (owner, other) = (game.Clients[0].CopyOf(walker), game.Clients[1].CopyOf(walker));
        var (mover, home) = isMovedByOwner ? (owner, game.Clients[0]) : (walker, game.Server);
        var random = new Random(seed);
        var island = new Vector3(500, 0, 0);

        void Walk(int frames)
        {
            for (int i = 0; i < frames; i++, game.Run(game.FrameSeconds))
                home.Do(() => mover.Transform.Position += new Vector3(random.NextSingle(), 0, 1));
        }

        Walk(30);
        game.Server.Do(() => walker.Mover.Teleport(island, MathEx.Euler(0, 90, 0)));
        Walk(random.Next(20));
        // Riding: each process puts the rider on its seat, with replication disabled.
        foreach (var copy in new[] { walker, owner, other })
            copy.Mover.IsEnabled = false;
        Walk(5);
        game.Server.Do(() => walker.Mover.Teleport(island * 2, Quaternion.Identity));
        foreach (var copy in new[] { walker, owner, other })
            copy.Mover.IsEnabled = true;
        Walk(random.Next(20));
        game.Run(5);

        Assert.That(walker.Transform.Position.X, Is.GreaterThan(990));
        Assert.That((owner.Transform.Position, other.Transform.Position),
            Is.EqualTo((walker.Transform.Position, walker.Transform.Position)));
        foreach (var copy in new[] { walker, owner, other })
            Assert.That(copy.Jumps, Is.EqualTo(new[] { island, island * 2 }));

        // Somebody who has joined later takes over.
        (game.Network.Delay, game.Network.Jitter, game.Network.Loss) = (0, 0, 0);
        var late = game.AddClient();
        game.Run(1);
        game.Server.Do(() => game.Server.Manager.Assets.SetOwner(
            walker.Identity, game.Server.Manager.Players.Last().ConnectionId));
        game.Run(0.5);
        (mover, home) = isMovedByOwner ? (late.CopyOf(walker), late) : (walker, game.Server);
        mover.Mover.ownerClientCanSend = mover.Mover.ownerClientNotInterpolate = isMovedByOwner;
        Walk(10);
        game.Run(1);
        Assert.That(walker.Transform.Position, Is.EqualTo(late.CopyOf(walker).Transform.Position));
    }

    /// <summary>
    /// Positions arrive ten times a second, with jitter. The host interpolates its guests like any client.
    /// </summary>
    [Test]
    public void InterpolatedMovementIsSteady([Values] bool isMovedByOwner, [Values(0, 0.03)] double jitter)
    {
        using var game = Start(clients: 2, seed: 1, isHost: true);
        game.FrameSeconds = 1 / 60.0;
        var walker = Spawn(game, isMovedByOwner);
        (game.Network.Delay, game.Network.Jitter) = (jitter, jitter);
        var (mover, home) = isMovedByOwner ? (game.Clients[0].CopyOf(walker), game.Clients[0]) : (walker, game.Server);
        var watched = isMovedByOwner ? walker : game.Clients[0].CopyOf(walker);
        var other = game.Clients[1].CopyOf(walker);
        var steps = new List<float>();
        for (int i = 0; i < 240; i++)
        {
            var (before, otherBefore) = (watched.Transform.Position.Z, other.Transform.Position.Z);
            home.Do(() => mover.Transform.Position += Vector3.UnitZ);
            game.Run(game.FrameSeconds);
            if (i >= 90)
                steps.AddRange([watched.Transform.Position.Z - before, other.Transform.Position.Z - otherBefore]);
        }
        Assert.That(steps, Is.All.EqualTo(1).Within(0.1));
        Assert.That((mover.Transform.Position.Z - other.Transform.Position.Z) / 60, Is.LessThan(0.15 + 5 * jitter),
            "seconds behind");
    }

    /// <summary>Nothing arrives for 0.2 s.</summary>
    [Test]
    public void AfterAGapTheShownPositionCatchesUpWithoutAJump()
    {
        using var game = Start(clients: 1, seed: 1);
        game.FrameSeconds = 1 / 60.0;
        var walker = Spawn(game, isMovedByOwner: false);
        var watched = game.Clients[0].CopyOf(walker);
        for (int i = 0; i < 150; i++)
        {
            game.Network.Loss = i is >= 90 and < 102 ? 1 : 0;
            float before = watched.Transform.Position.Z;
            game.Server.Do(() => walker.Transform.Position += Vector3.UnitZ);
            game.Run(game.FrameSeconds);
            Assert.That(watched.Transform.Position.Z - before, Is.InRange(0, 3));
        }
    }

    /// <summary>A computer was asleep, or somebody pasted a book.</summary>
    [Test]
    public void AfterAStandstillTheShownPositionIsUpToDateAtOnce()
    {
        using var game = Start(clients: 1, seed: 1);
        var walker = Spawn(game, isMovedByOwner: false);
        for (int i = 0; i < 120; i++)
        {
            game.FrameSeconds = i == 60 ? 5 : 1 / 60.0;
            game.Server.Do(() => walker.Transform.Position += Vector3.UnitZ);
            game.Run(game.FrameSeconds);
        }
        Assert.That(game.Clients[0].CopyOf(walker).Transform.Position.Z, Is.EqualTo(walker.Transform.Position.Z).Within(15));
    }

    /// <summary>It is shown going on until then.</summary>
    [Test]
    public void WhenTheNewsOfAStopComesLateNothingJumpsBack()
    {
        using var game = Start(clients: 1, seed: 1);
        game.FrameSeconds = 1 / 60.0;
        var walker = Spawn(game, isMovedByOwner: false);
        var watched = game.Clients[0].CopyOf(walker);
        for (int i = 0; i < 200; i++)
        {
            game.Network.Delay = i is >= 88 and < 110 ? 0.25 : 0;
            float before = watched.Transform.Position.Z;
            if (i < 90)
                game.Server.Do(() => walker.Transform.Position += Vector3.UnitZ);
            game.Run(game.FrameSeconds);
            Assert.That(watched.Transform.Position.Z - before, Is.GreaterThan(-2));
        }
        Assert.That(watched.Transform.Position, Is.EqualTo(walker.Transform.Position));
    }

    /// <summary>Input waits only for the two frames of the round trip.</summary>
    [Test]
    public void TheOwnerOfAServerMovedObjectSeesItMoveAtOnce()
    {
        using var game = Start(clients: 2, seed: 1);
        game.FrameSeconds = 1 / 60.0;
        var walker = Spawn(game, isMovedByOwner: false);
        var own = game.Clients[0].CopyOf(walker);
        for (int walk = 0; walk < 5; walk++)
        {
            float start = own.Transform.Position.Z;
            for (int i = 0; i < 20; i++)
            {
                game.Server.Do(() => walker.Transform.Position += Vector3.UnitZ);
                game.Run(game.FrameSeconds);
                if (i == 2)
                    Assert.That(own.Transform.Position.Z, Is.GreaterThan(start));
            }
            game.Run(0.05);
            Assert.That(own.Transform.Position, Is.EqualTo(walker.Transform.Position), "stops as soon as it begins");
            game.Run(0.02 + walk * 0.1);
        }
    }

    private static Walker Spawn(PeerGroup<NetGameManager> game, bool isMovedByOwner)
    {
        var walker = game.Server.Spawn<Walker>(
            "Walker", game.Server.Manager.Players.First(player => !player.IsLocal).ConnectionId);
        game.Run(0.2);
        foreach (var copy in game.Clients.Select(client => client.CopyOf(walker)).Append(walker))
            copy.Mover.ownerClientCanSend = copy.Mover.ownerClientNotInterpolate = isMovedByOwner;
        return walker;
    }

    private static PeerGroup<NetGameManager> Start(
        int clients, int seed, bool isHost = false) => new(clients, isHost, seed, peer =>
    {
        peer.World.ReadContent("""<content><template name="Walker"><Walker/></template></content>""");
        peer.Manager.Assets.Register(peer.World.Asset<Walker>("Walker").Identity);
    });
}

public class Walker : NetBehaviour
{
    public readonly List<Vector3> Jumps = [];

    public NetTransform Mover { get; private set; } = null!;

    protected override void OnCreate()
    {
        Mover = SceneObject.GetOrAdd<NetTransform>();
        Mover.Teleported += (position, _) => Jumps.Add(position);
    }
}
