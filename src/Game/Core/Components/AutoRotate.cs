namespace Vantrel.Game.Core;

/// <summary>Rotates its object at a constant speed.</summary>
public sealed class AutoRotate : Component
{
    /// <summary>Degrees per second.</summary>
    public Vector3 eulerAngles;

    protected override void OnFrame() => Transform.EulerAngles += eulerAngles * World.DeltaTime;
}
