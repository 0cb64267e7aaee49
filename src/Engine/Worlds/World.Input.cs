namespace Vantrel.Engine.Worlds;

// What the devices did since the last frame.
public sealed partial class World
{
    partial void ReadInput() => Input.Take(this);
}
