/*
 * Compiles a vertex and a fragment shader into one GL program and sends it uniforms. The Set
 * overloads for numbers and vectors go through Send, matrices take their own path, and both get
 * the location from Find. While GpuCalls is recording, Use and Set also add a call that repeats
 * them on replay, and still run at once. Uniforms go to the program that is enabled, so call Use
 * before Set.
 */
using System.Text;
using Raylib_cs;

namespace Vantrel.Desktop.Drawing;

/// <summary>A shader program with cached uniform locations.</summary>
internal sealed unsafe class GpuProgram : IDisposable
{
    private readonly uint id;
    private readonly Dictionary<string, int> locations = [];

    /// <param name="name">For the error message when compiling or linking fails.</param>
    public GpuProgram(string name, string vertex, string fragment)
    {
        id = Load(vertex, fragment);
        // A failed load can return 0 or the id of raylib's built-in shader, which must not pass
        // for this program.
        if (id == 0 || id == Rlgl.GetShaderIdDefault())
            throw new DrawingException($"The graphics driver refuses the shader \"{name}\". The log lines above tell why.");
    }

    public void Use()
    {
        if (GpuCalls.IsRecording)
            GpuCalls.Add(Use);
        Rlgl.EnableShader(id);
    }

    public void Set(string name, int value) => Send(name, &value, sizeof(int), ShaderUniformDataType.Int, 1);

    public void Set(string name, float value) => Send(name, &value, sizeof(float), ShaderUniformDataType.Float, 1);

    public void Set(string name, Vector2 value) => Send(name, &value, sizeof(Vector2), ShaderUniformDataType.Vec2, 1);

    public void Set(string name, Vector3 value) => Send(name, &value, sizeof(Vector3), ShaderUniformDataType.Vec3, 1);

    public void Set(string name, Vector4 value) => Send(name, &value, sizeof(Vector4), ShaderUniformDataType.Vec4, 1);

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values)
            Send(name, first, sizeof(Vector4), ShaderUniformDataType.Vec4, values.Length);
    }

    /// <summary>Transposes the matrix, as raylib expects.</summary>
    public void Set(string name, in Matrix4x4 value)
    {
        int location = Find(name);
        var transposed = Matrix4x4.Transpose(value);
        if (GpuCalls.IsRecording)
            Record(location, transposed);
        Rlgl.SetUniformMatrix(location, transposed);
    }

    public void Dispose() => Rlgl.UnloadShaderProgram(id);

    private static uint Load(string vertex, string fragment)
    {
        // The native side reads each text up to a zero byte, so one is appended, and the arrays
        // stay pinned until the call returns.
        fixed (byte* vertexText = Encoding.UTF8.GetBytes(vertex + "\0"))
        fixed (byte* fragmentText = Encoding.UTF8.GetBytes(fragment + "\0"))
            return Rlgl.LoadShaderCode((sbyte*)vertexText, (sbyte*)fragmentText);
    }

    private static void Record(int location, Matrix4x4 value) => GpuCalls.Add(() => Rlgl.SetUniformMatrix(location, value));

    private static void Record(int location, byte[] data, ShaderUniformDataType type, int count) => GpuCalls.Add(() =>
    {
        fixed (byte* first = data)
            Rlgl.SetUniform(location, first, (int)type, count);
    });

    private void Send(string name, void* data, int size, ShaderUniformDataType type, int count)
    {
        int location = Find(name);
        // The pointer leads to a caller's value that may be gone by replay, so the bytes are
        // copied; four Vector4 values make 4 * 16 = 64 bytes.
        if (GpuCalls.IsRecording)
            Record(location, new ReadOnlySpan<byte>(data, size * count).ToArray(), type, count);
        Rlgl.SetUniform(location, data, (int)type, count);
    }

    private int Find(string name)
    {
        // A name the program lacks gets location -1, which is cached like any other; GL ignores
        // values sent there.
        if (locations.TryGetValue(name, out int location))
            return location;
        fixed (byte* text = Encoding.UTF8.GetBytes(name + "\0"))
            return locations[name] = Rlgl.GetLocationUniform(id, (sbyte*)text);
    }
}
