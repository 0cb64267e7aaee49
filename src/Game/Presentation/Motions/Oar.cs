namespace Vantrel.Game.Presentation;

/// <summary>Turns in its rowlock so that its handle, which points forward, stays in the rower's hand. On clients.</summary>
[AfterFrame(AfterFrameGroup.Followers)]
public sealed class Oar : Component
{
    /// <summary>Whoever sits in its first seat rows.</summary>
    public VehicleEntity? boat;

    /// <summary>The rower's effect socket that holds it.</summary>
    public string socket = "RightHand";

    /// <summary>Holds it in a boat that is only scenery.</summary>
    public Transform? hand;

    private Quaternion rest;

    protected override void OnCreate() => rest = Transform.LocalRotation;

    protected override void OnAfterFrame()
    {
        var grip = hand ?? boat?.GetPassenger(0)?.Model?.CacheEffectContainers.GetValueOrDefault(socket).transform;
        if (grip.IsAlive())
            Transform.Rotation = MathEx.LookRotation(grip.Position - Transform.Position);
        else
            Transform.LocalRotation = rest;
    }
}
