namespace Vantrel.Game.Entities;

/// <summary>A box for things, of a player or for everybody. It is open as long as somebody looks into it.</summary>
public class StorageEntity : OpenableBuildingEntity
{
    public Storage storage;
    public bool canUseByEveryone;

    protected override void EntityUpdate()
    {
        base.EntityUpdate();
        if (IsServer)
            IsOpen = CurrentGameManager.IsStorageEntityOpen(this);
    }
}
