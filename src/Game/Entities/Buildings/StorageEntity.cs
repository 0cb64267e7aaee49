namespace Vantrel.Game.Entities;

/// <summary>An item storage, private or public. It is open while a player has its window open.</summary>
public class StorageEntity : OpenableBuildingEntity
{
    /// <summary>
    /// What is more lies in heaps, each of which has to be picked up as a whole. The server lets whoever causes some forty
    /// new objects at once wait, and others would be at the items before their owner.
    /// </summary>
    private const int MOST_DROPS = 35;

    public Storage storage;
    public bool canUseByEveryone;

    /// <summary>In which its items lie on the ground once it is destroyed. On the server.</summary>
    public List<ItemDropEntity> Drops { get; } = [];

    /// <summary>Not while it holds something, which would be lost with it. Only the server knows that.</summary>
    public override bool CanReceiveDamageFrom(IGameEntity? attacker) =>
        base.CanReceiveDamageFrom(attacker)
        && !(IsServer && CurrentGameManager.IsStorageEntityFilled(this));

    protected override void EntityUpdate()
    {
        base.EntityUpdate();
        if (IsServer)
            IsOpen = CurrentGameManager.IsStorageEntityOpen(this);
    }

    /// <summary>Also all that it holds, first for its creator.</summary>
    protected override void DropItems()
    {
        uint[] looters = CurrentGameManager.TryGetPlayerCharacterById(CreatorId, out var creator) ? [creator.ObjectId] : [];
        var items = CurrentGameManager.GetStorageEntityItems(this).Where(static item => !item.IsEmptySlot()).ToArray();
        // If the game ends while they still lie there, the storage comes back: its material would be doubled.
        if (items.Length == 0)
            base.DropItems();
        foreach (var heap in items.Chunk((items.Length - 1) / MOST_DROPS + 1))
        {
            if (ItemDropEntity.DropItem(this, heap[0], looters) is not { } drop)
                continue;
            drop.DropItems.AddRange(heap[1..]);
            Drops.Add(drop);
        }
    }
}
