namespace Vantrel.Game.Core;

/// <summary>Keeps its size in the world, however large its parents were made when it came into being.</summary>
public sealed class FixScale : Component
{
    public Vector3 scale;

    private Vector3 worldScale;

    protected override void OnCreate() => worldScale = Transform.Scale;

    protected override void OnAfterFrame() => Transform.LocalScale = scale / worldScale;
}
