namespace Vantrel.Engine.Worlds;

// The input step of a frame.
public sealed partial class World
{
    partial void ReadInput() => Input.Take(this);
}
