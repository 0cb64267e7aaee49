using System.Diagnostics;
using Vantrel.Game.Tests.UI;

namespace Vantrel.Game.Tests.Control;

/// <summary>
/// Random keys steer every body over the real maps, in the same ways each time. Another seed leads them elsewhere, 0 draws a
/// new one, and more seconds make it longer: <c>dotnet test tests/Game --filter RandomWalk --
/// 'TestRunParameters.Parameter(name="walkSeed", value="0")'
/// 'TestRunParameters.Parameter(name="walkSeconds", value="1800")'</c>
/// </summary>
public class RandomWalkTests
{
    /// <summary>Simulated, at each frame rate.</summary>
    private const double SECONDS_ON_A_MAP = 10;

    private static readonly string[] Maps = ["Candlewharf", "Reedmoor", "TallowRing", "GreywickKeep"];
    private static readonly string[] Bodies = ["HillWayfarer", "ReedMarksman", "HillDuellist", "ReedDancer"];
    private static readonly string[] PaintedBodies = ["PaintedWayfarer", "PaintedPilgrim"];
    private static readonly int[] FrameRates = [5, 10, 20, 30, 60, 144];

    [Test]
    public void EveryBodyFollowsTheKeysAndStandsWhenTheyAreReleased()
    {
        double seconds = TestContext.Parameters.Get("walkSeconds", 0.0);
        int seed = TestContext.Parameters.Get("walkSeed", 1);
        if (seed == 0)
            seed = Environment.TickCount;
        TestContext.Progress.WriteLine($"Random walks with seed {seed}");
        var random = new RandomStream(seed);
        var faults = new List<string>();
        var watch = Stopwatch.StartNew();
        do
        {
            Walk(random, faults, new Session(Bodies.Length - 1, random.Pick(Maps)!, prepare: Choose(Bodies)));
            Walk(random, faults, new Session(
                PaintedBodies.Length - 1, "ChapelFrieze", "Pilgrim", startScene: "StartPainted",
                prepare: Choose(PaintedBodies)));
        }
        while (watch.Elapsed.TotalSeconds < seconds);
        if (faults.Count > 0)
            Assert.Fail($"{faults.Count} faults with seed {seed}:\n{string.Join('\n', faults)}");
    }

    private static Action<PeerWorld<LanRpgNetworkManager>> Choose(string[] bodies)
    {
        int made = 0;
        return peer => peer.Manager.SelectedCharacter!.EntityId = BaseGameData.MakeDataId(bodies[made++]);
    }

    private static void Walk(RandomStream random, List<string> faults, Session session)
    {
        using var game = session;
        RemoveInterruptions(session);
        string map = session.Host.World.ActiveScene.Name;
        bool isPeaceful = map is not ("TallowRing" or "GreywickKeep");
        var hands = session.Seats
            .Select(seat => new RandomHands(seat, new RandomStream(random.Int(0, int.MaxValue)), isPeaceful)).ToList();
        foreach (int framesASecond in FrameRates)
        {
            double frame = session.Peers.FrameSeconds = 1.0 / framesASecond;
            for (double passed = 0; passed < SECONDS_ON_A_MAP; passed += frame)
            {
                faults.AddRange(hands.Select(hand => hand.Frame(frame)).OfType<string>()
                    .Select(fault => $"{map}, {framesASecond} frames a second: {fault}"));
                session.Run(frame);
            }
        }
    }

    /// <summary>Monsters bar the way and kill, and a portal leads everybody to another map.</summary>
    private static void RemoveInterruptions(Session session) => session.Peers.Server.Do(() =>
    {
        var world = session.Host.World;
        foreach (var area in world.FindAll<MonsterSpawnArea>())
            world.Destroy(area.SceneObject);
        foreach (var entity in world.FindAll<BaseGameEntity>())
        {
            if (entity is BaseMonsterCharacterEntity or WarpPortalEntity)
                entity.Identity.Leave();
        }
    });
}
