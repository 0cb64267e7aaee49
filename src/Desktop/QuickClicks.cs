using Raylib_cs;

namespace Vantrel.Desktop;

/// <summary>
/// Detects clicks that begin and end between two input polls, such as a touchpad tap during a long frame. raylib reports
/// only the current button state, but the X server sends an event for each press. On other systems such a click is lost.
/// </summary>
internal sealed class QuickClicks : IDisposable
{
    private const int BUTTONS = 3;

    /// <summary>Presses that raylib hasn't reported yet, by X button number.</summary>
    private readonly int[] pending = new int[BUTTONS + 1];
    private readonly XInputEvents events = new(XInputEvents.RAW_BUTTON_PRESS);

    /// <summary>Call after each input poll, once for each button.</summary>
    /// <param name="wentDown">raylib has reported a press since the last call.</param>
    /// <returns>Whether there was a press that raylib missed.</returns>
    public bool Find(MouseButton button, bool isDown, bool wentDown)
    {
        int number = button switch
        {
            MouseButton.Left => 1,
            MouseButton.Middle => 2,
            _ => 3,
        };
        // Received before this poll, and still not reported by raylib.
        bool isMissing = !isDown && pending[number] > 0;
        Read();
        if (wentDown || isMissing)
            pending[number]--;
        else
            // X events that were late for the last poll have arrived by now.
            pending[number] = Math.Max(pending[number], 0);
        return isMissing;
    }

    public void Dispose() => events.Dispose();

    private void Read()
    {
        while (events.TryRead(out _, out int button, out _))
        {
            // Presses outside of the window aren't meant for the game.
            if (button <= BUTTONS && Raylib.IsCursorOnScreen())
                pending[button]++;
        }
    }
}
