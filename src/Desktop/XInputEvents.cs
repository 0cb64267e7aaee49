using System.Runtime.InteropServices;
using Vantrel.Desktop.Drawing;

namespace Vantrel.Desktop;

/// <summary>
/// A separate connection to the X server, for XInput 2.2 events that raylib doesn't pass on. On other systems, and with an
/// older server, there are no events.
/// </summary>
internal sealed unsafe partial class XInputEvents : IDisposable
{
    public const int RAW_BUTTON_PRESS = 15;
    public const int TOUCH_BEGIN = 18;
    public const int TOUCH_UPDATE = 19;
    public const int TOUCH_END = 20;

    private const string X11 = "libX11.so.6";
    private const string XI = "libXi.so.6";

    private const int ALL_MASTER_DEVICES = 1;
    private const int GENERIC_EVENT = 35;
    private const int CARDINAL = 6;

    private readonly nint display;
    private readonly int extension;

    /// <param name="kinds">Raw events are received from the whole screen, the others from this program's window.</param>
    public XInputEvents(params ReadOnlySpan<int> kinds)
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad(XI, out _))
            return;
        display = XDisplay.Open();
        int major = 2, minor = 2;
        if (display == 0 || !XQueryExtension(display, "XInputExtension", out extension, out _, out _)
            || XIQueryVersion(display, ref major, ref minor) != 0 || (major, minor) is (2, < 2))
            return;
        nint root = XDefaultRootWindow(display);
        nint window = kinds is [RAW_BUTTON_PRESS] ? root : XDisplay.IgnoringErrors(display, () => FindOwnWindow(root));
        if (window == 0)
            return;
        uint events = 0;
        foreach (int kind in kinds)
            events |= 1u << kind;
        var mask = new EventMask { Device = ALL_MASTER_DEVICES, Length = sizeof(uint), Events = &events };
        XISelectEvents(display, window, &mask, 1);
        XDisplay.Synchronize(display, false);
    }

    /// <param name="detail">The button, or the finger.</param>
    /// <param name="place">Of a touch, in pixels from the window's left and top.</param>
    public bool TryRead(out int kind, out int detail, out Vector2 place)
    {
        (kind, detail, place) = (0, 0, default);
        while (display != 0 && XPending(display) > 0)
        {
            Event found;
            XNextEvent(display, &found);
            if (found.Type != GENERIC_EVENT || found.Extension != extension || !XGetEventData(display, &found))
                continue;
            (kind, detail) = (found.Kind, found.Data->Detail);
            if (kind is >= TOUCH_BEGIN and <= TOUCH_END)
                place = new Vector2((float)found.Data->X, (float)found.Data->Y);
            XFreeEventData(display, &found);
            return true;
        }
        return false;
    }

    public void Dispose()
    {
        if (display != 0)
            XCloseDisplay(display);
    }

    /// <summary>Finds the window by its _NET_WM_PID, since raylib doesn't expose its id. 0 when there is none.</summary>
    private nint FindOwnWindow(nint window)
    {
        if (ProcessOf(window) == Environment.ProcessId)
            return window;
        if (XQueryTree(display, window, out _, out _, out nint* children, out int count) == 0)
            return 0;
        nint found = 0;
        for (int i = count - 1; i >= 0 && found == 0; i--)
            found = FindOwnWindow(children[i]);
        XDisplay.Free(children);
        return found;
    }

    private nint ProcessOf(nint window)
    {
        nint property = XInternAtom(display, "_NET_WM_PID", false);
        if (XGetWindowProperty(display, window, property, 0, 1, false, CARDINAL, out _, out _, out nint count, out _,
                out nint* values) != 0)
            return 0;
        nint process = count > 0 ? values[0] : 0;
        XDisplay.Free(values);
        return process;
    }

    [LibraryImport(X11)]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport(X11)]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool XQueryExtension(
        nint display, string name, out int extension, out int firstEvent, out int firstError);

    [LibraryImport(X11)]
    private static partial int XQueryTree(
        nint display, nint window, out nint root, out nint parent, out nint* children, out int count);

    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, [MarshalAs(UnmanagedType.Bool)] bool onlyIfExists);

    [LibraryImport(X11)]
    private static partial int XGetWindowProperty(
        nint display, nint window, nint property, nint offset, nint length, [MarshalAs(UnmanagedType.Bool)] bool deletes,
        nint wantedType, out nint type, out int format, out nint count, out nint rest, out nint* values);

    [LibraryImport(X11)]
    private static partial int XPending(nint display);

    [LibraryImport(X11)]
    private static partial int XNextEvent(nint display, Event* next);

    [LibraryImport(X11)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool XGetEventData(nint display, Event* cookie);

    [LibraryImport(X11)]
    private static partial void XFreeEventData(nint display, Event* cookie);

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

    /// <summary>XGenericEventCookie, padded to the size of XEvent.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct Event
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(32)] public int Extension;
        [FieldOffset(36)] public int Kind;
        [FieldOffset(48)] public EventData* Data;
    }

    /// <summary>XIDeviceEvent. Raw events have no X and Y.</summary>
    [StructLayout(LayoutKind.Explicit)]
    private struct EventData
    {
        [FieldOffset(56)] public int Detail;
        [FieldOffset(104)] public double X;
        [FieldOffset(112)] public double Y;
    }
}
