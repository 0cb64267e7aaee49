namespace Vantrel.Game.Core;

public sealed class PhysicFunctions(int allocSize) : IPhysicFunctions
{
    private readonly RaycastHit[] raycasts = new RaycastHit[allocSize];
    private readonly Collider[] overlapColliders = new Collider[allocSize];

    public int Raycast(
        Vector3 origin, Vector3 direction, float distance, int layerMask, TriggerMode queryTriggerInteraction) =>
        PhysicUtils.SortedRaycastNonAlloc3D(origin, direction, raycasts, distance, layerMask, queryTriggerInteraction);

    public int RaycastPickObjects(
        Camera camera, Vector3 mousePosition, int layerMask, float distance, out Vector3 raycastPosition,
        TriggerMode queryTriggerInteraction)
    {
        var ray = camera.ScreenPointToRay(new Vector2(mousePosition.X, mousePosition.Y));
        raycastPosition = ray.Origin;
        return PhysicUtils.SortedRaycastNonAlloc3D(ray, raycasts, distance, layerMask, queryTriggerInteraction);
    }

    public int RaycastDown(Vector3 position, int layerMask, float distance, TriggerMode queryTriggerInteraction) =>
        Raycast(position + Vector3.UnitY * (distance * 0.5f), -Vector3.UnitY, distance, layerMask, queryTriggerInteraction);

    public bool GetRaycastIsTrigger(int index) => raycasts[index].Collider.isTrigger;

    public Vector3 GetRaycastPoint(int index) => raycasts[index].Point;

    public Vector3 GetRaycastNormal(int index) => raycasts[index].Normal;

    public float GetRaycastDistance(int index) => raycasts[index].Distance;

    public Transform GetRaycastTransform(int index) => raycasts[index].Transform;

    public Transform GetRaycastColliderTransform(int index) => raycasts[index].Collider.Transform;

    public SceneObject GetRaycastObject(int index) => GetRaycastTransform(index).SceneObject;

    public SceneObject GetRaycastColliderSceneObject(int index) => raycasts[index].Collider.SceneObject;

    public int OverlapObjects(
        Vector3 position, float radius, int layerMask, bool sort, TriggerMode queryTriggerInteraction) => sort
        ? PhysicUtils.SortedOverlapSphereNonAlloc(position, radius, overlapColliders, layerMask, queryTriggerInteraction)
        : World.Current.Physics.OverlapSphere(position, radius, overlapColliders, layerMask, queryTriggerInteraction);

    public SceneObject GetOverlapObject(int index) => overlapColliders[index].SceneObject;
}
