namespace Vantrel.Game.Control;

/// <summary>
/// In a zone of its own on the player's sprite: fades what hides the player, and draws the player behind all of it.
/// </summary>
public sealed class ObjectSorter_Player : Component
{
    private const string OBSTACLE_TAG = "Obstacle";
    private const int FREE_ORDER = 200;

    private readonly List<ObjectSorter> obstacles = [];

    private SpriteRenderer? parentRenderer;

    protected override void OnBegin() => parentRenderer = SceneObject.Parent?.Get<SpriteRenderer>();

    protected override void OnZoneEnter2D(Collider2D other)
    {
        if (other.SceneObject.Tag != OBSTACLE_TAG || other.SceneObject.Get<ObjectSorter>() is not { } obstacle)
            return;
        obstacle.FadeOut();
        obstacles.Add(obstacle);
        Sort();
    }

    protected override void OnZoneExit2D(Collider2D other)
    {
        if (other.SceneObject.Tag != OBSTACLE_TAG || other.SceneObject.Get<ObjectSorter>() is not { } obstacle)
            return;
        obstacle.FadeIn();
        obstacles.Remove(obstacle);
        Sort();
    }

    protected override void OnDestroyed() => obstacles.ForEach(static obstacle => obstacle.FadeIn());

    /// <summary>
    /// A sprite that is also sorted by its height keeps that order, unless it would show before an obstacle.
    /// </summary>
    protected override void OnAfterFrame()
    {
        if (obstacles.RemoveAll(static obstacle => !obstacle.IsAlive()) > 0)
            Sort();
        foreach (var obstacle in obstacles)
            parentRenderer?.sortingOrder = Math.Min(parentRenderer.sortingOrder, obstacle.Order - 1);
    }

    private void Sort() =>
        parentRenderer?.sortingOrder = obstacles.Where(static obstacle => obstacle.IsAlive()).Min()?.Order - 1 ?? FREE_ORDER;
}
