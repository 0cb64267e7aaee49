namespace Vantrel.Game.UI;

/// <summary>Shows what the controller's map camera sees.</summary>
public sealed class UIMinimap : Component
{
    /// <summary>The same for each game, since the graphics card keeps what cameras draw into.</summary>
    private static readonly Texture View = new(256, 256);

    public RawImage? picture;

    private Camera? shown;

    protected override void OnFrame()
    {
        var camera = BasePlayerCharacterController.Singleton?.CacheMiniMapCamera;
        if (camera == shown)
            return;
        shown = camera;
        camera?.target = View;
        picture?.texture = camera == null ? null : View;
    }
}
