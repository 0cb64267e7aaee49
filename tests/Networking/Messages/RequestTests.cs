/*
 * Checks requests between clients and servers: an answer, an error or silence must reach the
 * asker's callback as one code. A request carries a Text record, and its handler gets a delegate
 * with which it may answer at once, later or not at all; the asker's time limit turns silence into
 * a Timeout. The first two tests run in a PeerGroup, while the last one drives a bare client by
 * hand and compares the list of events it has seen.
 */
namespace Vantrel.Networking.Tests.Messages;

public class RequestTests
{
    private const ushort ECHO = 100;

    /// <summary>In every case the callback runs once and never inside the call.</summary>
    [TestCase("answered", ExpectedResult = "Success 7+2")]
    [TestCase("answered late", ExpectedResult = "Timeout none")]
    [TestCase("never answered", ExpectedResult = "Timeout none")]
    [TestCase("asker stops", ExpectedResult = "Timeout none")]
    [TestCase("server stops", ExpectedResult = "Timeout none")]
    [TestCase("server vanishes", ExpectedResult = "Timeout none")]
    [TestCase("answer is damaged", ExpectedResult = "Timeout none")]
    public string ARequestIsAnsweredExactlyOnce(string how)
    {
        using var game = new PeerGroup<NetGameManager>(clients: 1);
        var (server, client) = (game.Server.Manager, game.Clients[0].Manager);
        // Kept so that the test can answer after the time limit, or a second time.
        Answer<Text>? open = null;
        server.Server.HandleRequest<Text, Text>(ECHO, (_, request, answer) =>
        {
            open = answer;
            if (how == "answered")
                answer(AckResponseCode.Success, request);
            if (how == "answer is damaged")
                answer(AckResponseCode.Success, new Text { isDamaged = true });
        });
        var answers = new List<string>();
        game.Clients[0].Do(() =>
        {
            client.Client.HandleResponse<Text>(ECHO, (code, _) => answers.Add($"received {code}"));
            // The extra writer appends "+2" behind the record's "7". Text.Deserialize joins both,
            // so the server echoes "7+2".
            Assert.That(client.Client.SendRequest<Text>(ECHO, new Text { value = "7" },
                (code, answer) => answers.Add($"{code} {answer?.value ?? "none"}"),
                seconds: 3, extra: writer => writer.Text("+2")));
        });
        // No frame has run since the call, so the request is waiting and neither callback may have
        // been told anything.
        Assert.That((answers.Count, client.Client.WaitingRequests), Is.EqualTo((0, 1)));
        game.Run(1);
        if (how == "asker stops")
            game.Clients[0].Do(client.StopClient);
        if (how == "server stops")
            game.Server.Do(server.StopServer);
        if (how == "server vanishes")
            game.Clients[0].Vanish();
        // One second before the event and three after it make four, which is past the limit of 3
        // seconds.
        game.Run(3);
        // The request is settled by now, and in the case "answered" this is even a second answer.
        // It must not run a callback again.
        game.Server.Do(() => open!(AckResponseCode.Success, new Text { value = "late" }));
        game.Run(5);
        // Two entries, because the request's own callback and the handler set by HandleResponse
        // are both told, in that order and with the same code.
        Assert.That((answers.Count, client.Client.WaitingRequests), Is.EqualTo((2, 0)));
        Assert.That(answers[1], Is.EqualTo($"received {answers[0].Split(' ')[0]}"));
        return answers[0];
    }

    [Test]
    public void AServerCanSendRequests()
    {
        using var game = new PeerGroup<NetGameManager>(clients: 1);
        var server = game.Server.Manager.Server;
        // The client's handler gets -1 as the sender's id when it is the server that asks.
        game.Clients[0].Manager.Client.HandleRequest<Text, Text>(ECHO, (from, request, answer) =>
            answer(AckResponseCode.Error, new Text { value = $"{request.value} from {from}" }));
        string? received = null;
        long guest = server.ConnectionIds.Single();
        game.Server.Do(() =>
        {
            Assert.That(server.SendRequest<Text>(
                guest, ECHO, new Text { value = "who" }, (code, text) => received = $"{code} {text!.value}"));
            // No connection has this id, so the call returns false and its callback must not run.
            Assert.That(server.SendRequest<Text>(guest + 9, ECHO, new Text(), (_, _) => Assert.Fail()), Is.False);
        });
        game.Run(0.2);
        Assert.That(received, Is.EqualTo("Error who from -1"));
    }

    /// <summary>As between servers: no game manager, agreed message ids, and an owner that calls Update.</summary>
    [Test]
    public void AStandaloneClientRaisesAllEventsButItsOwnStop()
    {
        using var world = new World();
        using var entry = world.Enter();
        var manager = new SceneObject("Central").Add<NetManager>();
        var transports = manager.SceneObject.Add<MemoryTransportFactory>();
        manager.transportFactory = transports;
        manager.Server.EnableRequests(1, 2);
        manager.Server.HandleRequest<Text, Text>(ECHO, (_, request, answer) => answer(AckResponseCode.Success, request));
        var client = new Reporter(transports);
        client.EnableRequests(1, 2);
        void Run()
        {
            // Half a second of frames. The world's frames don't move this client, so its Update
            // has to follow by hand.
            for (int i = 0; i < 5; i++)
            {
                world.Frame(0.1);
                client.Update();
            }
        }

        // Nothing listens yet, which yields the "Disconnected ConnectionFailed" at the head of the
        // expected list.
        client.StartClient("", manager.networkPort);
        Run();
        Assert.That(manager.StartServer());
        client.StartClient("", manager.networkPort);
        Run();
        client.SendRequest<Text>(
            ECHO, new Text { value = "hi" }, (code, text) => client.Events.Add($"{code} {text?.value}"));
        Run();
        manager.Server.Drop(manager.Server.ConnectionIds.Single());
        Run();
        client.StartClient("", manager.networkPort);
        Run();
        client.SendRequest<Text>(ECHO, new Text(), (code, _) => client.Events.Add($"{code}"));
        // The waiting request ends with Timeout, while the stop itself adds no Disconnected event.
        client.StopClient();
        Run();
        Assert.That(client.Events, Is.EqualTo(new[]
        {
            "Disconnected ConnectionFailed", "Connected", "Data", "Success hi",
            "Disconnected Dropped", "Connected", "Timeout",
        }));
    }

    private sealed class Reporter(TransportFactory transports) : NetClient(transports)
    {
        public readonly List<string> Events = [];

        protected override void OnClientReceive(TransportEvent received)
        {
            string reason = received.Kind == TransportEventKind.Disconnected ? $" {received.Disconnect.Reason}" : "";
            // Noted before the base class handles the event, which is why "Data" stands ahead of
            // "Success hi".
            Events.Add(received.Kind + reason);
            base.OnClientReceive(received);
        }
    }

    private sealed class Text : NetSerializable
    {
        public string value = "";
        public bool isDamaged;

        public void Serialize(ByteWriter writer)
        {
            writer.Text(value);
            // The surplus makes Deserialize try to read a second text from bytes that hold none,
            // so the answer counts as not received and the request times out.
            if (isDamaged)
                writer.Int32(-1);
        }

        public void Deserialize(ByteReader reader)
        {
            value = reader.Text();
            // Whatever was appended to the record.
            if (reader.Remaining > 0)
                value += reader.Text();
        }
    }
}
