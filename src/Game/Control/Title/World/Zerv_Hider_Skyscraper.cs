namespace Vantrel.Game.Control;

/// <summary>Shows a part of a 2D map while a player is in its zone.</summary>
public sealed class Zerv_Hider_Skyscraper : Component
{
    private const string PLAYER_TAG = "PlayerTag";

    public SceneObject? map;

    /// <summary>Scenes may set it; nothing reads it.</summary>
    public Collider2D? colMain;

    /// <summary>A character may have several colliders, and several players may be in the zone.</summary>
    private readonly HashSet<Collider2D> visitors = [];

    protected override void OnZoneEnter2D(Collider2D other)
    {
        if (other.SceneObject.Tag == PLAYER_TAG && visitors.Add(other) && visitors.Count == 1)
            Show(true);
    }

    protected override void OnZoneExit2D(Collider2D other)
    {
        if (visitors.Remove(other) && visitors.Count == 0)
            Show(false);
    }

    private void Show(bool isShown)
    {
        if (map == null)
            return;
        map.SetActive(isShown);
        Log.Detail(this, $"{SceneObject.Name}{(isShown ? "ON!" : "OFF!")}");
    }
}
