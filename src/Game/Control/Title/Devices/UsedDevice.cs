namespace Vantrel.Game.Control;

/// <summary>Whether the player uses a gamepad at present, or keyboard and mouse. Fingers stand for a mouse.</summary>
internal struct UsedDevice
{
    public bool IsGamepad { get; private set; }

    /// <param name="countsSticks">Whether stick movement counts as gamepad use; if not, stick drift changes nothing.</param>
    public void Update(InputPlayer player, bool countsSticks)
    {
        if (player.Gamepad is { } gamepad && (gamepad.AnyWentDown || gamepad.AnyChanged
            || countsSticks && World.Current.Input.Device == DeviceKind.Gamepad))
            IsGamepad = true;
        if (player.Keyboard.AnyWentDown || player.Mouse.AnyChanged || World.Current.Input.Device == DeviceKind.Touch)
            IsGamepad = false;
    }

    /// <summary>Asks for the action of the device in use. Keys pressed while typing belong to the text field.</summary>
    public readonly bool WentDown(InputPlayer player, string gamepadAction, string keyboardAction) =>
        IsGamepad ? player.WentDown(gamepadAction) : player.WentDown(keyboardAction) && !GenericUtils.IsFocusInputField();
}
