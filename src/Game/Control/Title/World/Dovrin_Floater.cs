namespace Vantrel.Game.Control;

/// <summary>Rotates and bobs its object, such as an item drop.</summary>
public sealed class Dovrin_Floater : Component
{
    public float degreesPerSecond = 15;

    /// <summary>Up and down from where it begins.</summary>
    public float amplitude = 0.25f;

    /// <summary>Half swings a second.</summary>
    public float frequency = 0.5f;

    private Vector3 posOffset;

    protected override void OnBegin() => posOffset = Transform.LocalPosition;

    protected override void OnFrame()
    {
        if (degreesPerSecond != 0)
            Transform.Rotation = MathEx.Euler(0, degreesPerSecond * World.DeltaTime, 0) * Transform.Rotation;
        float lift = (float)Math.Sin(World.PhysicsTime * Math.PI * frequency) * amplitude;
        Transform.LocalPosition = posOffset + Vector3.UnitY * lift;
    }
}
