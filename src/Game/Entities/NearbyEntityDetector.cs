namespace Vantrel.Game.Entities;

/// <summary>Keeps lists of what is near the local player's character, nearest first.</summary>
public sealed class NearbyEntityDetector : Component // not built yet
{
    public event Action? onUpdateList;

    /// <summary>Drops what is gone and brings the others in order; equally near ones keep theirs.</summary>
    private void SortNearestEntity<T>(List<T> entities) where T : BaseGameEntity
    {
        for (int i = entities.Count - 1; i >= 0; i--)
        {
            if (entities[i].IsAlive())
                continue;
            entities.RemoveAt(i);
            onUpdateList?.Invoke();
        }
        // Hardly anything changes places from one frame to the next.
        for (int i = 1; i < entities.Count; i++)
        {
            for (int at = i; at > 0 && GetDistance(entities[at - 1]) > GetDistance(entities[at]); at--)
                (entities[at - 1], entities[at]) = (entities[at], entities[at - 1]);
        }
    }

    private float GetDistance(BaseGameEntity entity) => Vector3.Distance(Transform.Position, entity.Transform.Position);
}
