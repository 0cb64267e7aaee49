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

    public void Use() => Rlgl.EnableShader(id);

    public void Set(string name, int value) => Rlgl.SetUniform(Find(name), &value, (int)ShaderUniformDataType.Int, 1);

    public void Set(string name, float value) => Rlgl.SetUniform(Find(name), &value, (int)ShaderUniformDataType.Float, 1);

    public void Set(string name, Vector2 value) => Rlgl.SetUniform(Find(name), &value, (int)ShaderUniformDataType.Vec2, 1);

    public void Set(string name, Vector3 value) => Rlgl.SetUniform(Find(name), &value, (int)ShaderUniformDataType.Vec3, 1);

    public void Set(string name, Vector4 value) => Rlgl.SetUniform(Find(name), &value, (int)ShaderUniformDataType.Vec4, 1);

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values)
            Rlgl.SetUniform(Find(name), first, (int)ShaderUniformDataType.Vec4, values.Length);
    }

    /// <summary>Raylib keeps its matrices the other way round.</summary>
    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(Find(name), Matrix4x4.Transpose(value));

    public void Dispose() => Rlgl.UnloadShaderProgram(id);

    private static uint Load(string vertex, string fragment)
    {
        fixed (byte* vertexText = Encoding.UTF8.GetBytes(vertex + "\0"), fragmentText = Encoding.UTF8.GetBytes(fragment + "\0"))
            return Rlgl.LoadShaderCode((sbyte*)vertexText, (sbyte*)fragmentText);
    }

    private int Find(string name)
    {
        if (places.TryGetValue(name, out int place))
            return place;
        fixed (byte* text = Encoding.UTF8.GetBytes(name + "\0"))
            return places[name] = Rlgl.GetLocationUniform(id, (sbyte*)text);
    }
}
