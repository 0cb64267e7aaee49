namespace Vantrel.Game.Network;

/// <summary>
/// Builds a spatial grid for each loaded map, in which <see cref="GridVisibleChecker"/> finds nearby players. Belongs on the
/// network manager's object.
/// </summary>
public sealed class GridManager : Component
{
    /// <summary>Which components' bounds give the map's extent.</summary>
    public EGenerateGridMode generateGridMode;
    public EAxisMode axisMode;
    public bool includeInactiveComponents = true;

    /// <summary>In world units.</summary>
    public float cellSize = 100;

    private NetAssets? assets;

    public enum EGenerateGridMode
    {
        Renderer = 0,
        Collider3D = 1,
        Collider2D = 2,
    }

    /// <summary>The plane on which the game is played.</summary>
    public enum EAxisMode
    {
        XZ = 0,
        XY = 1,
    }

    /// <summary>
    /// Player-owned objects by object id. Null before the first map, and on a map without extent. The objects move into a
    /// grid that replaces it by themselves.
    /// </summary>
    public static DynamicGrid2D<uint, NetIdentity, Point>? Grid
    {
        get => Present.Grid;
        set => Present.Grid = value;
    }

    /// <summary>The axis mode of the current grid.</summary>
    public static EAxisMode AxisMode
    {
        get => Present.AxisMode;
        private set => Present.AxisMode = value;
    }

    private static State Present => World.Current.Get<State>();

    /// <summary>Projects a world position onto the grid's plane.</summary>
    public static Vector2 Flatten(Vector3 position) => Flatten(position, AxisMode);

    protected override void OnCreate()
    {
        assets = SceneObject.GetOrAdd<NetAssets>();
        assets.Initialized += InitGrid;
    }

    protected override void OnDestroyed()
    {
        assets!.Initialized -= InitGrid;
        Grid = null;
    }

    private static Vector2 Flatten(Vector3 vector, EAxisMode axisMode) =>
        axisMode == EAxisMode.XY ? new Vector2(vector.X, vector.Y) : new Vector2(vector.X, vector.Z);

    private void InitGrid()
    {
        (Grid, AxisMode) = (null, axisMode);
        var extent = FindExtent();
        var (topLeft, size) = (Flatten(extent.Min, axisMode), Flatten(extent.Size, axisMode));
        if (size.X > 0 && size.Y > 0)
            Grid = new(new GridDimensions2D(topLeft, size.X, size.Y, cellSize));
        else
            NetLog.Warning(this, $"The map {World.ActiveScene.Name} has no extent, so that everybody will see everything.");
    }

    private Bounds FindExtent() => generateGridMode switch
    {
        EGenerateGridMode.Collider3D => FindExtent<Collider>(static collider => collider.Bounds),
        EGenerateGridMode.Collider2D => FindExtent<Collider2D>(static collider => collider.Bounds),
        _ => FindExtent<Renderer>(static renderer => renderer.Bounds),
    };

    private Bounds FindExtent<T>(Func<T, Bounds> getBounds) where T : class => World.ActiveScene.Roots
        .SelectMany(root => root.GetAllInChildren<T>(includeInactiveComponents))
        .Select(getBounds)
        .Aggregate((Bounds?)null, static (extent, bounds) => extent?.Encapsulate(bounds) ?? bounds) ?? default;

    private sealed class State
    {
        public DynamicGrid2D<uint, NetIdentity, Point>? Grid { get; set; }

        public EAxisMode AxisMode { get; set; }
    }
}
