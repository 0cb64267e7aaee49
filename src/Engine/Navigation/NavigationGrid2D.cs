namespace Vantrel.Engine.Navigation;

/// <summary>Builds its scene's navigation grid from the static, solid 2D colliders.</summary>
public sealed class NavigationGrid2D : Component
{
    /// <summary>Size of the grid, centred on the object.</summary>
    [Authored] public Vector2 size { get; set; } = new(50);
    [Authored] public float cellSize { get; set; } = 0.5f;

    [Authored] public float agentRadius { get; set; } = 0.4f;

    protected internal override void OnBegin()
    {
        var middle = new Vector2(Transform.Position.X, Transform.Position.Y);
        World.Navigation.Grid = new WalkGrid(World.Physics2D, middle - size / 2, size, cellSize, agentRadius);
    }

    protected internal override void OnDeactivated() => World.Navigation.Grid = null;
}
