namespace Vantrel.Game.Network;

public struct RequestCashShopBuyMessage : NetSerializable
{
    /// <summary>Of the shop's entry, not of what is in it.</summary>
    public int dataId;

    public readonly void Serialize(ByteWriter writer) => writer.Int32(dataId);

    public void Deserialize(ByteReader reader) => dataId = reader.Int32();
}
