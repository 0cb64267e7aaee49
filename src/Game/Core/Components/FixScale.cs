namespace Vantrel.Game.Core;

/// <summary>Keeps a fixed world scale by compensating for the scale that it had at creation.</summary>
public sealed class FixScale : Component
{
    public Vector3 scale;

    private Vector3 worldScale;

    protected override void OnCreate() => worldScale = Transform.Scale;

    protected override void OnAfterFrame() => Transform.LocalScale = scale / worldScale;
}
