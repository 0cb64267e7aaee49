namespace Vantrel.Game.Presentation;

/// <summary>Keeps the object parallel to the camera's view plane.</summary>
[AfterFrame(AfterFrameGroup.Followers)]
public sealed class Billboard : Component
{
    /// <summary>None: the main one.</summary>
    public Camera? targetCamera;

    /// <returns>Whether there is one to face.</returns>
    public bool SetupCamera()
    {
        if (!targetCamera.IsAlive())
            targetCamera = World.Rendering.MainCamera;
        return targetCamera != null;
    }

    protected override void OnAfterFrame()
    {
        if (SetupCamera())
            Transform.Rotation = targetCamera!.Transform.Rotation;
    }
}
