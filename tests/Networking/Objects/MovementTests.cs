namespace Vantrel.Networking.Tests.Objects;

public class MovementTests
{
    /// <summary>
    /// Walking, standing, jumping and stepping off a vehicle, moved by the server or by the owner, over a bad link: in the end
    /// all stand at the same place, and nobody is thrown back to where it was before a jump.
    /// </summary>
    [Test]
    public void AllAgreeWhereAMoverEndsUp([Values] bool isMovedByOwner, [Range(1, 8)] int seed)
    {
        using var game = Start(clients: 2, seed);
        var walker = game.Server.Spawn<Walker>("Walker", game.Server.Manager.Players.First().ConnectionId);
        game.Run(0.2);
        (game.Network.Delay, game.Network.Jitter, game.Network.Loss) = (0.05, 0.2, 0.3);
        var (owner, other) = (game.Clients[0].CopyOf(walker), game.Clients[1].CopyOf(walker));
        foreach (var copy in new[] { walker, owner, other })
            copy.Mover.ownerClientCanSend = copy.Mover.ownerClientNotInterpolate = isMovedByOwner;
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
        // Riding: each process puts the rider on its seat, and the network keeps out of it.
        foreach (var copy in new[] { walker, owner, other })
            copy.Mover.IsEnabled = false;
        Walk(5);
        game.Server.Do(() => walker.Mover.Teleport(island * 2, Quaternion.Identity));
        foreach (var copy in new[] { walker, owner, other })
            copy.Mover.IsEnabled = true;
        Walk(random.Next(20));
        game.Run(5);

        Assert.That(walker.Transform.Position.X, Is.GreaterThan(990));
        Assert.That((owner.Transform.Position, other.Transform.Position), Is.EqualTo((walker.Transform.Position, walker.Transform.Position)));
        foreach (var copy in new[] { walker, owner, other })
            Assert.That(copy.Jumps, Is.EqualTo(new[] { island, island * 2 }));
    }

    [Test]
    public void WatchersSeeASteadyWalk()
    {
        using var game = Start(clients: 1, seed: 1);
        var walker = game.Server.Spawn<Walker>("Walker");
        game.Run(0.2);
        var copy = game.Clients[0].CopyOf(walker);
        var steps = new List<float>();
        for (int i = 0; i < 40; i++)
        {
            float before = copy.Transform.Position.Z;
            game.Server.Do(() => walker.Transform.Position += Vector3.UnitZ);
            game.Run(game.FrameSeconds);
            steps.Add(copy.Transform.Position.Z - before);
        }
        Assert.That(steps[10..], Is.All.EqualTo(1).Within(0.01));
        Assert.That(walker.Transform.Position.Z - copy.Transform.Position.Z, Is.LessThan(3));
    }

    private static PeerGroup<NetGameManager> Start(int clients, int seed) => new(clients, seed: seed, prepare: peer =>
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
