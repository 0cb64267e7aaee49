using Raylib_cs;

namespace Vantrel.Desktop;

/// <summary>
/// Clicks that begin and end between two looks at the devices, such as a tap on a touchpad while a frame takes long. The library
/// only knows which buttons are down at present, but the X server tells everybody who asks of each single press. Other systems
/// aren't asked: there such a click is lost.
/// </summary>
internal sealed class QuickClicks : IDisposable
{
    private const int BUTTONS = 3;

    /// <summary>Presses that the library hasn't shown yet, by the X server's number of the button.</summary>
    private readonly int[] open = new int[BUTTONS + 1];
    private readonly XInputEvents events = new(XInputEvents.RAW_BUTTON_PRESS);

    /// <summary>Ask after each look at the devices, once for each button.</summary>
    /// <param name="wentDown">The library has shown a press since the last time.</param>
    /// <returns>Whether there was a press that it will never show.</returns>
    public bool Find(MouseButton button, bool isDown, bool wentDown)
    {
        int number = button switch
        {
            MouseButton.Left => 1,
            MouseButton.Middle => 2,
            _ => 3,
        };
        // Known before this look, and still not shown.
        bool isMissing = !isDown && open[number] > 0;
        Read();
        if (wentDown || isMissing)
            open[number]--;
        else
            // What the server told of too late for the last look has come by now.
            open[number] = Math.Max(open[number], 0);
        return isMissing;
    }

    public void Dispose() => events.Dispose();

    private void Read()
    {
        while (events.TryRead(out _, out int button, out _))
        {
            // Presses outside of the window aren't meant for the game.
            if (button <= BUTTONS && Raylib.IsCursorOnScreen())
                open[button]++;
        }
    }
}
