namespace Vantrel.Game.Entities;

// The placement preview: a local instance that the builder moves before building. The server tests the place with another.
public partial class BuildingEntity
{
    private const float BUILD_DISTANCE_BUFFER = 0.1f;

    /// <summary>How far builders may have run when the server gets their request, and what rounding may do.</summary>
    private const float LATENCY_DISTANCE = 3;
    private const float ROUNDING = 0.1f;

    /// <summary>Metres over a place in which another area or structure covers it.</summary>
    private const float HEADROOM = 0.5f;

    /// <summary>Areas on which it may stand.</summary>
    [Authored] private List<string> buildingTypes = [];

    /// <summary>The older field for a single kind; it joins <see cref="buildingTypes"/> at creation.</summary>
    [Authored] private string buildingType = "";

    /// <summary>From the builder.</summary>
    [Authored] private float buildDistance = 5;

    private readonly List<BuildingMaterial> buildingMaterials = [];

    public IReadOnlyList<string> BuildingTypes => buildingTypes;

    public float BuildDistance => buildDistance;

    /// <summary>Under the preview.</summary>
    public BuildingArea? BuildingArea { get; set; }

    public bool IsBuildMode { get; private set; }

    public BasePlayerCharacterEntity? Builder { get; private set; }

    /// <summary>Turns this instance into a preview, whose colliders are triggers.</summary>
    public void SetupAsBuildMode(BasePlayerCharacterEntity? builder)
    {
        (IsBuildMode, Builder) = (true, builder);
        foreach (var material in SceneObject.GetAllInChildren<BuildingMaterial>(includeInactive: true))
            RegisterMaterial(material);
        foreach (var collider in SceneObject.GetAllInChildren<Collider>(includeInactive: true))
            collider.isTrigger = true;
        foreach (var collider in SceneObject.GetAllInChildren<Collider2D>(includeInactive: true))
            collider.isTrigger = true;
        if (CurrentGameInstance.dimensionType == DimensionType.Dimension2D)
            SceneObject.GetOrAdd<Body2D>().isKinematic = true;
        else
            SceneObject.GetOrAdd<Body>().isKinematic = true;
    }

    /// <summary>Adds a part that shows whether the preview may be built there.</summary>
    public void RegisterMaterial(BuildingMaterial material)
    {
        if (!buildingMaterials.Contains(material))
            buildingMaterials.Add(material);
    }

    /// <summary>Whether a preview may stay where it is.</summary>
    public bool CanBuild() => FindFault() == GameMessage.Type.None;

    /// <summary>Puts the preview on an area that was met, or on none when that is plain ground.</summary>
    /// <returns>False for previews and for areas of another type: the search passes through them.</returns>
    public bool TryStandOn(SceneObject found)
    {
        var area = found.Get<BuildingArea>();
        bool isMet = area == null
            ? found.Get<IGameEntity>()?.Entity is not BuildingEntity { IsBuildMode: true }
            : IsFor(area);
        if (isMet)
            BuildingArea = area;
        return isMet;
    }

    /// <summary>Finds the uppermost area at the preview's place: for its builder, and once more on the server.</summary>
    /// <param name="height">Metres over the area at which the builder's controller places structures.</param>
    public void FindArea(float height)
    {
        var (physics, place) = (FindPhysicFunctions, Position - Vector3.UnitY * height);
        int layers = CurrentGameInstance.GetBuildLayerMask();
        // A ray from above misses the side of an upright area, such as a wall.
        var touched = new List<BuildingArea>();
        for (int i = physics.OverlapObjects(place, ROUNDING, layers) - 1; i >= 0; i--)
        {
            if (physics.GetOverlapObject(i).Get<BuildingArea>() is { } area && IsFor(area))
                touched.Add(area);
        }
        int count = physics.RaycastDown(place, layers, 2 * HEADROOM);
        for (int i = 0; i < count; i++)
        {
            if (!TryStandOn(physics.GetRaycastObject(i)))
                continue;
            float distance = physics.GetRaycastPoint(i).Y - place.Y;
            if (MathF.Abs(distance) <= ROUNDING || touched.Contains(BuildingArea!))
                return;
            BuildingArea = distance > 0 ? null : touched.FirstOrDefault();
            return;
        }
        BuildingArea = touched.FirstOrDefault();
    }

    /// <summary>On the server: the same test for a place that the builder's own preview has found free.</summary>
    /// <param name="parentObjectId">
    /// Of the structure on which it stands; 0 for none. Tells apart areas that snap structures to the same place.
    /// </param>
    /// <inheritdoc cref="FindArea" path="/param"/>
    public GameMessage.Type FindFaultForBuilder(uint parentObjectId, float height)
    {
        // Their colliders, at which the builder has pointed, may lie elsewhere.
        BuildingArea = World.FindAll<BuildingArea>().Find(area => area.snapBuildingObject && IsFor(area)
            && area.GetEntityObjectId() == parentObjectId
            && Vector3.Distance(area.Transform.Position, Position) <= ROUNDING);
        if (BuildingArea == null)
            FindArea(height);
        SnapToArea();
        return FindFault(isForBuilder: true);
    }

    /// <param name="isForBuilder">Whoever moves was elsewhere when the request was sent, the builder too.</param>
    private GameMessage.Type FindFault(bool isForBuilder = false)
    {
        if (!BuildingArea.IsAlive() || !Builder.IsAlive() || !buildingTypes.Contains(BuildingArea.buildingType)
            || BuildingArea.entity.IsAlive() && !BuildingArea.entity.IsCreator(Builder))
            return GameMessage.Type.CannotBuildHere;
        float reach = buildDistance + (isForBuilder ? LATENCY_DISTANCE : BUILD_DISTANCE_BUFFER);
        if (Vector3.Distance(Position, Builder.Transform.Position) > reach)
            return GameMessage.Type.CharacterIsTooFar;
        return buildingMaterials.SelectMany(static material => material.FindObstacles()).All(IsPassing)
            ? GameMessage.Type.None
            : GameMessage.Type.BuildingPlaceTaken;

        bool IsPassing(BaseGameEntity? obstacle) => isForBuilder && obstacle != null
            && (obstacle.IsShownMoving || obstacle.MovementTransform == Builder.MovementTransform);
    }

    private bool IsFor(BuildingArea area) =>
        !area.IsPartOfBuildingEntity(this) && buildingTypes.Contains(area.buildingType);

    /// <summary>
    /// Takes over the place of its area if that is to snap structures. A controller that moves the preview does so, too: its
    /// EntityUpdate has already run, and it would be drawn beside its place.
    /// </summary>
    public void SnapToArea()
    {
        if (BuildingArea is { snapBuildingObject: true } area && area.IsAlive())
            (Position, Rotation) = (area.Transform.Position, area.Transform.Rotation);
    }

    private void UpdatePreview()
    {
        SnapToArea();
        var state = CanBuild() ? BuildingMaterial.State.CanBuild : BuildingMaterial.State.CannotBuild;
        foreach (var material in buildingMaterials)
            material.CurrentState = state;
    }
}
