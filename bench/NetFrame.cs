namespace Vantrel.Bench;

/// <summary>
/// The cost of single operations on the main thread of a server with 2,200 objects and 200 clients, who see 50 objects each.
/// The clients are in-process and discard all packets, so no socket is measured.
/// </summary>
internal sealed class NetFrame : Benchmark
{
    private const double ROUND = 0.1;
    private const int SEEN = 50;

    public override void Run()
    {
        SinkTransports sinks = null!;
        using var herd = new Herd(0, holder => sinks = holder.Add<SinkTransports>());
        using var entry = herd.World.Enter();
        herd.World.Frame(0); // managers start in their first frame
        herd.World.Frame(0); // the scene loads at the end of that frame
        for (int i = 0; i < Herd.PLAYERS; i++)
            sinks.Join();
        herd.World.Frame(ROUND);
        herd.LetEachSee(SEEN);

        // The baseline serializes each object again for each client.
        var packet = new ByteWriter();
        void WriteForEach(Action<Beast> write)
        {
            for (int i = 0; i < Herd.PLAYERS * SEEN; i++)
            {
                if (i % SEEN == 0)
                    packet.Clear();
                write(herd.Beasts[i % Herd.OBJECTS]);
            }
        }

        void Round(Action change)
        {
            change();
            herd.World.Frame(ROUND);
        }

        Compare("a round: all have moved", () => Round(herd.Move),
            "writing the places for each client", () => WriteForEach(WritePlace), times: 10);
        Compare("a round: all have moved and changed 2 fields", () => Round(herd.MoveAndChange),
            "writing places and fields for each client", () => WriteForEach(WriteAll), times: 10);
        Compare("a round: a list element of all has changed", () => Round(herd.ChangeLists),
            "a round: 2 fields have changed", () => Round(herd.ChangeFields), times: 10);

        var watching = new HashSet<NetPlayer>();
        Compare("all find out anew who sees them", () => herd.Beasts.ForEach(beast => beast.Identity.Rebuild()),
            "filling a set with those who do", () => herd.Beasts.ForEach(beast =>
            {
                watching.Clear();
                watching.UnionWith(beast.Watchers);
            }), times: 10);

        // These objects are visible to every player who joins.
        foreach (var beast in herd.Beasts.Take(200))
            beast.IsSeenByNewcomers = true;
        Compare("a player comes to a crowd of 200 and goes", () =>
        {
            var guest = sinks.Join();
            herd.World.Frame(0);
            sinks.Leave(guest);
        }, "a frame, and writing the crowd's state", () =>
        {
            herd.World.Frame(0);
            packet.Clear();
            foreach (var beast in herd.Beasts.Take(200))
                WriteAll(beast);
        }, times: 10);

        void WritePlace(Beast beast)
        {
            packet.PackedUInt(beast.ObjectId);
            packet.Vector3(beast.Transform.Position);
            packet.UInt16(0);
        }

        void WriteAll(Beast beast)
        {
            WritePlace(beast);
            packet.Value(beast.Health.Value);
            packet.Value(beast.State.Value);
        }
    }
}
