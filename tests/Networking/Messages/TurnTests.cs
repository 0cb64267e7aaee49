/*
 * Checks that a server under load keeps its frames short and divides work and sending among its
 * connections. Time is simulated: a WORK message names its cost in seconds, and the handler in
 * Start adds that to now, which the server's Turns reads as its clock. Ask sends such messages,
 * game.Run lets frames pass, and the tests then look at handled, now and the warnings collected
 * from NetLog. An ECHO message instead makes the server send a large letter to the other clients.
 */
namespace Vantrel.Networking.Tests;

/// <summary>How a server shares out its time and its sending. The clients' messages take as long as they say.</summary>
public class TurnTests
{
    private const ushort WORK = 200;
    private const ushort ECHO = 201;
    private const double FRAME = 0.05;
    private const string STANDSTILL = "standstill";

    private readonly List<string> handled = [];
    private readonly List<string> warnings = [];
    /// <summary>
    /// Seconds of work done so far. Idle frames leave it unchanged, so a difference between two
    /// readings measures the handlers alone.
    /// </summary>
    private double now;
    /// <summary>
    /// The part of now that took no processor time; the processor clock is now minus this.
    /// </summary>
    private double stoodStill;

    [SetUp]
    public void Listen()
    {
        // NUnit by default runs a fixture's tests on one instance, so what the previous test left
        // has to go.
        handled.Clear();
        warnings.Clear();
        (now, stoodStill) = (0, 0);
        NetLog.Written += Collect;
    }

    /// <summary>
    /// The event outlives the test, and a handler left on it would gather the warnings of later
    /// tests too, once for each time it was added.
    /// </summary>
    [TearDown]
    public void StopListening() => NetLog.Written -= Collect;

    /// <summary>One flooder or four: the frames stay short and a quiet client gets its turn in each.</summary>
    [TestCase(1)]
    [TestCase(4)]
    public void AFloodDelaysNobodyElse(int flooders)
    {
        // The extra client, last in the list, is the quiet one.
        using var game = Start(flooders + 1);
        for (int i = 0; i < flooders; i++)
        {
            for (int number = 0; number < 100; number++)
                Ask(game.Clients[i], seconds: 0.01, $"flood {i} {number}");
        }
        // Until each has cost something, any of them may be the first.
        game.Run(flooders * FRAME);
        for (int frame = 0; frame < 10; frame++)
        {
            Ask(game.Clients[^1], seconds: 0.0001, $"quiet {frame}");
            double before = now;
            // Clients send at their frames' end, so the server gets it in the second.
            game.Run(2 * FRAME);
            // 0.021 leaves a frame room for two flood messages of 0.01 and a quiet one of 0.0001,
            // together 0.0201.
            Assert.That(now - before, Is.LessThan(2 * 0.021));
            Assert.That(handled, Has.Member($"quiet {frame}"));
        }
        game.Until(() => handled.Count == 100 * flooders + 10, "all is done");
        for (int i = 0; i < flooders; i++)
        {
            Assert.That(handled.Where(line => line.StartsWith($"flood {i} ")),
                Is.EqualTo(Enumerable.Range(0, 100).Select(number => $"flood {i} {number}")), "late, but all and in order");
        }
        Assert.That(warnings, Is.Empty);
    }

    /// <summary>Each second holds one and a half seconds of work.</summary>
    [Test]
    public void LongRequestsTakeOnlyAPartOfTheTime()
    {
        using var game = Start(clients: 1);
        // Here the network's time counts as well, so the server's clock also moves between frames
        // and a share of the time can be measured.
        game.Server.Manager.Server.Turns.Clock = () => now + game.Network.Now;
        for (int second = 0; second < 10; second++)
        {
            for (int i = 0; i < 5; i++)
                Ask(game.Clients[0], seconds: 0.3, "");
            game.Run(1);
        }
        // 15 seconds of work are asked for within 10, and less than 40 percent of the elapsed time
        // may go to it.
        Assert.That(now, Is.LessThan(0.4 * game.Network.Now));
    }

    /// <summary>The machine was busy with others, or asleep, while it handled the quiet client's message.</summary>
    [Test]
    public void AStandstillIsNobodysWork()
    {
        using var game = Start(clients: 2);
        // This moves now and stoodStill by 4 alike, so the processor clock stands still. Were the
        // 4 seconds charged to this client, its next message would have to wait behind the other's
        // flood.
        Ask(game.Clients[1], seconds: 4, STANDSTILL);
        for (int i = 0; i < 100; i++)
            Ask(game.Clients[0], seconds: 0.01, "flood");
        game.Run(4 * FRAME);
        Ask(game.Clients[1], seconds: 0.0001, "quiet");
        game.Run(2 * FRAME);
        Assert.That(handled, Has.Member("quiet"));
    }

    [Test]
    public void WhoLeavesTooMuchWaitingIsDroppedAlone()
    {
        using var game = Start(clients: 2);
        // Four of these make 3.6 million characters, and at a second of work each they can't be
        // worked off in the two frames below.
        string megabyte = new('x', 900_000);
        for (int i = 0; i < 4; i++)
            Ask(game.Clients[0], seconds: 1, megabyte);
        game.Run(FRAME);
        game.Run(FRAME);
        Assert.That(game.Clients.Select(client => client.Manager.Client.IsConnected), Is.EqualTo(new[] { false, true }));
        Assert.That(warnings.Single(), Does.StartWith("Dropped"));
    }

    /// <summary>Each request of some bytes makes the server send 10 KB to the other.</summary>
    [Test]
    public void ASenderCannotFillAnothersConnection()
    {
        using var game = Start(clients: 2);
        long received = 0;
        game.Clients[1].Manager.Client.Handle(ECHO, (_, reader) => received += reader.Remaining);
        for (int i = 0; i < 2000; i++)
            game.Clients[0].Manager.Client.Send(ECHO, static _ => { });
        game.Run(1);
        // 2000 requests call for 20 MB at once, but within the first second the connection may get
        // only 1 to 3 MB of it.
        Assert.That(received, Is.InRange(1_000_000, 3_000_000));
        game.Run(100);
        Assert.That(received, Is.EqualTo(20_000_000), "the rest follows in time");
    }

    /// <summary>As when a player puts things into a chest and quits.</summary>
    [Test]
    public void WhatWaitsIsHandledBeforeTheConnectionEnds()
    {
        using var game = Start(clients: 1);
        for (int i = 0; i < 10; i++)
            Ask(game.Clients[0], seconds: 0.01, $"{i}");
        // At 0.01 seconds each, one frame can't take all ten, so some still wait when the client
        // stops.
        game.Run(FRAME);
        Assert.That(handled, Has.Count.LessThan(5));
        game.Clients[0].Do(game.Clients[0].Manager.StopClient);
        game.Until(() => game.Server.Manager.Players.Count == 0, "it is gone");
        Assert.That(handled, Is.EqualTo("0 1 2 3 4 5 6 7 8 9".Split(' ')));
    }

    /// <summary>Two ask for much, leave and come back without a pause.</summary>
    [Test]
    public void OthersFromTheSameAddressKeepANewcomerOutForSecondsOnly()
    {
        using var game = Start(clients: 2);
        Annoy(seconds: 5);
        game.AddClient();
        game.Run(0.1);
        // Ids grow with new connections, so the highest belongs to the client just added. It must
        // be picked before the others reconnect and get higher ones.
        var newcomer = game.Server.Manager.Players.MaxBy(static player => player.ConnectionId)!;
        Annoy(seconds: 1);
        Assert.That(newcomer.IsReady, Is.False);
        Annoy(seconds: 5);
        Assert.That(newcomer.IsReady);

        void Annoy(int seconds)
        {
            // A round lasts 0.4 + 0.1 seconds, so two of them make one second.
            for (int i = 0; i < 2 * seconds; i++)
            {
                var vandal = game.Clients[i % 2];
                Ask(vandal, seconds: 0.3, "");
                game.Run(0.4);
                vandal.Do(() =>
                {
                    // Reconnecting gives the vandal a new connection, so a debt kept for the
                    // connection alone would be forgotten in each round.
                    vandal.Manager.StopClient();
                    vandal.Manager.StartClient();
                });
                game.Run(0.1);
            }
        }
    }

    private static void Ask(PeerWorld<NetGameManager> client, double seconds, string text) =>
        client.Manager.Client.Send(WORK, writer =>
        {
            writer.Double(seconds);
            writer.Text(text);
        });

    private PeerGroup<NetGameManager> Start(int clients)
    {
        var game = new PeerGroup<NetGameManager>(clients) { FrameSeconds = FRAME };
        var server = game.Server.Manager.Server;
        (server.Turns.Clock, server.Turns.ProcessorClock) = (() => now, () => now - stoodStill);
        server.Handle(WORK, (_, reader) =>
        {
            double seconds = reader.Double();
            now += seconds;
            handled.Add(reader.Text());
            if (handled[^1] == STANDSTILL)
                stoodStill += seconds;
        });
        // The asker is left out, so with two clients the whole load falls on the other. 9992
        // characters and 8 bytes around them make the 10,000 that the test counts for each letter.
        server.Handle(ECHO, (from, _) =>
            server.SendToAll(ECHO, new Letter { Title = new string('x', 9992) }, exceptConnectionId: from));
        return game;
    }

    private void Collect(LogLine line)
    {
        if (line.Kind == LogKind.Warning)
            warnings.Add(line.Text);
    }
}
