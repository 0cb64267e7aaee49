namespace Vantrel.Game.Entities;

// The placement preview: a local instance that the builder moves before building.
public partial class BuildingEntity
{
    private const float BUILD_DISTANCE_BUFFER = 0.1f;

    /// <summary>Areas on which it may stand.</summary>
    [Authored] private List<string> buildingTypes = [];

    /// <summary>The older field for a single kind; it joins <see cref="buildingTypes"/> at creation.</summary>
    [Authored] private string buildingType = "";

    /// <summary>From the builder.</summary>
    [Authored] private float buildDistance = 5;

    private readonly List<BuildingMaterial> buildingMaterials = [];

    /// <summary>Colliders in the preview's way.</summary>
    private readonly HashSet<Component> obstacles = [];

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

    /// <summary>The preview can't be built as long as this is in its way.</summary>
    public void TriggerEnter(Component obstacle) => obstacles.Add(obstacle);

    public void TriggerExit(Component obstacle) => obstacles.Remove(obstacle);

    /// <summary>Whether a preview may stay where it is.</summary>
    public bool CanBuild()
    {
        obstacles.RemoveWhere(static obstacle => !obstacle.IsAlive());
        return BuildingArea.IsAlive() && Builder.IsAlive() && obstacles.Count == 0
            && (!BuildingArea.entity.IsAlive() || BuildingArea.entity.IsCreator(Builder))
            && Vector3.Distance(Position, Builder.Transform.Position) <= buildDistance + BUILD_DISTANCE_BUFFER
            && buildingTypes.Contains(BuildingArea.buildingType);
    }

    private void UpdatePreview()
    {
        if (BuildingArea is { snapBuildingObject: true } area && area.IsAlive())
            (Position, Rotation) = (area.Transform.Position, area.Transform.Rotation);
        var state = CanBuild() ? BuildingMaterial.State.CanBuild : BuildingMaterial.State.CannotBuild;
        foreach (var material in buildingMaterials)
            material.CurrentState = state;
    }
}
