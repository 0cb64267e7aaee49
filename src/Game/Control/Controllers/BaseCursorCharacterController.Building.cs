namespace Vantrel.Game.Control;

// The building preview follows the cursor, or the aim stick on touch screens.
public abstract partial class BaseCursorCharacterController
{
    private const float AIM_DISTANCE = 100;

    public bool buildGridSnap;
    public Vector3 buildGridOffsets;
    public float buildGridSize = 4;

    /// <summary>Snaps to multiples of 90 degrees.</summary>
    public bool buildRotationSnap;

    public override Vector3? UpdateBuildAimControls(Vector2 aimAxes, BuildingEntity? template)
    {
        if (template == null)
            return null;
        var building = UpdateConstructingBuilding(template);
        building.Rotation = GetBuildingPlaceRotation(BuildYRotate);
        if (InputManager.useMobileInputOnNonMobile)
            FindAndSetBuildingAreaByAxes(building, aimAxes);
        else
            FindAndSetBuildingAreaByMousePosition(building);
        return building.Position;
    }

    private void FindAndSetBuildingAreaByAxes(BuildingEntity building, Vector2 aimAxes)
    {
        if (CacheGameplayCameraTransform is not { } camera)
            return;
        var direction = GameplayUtils.GetDirectionByAxes(camera, aimAxes.X, aimAxes.Y);
        var probe = CacheTransform.Position + direction * building.BuildDistance;
        int count = PhysicFunctions.RaycastDown(probe, CurrentGameInstance.GetBuildLayerMask(), AIM_DISTANCE);
        LoopSetBuildingArea(building, count, probe);
    }

    private void FindAndSetBuildingAreaByMousePosition(BuildingEntity building)
    {
        if (CacheGameplayCamera is not { } camera)
            return;
        int count = PhysicFunctions.RaycastPickObjects(
            camera, InputManager.MousePosition, CurrentGameInstance.GetBuildLayerMask(), AIM_DISTANCE, out var pointed);
        LoopSetBuildingArea(building, count, pointed);
    }

    /// <summary>
    /// Places the preview at the nearest hit that is a matching building area or plain ground (where it can't be built).
    /// </summary>
    private void LoopSetBuildingArea(BuildingEntity building, int count, Vector3 pointed)
    {
        for (int i = 0; i < count; i++)
        {
            if (!TrySetBuildingArea(PhysicFunctions.GetRaycastObject(i)))
                continue;
            building.Position = GetBuildingPlacePosition(PullIntoReach(building, PhysicFunctions.GetRaycastPoint(i)));
            return;
        }
        if (!Is2D)
            return;
        building.BuildingArea = null;
        building.Position = GetBuildingPlacePosition(pointed);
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
