namespace Vantrel.Game.Entities;

// Before it is put up, its builder moves a copy about that nobody else sees.
public partial class BuildingEntity
{
    /// <summary>Areas on which it may stand.</summary>
    [Authored] private List<string> buildingTypes = [];

    /// <summary>From the builder.</summary>
    [Authored] private float buildDistance = 5;

    public IReadOnlyList<string> BuildingTypes => buildingTypes;

    public float BuildDistance => buildDistance;

    /// <summary>Under the preview.</summary>
    public BuildingArea? BuildingArea { get; set; }

    public bool IsBuildMode { get; private set; }

    public BasePlayerCharacterEntity? Builder { get; private set; }

    /// <summary>Makes a preview of a copy.</summary>
    public void SetupAsBuildMode(BasePlayerCharacterEntity? builder) => (IsBuildMode, Builder) = (true, builder); // not built yet

    /// <summary>Whether a preview may stay where it is.</summary>
    public bool CanBuild() => false; // not built yet
}
