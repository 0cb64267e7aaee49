namespace Vantrel.Game.Core;

/// <summary>Works in x and y. Triggers always count, and distances matter to rays only.</summary>
public sealed class PhysicFunctions2D(int allocSize) : IPhysicFunctions
{
    private readonly RaycastHit2D[] raycasts2D = new RaycastHit2D[allocSize];
    private readonly Collider2D[] overlapColliders2D = new Collider2D[allocSize];

    public int Raycast(
        Vector3 origin, Vector3 direction, float distance, int layerMask, TriggerMode queryTriggerInteraction) =>
        PhysicUtils.SortedRaycastNonAlloc2D(origin, direction, raycasts2D, distance, layerMask);

    public int RaycastPickObjects(
        Camera camera, Vector3 mousePosition, int layerMask, float distance, out Vector3 raycastPosition,
        TriggerMode queryTriggerInteraction)
    {
        raycastPosition = camera.ScreenToWorldPoint(mousePosition) with { Z = 0 };
        return FindAt(raycastPosition, layerMask);
    }

    public int RaycastDown(Vector3 position, int layerMask, float distance, TriggerMode queryTriggerInteraction) =>
        FindAt(position, layerMask);

    public bool GetRaycastIsTrigger(int index) => raycasts2D[index].Collider.isTrigger;

    public Vector3 GetRaycastPoint(int index) => new(raycasts2D[index].Point, 0);

    public Vector3 GetRaycastNormal(int index) => new(raycasts2D[index].Normal, 0);

    public float GetRaycastDistance(int index) => raycasts2D[index].Distance;

    public Transform GetRaycastTransform(int index) => raycasts2D[index].Transform;

    public Transform GetRaycastColliderTransform(int index) => raycasts2D[index].Collider.Transform;

    public SceneObject GetRaycastObject(int index) => GetRaycastTransform(index).SceneObject;

    public SceneObject GetRaycastColliderSceneObject(int index) => raycasts2D[index].Collider.SceneObject;

    public int OverlapObjects(
        Vector3 position, float radius, int layerMask, bool sort, TriggerMode queryTriggerInteraction) => sort
        ? PhysicUtils.SortedOverlapCircleNonAlloc(position, radius, overlapColliders2D, layerMask)
        : World.Current.Physics2D.OverlapCircle(new Vector2(position.X, position.Y), radius, overlapColliders2D, layerMask);

    public SceneObject GetOverlapObject(int index) => overlapColliders2D[index].SceneObject;

    private int FindAt(Vector3 position, int layerMask)
    {
        var point = new Vector2(position.X, position.Y);
        return PhysicUtils.SortedLinecastNonAlloc2D(point, point, raycasts2D, layerMask);
    }
}
