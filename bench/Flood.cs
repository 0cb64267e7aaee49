using System.Diagnostics;
using Vantrel.Game.Character;

namespace Vantrel.Bench;

/// <summary>
/// What one guest of a real host can do to another by asking for too much. It has a full bag, stands among drops and sends
/// thousands of requests a second. Measured are the other guest's answer time and the host's memory; the first line, without a
/// flood, is the baseline.
/// </summary>
internal sealed class Flood : Benchmark
{
    private const int SECONDS = 5;

    private const int REQUESTS = 2000;
    private const int PACKETS_A_SECOND = 8;
    private const int STACKS = 1400;

    /// <summary>As many as a guest can make at once.</summary>
    private const int DROPS = 60;

    private readonly int port = FreePort();
    private readonly string folder = Directory.CreateTempSubdirectory("vantrel-bench").FullName;

    public override void Run()
    {
        string[] arguments =
        [
            FindGame(), "--host", "--headless", "--folder", folder,
            "--port", $"{port}", "--map", "Candlewharf", "--character", "Ann",
        ];
        using var host = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
        host.BeginOutputReadLine();
        try
        {
            using var honest = new FloodGuest("Cid", port);
            honest.Join([]);
            string line = new('x', ChatMessage.MAX_LENGTH);
            Measure(host, honest, "no flood", null);
            Measure(host, honest, "global chat", (packet, _) => packet.AddMessage(BaseGameNetworkManager.MsgTypes.CHAT,
                new ChatMessage { channel = ChatChannel.Global, message = line, sender = "", receiver = "" }.Serialize));
            Measure(host, honest, "picking up all drops", static (packet, own) => packet.AddCall(own, "ServerPickupNearbyItems"));
            Measure(host, honest, "dropping things", static (packet, own) =>
                packet.AddCall(own, "ServerDropItem", (short)0, (short)1));
            Measure(host, honest, "putting on armour", static (packet, own) =>
                packet.AddCall(own, "ServerEquipArmor", (short)0, (byte)0));
            Measure(host, honest, "offers in a trade", static (packet, own) =>
                packet.AddCall(own, "ServerSetDealingItem", (short)0, (short)1), isTrading: true);
        }
        finally
        {
            host.Kill();
            host.WaitForExit();
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>In the program's own folder: beside this one's files it would look for game classes in them too.</summary>
    private static string FindGame()
    {
        string root = Path.GetDirectoryName(World.FindContentFolder())!;
        string output = Path.GetRelativePath(Path.Combine(root, "bench"), AppContext.BaseDirectory);
        return Path.Combine(root, "src/Desktop", output, "Vantrel.dll");
    }

    private void Measure(
        Process host, FloodGuest honest, string name, Action<ForgedPacket, BasePlayerCharacterEntity>? add, bool isTrading = false)
    {
        using var flooder = new FloodGuest("Bob", port);
        flooder.Join(Enumerable.Repeat("WatchCap", STACKS));
        flooder.Send(flooder.Forge(
            DROPS, static (packet, own) => packet.AddCall(own, "ServerDropItem", (short)0, (short)1)));
        flooder.Play(1);
        if (isTrading)
        {
            honest.Do(own => own.CallServerSendDealingRequest(flooder.ObjectId));
            honest.Play(0.5);
            flooder.Do(own => own.CallServerAcceptDealingRequest());
            flooder.Play(0.5);
            short index = 0;
            flooder.Send(flooder.Forge(
                STACKS - DROPS, (packet, own) => packet.AddCall(own, "ServerSetDealingItem", index++, (short)1)));
            flooder.Play(1);
        }
        var flood = add == null ? null : flooder.Forge(REQUESTS, add);
        host.Refresh();
        long memory = host.WorkingSet64;
        long most = 0;
        // On threads of their own, so that only the host can hold up the honest guest.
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
        double[] times = [.. answers.Result.Order()];
        Console.WriteLine($"  {name,-24} answers after {times[times.Length / 2] * 1000:N0} ms, the latest {times[^1] * 1000:N0}; "
            + $"the host's memory {(most - memory) / 1e6:+0;-0} MB{(flooder.IsConnected ? "" : "; dropped")}");
    }
}
