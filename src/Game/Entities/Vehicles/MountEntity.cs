namespace Vantrel.Game.Entities;

/// <summary>A vehicle that its rider has called.</summary>
public class MountEntity : VehicleEntity
{
    /// <summary>Where it comes and where it leaves.</summary>
    [Authored] private GameEffect? callEffect;

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddPoolingObjects([callEffect]);
    }

    protected override void EntityStart()
    {
        base.EntityStart();
        PlayEffect();
    }

    protected override void OnNetworkDestroy(LeaveReason reason)
    {
        base.OnNetworkDestroy(reason);
        if (reason == LeaveReason.Requested)
            PlayEffect();
    }

    private void PlayEffect()
    {
        if (IsClient)
            PoolSystem.GetInstance(callEffect, Transform.Position, Transform.Rotation);
    }
}
