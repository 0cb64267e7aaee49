using System.Diagnostics;
using Vantrel.Peers;

namespace Vantrel.Bench;

/// <summary>
/// What one guest of a real host can do to another by asking for too much. It has a full bag, stands among drops and sends
/// 16,000 requests a second; in the last lines two guests join, leave and join again without a pause. Measured are the other
/// guest's answer time and the host's memory; the first line, without a flood, is the baseline.
/// </summary>
internal sealed class Flood : Benchmark
{
    private const int SECONDS = 5;
    private const int REQUESTS = 2000;
    private const int PACKETS_A_SECOND = 8;
    private const int STACKS = 1400;

    /// <summary>As many as a guest can make at once.</summary>
    private const int DROPS = 40;

    private readonly int port = FreePort();
    private readonly string folder = Directory.CreateTempSubdirectory("vantrel-bench").FullName;

    public override void Run()
    {
        using var host = StartHost();
        try
        {
            using var honest = new FloodGuest("Cid", port);
            honest.Join([]);
            var line = new ChatMessage
            {
                channel = ChatChannel.Global,
                message = new string('x', ChatMessage.MAX_LENGTH),
                sender = "",
                receiver = "",
            };
            Measure("no flood", null);
            Measure("global chat", (packet, _) => packet.AddMessage(BaseGameNetworkManager.MsgTypes.CHAT, line.Serialize));
            Measure("picking up all drops", static (packet, own) => packet.AddCall(own, "ServerPickupNearbyItems"));
            Measure("dropping things", DropOne);
            Measure("putting on armour", static (packet, own) =>
                packet.AddCall(own, "ServerEquipArmor", (short)0, (byte)0));
            Measure("offers in a trade", static (packet, own) =>
                packet.AddCall(own, "ServerSetDealingItem", (short)0, (short)1));
            MeasureJoins("two keep joining", static _ => { });
            MeasureJoins("with 255 pets each", static character => character.Summons = [.. Enumerable.Repeat(
                CharacterSummon.Create(SummonType.Pet, BaseGameData.MakeDataId("BeetleEgg")), byte.MaxValue)]);
            MeasureJoins("with 32,767 skills each", static character => character.Skills = [.. Enumerable.Range(
                0, short.MaxValue).Select(static skill => CharacterSkill.Create(skill, 1))]);

            void Measure(string name, Action<ForgedPacket, BasePlayerCharacterEntity>? add)
            {
                using var flooder = new FloodGuest("Bob", port);
                flooder.Join(Enumerable.Repeat("WatchCap", STACKS));
                flooder.Send(flooder.Forge(DROPS, DropOne));
                flooder.Play(1);
                if (name == "offers in a trade")
                    OfferAll(flooder, honest);
                Console.WriteLine($"  {name,-24} {MeasureFlood(host, honest, flooder, add)}");
            }

            void MeasureJoins(string name, Action<PlayerCharacterData> change)
            {
                FloodJoiner[] joiners =
                [
                    .. new[] { "Bob", "Dan" }
                        .Select(owner => new FloodJoiner(port, honest.Greeting, honest.ForgeRecord(owner, change))),
                ];
                var joining = Array.ConvertAll(joiners, static joiner => Task.Run(() => joiner.Run(SECONDS)));
                string answers = DescribeAnswers(honest.MeasureAnswers(SECONDS));
                Task.WaitAll(joining);
                Console.WriteLine($"  {name,-24} {answers}; {joiners.Sum(static joiner => joiner.Joins)} joins");
            }
        }
        finally
        {
            host.Kill();
            host.WaitForExit();
            Directory.Delete(folder, recursive: true);
        }
    }

    private static void DropOne(ForgedPacket packet, BasePlayerCharacterEntity own) =>
        packet.AddCall(own, "ServerDropItem", (short)0, (short)1);

    private static void OfferAll(FloodGuest flooder, FloodGuest honest)
    {
        honest.Do(own => own.CallServerSendDealingRequest(flooder.ObjectId));
        honest.Play(0.5);
        flooder.Do(static own => own.CallServerAcceptDealingRequest());
        flooder.Play(0.5);
        short index = 0;
        flooder.Send(flooder.Forge(
            STACKS - DROPS, (packet, own) => packet.AddCall(own, "ServerSetDealingItem", index++, (short)1)));
        flooder.Play(1);
    }

    private static string MeasureFlood(
        Process host, FloodGuest honest, FloodGuest flooder, Action<ForgedPacket, BasePlayerCharacterEntity>? add)
    {
        var flood = add == null ? null : flooder.Forge(REQUESTS, add);
        host.Refresh();
        long memory = host.WorkingSet64;
        long most = 0;
        // On a thread of its own, so that only the host can hold up the honest guest.
        var answers = Task.Run(() => honest.MeasureAnswers(SECONDS));
        for (int second = 0; !answers.IsCompleted; second++)
        {
            for (int i = 0; i < PACKETS_A_SECOND && flood != null && second < SECONDS; i++)
                flooder.Send(flood);
            flooder.Play(0);
            Thread.Sleep(1000);
            host.Refresh();
            most = Math.Max(most, host.WorkingSet64);
        }
        return $"{DescribeAnswers(answers.Result)}; "
            + $"the host's memory {(most - memory) / 1e6:+0;-0} MB{(flooder.IsConnected ? "" : "; the flooder is dropped")}";
    }

    private static string DescribeAnswers(List<double> seconds)
    {
        double[] times = [.. seconds.Order()];
        return $"answers after {times[times.Length / 2] * 1000:N0} ms, the latest {times[^1] * 1000:N0}";
    }

    /// <summary>
    /// From the game's own folder: beside this program's files it would look for game classes in them too.
    /// </summary>
    private Process StartHost()
    {
        string root = Path.GetDirectoryName(World.FindContentFolder())!;
        string output = Path.GetRelativePath(Path.Combine(root, "bench"), AppContext.BaseDirectory);
        string[] arguments =
        [
            Path.Combine(root, "src/Desktop", output, "Vantrel.dll"), "--host", "--headless", "--folder", folder,
            "--port", $"{port}", "--map", "Candlewharf", "--character", "Ann",
        ];
        var host = Process.Start(
            new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        host.BeginOutputReadLine();
        host.BeginErrorReadLine();
        return host;
    }
}
