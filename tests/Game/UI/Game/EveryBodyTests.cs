namespace Vantrel.Game.Tests.UI;

/// <summary>
/// What every player does, with each body: in the real maps and with the real layouts, at few and at many frames a second.
/// The tests of a map share its players, so each begins by placing them.
/// </summary>
public class EveryBodyTests
{
    private const string KEEP = "GreywickKeep";

    /// <summary>In the order of a session's seats.</summary>
    private static readonly string[] BODIES = ["HillWayfarer", "ReedMarksman", "HillDuellist", "ReedDancer"];

    private readonly Dictionary<string, Session> sessions = [];

    [OneTimeTearDown]
    public void Leave()
    {
        foreach (var session in sessions.Values)
            session.Dispose();
    }

    [Test]
    public void AKeyWalksAsFarAtAnyFrameRateUntilItIsReleased([Values(20, 144)] int framesASecond)
    {
        var session = Enter(KEEP, framesASecond);
        Place(session, static i => new Vector3(i * 3 - 10, 0, -76));
        Hold(session, KeyCode.W, seconds: 1);
        session.Run(0.3);
        var ends = session.Seats.Select(static seat => seat.Player.Transform.Position).ToArray();
        session.Run(0.3);
        foreach (var (seat, end) in session.Seats.Zip(ends))
        {
            float speed = seat.Do(() => seat.Player.GetMoveSpeed());
            // A key takes a moment to full speed.
            Assert.That((end.Z + 76) / speed, Is.InRange(0.75f, 1.1f), $"{seat.Player}");
            Assert.That(Vector3.Distance(seat.Player.Transform.Position, end), Is.LessThan(0.02f), $"{seat.Player}");
        }
    }

    /// <summary>One player for each body; at the keep two, so that they can meet their like.</summary>
    private Session Enter(string map, int framesASecond)
    {
        if (!sessions.TryGetValue(map, out var session))
        {
            int made = 0;
            session = new Session(BODIES.Length * (map == KEEP ? 2 : 1) - 1, map, prepare: peer =>
                peer.Manager.SelectedCharacter!.EntityId = BaseGameData.MakeDataId(BODIES[made++ % BODIES.Length]));
            sessions.Add(map, session);
        }
        session.Peers.FrameSeconds = 1.0 / framesASecond;
        return session;
    }

    /// <summary>Teleports the player of each seat and turns its view to the north.</summary>
    private static void Place(Session session, Func<int, Vector3> positionOf)
    {
        session.Peers.Server.Do(() =>
        {
            for (int i = 0; i < session.Seats.Count; i++)
                session.Seats[i].ServerCopy.Teleport(positionOf(i));
        });
        foreach (var seat in session.Seats)
            seat.Do(static () => BasePlayerCharacterController.Singleton!.CacheGameplayCameraControls!.yRotation = 0);
        session.Run(0.5);
    }

    /// <summary>All players press the key together.</summary>
    private static void Hold(Session session, KeyCode key, double seconds)
    {
        foreach (var seat in session.Seats)
            seat.World.Input.Next.WentDown.Add(key);
        session.Run(seconds);
        foreach (var seat in session.Seats)
            seat.World.Input.Next.WentUp.Add(key);
        session.Run(session.Peers.FrameSeconds);
    }
}
