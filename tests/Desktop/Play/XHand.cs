using System.Runtime.InteropServices;
using Raylib = Raylib_cs.Raylib;

namespace Vantrel.Desktop.Tests.Play;

/// <summary>
/// Sends real mouse and key events to an X display through XTest. After each event it runs frames until the game has
/// received it.
/// </summary>
internal sealed partial class XHand : IDisposable
{
    private const string X11 = "libX11.so.6";
    private const string XTEST = "libXtst.so.6";

    /// <summary>In frames.</summary>
    private const int LONGEST_WAIT = 100;

    private readonly World world;
    private readonly Action frame;
    private readonly nint display = XOpenDisplay(null);

    public XHand(World world, Action frame)
    {
        (this.world, this.frame) = (world, frame);
        // With auto-repeat, a slow frame would type a letter many times.
        XAutoRepeatOff(display);
    }

    public void MoveTo(Vector2 point)
    {
        // A position outside the display would terminate the process.
        Assert.That(
            point is { X: >= 0, Y: >= 0 } && point.X < world.ScreenSize.X && point.Y < world.ScreenSize.Y,
            $"{point} lies in the window.");
        var corner = Raylib.GetWindowPosition();
        var (x, y) = ((int)(corner.X + point.X), (int)(corner.Y + world.ScreenSize.Y - point.Y));
        XTestFakeMotionEvent(display, -1, x, y, 0);
        Wait(() => Vector2.Distance(world.Input.Pointer, point) < 2, $"the pointer is at {point}");
    }

    /// <summary>Sends relative mouse motion; upwards is positive.</summary>
    public void MoveBy(int x, int y)
    {
        XTestFakeRelativeMotionEvent(display, x, -y, 0);
        XSync(display, false);
        frame();
        Wait(() => world.Input.PointerMove != default, "the mouse has moved");
    }

    public void Click(Vector2 point)
    {
        MoveTo(point);
        XTestFakeButtonEvent(display, 1, true, 0);
        Wait(() => world.Input.IsHeld(KeyCode.Mouse0), "the mouse button is down");
        XTestFakeButtonEvent(display, 1, false, 0);
        Wait(() => !world.Input.IsHeld(KeyCode.Mouse0), "the mouse button is up");
        // One more frame for the effects of the release.
        frame();
    }

    /// <summary>Presses and releases between two input polls, and runs no frame.</summary>
    public void ClickQuickly()
    {
        XTestFakeButtonEvent(display, 1, true, 0);
        XTestFakeButtonEvent(display, 1, false, 0);
        XSync(display, false);
    }

    public void Press(KeyCode key)
    {
        XTestFakeKeyEvent(display, CodeOf(key), true, 0);
        Wait(() => world.Input.IsHeld(key), $"{key} is down");
    }

    public void Release(KeyCode key)
    {
        XTestFakeKeyEvent(display, CodeOf(key), false, 0);
        Wait(() => !world.Input.IsHeld(key), $"{key} is up");
        frame();
    }

    public void Tap(KeyCode key)
    {
        Press(key);
        Release(key);
    }

    /// <param name="text">Letters only; capitals are typed with Shift.</param>
    public void Type(string text)
    {
        foreach (char letter in text)
        {
            if (char.IsUpper(letter))
                Press(KeyCode.LeftShift);
            Tap(Enum.Parse<KeyCode>(letter.ToString(), ignoreCase: true));
            if (char.IsUpper(letter))
                Release(KeyCode.LeftShift);
        }
    }

    /// <summary>Asks the focused window to close, as its title bar's button does, and runs no frame.</summary>
    public unsafe void CloseWindow()
    {
        XGetInputFocus(display, out nint window, out _);
        const int CLIENT_MESSAGE = 33;
        var message = stackalloc nint[24];
        (message[0], message[4], message[5], message[6], message[7]) =
            (CLIENT_MESSAGE, window, XInternAtom(display, "WM_PROTOCOLS", false), 32,
                XInternAtom(display, "WM_DELETE_WINDOW", false));
        XSendEvent(display, window, false, 0, message);
        XSync(display, false);
    }

    /// <summary>Tells the focused window so, as a window manager does, and runs no frame.</summary>
    public unsafe void Minimize(bool isMinimized)
    {
        const int NORMAL = 1, ICONIC = 3;
        XGetInputFocus(display, out nint window, out _);
        nint property = XInternAtom(display, "WM_STATE", false);
        var state = stackalloc nint[] { isMinimized ? ICONIC : NORMAL, 0 };
        XChangeProperty(display, window, property, property, 32, 0, state, 2);
        XSync(display, false);
    }

    public void Dispose()
    {
        XAutoRepeatOn(display);
        XCloseDisplay(display);
    }

    private void Wait(Func<bool> isNoticed, string what)
    {
        for (int i = 0; !isNoticed(); i++, frame())
        {
            Assert.That(i, Is.LessThan(LONGEST_WAIT), $"The game doesn't notice that {what}.");
            // The display may be busy. Once it answers, it has delivered all earlier events to the window.
            XSync(display, false);
        }
    }

    private byte CodeOf(KeyCode key)
    {
        string name = key switch
        {
            KeyCode.Space => "space",
            KeyCode.LeftShift => "Shift_L",
            _ => key.ToString(),
        };
        return XKeysymToKeycode(display, XStringToKeysym(name));
    }

    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport(X11)]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport(X11)]
    private static partial int XAutoRepeatOff(nint display);

    [LibraryImport(X11)]
    private static partial int XAutoRepeatOn(nint display);

    [LibraryImport(X11)]
    private static partial int XSync(nint display, [MarshalAs(UnmanagedType.Bool)] bool discards);

    [LibraryImport(X11)]
    private static partial int XGetInputFocus(nint display, out nint window, out int revert);

    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, [MarshalAs(UnmanagedType.Bool)] bool onlyIfExists);

    [LibraryImport(X11)]
    private static unsafe partial int XSendEvent(
        nint display, nint window, [MarshalAs(UnmanagedType.Bool)] bool spreads, nint mask, nint* message);

    [LibraryImport(X11)]
    private static unsafe partial int XChangeProperty(
        nint display, nint window, nint property, nint type, int format, int mode, nint* data, int count);

    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nuint XStringToKeysym(string name);

    [LibraryImport(X11)]
    private static partial byte XKeysymToKeycode(nint display, nuint keysym);

    [LibraryImport(XTEST)]
    private static partial int XTestFakeMotionEvent(nint display, int screen, int x, int y, nuint delay);

    [LibraryImport(XTEST)]
    private static partial int XTestFakeRelativeMotionEvent(nint display, int x, int y, nuint delay);

    [LibraryImport(XTEST)]
    private static partial int XTestFakeButtonEvent(
        nint display, uint button, [MarshalAs(UnmanagedType.Bool)] bool isDown, nuint delay);

    [LibraryImport(XTEST)]
    private static partial int XTestFakeKeyEvent(
        nint display, uint code, [MarshalAs(UnmanagedType.Bool)] bool isDown, nuint delay);
}
