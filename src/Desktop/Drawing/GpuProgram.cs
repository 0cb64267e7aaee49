using System.Text;
using Raylib_cs;

namespace Vantrel.Desktop.Drawing;

/// <summary>A shader program. Its values are found by name once.</summary>
internal sealed unsafe class GpuProgram : IDisposable
{
    private readonly uint id;
    private readonly Dictionary<string, int> places = [];

    /// <param name="name">Stands in the message when the graphics driver refuses the program.</param>
    public GpuProgram(string name, string vertex, string fragment)
    {
        id = Load(vertex, fragment);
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

    /// <summary>Raylib keeps its matrices the other way round.</summary>
    public void Set(string name, in Matrix4x4 value)
    {
        int place = Find(name);
        var turned = Matrix4x4.Transpose(value);
        if (GpuCalls.IsRecording)
            Record(place, turned);
        Rlgl.SetUniformMatrix(place, turned);
    }

    public void Dispose() => Rlgl.UnloadShaderProgram(id);

    private static uint Load(string vertex, string fragment)
    {
        fixed (byte* vertexText = Encoding.UTF8.GetBytes(vertex + "\0"))
        fixed (byte* fragmentText = Encoding.UTF8.GetBytes(fragment + "\0"))
            return Rlgl.LoadShaderCode((sbyte*)vertexText, (sbyte*)fragmentText);
    }

    private static void Record(int place, Matrix4x4 value) => GpuCalls.Add(() => Rlgl.SetUniformMatrix(place, value));

    private static void Record(int place, byte[] data, ShaderUniformDataType type, int count) => GpuCalls.Add(() =>
    {
        fixed (byte* first = data)
            Rlgl.SetUniform(place, first, (int)type, count);
    });

    private void Send(string name, void* data, int size, ShaderUniformDataType type, int count)
    {
        int place = Find(name);
        if (GpuCalls.IsRecording)
            Record(place, new ReadOnlySpan<byte>(data, size * count).ToArray(), type, count);
        Rlgl.SetUniform(place, data, (int)type, count);
    }

    private int Find(string name)
    {
        if (places.TryGetValue(name, out int place))
            return place;
        fixed (byte* text = Encoding.UTF8.GetBytes(name + "\0"))
            return places[name] = Rlgl.GetLocationUniform(id, (sbyte*)text);
    }
}
