namespace Vantrel.Game.Network;

/// <summary>Names one slot of a storage, for play modes that keep each item under a key of its own.</summary>
public readonly record struct StorageItemId(StorageType storageType, string storageOwnerId, int indexOfData)
{
    public static readonly StorageItemId Empty = new(StorageType.None, "", -1);

    public override string ToString() => $"{new StorageId(storageType, storageOwnerId)}_{indexOfData}";
}
