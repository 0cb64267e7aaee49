namespace Vantrel.Game.Control;

/// <summary>Shows a part of a flat map while a player is in its zone.</summary>
public sealed class Zerv_Hider_Skyscraper : Component
{
    public SceneObject? map;

    protected override void OnZoneEnter2D(Collider2D other) => Show(other, true);

    protected override void OnZoneExit2D(Collider2D other) => Show(other, false);

    private void Show(Collider2D other, bool isShown)
    {
        if (other.SceneObject.Tag != GameInstance.Singleton.playerTag || map == null)
            return;
        map.SetActive(isShown);
        Log.Info(this, $"{SceneObject.Name} {(isShown ? "ON!" : "OFF!")}");
    }
}
