/*
 * Sends hand-built packets over a client's own connection and checks what the server lets through.
 * Start makes a server with two clients and a Victim for each; the tests send as the first client,
 * whose Victim also counts chat and mail. GoodPacket, AddCall and Add write well-formed entries,
 * Damage spoils a finished packet, and Noise makes one from random bytes. The tests compare
 * Handled, so an entry that is dropped, or that reaches the wrong object, shows up as a number.
 */
namespace Vantrel.Networking.Tests;

public class HostileInputTests
{
    private const string CONTENT = """
        <content><template name="Victim"><Victim/><NetTransform ownerClientCanSend="true"/></template></content>
        """;
    private const ushort CHAT = 102;
    private const ushort MAIL = 108;

    /// <summary>
    /// Fuzzing with corrupted and truncated copies of a packet that holds everything a client may send, and with noise. No
    /// exception may escape, memory must not grow or be allocated out of proportion, and other players' objects must stay
    /// unchanged.
    /// </summary>
    [Test]
    public void BadPacketsAreDroppedWithoutSideEffects()
    {
        const int PACKETS = 150_000;
        using var game = Start(out var own, out var foreign);
        var warnings = new List<string>();
        void Collect(LogLine line) => warnings.Add(line.Text);
        NetLog.Written += Collect;
        var server = game.Server.Manager.Server;
        var link = game.Clients[0].Manager.Client.ServerPeer!.Connection;
        byte[] good = GoodPacket(own.ObjectId);
        link.Send(good, reliable: true);
        game.Run(0.2);
        // Four calls, one field change, one chat line and one letter make 7. The placement and the
        // message 60001 count nothing.
        Assert.That((own.Handled, foreign.Handled, warnings.Count), Is.EqualTo((7, 0, 0)),
            "every entry of the good packet is handled");

        var random = new Random(20);
        long memory = 0;
        for (int i = 0; i < PACKETS; i++)
        {
            // Of four packets one is noise, one is a damaged packet aimed at the other player's
            // Victim, and two are damaged packets for the sender's own.
            byte[] packet = i % 4 == 0 ? Noise(random) : Damage(i % 4 == 1 ? GoodPacket(foreign.ObjectId) : good, random);
            // The allowance grows with the packet: 79 bytes of noise may cost 20,000 + 7,900 =
            // 27,900 bytes.
            long most = 20_000 + 100 * packet.Length;
            long allocated = Receive(packet);
            // The runtime enlarges tables of its own on any thread, at any time. What a packet costs comes again.
            if (allocated > most)
                allocated = Receive(packet);
            Assert.That(allocated, Is.LessThanOrEqualTo(most), () => Convert.ToHexString(packet));
            if (i % 100 == 0)
                game.Run(game.FrameSeconds);
            // Measured after 15,000 packets, so that warming up isn't counted; the remaining
            // 135,000 may add less than 1,000,000 bytes.
            if (i == PACKETS / 10)
                memory = GC.GetTotalMemory(forceFullCollection: true);
        }
        game.Run(1);
        NetLog.Written -= Collect;
        Assert.That(GC.GetTotalMemory(forceFullCollection: true) - memory, Is.LessThan(1_000_000));
        Assert.That(own.Handled, Is.GreaterThan(PACKETS / 10), "The damage is too heavy to reach the game.");
        Assert.That((foreign.Handled, foreign.Aim.Value, foreign.Transform.Position),
            Is.EqualTo((0, Vector3.Zero, Vector3.Zero)));
        Assert.That(game.Server.Manager.Assets.Spawned, Has.Count.EqualTo(2));
        Assert.That(warnings, Has.Count.EqualTo(20), "Log lines are limited per connection.");

        // The sender is still connected.
        int handled = own.Handled;
        game.Clients[0].CopyOf(own).CallServerTalk("hello", 1, 2);
        game.Run(0.2);
        Assert.That(own.Handled, Is.EqualTo(handled + 1));

        // Counts only what this thread allocates while the server polls; the sending is done
        // before the first reading.
        long Receive(byte[] packet)
        {
            link.Send(packet, reliable: random.Next(2) == 0);
            long before = GC.GetAllocatedBytesForCurrentThread();
            game.Server.Do(server.Poll);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }

    [Test]
    public void ABadEntryDoesNotDropTheOthersInItsPacket()
    {
        using var game = Start(out var own, out _);
        var packet = new ByteWriter();
        packet.UInt32(1);
        // Victim's calls are numbered 0 to 4, so 99 names none.
        AddCall(packet, own.ObjectId, 99, _ => { });
        // The second place is finite and would pass the check in Do, so Handled would rise to 2 if
        // the server didn't turn it down before the call.
        foreach (var place in new[] { new Vector3(float.NaN, 0, 0), new Vector3(0, 1e20f, 0), Vector3.One })
        {
            AddCall(packet, own.ObjectId, Victim.MOVE, writer =>
            {
                writer.Vector3(place);
                writer.Single(2);
            });
        }
        game.Clients[0].Manager.Client.ServerPeer!.Connection.Send(packet.Written, reliable: true);
        game.Run(0.2);
        Assert.That(own.Handled, Is.EqualTo(1), "only the last position is valid");
    }

    /// <summary>
    /// Gives each of two clients a Victim and lets the game run for 0.2 seconds before a test uses
    /// them. The chat and mail handlers add to own whoever sends, so even a packet that names
    /// foreign can raise own.Handled.
    /// </summary>
    private static PeerGroup<NetGameManager> Start(out Victim own, out Victim foreign)
    {
        var game = new PeerGroup<NetGameManager>(clients: 2, prepare: peer =>
        {
            peer.World.ReadContent(CONTENT);
            peer.Manager.Assets.Register(peer.World.Asset<Victim>("Victim").Identity);
        });
        var players = game.Server.Manager.Players.ToArray();
        var victim = own = game.Server.Spawn<Victim>("Victim", players[0].ConnectionId);
        foreign = game.Server.Spawn<Victim>("Victim", players[1].ConnectionId);
        game.Server.Manager.Server.Handle(CHAT, (_, reader) => victim.Handled += reader.Text().Length >= 0 ? 1 : 0);
        game.Server.Manager.Server.HandleRequest<Letter, EmptyMessage>(MAIL, (_, _, answer) =>
        {
            victim.Handled++;
            answer(AckResponseCode.Success, default);
        });
        game.Run(0.2);
        return game;
    }

    /// <summary>
    /// Arguments are written in the order of the method's parameters. A change to a Server method
    /// of Victim must be repeated here, or the 7 handled entries no longer add up.
    /// </summary>
    private static byte[] GoodPacket(uint objectId)
    {
        var packet = new ByteWriter();
        var letter = new Letter { Title = "Swords", Items = [1, -300] };
        packet.UInt32(7);
        AddCall(packet, objectId, Victim.EQUIP, writer =>
        {
            writer.Value(DayOfWeek.Friday);
            writer.Value(letter);
        });
        AddCall(packet, objectId, Victim.MOVE, writer =>
        {
            writer.Vector3(new Vector3(1, 2, 3));
            writer.Single(4);
        });
        AddCall(packet, objectId, Victim.SORT, writer =>
        {
            writer.Value<Letter[]>([letter, letter]);
            writer.Value<Dictionary<long, string>>(new() { [long.MinValue] = "a" });
        });
        AddCall(packet, objectId, Victim.TALK, writer =>
        {
            writer.Text("héllo");
            writer.PackedInt(-70000);
            writer.PackedUInt(ulong.MaxValue);
        }, EntryKind.RepeatedCall);
        Add(packet, EntryKind.Fields, writer =>
        {
            writer.PackedUInt(objectId);
            writer.Byte(1);
            writer.Vector3(new Vector3(1, 2, 3));
        });
        Add(packet, EntryKind.Placement, writer =>
        {
            writer.PackedUInt(objectId);
            writer.Byte(0);
            writer.Byte(0);
            writer.Vector3(new Vector3(1, 2, 3));
            writer.UInt16(7);
        });
        Add(packet, EntryKind.Message, writer =>
        {
            writer.UInt16(CHAT);
            writer.Text("hi");
        });
        Add(packet, EntryKind.Message, writer =>
        {
            writer.UInt16(60002);
            writer.UInt16(MAIL);
            writer.PackedUInt(5);
            letter.Serialize(writer);
        });
        Add(packet, EntryKind.Message, writer =>
        {
            writer.UInt16(60001);
            writer.UInt32(1);
            writer.Text("ready again");
        });
        return packet.Written.ToArray();
    }

    private static void AddCall(
        ByteWriter packet, uint objectId, byte call, Action<ByteWriter> arguments, EntryKind kind = EntryKind.Call) =>
        Add(packet, kind, writer =>
        {
            writer.PackedUInt(objectId);
            writer.Byte(0);
            writer.Byte(call);
            arguments(writer);
        });

    /// <summary>
    /// Writes the entry aside first, because its length goes before it. The length includes the
    /// kind: a body of 6 bytes is announced as 7. A reader can so step over an entry that it can't
    /// use.
    /// </summary>
    private static void Add(ByteWriter packet, EntryKind kind, Action<ByteWriter> write)
    {
        var entry = new ByteWriter();
        entry.Byte((byte)kind);
        write(entry);
        packet.PackedUInt((uint)entry.Length);
        packet.Bytes(entry.Written);
    }

    private static byte[] Noise(Random random)
    {
        byte[] packet = new byte[random.Next(80)];
        random.NextBytes(packet);
        return packet;
    }

    /// <summary>
    /// Works on a copy, as the good packet is used again. One in eight is cut, possibly to nothing,
    /// and then up to three spots are overwritten.
    /// </summary>
    private static byte[] Damage(byte[] good, Random random)
    {
        byte[] packet = good.AsSpan(0, random.Next(8) == 0 ? random.Next(good.Length) : good.Length).ToArray();
        for (int n = random.Next(1, 4); n > 0 && packet.Length >= 4; n--)
        {
            // Leaves room for a four-byte number: in a packet of 10 bytes the spot is 0 to 6.
            // Packets shorter than four bytes skip the loop.
            int at = random.Next(packet.Length - 3);
            if (random.Next(2) == 0)
                packet[at] = (byte)random.Next(256);
            else
                BitConverter.TryWriteBytes(
                    packet.AsSpan(at), random.Next(3) switch { 0 => int.MaxValue, 1 => -1, _ => random.Next(100_000_000) });
        }
        return packet;
    }
}

public class Letter : NetSerializable
{
    public string Title = "";
    public short[] Items = [];

    public void Serialize(ByteWriter writer)
    {
        writer.Text(Title);
        writer.Value(Items);
    }

    /// <summary>
    /// Must read in the order in which Serialize writes, since nothing in the bytes names the
    /// fields.
    /// </summary>
    public void Deserialize(ByteReader reader)
    {
        Title = reader.Text();
        Items = reader.Value<short[]>();
    }
}

public class Victim : NetBehaviour
{
    /// <summary>The numbers of the calls below, by their sorted names.</summary>
    public const byte EQUIP = 1, MOVE = 2, SORT = 3, TALK = 4;

    public readonly SyncField<int> Health = new(10);
    public readonly SyncField<Vector3> Aim = new() { Mode = SyncMode.ClientMulticast };

    public int Handled { get; set; }

    public bool CallServerTalk(string text, int channel, ulong target) => Call(ServerTalk, text, channel, target);

    /// <summary>
    /// Counts a received aim like a call, which is how the Fields entry shows up in Handled. The
    /// initial value is left out, so a fresh Victim stays at 0.
    /// </summary>
    protected internal override void OnSetup() => Aim.Changed += (isInitial, aim) =>
    {
        if (!isInitial)
            Do(aim.X);
    };

    /// <summary>
    /// Sorts before the Server methods and so takes number 0; that is why EQUIP starts at 1. A
    /// damaged call byte may ask for it, and running it would throw.
    /// </summary>
    [ToAll]
    protected void AllDie() => throw new InvalidOperationException("Only the server may say so.");

    [ToServer]
    protected void ServerEquip(DayOfWeek slot, Letter letter) => Do(0);

    /// <summary>
    /// The sum is non-finite if a part is NaN or infinite, so one check covers all four numbers.
    /// </summary>
    [ToServer]
    protected void ServerMove(Vector3 to, float speed) => Do(to.X + to.Y + to.Z + speed);

    [ToServer]
    protected void ServerSort(Letter[] letters, Dictionary<long, string> order) => Do(0);

    [ToServer]
    protected void ServerTalk(string text, int channel, ulong target) => Do(0);

    private void Do(float number)
    {
        if (!float.IsFinite(number))
            throw new ArgumentException("A non-finite number came through.");
        Handled++;
    }
}
