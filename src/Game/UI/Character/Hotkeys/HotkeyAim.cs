namespace Vantrel.Game.UI;

/// <summary>The one skill or thing in the game that the player aims at present, whichever bar or bag it came from.</summary>
internal sealed class HotkeyAim
{
    private UICharacterHotkey? slot;

    /// <summary>One that has gone with its screen isn't aimed any more.</summary>
    public UICharacterHotkey? Slot
    {
        get => slot.IsAlive() ? slot : null;
        set => slot = value;
    }

    public Vector3? Position { get; set; }

    public List<IHotkeyJoystickEventHandler> Joysticks { get; } = [];

    /// <summary>Uses what isn't on any bar.</summary>
    public UICharacterHotkey? OtherHotkey { get; set; }
}
