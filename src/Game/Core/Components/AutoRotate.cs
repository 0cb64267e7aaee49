namespace Vantrel.Game.Core;

/// <summary>Turns by itself, such as a figure on its stage.</summary>
public sealed class AutoRotate : Component
{
    /// <summary>Degrees per second.</summary>
    public Vector3 eulerAngles;

    protected override void OnFrame() => Transform.EulerAngles += eulerAngles * World.DeltaTime;
}
