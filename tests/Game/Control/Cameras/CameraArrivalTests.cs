using Vantrel.Game.Tests.UI;

namespace Vantrel.Game.Tests.Control;

public class CameraArrivalTests
{
    [Test]
    public void AGameBeginsWithTheStoredYawAndAnotherMapWithAViewAhead()
    {
        using var session = new Session(prepare: static peer => peer.World.Preferences.SetFloat("GAMEPLAY_YRotation", 70));
        var seat = session.Host;
        float Yaw() => seat.Controller<PlayerCharacterController>().CacheGameplayCameraControls!.yRotation;
        Assert.That(Yaw(), Is.EqualTo(70));
        var before = seat.Player;
        seat.Do(() => session.Peers.Server.Manager.WarpCharacter(
            before, "TallowRing", new Vector3(0, 0, -12), overrideRotation: true, new Vector3(0, 200, 0)));
        session.Peers.Until(() => seat.IsPlaying && seat.Player != before, "it has arrived");
        session.Run(0.2);
        Assert.That(Yaw(), Is.EqualTo(200).Within(0.1f));
    }
}
