namespace Vantrel.Game.Core;

/// <summary>Sets which layers don't collide with each other, in 3D and in 2D.</summary>
public sealed class CollisionIgnore : Component
{
    public List<CollisionIgnoreOption> ignoreOptions = [];

    protected override void OnCreate()
    {
        foreach (var option in ignoreOptions)
            World.Physics.IgnoreCollisions(option.layer1, option.layer2, option.ignore);
    }
}

public struct CollisionIgnoreOption
{
    public LayerReference layer1;
    public LayerReference layer2;

    /// <summary>False makes the layers collide again.</summary>
    public bool ignore;
}
