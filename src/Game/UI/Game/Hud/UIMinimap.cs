namespace Vantrel.Game.UI;

/// <summary>Shows what the controller's map camera sees.</summary>
public sealed class UIMinimap : Component
{
    public RawImage? picture;

    private Camera? shown;

    protected override void OnFrame()
    {
        var camera = BasePlayerCharacterController.Singleton?.CacheMiniMapCamera;
        if (camera == shown)
            return;
        shown = camera;
        var view = World.Get<Target>().View;
        camera?.target = view;
        picture?.texture = camera == null ? null : view;
    }

    /// <summary>
    /// One render target for all maps of a world, since the GPU keeps every texture that a camera has drawn into.
    /// </summary>
    private sealed class Target
    {
        public Texture View { get; } = new(256, 256);
    }
}
