namespace Vantrel.Game.UI;

/// <summary>Aims one hotkey by touch. The bar runs it.</summary>
public interface IHotkeyJoystickEventHandler
{
    UICharacterHotkey? UICharacterHotkey { get; }

    bool Interactable { get; }

    bool IsDragging { get; }

    /// <summary>None for what isn't aimed.</summary>
    Vector3? AimPosition { get; }

    void UpdateEvent();
}
