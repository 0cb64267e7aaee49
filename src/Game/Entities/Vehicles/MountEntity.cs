namespace Vantrel.Game.Entities;

/// <summary>A vehicle summoned by its rider.</summary>
public class MountEntity : VehicleEntity
{
    /// <summary>Played when it spawns and despawns.</summary>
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
