namespace Vantrel.Game.Core;

/// <summary>Keeps facing the same way, however its parent turns.</summary>
public sealed class FixRotation : Component
{
    /// <summary>In the world, in degrees.</summary>
    public Vector3 eulerAngles;

    protected override void OnAfterFrame() => Transform.EulerAngles = eulerAngles;
}
