namespace Vantrel.Engine.Worlds;

// Purely visual updates.
public sealed partial class World
{
    partial void Animate()
    {
        if (!HasGraphics)
            return;
        Get<AnimationSystem>().Advance(this);
        Rendering.Advance(DeltaTime);
    }
}
