namespace Vantrel.Game.UI;

/// <summary>
/// Aims the slot on its object with a touch joystick. Releasing the joystick uses the slot, except in the bar's cancel
/// area.
/// </summary>
public class UICharacterHotkeyJoystickEventHandler : Component, IHotkeyJoystickEventHandler
{
    public const string HOTKEY_AXIS_X = "HotkeyAxisX_";
    public const string HOTKEY_AXIS_Y = "HotkeyAxisY_";

    private MobileMovementJoystick? joystick;

    public UICharacterHotkey? UICharacterHotkey { get; private set; }

    public bool Interactable => UICharacterHotkey?.IsAssigned() == true;

    public bool IsDragging { get; private set; }

    public Vector3? AimPosition { get; private set; }

    public void UpdateEvent()
    {
        if (joystick == null)
            return;
        joystick.Interactable = Interactable;
        if (!IsDragging && joystick.IsDragging)
        {
            UICharacterHotkeys.SetUsingHotkey(UICharacterHotkey);
            IsDragging = true;
        }

        // Another hotkey is being aimed, so this joystick is ignored.
        if (UICharacterHotkeys.UsingHotkey != UICharacterHotkey)
            IsDragging = false;
        if (!IsDragging)
            return;
        if (joystick.IsDragging)
        {
            AimPosition = UICharacterHotkey!.UpdateAimControls(
                new Vector2(
                    InputManager.GetAxis(joystick.axisXName, false), InputManager.GetAxis(joystick.axisYName, false)));
            return;
        }
        bool isCancel = UICharacterHotkey!.UICharacterHotkeys?.hotkeyCancelArea?.Contains(joystick.CurrentPosition) == true;
        UICharacterHotkeys.FinishHotkeyAimControls(isCancel);
        IsDragging = false;
    }

    protected override void OnBegin()
    {
        UICharacterHotkey = SceneObject.Get<UICharacterHotkey>();
        if (UICharacterHotkey?.UICharacterHotkeys?.hotkeyAimJoyStickTemplate is not { } template)
            return;
        joystick = World.Instantiate(template.SceneObject, SceneObject.Parent).Get<MobileMovementJoystick>()!;
        joystick.SceneObject.SetActive(true);
        joystick.Transform.LocalPosition = Transform.LocalPosition;
        (joystick.axisXName, joystick.axisYName) =
            (HOTKEY_AXIS_X + UICharacterHotkey.hotkeyId, HOTKEY_AXIS_Y + UICharacterHotkey.hotkeyId);
        (joystick.SetAsLastSiblingOnDrag, joystick.HideWhileIdle, joystick.Interactable) = (true, true, true);
        // It covers the slot, so it also has to take what is dropped there.
        joystick.SceneObject.GetOrAdd<UICharacterHotkeyDropHandler>().uiCharacterHotkey = UICharacterHotkey;
        UICharacterHotkeys.RegisterHotkeyJoystick(this);
    }
}
