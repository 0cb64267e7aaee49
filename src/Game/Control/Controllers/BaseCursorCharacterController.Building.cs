namespace Vantrel.Game.Control;

// The building preview follows the cursor, or the aim stick on touch screens.
public abstract partial class BaseCursorCharacterController
{
    private const float AIM_DISTANCE = 100;

    /// <summary>Metres; less is rounding.</summary>
    private const float PULLED = 0.01f;

    /// <summary>Of a hotkey's stick. Less is a tap, and would put the preview under the builder's own feet.</summary>
    private const float LEAST_TILT = 0.2f;

    public bool buildGridSnap;
    public Vector3 buildGridOffsets;
    public float buildGridSize = 4;

    /// <summary>Snaps to multiples of 90 degrees.</summary>
    public bool buildRotationSnap;

    public override float BuildHeight => buildGridSnap && !Is2D ? buildGridOffsets.Y : 0;

    public override Vector3? UpdateBuildAimControls(Vector2 aimAxes, BuildingEntity? template)
    {
        if (template == null)
            return null;
        var building = UpdateConstructingBuilding(template);
        if (InputManager.useMobileInputOnNonMobile)
            FindAndSetBuildingAreaByAxes(building, aimAxes);
        else
            FindAndSetBuildingAreaByMousePosition(building);
        building.SnapToArea();
        return building.Position;
    }

    internal override void TurnBuilding(BuildingEntity building)
    {
        base.TurnBuilding(building);
        building.Rotation = GetBuildingPlaceRotation(BuildYRotate);
    }

    /// <summary>
    /// For a touch screen, while the player is asked whether to build there. A mouse has already pointed at the place.
    /// </summary>
    protected void MoveBuildingByTap()
    {
        if (InputManager.useMobileInputOnNonMobile && ConstructingBuildingEntity is { } building)
            FindAndSetBuildingAreaByMousePosition(building);
    }

    private void FindAndSetBuildingAreaByAxes(BuildingEntity building, Vector2 aimAxes)
    {
        if (aimAxes.Length() >= LEAST_TILT)
        {
            FindAndSetBuildingAreaTowards(building, aimAxes);
            return;
        }
        // Ahead, and somewhat to the right of the builder, who would hide it from the camera.
        var place = new Vector2(0.25f, 0.45f);
        FindAndSetBuildingAreaTowards(building, place);
        // Another structure may stand there, such as the one that was built last.
        if (building.BuildingArea == null)
            FindAndSetBuildingAreaTowards(building, place * 1.8f);
    }

    private void FindAndSetBuildingAreaTowards(BuildingEntity building, Vector2 aimAxes)
    {
        if (CacheGameplayCameraTransform is not { } camera)
            return;
        var direction = GameplayUtils.GetDirectionByAxes(camera, aimAxes.X, aimAxes.Y);
        FindAndSetBuildingAreaAt(building, CacheTransform.Position + direction * building.BuildDistance);
    }

    private void FindAndSetBuildingAreaAt(BuildingEntity building, Vector3 probe)
    {
        int count = PhysicFunctions.RaycastDown(probe, CurrentGameInstance.GetBuildLayerMask(), AIM_DISTANCE);
        LoopSetBuildingArea(building, count, probe);
    }

    private void FindAndSetBuildingAreaByMousePosition(BuildingEntity building)
    {
        if (CacheGameplayCamera is not { } camera)
            return;
        int count = PhysicFunctions.RaycastPickObjects(
            camera, InputManager.MousePosition, CurrentGameInstance.GetBuildLayerMask(), AIM_DISTANCE, out var pointed);
        // What lies under the preview decides, not what is pointed at beyond its reach.
        if (LoopSetBuildingArea(building, count, pointed) && building.BuildingArea is not { snapBuildingObject: true })
            FindAndSetBuildingAreaAt(building, building.Position);
    }

    /// <summary>
    /// Places the preview at the nearest hit that is a matching building area or plain ground (where it can't be built).
    /// </summary>
    /// <returns>Whether it was pulled into reach.</returns>
    private bool LoopSetBuildingArea(BuildingEntity building, int count, Vector3 pointed)
    {
        for (int i = 0; i < count; i++)
        {
            if (!building.TryStandOn(PhysicFunctions.GetRaycastObject(i)))
                continue;
            var point = PhysicFunctions.GetRaycastPoint(i);
            var place = PullIntoReach(building, point);
            building.Position = GetBuildingPlacePosition(place);
            if (building.BuildingArea is not { snapBuildingObject: true })
                building.FindArea(BuildHeight);
            return Vector3.Distance(place, point) > PULLED;
        }
        if (!Is2D)
            return false;
        building.BuildingArea = null;
        building.Position = GetBuildingPlacePosition(pointed);
        return false;
    }

    private Vector3 PullIntoReach(BuildingEntity building, Vector3 point)
    {
        var pulled = GameplayUtils.ClampPosition(CacheTransform.Position, point, building.BuildDistance);
        return Is2D ? pulled : pulled with { Y = point.Y };
    }

    private Vector3 GetBuildingPlacePosition(Vector3 position)
    {
        if (!buildGridSnap)
            return position;
        var cell = Is2D
            ? new Vector3(Snap(position.X), Snap(position.Y), 0)
            : new Vector3(Snap(position.X), position.Y, Snap(position.Z));
        return cell + buildGridOffsets;

        float Snap(float value) => MathF.Round(value / buildGridSize) * buildGridSize;
    }

    private Quaternion GetBuildingPlaceRotation(float angle) =>
        Is2D ? Quaternion.Identity : MathEx.Euler(0, buildRotationSnap ? MathF.Round(angle / 90) * 90 : angle, 0);
}
