namespace Vantrel.Game.Control;

/// <summary>Opens a page in the player's browser.</summary>
public sealed class Zerv_UrlOpener : Component
{
    public string Url = "";

    public void OpenUrl() => Desktop.OpenLink(Url);
}
