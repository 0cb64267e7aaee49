namespace Vantrel.Game.Entities;

/// <summary>An item storage, private or public. It is open while a player has its window open.</summary>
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
