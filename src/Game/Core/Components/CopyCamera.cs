namespace Vantrel.Game.Core;

/// <summary>Copies one camera's projection settings to another in every frame, but not its transform.</summary>
public sealed class CopyCamera : Component
{
    public Camera? copyFromCamera;
    public Camera? copyToCamera;

    protected override void OnFrame()
    {
        if (!copyFromCamera.IsAlive() || !copyToCamera.IsAlive())
            return;
        var (from, to) = (copyFromCamera, copyToCamera);
        (to.orthographic, to.orthographicSize) = (from.orthographic, from.orthographicSize);
        (to.nearClipPlane, to.farClipPlane, to.fieldOfView) = (from.nearClipPlane, from.farClipPlane, from.fieldOfView);
        (to.viewport, to.physical, to.focalLength) = (from.viewport, from.physical, from.focalLength);
        (to.sensorSize, to.lensShift) = (from.sensorSize, from.lensShift);
    }
}
