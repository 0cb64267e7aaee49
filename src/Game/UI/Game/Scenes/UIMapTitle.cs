namespace Vantrel.Game.UI;

/// <summary>Names the map that the player is on, or is about to enter.</summary>
public sealed class UIMapTitle : Component
{
    public TextWrapper? uiTextTitle;
    public TextWrapper? uiTextDescription;

    protected override void OnAfterFrame()
    {
        var map = World.Singleton<BaseGameNetworkManager>()?.CurrentMapInfo;
        uiTextTitle?.text = map?.Title ?? "";
        uiTextDescription?.text = map?.Description ?? "";
    }
}
