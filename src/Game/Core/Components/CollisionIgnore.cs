namespace Vantrel.Game.Core;

/// <summary>Decides which kinds of things pass through each other, on 3D and on flat maps.</summary>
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

    /// <summary>Off: they meet again.</summary>
    public bool ignore;
}
