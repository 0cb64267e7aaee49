/*
 * Checks where a networked method's body runs, how often, and which state it finds. Bell's public
 * Call methods hand a method marked [ToServer], [ToAll] or [ToOwner] to Call, and the marked
 * bodies count or record on the copy where they run. Start builds peers that all register the Bell
 * template; the tests spawn a bell, call on the original or on a client's copy, and let time pass.
 * Then they compare Rings, Played or Swings.
 */
namespace Vantrel.Networking.Tests.Objects;

public class CallTests
{
    private const string CONTENT = """<content><template name="Bell"><Bell/></template></content>""";

    /// <summary>How often the body runs: on the server, on the owner's client, on the other client.</summary>
    [TestCase("server", nameof(Bell.CallServer), ExpectedResult = "1 0 0")]
    [TestCase("server", nameof(Bell.CallAll), ExpectedResult = "1 1 1")]
    [TestCase("server", nameof(Bell.CallOwner), ExpectedResult = "0 1 0")]
    [TestCase("server", nameof(Bell.CallAllFromOwner), ExpectedResult = "1 1 1")]
    [TestCase("owner", nameof(Bell.CallServer), ExpectedResult = "1 0 0")]
    [TestCase("owner", nameof(Bell.CallAll), ExpectedResult = "0 0 0")]
    [TestCase("owner", nameof(Bell.CallOwner), ExpectedResult = "0 0 0")]
    [TestCase("owner", nameof(Bell.CallAllFromOwner), ExpectedResult = "1 1 1")]
    [TestCase("other", nameof(Bell.CallServer), ExpectedResult = "0 0 0")]
    [TestCase("other", nameof(Bell.CallAll), ExpectedResult = "0 0 0")]
    [TestCase("other", nameof(Bell.CallOwner), ExpectedResult = "0 0 0")]
    [TestCase("other", nameof(Bell.CallAllFromOwner), ExpectedResult = "0 0 0")]
    public string CallsRunWhereTheirAttributeSays(string caller, string call)
    {
        using var game = Start(clients: 2);
        // The first player's connection is taken for that of Clients[0], whose copy is therefore
        // the owner's.
        var bell = game.Server.Spawn<Bell>("Bell", game.Server.Manager.Players.First().ConnectionId);
        game.Run(0.2);
        var (owner, other) = (game.Clients[0].CopyOf(bell), game.Clients[1].CopyOf(bell));
        // A call that the caller isn't entitled to must have no effect anywhere. The other client
        // may not even reach the server, hence its "0 0 0".
        game.Server.Do(() => (caller switch { "server" => bell, "owner" => owner, _ => other }).Ring(call));
        game.Run(0.5);
        return $"{bell.Rings} {owner.Rings} {other.Rings}";
    }

    [TestCase(nameof(Bell.CallServer), ExpectedResult = "1 0")]
    [TestCase(nameof(Bell.CallAll), ExpectedResult = "1 1")]
    [TestCase(nameof(Bell.CallOwner), ExpectedResult = "1 0")]
    [TestCase(nameof(Bell.CallAllFromOwner), ExpectedResult = "1 1")]
    public string AHostsOwnObjectRunsEachCallAtOnceAndOnce(string call)
    {
        using var game = Start(clients: 1, isHost: true);
        var bell = game.Server.Spawn<Bell>(
            "Bell", game.Server.Manager.Players.Single(player => player.IsLocal).ConnectionId);
        game.Server.Do(() => bell.Ring(call));
        // Read before any frame has run, so the host's body must have run inside the call itself.
        // The comparison after half a second catches a second run by way of the network.
        int atOnce = bell.Rings;
        game.Run(0.5);
        Assert.That(bell.Rings, Is.EqualTo(atOnce));
        return $"{bell.Rings} {game.Clients[0].CopyOf(bell).Rings}";
    }

    [Test]
    public void AReliableCallFindsTheStateThatWasThereWhenItWasMade()
    {
        using var game = Start(clients: 2);
        var bell = game.Server.Spawn<Bell>("Bell", game.Server.Manager.Players.First().ConnectionId);
        game.Run(0.2);
        var (owner, other) = (game.Clients[0].CopyOf(bell), game.Clients[1].CopyOf(bell));
        // Tone is 4 at the call and already 5 before the next frame. The body on the server must
        // still find 4, so it isn't enough to send the newest value along with the call.
        owner.Tone.Value = 4;
        owner.CallServerPlay(1.5f, ["a", "b"], null);
        owner.Tone.Value = 5;
        game.Run(0.1);
        Assert.That(bell.Played, Is.EqualTo("4: 1.5 a b"));
        // The server's call sees the state of its moment too.
        bell.Tone.Value = 6;
        bell.CallAllPlay();
        bell.Tone.Value = 7;
        game.Run(0.1);
        Assert.That(other.Played, Is.EqualTo("6"));
    }

    /// <summary>
    /// Calls made every frame: new arguments are sent at once, unchanged ones ten times a second, the last reliably.
    /// </summary>
    [Test]
    public void OfRepeatedCallsTheNewestCountsAndTheLastArrives([Range(1, 5)] int seed)
    {
        using var game = Start(clients: 1, seed: seed);
        var bell = game.Server.Spawn<Bell>("Bell", game.Server.Manager.Players.First().ConnectionId);
        game.Run(0.2);
        var owner = game.Clients[0].CopyOf(bell);
        // Unchanged arguments go out ten times a second, so about 50 of the 100 calls arrive; the
        // frames thus span about five seconds.
        for (int frame = 0; frame < 100; frame++, game.Run(game.FrameSeconds))
            owner.CallServerSwing(7);
        Assert.That(bell.Swings, Has.Count.InRange(45, 55));

        (game.Network.Delay, game.Network.Jitter, game.Network.Loss) = (0.05, 0.2, 0.5);
        // The angles run from 100 to 199 and differ in each frame. Loss may swallow some, but an
        // older one must not land after a newer one.
        for (int frame = 0; frame < 100; frame++, game.Run(game.FrameSeconds))
            owner.CallServerSwing(100 + frame);
        // Nobody calls any more, so 199 has to get through by being repeated, even if it was lost
        // at first.
        game.Run(5);
        Assert.That(bell.Swings, Is.Ordered);
        Assert.That(bell.Swings[^1], Is.EqualTo(199));
    }

    private static PeerGroup<NetGameManager> Start(int clients, bool isHost = false, int seed = 1) =>
        new(clients, isHost, seed, peer =>
        {
            peer.World.ReadContent(CONTENT);
            // Done for clients as well as the server, so that a spawn can be matched to the same
            // template on both sides.
            peer.Manager.Assets.Register(peer.World.Asset<Bell>("Bell").Identity);
        });
}

public class BaseBell : NetBehaviour
{
    /// <summary>
    /// Sent unreliably, so its order relative to a reliable call can't be left to the network.
    /// </summary>
    public readonly SyncField<int> Tone = new() { Mode = SyncMode.ClientMulticast, Reliable = false };
    public readonly List<int> Swings = [];

    public int Rings { get; protected set; }
    public string Played { get; protected set; } = "";

    /// <summary>
    /// The result is discarded, as the tests judge a refused call by the counts. A name without an
    /// arm of its own ends in CallAllFromOwner.
    /// </summary>
    public void Ring(string call) => _ = call switch
    {
        nameof(CallServer) => CallServer(),
        nameof(CallAll) => CallAll(),
        nameof(CallOwner) => CallOwner(),
        _ => CallAllFromOwner(),
    };

    public bool CallServer() => Call(ServerRing);

    public bool CallAll() => Call(AllRing);

    public bool CallOwner() => Call(TargetRing);

    public bool CallAllFromOwner() => Call(AllRingTogether);

    /// <summary>
    /// ServerPlay is virtual, so the delegate made here runs Bell's override. That one repeats no
    /// attribute: [ToServer] stands only on the base declaration.
    /// </summary>
    public bool CallServerPlay(float speed, string[] notes, string? title) => Call(ServerPlay, speed, notes, title);

    public bool CallAllPlay() => Call(AllPlay);

    /// <summary>
    /// Unreliable, so that a repeat with the same angle may be held back and a lost one be
    /// overtaken by a newer.
    /// </summary>
    public bool CallServerSwing(int angle) => Call(ServerSwing, angle, reliable: false);

    [ToServer]
    protected void ServerRing() => Rings++;

    [ToAll]
    protected void AllRing() => Rings++;

    [ToOwner]
    protected void TargetRing() => Rings++;

    [ToAll(FromOwner = true)]
    protected void AllRingTogether() => Rings++;

    [ToServer]
    protected virtual void ServerPlay(float speed, string[] notes, string? title) { }

    [ToAll]
    protected void AllPlay() => Played = $"{Tone.Value}";

    /// <summary>
    /// Private to the base class while the spawned object is a Bell, so a call must also work for a
    /// method that the derived type can't see.
    /// </summary>
    [ToServer]
    private void ServerSwing(int angle) => Swings.Add(angle);
}

public class Bell : BaseBell
{
    /// <summary>
    /// A null title adds nothing: tone 4 with 1.5f, "a" and "b" gives "4: 1.5 a b".
    /// </summary>
    protected override void ServerPlay(float speed, string[] notes, string? title) =>
        Played = $"{Tone.Value}: {speed} {string.Join(' ', notes)}{title}";
}
