namespace Vantrel.Game.Control;

/// <summary>The usual controls on a touch screen, where swipes turn the camera all the time.</summary>
public sealed class Zerv_Mobile_PlayerCharacterController : PlayerCharacterController
{
    protected override void UpdateCamera(bool isFree) { }
}
