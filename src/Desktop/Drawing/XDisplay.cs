using System.Runtime.InteropServices;

namespace Vantrel.Desktop.Drawing;

/// <summary>
/// The X display on Linux. Check it first: opening a window without a display, or without OpenGL 3.3, ends the process.
/// </summary>
internal static unsafe partial class XDisplay
{
    private const string X11 = "libX11.so.6";
    private const string GL = "libGL.so.1";
    private const string RANDR = "libXrandr.so.2";

    /// <summary>GLX attributes, zero-terminated: window drawable, RGBA, double-buffered.</summary>
    private static readonly int[] Config = [0x8010, 1, 0x8011, 1, 5, 1, 0];

    /// <summary>Version 3.3, forward-compatible, core profile: what the window will ask for.</summary>
    private static readonly int[] Context = [0x2091, 3, 0x2092, 3, 0x2094, 2, 0x9126, 1, 0];

    /// <summary>A message for the player when no window can open, otherwise null.</summary>
    public static string? FindFault()
    {
        if (!OperatingSystem.IsLinux())
            return null;
        // The connection stays open: Xvfb resets when its last client leaves, and the window would fail to connect
        // meanwhile.
        nint display = Open();
        if (display == 0)
            return "There is no display to open a window on. Start with --headless to run a server, or under xvfb-run.";
        if (!IgnoringErrors(display, () => HasMonitor(display)))
            return "No monitor is on: switch one on, or start with --headless to run a server.";
        return IgnoringErrors(display, () => HasOpenGl(display))
            ? null : "This display doesn't offer OpenGL 3.3, which Vantrel needs.";
    }

    /// <summary>Opens a new connection; 0 when there is no display.</summary>
    public static nint Open()
    {
        try
        {
            return OpenDisplay(0);
        }
        catch (DllNotFoundException)
        {
            return 0;
        }
    }

    /// <summary>For requests that may fail: an error that nobody handles ends the process.</summary>
    public static T IgnoringErrors<T>(nint display, Func<T> ask)
    {
        nint handler = SetErrorHandler(&Ignore);
        try
        {
            return ask();
        }
        finally
        {
            Synchronize(display, false);
            SetErrorHandler((delegate* unmanaged<nint, nint, int>)handler);
        }
    }

    /// <summary>A display that can't tell, such as a remote one, counts as a monitor.</summary>
    private static bool HasMonitor(nint display)
    {
        try
        {
            var screen = GetScreenResources(display, GetDefaultRootWindow(display));
            if (screen == null)
                return true;
            bool isOn = screen->CrtcCount == 0;
            for (int i = 0; i < screen->CrtcCount && !isOn; i++)
            {
                var crtc = GetCrtc(display, screen, screen->Crtcs[i]);
                isOn = crtc == null || crtc->Mode != 0;
                if (crtc != null)
                    FreeCrtc(crtc);
            }
            FreeScreenResources(screen);
            return isOn;
        }
        catch (DllNotFoundException)
        {
            return true;
        }
    }

    private static bool HasOpenGl(nint display)
    {
        try
        {
            if (!HasGlx(display, out _, out _))
                return false;
            nint* configs = ChooseConfigs(display, GetDefaultScreen(display), Config, out int count);
            var create = (delegate* unmanaged<nint, nint, nint, int, int*, nint>)GetFunction("glXCreateContextAttribsARB");
            if (count == 0 || create == null)
                return false;
            nint context;
            fixed (int* wanted = Context)
                context = create(display, configs[0], 0, 1, wanted);
            Free(configs);
            if (context != 0)
                DestroyContext(display, context);
            return context != 0;
        }
        catch (DllNotFoundException)
        {
            return false;
        }
    }

    [UnmanagedCallersOnly]
    private static int Ignore(nint display, nint error) => 0;

    [LibraryImport(X11, EntryPoint = "XOpenDisplay")]
    private static partial nint OpenDisplay(nint name);

    [LibraryImport(X11, EntryPoint = "XDefaultScreen")]
    private static partial int GetDefaultScreen(nint display);

    [LibraryImport(X11, EntryPoint = "XDefaultRootWindow")]
    private static partial nint GetDefaultRootWindow(nint display);

    [LibraryImport(X11, EntryPoint = "XSetErrorHandler")]
    private static partial nint SetErrorHandler(delegate* unmanaged<nint, nint, int> handler);

    [LibraryImport(X11, EntryPoint = "XSync")]
    public static partial int Synchronize(nint display, [MarshalAs(UnmanagedType.Bool)] bool discards);

    [LibraryImport(X11, EntryPoint = "XFree")]
    public static partial int Free(nint* data);

    [LibraryImport(GL, EntryPoint = "glXQueryExtension")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool HasGlx(nint display, out int errorBase, out int eventBase);

    [LibraryImport(GL, EntryPoint = "glXChooseFBConfig")]
    private static partial nint* ChooseConfigs(nint display, int screen, int[] wanted, out int count);

    [LibraryImport(GL, EntryPoint = "glXGetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint GetFunction(string name);

    [LibraryImport(GL, EntryPoint = "glXDestroyContext")]
    private static partial void DestroyContext(nint display, nint context);

    [LibraryImport(RANDR, EntryPoint = "XRRGetScreenResourcesCurrent")]
    private static partial ScreenResources* GetScreenResources(nint display, nint window);

    [LibraryImport(RANDR, EntryPoint = "XRRFreeScreenResources")]
    private static partial void FreeScreenResources(ScreenResources* screen);

    [LibraryImport(RANDR, EntryPoint = "XRRGetCrtcInfo")]
    private static partial Crtc* GetCrtc(nint display, ScreenResources* screen, nint id);

    [LibraryImport(RANDR, EntryPoint = "XRRFreeCrtcInfo")]
    private static partial void FreeCrtc(Crtc* crtc);

    /// <summary>The beginning of <c>XRRScreenResources</c>.</summary>
    private struct ScreenResources
    {
        public nint Time, ConfigTime;
        public int CrtcCount;
        public nint* Crtcs;
    }

    /// <summary>The beginning of <c>XRRCrtcInfo</c>, what one monitor shows.</summary>
    private struct Crtc
    {
        public nint Time;
        public int X, Y, Width, Height;
        public nint Mode;
    }
}
