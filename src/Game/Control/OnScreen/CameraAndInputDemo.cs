namespace Vantrel.Game.Control;

/// <summary>
/// Tries on-screen controls without a game: walks a capsule by the movement axes, as seen through a camera.
/// </summary>
public class CameraAndInputDemo : Component
{
    public CapsuleController? character;
    public Camera? controlleringCamera;
    public float moveSpeed = 5;

    protected override void OnBegin() => InputManager.useMobileInputOnNonMobile = true;

    protected override void OnFrame()
    {
        if (controlleringCamera?.Transform is not { } view)
            return;
        var direction = InputManager.GetAxis("Vertical", raw: false) * view.Forward
            + InputManager.GetAxis("Horizontal", raw: false) * view.Right;
        character?.SimpleMove(direction * moveSpeed * 1000 * World.DeltaTime);
    }
}
