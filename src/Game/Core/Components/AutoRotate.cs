namespace Vantrel.Game.Core;

/// <summary>Rotates its object at a constant speed.</summary>
public sealed class AutoRotate : Component
{
    /// <summary>Degrees per second.</summary>
    public Vector3 eulerAngles;

    /// <summary>Not by adding to the angles: x reads back as 90 degrees at most, so a wheel would stop there.</summary>
    protected override void OnFrame()
    {
        var step = eulerAngles * World.DeltaTime;
        Transform.Rotation = MathEx.Normalize(
            MathEx.Euler(new Vector3(0, step.Y, 0)) * Transform.Rotation * MathEx.Euler(step with { Y = 0 }));
    }
}
