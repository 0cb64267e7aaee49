namespace Vantrel.Engine.Navigation;

/// <summary>Gives its scene a walkable grid between the solid flat colliders without a body.</summary>
public sealed class NavigationGrid2D : Component
{
    /// <summary>Round the object.</summary>
    [Authored] public Vector2 size { get; set; } = new(50);
    [Authored] public float cellSize { get; set; } = 0.5f;

    /// <summary>Of the figures that walk on it.</summary>
    [Authored] public float agentRadius { get; set; } = 0.4f;

    protected internal override void OnBegin()
    {
        var middle = new Vector2(Transform.Position.X, Transform.Position.Y);
        World.Navigation.Grid = new WalkGrid(World.Physics2D, middle - size / 2, size, cellSize, agentRadius);
    }

    protected internal override void OnDeactivated() => World.Navigation.Grid = null;
}
