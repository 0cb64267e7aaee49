namespace Vantrel.Game.UI;

/// <summary>Aims one hotkey by touch. The hotkey bar calls its update.</summary>
public interface IHotkeyJoystickEventHandler
{
    UICharacterHotkey? UICharacterHotkey { get; }

    bool Interactable { get; }

    bool IsDragging { get; }

    /// <summary>Null for a hotkey that needs no aiming.</summary>
    Vector3? AimPosition { get; }

    void UpdateEvent();
}
