namespace Vantrel.Game.Presentation;

/// <summary>
/// Shakes at each hit; after the last it topples away from the nearest player, lies for a while and sinks. Who comes into
/// its sight later finds it lying. Visual only.
/// </summary>
public sealed class Toppling : Component
{
    private const float JOLT_SECONDS = 0.45f;
    private const float BOUNCE_SECONDS = 0.5f;
    private const float BOUNCE_DEGREES = 4;
    private const float SINK_SPEED = 0.8f;

    /// <summary>Turns about its own origin, while the rest of this object only sinks; all of it when unset.</summary>
    [Authored] private Transform? top;

    /// <summary>From there to the end that meets the ground.</summary>
    [Authored] private float height = 2.5f;

    /// <summary>Thickness of that end, which rests on the ground.</summary>
    [Authored] private float thickness = 0.6f;
    [Authored] private float joltDegrees = 2;
    [Authored] private float fallSeconds = 1.5f;
    [Authored] private float lieSeconds = 4;

    private (Vector3 Place, Quaternion TopRotation) upright;

    /// <summary>In the world, as long as it doesn't give way.</summary>
    private Quaternion topRotation;
    private Vector3 away;
    private double since;
    private double activatedAt;
    private float endAngle;
    private bool isFalling;

    private Transform Top => top ?? Transform;

    public void Jolt()
    {
        // Finding the nearest player searches the whole world, so servers without graphics skip it.
        if (World.HasGraphics && !isFalling)
            Begin();
    }

    public void Fall()
    {
        Begin();
        isFalling = true;
        endAngle = FindEndAngle();
        // Felled before it came into this world.
        if (activatedAt == World.Time)
            since -= fallSeconds + BOUNCE_SECONDS;
    }

    protected override void OnCreate() => upright = (Transform.LocalPosition, Top.LocalRotation);

    /// <summary>A scene entity respawns as the same object.</summary>
    protected override void OnActivated()
    {
        (Transform.LocalPosition, Top.LocalRotation) = upright;
        (isFalling, away, activatedAt) = (false, default, World.Time);
    }

    protected override void OnFrame()
    {
        if (away == default)
            return;
        float age = (float)(World.Time - since);
        Tilt(isFalling ? FallAngle(age) : JoltAngle(age));
        if (isFalling)
            Transform.LocalPosition =
                upright.Place - Vector3.UnitY * MathF.Max(age - fallSeconds - lieSeconds, 0) * SINK_SPEED;
        else if (age > JOLT_SECONDS)
            away = default;
    }

    private void Begin()
    {
        var place = Transform.Position;
        var nearest = World.FindAll<BasePlayerCharacterEntity>()
            .MinBy(player => Vector3.DistanceSquared(player.Transform.Position, place));
        var direction = nearest == null ? Vector3.UnitX : place - nearest.Transform.Position;
        away = MathEx.Normalize(direction with { Y = 0 });
        since = World.Time;
        Top.LocalRotation = upright.TopRotation;
        topRotation = Top.Rotation;
    }

    private void Tilt(float degrees) =>
        Top.Rotation =
            Quaternion.CreateFromAxisAngle(Vector3.Cross(Vector3.UnitY, away), degrees * MathF.PI / 180) * topRotation;

    private float JoltAngle(float age)
    {
        float share = MathF.Min(age / JOLT_SECONDS, 1);
        return joltDegrees * MathF.Sin(share * MathF.Tau) * (1 - share);
    }

    /// <summary>An accelerating fall, then a small bounce.</summary>
    private float FallAngle(float age)
    {
        if (age < fallSeconds)
            return endAngle * MathF.Pow(age / fallSeconds, 3);
        float bounce = MathF.Min((age - fallSeconds) / BOUNCE_SECONDS, 1);
        return endAngle - BOUNCE_DEGREES * MathF.Sin(bounce * MathF.PI) * (1 - bounce);
    }

    private float FindEndAngle()
    {
        const float SEARCH = 20;
        float length = height * Transform.Scale.Y;
        var end = Top.Position + away * length;
        var ground = PhysicUtils.FindGroundedPosition(
            end, 4, SEARCH, GameInstance.Singleton.GetHarvestableSpawnGroundDetectionLayerMask());
        float rise = ground.Y + thickness * Transform.Scale.Y - Top.Position.Y;
        return Math.Clamp(90 - MathF.Atan2(rise, length) * 180 / MathF.PI, 45, 130);
    }
}
