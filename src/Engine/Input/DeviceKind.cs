namespace Vantrel.Engine.Input;

public enum DeviceKind
{
    /// <summary>With the mouse.</summary>
    Keyboard,
    Gamepad,
    Touch,
}
