namespace Vantrel.Game.Control;

/// <summary>Walks by keys and looks from behind.</summary>
[AfterFrame(AfterFrameGroup.Cameras)]
public class PlayerCharacterController : BasePlayerCharacterController // not built yet
{
    private float yaw;
    private float pitch = 20;
    private bool isLeftHand;
    private Camera? view;

    protected override void OnFrame()
    {
        if (PlayerCharacterEntity is not { } character)
            return;
        if (InputManager.GetButton("CameraRotate"))
        {
            yaw += InputManager.GetAxis("Mouse X", raw: true) * 3;
            pitch = Math.Clamp(pitch - InputManager.GetAxis("Mouse Y", raw: true) * 3, -30, 80);
        }
        var wish = new Vector3(InputManager.GetAxis("Horizontal", raw: true), 0, InputManager.GetAxis("Vertical", raw: true));
        var direction = Vector3.Transform(MathEx.Normalize(wish), MathEx.Euler(0, yaw, 0));
        var state = wish == Vector3.Zero ? MovementState.None : MovementState.Forward;
        if (InputManager.GetButtonDown("Jump"))
            state |= MovementState.IsJump;
        character.KeyMovement(direction, state);
        character.SetExtraMovement(InputManager.GetButton("Sprint") ? ExtraMovementState.IsSprinting : ExtraMovementState.None);
        if (wish != Vector3.Zero)
            character.SetLookRotation(MathEx.LookRotation(direction));
        if (InputManager.GetButton("Attack") && character.CallServerAttack(isLeftHand))
            isLeftHand = !isLeftHand;
        if (InputManager.GetButtonDown("Activate"))
            character.CallServerRespawn();
    }

    protected override void OnAfterFrame()
    {
        if (PlayerCharacterEntity is not { } character)
            return;
        view ??= SceneObject.GetOrAdd<Camera>();
        view.Transform.Rotation = MathEx.Euler(pitch, yaw, 0);
        view.Transform.Position = character.CameraTargetTransform.Position - view.Transform.Forward * 6;
    }
}
