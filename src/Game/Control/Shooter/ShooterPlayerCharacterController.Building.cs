namespace Vantrel.Game.Control;

// The preview of a building stands where the crosshair points.
public partial class ShooterPlayerCharacterController
{
    /// <summary>Metres below an aim point in the air in which ground is looked for.</summary>
    private const float GROUND_SEARCH_DISTANCE = 100;

    /// <summary>Shows a confirmation dialog before building.</summary>
    public bool showConfirmConstructionUI;

    /// <summary>Keeps the preview within the building's build distance.</summary>
    public bool clampBuildPositionByBuildDistance;

    /// <param name="aimAxes">Not used: the crosshair aims.</param>
    public override Vector3? UpdateBuildAimControls(Vector2 aimAxes, BuildingEntity? template)
    {
        if (template == null)
            return null;
        var building = UpdateConstructingBuilding(template);
        building.BuildingArea = null;
        float distance = centerOriginToCharacterDistance + findTargetRaycastDistance;
        aimPosition = centerRay.At(distance);
        FindConstructingBuildingArea(centerRay, distance, out bool hitGround);
        if (!hitGround)
            FindConstructingBuildingArea(new Ray(aimPosition, -Vector3.UnitY), GROUND_SEARCH_DISTANCE, out _);
        // The preview snaps itself to such an area.
        if (building.BuildingArea is { snapBuildingObject: true })
            return building.Position;
        // Before it is pulled into reach: from the camera, its place is seen in another direction than the aim.
        var facing = MathEx.LookRotation((aimPosition - CameraControls.CacheCameraTransform.Position) with { Y = 0 });
        building.Rotation = MathEx.Euler(0, MathEx.ToEuler(facing).Y + BuildYRotate, 0);
        if (clampBuildPositionByBuildDistance
            && Vector3.Distance(CacheTransform.Position, aimPosition) > building.BuildDistance)
        {
            aimPosition = GameplayUtils.ClampPosition(CacheTransform.Position, aimPosition, building.BuildDistance);
            // What lies under the preview decides, not what is pointed at beyond its reach.
            var above = aimPosition + Vector3.UnitY * building.BuildDistance;
            FindConstructingBuildingArea(new Ray(above, -Vector3.UnitY), GROUND_SEARCH_DISTANCE, out _);
        }
        building.Position = aimPosition;
        building.FindArea(BuildHeight);
        building.SnapToArea();
        return building.Position;
    }

    /// <summary>Aims at the nearest area that takes the building, or at plain ground before that.</summary>
    /// <returns>How many colliders the ray hits.</returns>
    public int FindConstructingBuildingArea(Ray ray, float distance, out bool hitGround)
    {
        hitGround = false;
        int count = PhysicUtils.SortedRaycastNonAlloc3D(ray, raycasts, distance, CurrentGameInstance.GetBuildLayerMask());
        for (int i = 0; i < count && !hitGround; i++)
        {
            hitGround = IsInFront(raycasts[i].Point)
                && ConstructingBuildingEntity?.TryStandOn(raycasts[i].Transform.SceneObject) == true;
            if (hitGround)
                aimPosition = raycasts[i].Point;
        }
        return count;
    }

    protected override void Construct(CharacterItem record)
    {
        mustReleaseFireKey = true;
        if (showConfirmConstructionUI)
        {
            base.Construct(record);
            return;
        }
        BuildingItemId = record.id;
        ConfirmBuild();
    }
}
