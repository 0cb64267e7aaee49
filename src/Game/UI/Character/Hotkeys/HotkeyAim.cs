namespace Vantrel.Game.UI;

/// <summary>The aiming state shared by all hotkey bars and the inventory: one skill or item is aimed at a time.</summary>
internal sealed class HotkeyAim
{
    private UICharacterHotkey? slot;

    /// <summary>Null once the slot has been destroyed.</summary>
    public UICharacterHotkey? Slot
    {
        get => slot.IsAlive() ? slot : null;
        set => slot = value;
    }

    public Vector3? Position { get; set; }

    public List<IHotkeyJoystickEventHandler> Joysticks { get; } = [];

    /// <summary>The hidden slot for skills and items that aren't on a bar.</summary>
    public UICharacterHotkey? OtherHotkey { get; set; }
}
