using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vantrel.Desktop.Drawing;

/// <summary>
/// The few GL calls that rlgl lacks: plain exports of the system's GL library. For the window's thread only.
/// </summary>
internal static partial class Gl
{
    private const int TEXTURE_2D = 0x0DE1;
    private const int RENDERER = 0x1F01;
    private const int COMPARE_MODE = 0x884C;
    private const int COMPARE_FUNCTION = 0x884D;
    private const int COMPARE_WITH_TEXTURE = 0x884E;
    private const int LESS_OR_EQUAL = 0x0203;
    private const int ALWAYS = 0x0207;

    static Gl()
    {
        NativeLibrary.SetDllImportResolver(typeof(Gl).Assembly, static (name, _, _) => name != "gl" ? 0 : NativeLibrary.Load(
            OperatingSystem.IsWindows() ? "opengl32.dll"
            : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1"));
    }

    public static string Renderer => Marshal.PtrToStringUTF8(GetText(RENDERER)) ?? "";

    /// <summary>
    /// Software GL allocates and frees big blocks at every draw. With glibc's defaults the heap is given back and fetched
    /// again each time, which can make a frame three times as long. Call it before the window opens.
    /// </summary>
    public static void KeepHeap()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            SetHeap(-1, 1 << 30); // trim threshold
            SetHeap(-2, 64 << 20); // top pad
            SetHeap(-3, 1 << 30); // map threshold
        }
        catch (EntryPointNotFoundException)
        {
            // mallopt is specific to glibc, as is the problem.
        }
    }

    [LibraryImport("gl", EntryPoint = "glFinish")]
    public static partial void Finish();

    /// <summary>Copies this area of the bound framebuffer's depth to the same place in the texture.</summary>
    public static void CopyDepth(uint texture, int x, int y, int width, int height)
    {
        Rlgl.EnableTexture(texture);
        CopyToTexture(TEXTURE_2D, 0, x, y, x, y, width, height);
        Rlgl.DisableTexture();
    }

    /// <param name="isOn">Off, what is drawn replaces the depth, however far away it is.</param>
    public static void CompareDepth(bool isOn) => SetDepthFunction(isOn ? LESS_OR_EQUAL : ALWAYS);

    /// <summary>Turns on depth comparison and linear filtering, for sampling as a shadow map.</summary>
    public static void CompareDepth(uint texture)
    {
        Rlgl.EnableTexture(texture);
        SetTexture(TEXTURE_2D, COMPARE_MODE, COMPARE_WITH_TEXTURE);
        SetTexture(TEXTURE_2D, COMPARE_FUNCTION, LESS_OR_EQUAL);
        SetTexture(TEXTURE_2D, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        SetTexture(TEXTURE_2D, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.DisableTexture();
    }

    [LibraryImport("gl", EntryPoint = "glCopyTexSubImage2D")]
    private static partial void CopyToTexture(
        int target, int level, int toX, int toY, int x, int y, int width, int height);

    [LibraryImport("gl", EntryPoint = "glDepthFunc")]
    private static partial void SetDepthFunction(int function);

    [LibraryImport("gl", EntryPoint = "glGetString")]
    private static partial nint GetText(int name);

    [LibraryImport("gl", EntryPoint = "glTexParameteri")]
    private static partial void SetTexture(int target, int name, int value);

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetHeap(int option, int value);
}
