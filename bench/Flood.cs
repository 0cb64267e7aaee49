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

    /// <summary>About 130 KB.</summary>
    private const int REQUESTS_A_SECOND = 16_000;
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
            Measure(host, honest, "no flood", static _ => { });
            Measure(host, honest, "global chat", own =>
                BaseGameNetworkManager.Singleton.EnterChat(ChatChannel.Global, line, own.CharacterName, ""));
            Measure(host, honest, "picking up all drops", static own => own.CallServerPickupNearbyItems());
            Measure(host, honest, "dropping things", static own => own.CallServerDropItem(0, 1));
            Measure(host, honest, "putting on armour", static own => own.CallServerEquipArmor(0, 0));
            Measure(host, honest, "offers in a trade", static own => own.CallServerSetDealingItem(0, 1), isTrading: true);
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
        Process host, FloodGuest honest, string name, Action<BasePlayerCharacterEntity> ask, bool isTrading = false)
    {
        using var flooder = new FloodGuest("Bob", port);
        flooder.Join(Enumerable.Repeat("WatchCap", STACKS));
        for (int i = 0; i < DROPS; i++)
            flooder.Do(own => own.CallServerDropItem(0, 1));
        flooder.Play(1);
        if (isTrading)
        {
            honest.Do(own => own.CallServerSendDealingRequest(flooder.ObjectId));
            honest.Play(0.5);
            flooder.Do(own => own.CallServerAcceptDealingRequest());
            flooder.Play(0.5);
            for (int i = 0; i < STACKS - DROPS; i++)
                flooder.Do(own => own.CallServerSetDealingItem((short)i, 1));
            flooder.Play(1);
        }
        host.Refresh();
        long memory = host.WorkingSet64;
        long most = 0;
        // On threads of their own, so that only the host can hold up the honest guest.
        var answers = Task.Run(() => honest.MeasureAnswers(SECONDS));
        for (int second = 0; !answers.IsCompleted; second++)
        {
            for (int i = 0; i < REQUESTS_A_SECOND && second < SECONDS; i++)
                flooder.Do(ask);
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
