using System.Runtime.InteropServices;
using Raylib_cs;
using Vantrel.Desktop.Drawing;

namespace Vantrel.Desktop;

/// <summary>
/// Clicks that begin and end between two looks at the devices, such as a tap on a touchpad while a frame takes long. The library
/// only knows which buttons are down at present, but the X server tells everybody who asks of each single press. Other systems
/// aren't asked: there such a click is lost.
/// </summary>
internal sealed unsafe partial class QuickClicks : IDisposable
{
    private const string X11 = "libX11.so.6";
    private const string XI = "libXi.so.6";

    private const int ALL_MASTER_DEVICES = 1;
    private const int GENERIC_EVENT = 35;
    private const int RAW_BUTTON_PRESS = 15;
    private const int BUTTONS = 3;

    /// <summary>Presses that the library hasn't shown yet, by the X server's number of the button.</summary>
    private readonly int[] open = new int[BUTTONS + 1];
    private readonly nint display;
    private readonly int extension;

    public QuickClicks()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad(XI, out _))
            return;
        display = XDisplay.Open();
        if (display == 0)
            return;
        int major = 2, minor = 2;
        if (!XQueryExtension(display, "XInputExtension", out extension, out _, out _)
            || XIQueryVersion(display, ref major, ref minor) != 0)
            return;
        uint events = 1 << RAW_BUTTON_PRESS;
        var mask = new EventMask { Device = ALL_MASTER_DEVICES, Length = sizeof(uint), Events = &events };
        XISelectEvents(display, XDefaultRootWindow(display), &mask, 1);
    }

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

    public void Dispose()
    {
        if (display != 0)
            XCloseDisplay(display);
    }

    private void Read()
    {
        while (display != 0 && XPending(display) > 0)
        {
            Event found;
            XNextEvent(display, &found);
            if (found.Type != GENERIC_EVENT || found.Extension != extension || !XGetEventData(display, &found))
                continue;
            // Elsewhere it's none of ours.
            if (found.Kind == RAW_BUTTON_PRESS && found.Data->Button <= BUTTONS && Raylib.IsCursorOnScreen())
                open[found.Data->Button]++;
            XFreeEventData(display, &found);
        }
    }

    [LibraryImport(X11)]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport(X11)]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool XQueryExtension(nint display, string name, out int extension, out int firstEvent, out int firstError);

    [LibraryImport(X11)]
    private static partial int XPending(nint display);

    [LibraryImport(X11)]
    private static partial int XNextEvent(nint display, Event* next);

    [LibraryImport(X11)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool XGetEventData(nint display, Event* told);

    [LibraryImport(X11)]
    private static partial void XFreeEventData(nint display, Event* told);

    [LibraryImport(XI)]
    private static partial int XIQueryVersion(nint display, ref int major, ref int minor);

    [LibraryImport(XI)]
    private static partial int XISelectEvents(nint display, nint window, EventMask* masks, int count);

    private struct EventMask
    {
        public int Device;
        public int Length;
        public uint* Events;
    }

    /// <summary>An event of an extension; others are as long at most.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct Event
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(32)] public int Extension;
        [FieldOffset(36)] public int Kind;
        [FieldOffset(48)] public RawEvent* Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct RawEvent
    {
        [FieldOffset(56)] public int Button;
    }
}
