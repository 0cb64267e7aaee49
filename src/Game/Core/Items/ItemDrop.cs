namespace Vantrel.Game.Core;

/// <summary>Something that may fall to the ground.</summary>
public struct ItemDrop
{
    public BaseItem? item;
    public short amount;

    /// <summary>Chance from 0 to 1.</summary>
    public float dropRate;
}

/// <summary>Drops that several monsters and places share.</summary>
public sealed class ItemDropTable : DataAsset
{
    public List<ItemDrop> randomItems = [];
}
