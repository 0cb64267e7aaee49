namespace Vantrel.Game.Entities;

/// <summary>An item storage, private or public. It is open while a player has its window open.</summary>
public class StorageEntity : OpenableBuildingEntity
{
    public Storage storage;
    public bool canUseByEveryone;

    /// <summary>Not while it holds something, which would be lost with it. Only the server knows that.</summary>
    public override bool CanReceiveDamageFrom(IGameEntity? attacker) =>
        base.CanReceiveDamageFrom(attacker)
        && !(IsServer && CurrentGameManager.GetStorageEntityItems(this).HoldAnything());

    protected override void EntityUpdate()
    {
        base.EntityUpdate();
        if (IsServer)
            IsOpen = CurrentGameManager.IsStorageEntityOpen(this);
    }
}
