namespace Vantrel.Game.Control;

/// <summary>Keeps a fixed aspect ratio by letterboxing or pillarboxing the viewport.</summary>
[AfterFrame(AfterFrameGroup.Cameras)]
public sealed class ResponsiveCamera : Component
{
    public float targetWidth;
    public float targetHeight;

    private Camera? camera;

    protected override void OnAfterFrame()
    {
        camera ??= SceneObject.Get<Camera>();
        if (camera == null || targetWidth <= 0 || targetHeight <= 0 || World.ScreenSize is not { X: > 0, Y: > 0 } screen)
            return;
        float scale = screen.X / screen.Y / (targetWidth / targetHeight);
        camera.viewport = scale < 1
            ? new Rect(0, (1 - scale) / 2, 1, scale)
            : new Rect((1 - 1 / scale) / 2, 0, 1 / scale, 1);
    }
}
