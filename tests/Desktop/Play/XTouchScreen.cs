using System.Diagnostics;
using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace Vantrel.Desktop.Tests.Play;

/// <summary>
/// A private X server with a virtual touch screen; windows open there until it is disposed. Xvfb and XTest can't make
/// touches, but the full server's driver "inputtest" takes them from a socket.
/// </summary>
internal sealed partial class XTouchScreen : IDisposable
{
    private const string XORG = "/usr/lib/xorg";
    private const int WIDTH = 800;
    private const int HEIGHT = 600;

    private readonly string folder = Directory.CreateTempSubdirectory("touch").FullName;
    private readonly string? displayBefore = Environment.GetEnvironmentVariable("DISPLAY");
    private readonly Socket driver = new(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
    private readonly Process server;

    public XTouchScreen()
    {
        string socket = Path.Combine(folder, "socket"), config = Path.Combine(folder, "xorg.conf");
        File.WriteAllText(config, $"""
            Section "ServerFlags"
              Option "AutoAddDevices" "false"
            EndSection
            Section "Device"
              Identifier "card"
              Driver "dummy"
              VideoRam 32768
            EndSection
            Section "Screen"
              Identifier "screen"
              Device "card"
              DefaultDepth 24
              SubSection "Display"
                Virtual {WIDTH} {HEIGHT}
              EndSubSection
            EndSection
            Section "InputDevice"
              Identifier "fingers"
              Driver "inputtest"
              Option "SocketPath" "{socket}"
              Option "DeviceType" "Touch"
            EndSection
            Section "ServerLayout"
              Identifier "layout"
              Screen "screen"
              InputDevice "fingers"
            EndSection

            """);
        string[] arguments =
        [
            "-displayfd", "1", "-config", config, "-logfile", Path.Combine(folder, "log"), "-noreset", "-nolisten", "tcp",
            "-novtswitch", "-sharevts",
        ];
        var start =
            new ProcessStartInfo($"{XORG}/Xorg", arguments) { RedirectStandardOutput = true, RedirectStandardError = true };
        server = Process.Start(start)!;
        server.BeginErrorReadLine();
        Connect(socket);
        // Message length, message type, protocol version 1.1.
        driver.Send(MemoryMarshal.AsBytes<int>([12, 0, 0x10001]));
        driver.Receive(new byte[12]);
        SetEnvironment("DISPLAY", $":{server.StandardOutput.ReadLine()}", 1);
    }

    public static bool IsInstalled => File.Exists($"{XORG}/modules/drivers/dummy_drv.so");

    /// <param name="point">In pixels from the screen's left and top.</param>
    public void Send(int finger, TouchPhase phase, Vector2 point)
    {
        const int LENGTH = 1056, TOUCH = 6, X_AND_Y = 3, VALUES = 32;
        int kind = phase switch
        {
            TouchPhase.Began => XInputEvents.TOUCH_BEGIN,
            TouchPhase.Ended => XInputEvents.TOUCH_END,
            _ => XInputEvents.TOUCH_UPDATE,
        };
        byte[] message = new byte[LENGTH];
        MemoryMarshal.AsBytes<int>([LENGTH, TOUCH, finger, kind, 0, X_AND_Y]).CopyTo(message);
        MemoryMarshal.AsBytes<double>([point.X / WIDTH * ushort.MaxValue, point.Y / HEIGHT * ushort.MaxValue])
            .CopyTo(message.AsSpan(VALUES));
        driver.Send(message);
    }

    public void Dispose()
    {
        SetEnvironment("DISPLAY", displayBefore ?? "", 1);
        driver.Dispose();
        // On SIGTERM the server removes its own socket.
        const int TERMINATE = 15;
        Signal(server.Id, TERMINATE);
        server.WaitForExit();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private void Connect(string socket)
    {
        while (!driver.Connected)
        {
            if (server.HasExited)
                Assert.Fail($"The X server has ended:\n{File.ReadAllText(Path.Combine(folder, "log"))}");
            try
            {
                driver.Connect(new UnixDomainSocketEndPoint(socket));
            }
            catch (SocketException)
            {
                Thread.Sleep(20);
            }
        }
    }

    /// <summary>Native libraries don't see what <see cref="Environment"/> sets.</summary>
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetEnvironment(string name, string value, int overwrites);

    [LibraryImport("libc", EntryPoint = "kill")]
    private static partial int Signal(int process, int signal);
}
