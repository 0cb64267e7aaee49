namespace Vantrel.Game.Entities;

/// <summary>A box for things, of a player or for everybody. It is open as long as somebody looks into it.</summary>
public class StorageEntity : OpenableBuildingEntity
{
    public Storage storage;
    public bool canUseByEveryone;

    /// <summary>Whether its owner may set a password.</summary>
    [Authored] private bool lockable;

    public override bool Activatable => true;

    public override bool Lockable => lockable;

    protected override void EntityUpdate()
    {
        base.EntityUpdate();
        if (IsServer)
            IsOpen = CurrentGameManager.IsStorageEntityOpen(this);
    }
}
