namespace Vantrel.Game.Core;

/// <summary>
/// Physics queries with one interface for 3D and 2D. An instance keeps only the results of its last query, so two queries
/// at once need two instances. Ray hits are sorted nearest first.
/// </summary>
public interface IPhysicFunctions
{
    int Raycast(
        Vector3 origin, Vector3 direction, float distance, int layerMask,
        TriggerMode queryTriggerInteraction = TriggerMode.Usual);

    /// <summary>What lies under a point of the screen.</summary>
    int RaycastPickObjects(
        Camera camera, Vector3 mousePosition, int layerMask, float distance, out Vector3 raycastPosition,
        TriggerMode queryTriggerInteraction = TriggerMode.Usual);

    /// <summary>From half the distance above a point down to half of it below; in 2D what contains the point.</summary>
    int RaycastDown(
        Vector3 position, int layerMask, float distance = 100, TriggerMode queryTriggerInteraction = TriggerMode.Usual);

    bool GetRaycastIsTrigger(int index);

    Vector3 GetRaycastPoint(int index);

    Vector3 GetRaycastNormal(int index);

    float GetRaycastDistance(int index);

    /// <summary>The body's, or the collider's own without one.</summary>
    Transform GetRaycastTransform(int index);

    Transform GetRaycastColliderTransform(int index);

    SceneObject GetRaycastObject(int index);

    SceneObject GetRaycastColliderSceneObject(int index);

    int OverlapObjects(
        Vector3 position, float radius, int layerMask, bool sort = false,
        TriggerMode queryTriggerInteraction = TriggerMode.Usual);

    SceneObject GetOverlapObject(int index);
}
