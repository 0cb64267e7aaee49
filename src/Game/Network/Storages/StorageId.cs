namespace Vantrel.Game.Network;

/// <summary>Names a storage: the player's user id, the guild's number or the building's id, by its kind.</summary>
public readonly record struct StorageId(StorageType storageType, string storageOwnerId)
{
    public static readonly StorageId Empty = new(StorageType.None, "");

    public string GetId() => $"{(byte)storageType}_{storageOwnerId}";

    public override string ToString() => GetId();
}
