namespace Vantrel.Game.Control;

/// <summary>
/// The point-and-click controls for a touch screen, where a finger on a button or stick is always over the HUD.
/// </summary>
public class Zerv_Mobile_PlayerCharacterController : PlayerCharacterController
{
    /// <summary>
    /// Swipes turn the camera without a button. A mouse would turn it with every move, so it keeps its button.
    /// </summary>
    protected override void UpdateCamera(bool isFree)
    {
        if (!InputManager.useMobileInputOnNonMobile)
            base.UpdateCamera(isFree);
    }
}
