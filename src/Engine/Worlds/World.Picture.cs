namespace Vantrel.Engine.Worlds;

// What moves only to be seen.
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
