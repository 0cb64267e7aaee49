using System.Diagnostics;

namespace Vantrel.Game.Tests.Character;

public class SaveCrashTests
{
    /// <summary>
    /// For a long run: <c>dotnet test tests/Game --filter SaveCrash -- 'TestRunParameters.Parameter(name="crashes",
    /// value="200")'</c>
    /// </summary>
    [Test]
    public void EveryFileIsWholeWhenTheGameIsKilled()
    {
        int crashes = TestContext.Parameters.Get("crashes", 5);
        string folder = Directory.CreateTempSubdirectory("vantrel").FullName;
        using var world = new World { Folder = folder };
        using var entry = world.Enter();
        int last = 0;
        for (int i = 0; i < crashes; i++)
        {
            using var game = Process.Start(new ProcessStartInfo("dotnet", [typeof(SaveForever).Assembly.Location, folder])
            {
                RedirectStandardOutput = true,
            })!;
            // The kill lands somewhere in the round after these.
            for (int rounds = i % 10; rounds >= 0; rounds--)
                game.StandardOutput.ReadLine();
            game.Kill();
            game.WaitForExit();
            int round = SaveForever.Check();
            Assert.That(round, Is.GreaterThan(last));
            last = round;
        }
        TestContext.Out.WriteLine($"{crashes} crashes, {last} rounds");
        Directory.Delete(folder, true);
    }
}
