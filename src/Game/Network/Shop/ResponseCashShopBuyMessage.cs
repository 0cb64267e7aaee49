namespace Vantrel.Game.Network;

public sealed class ResponseCashShopBuyMessage : ServiceResponse<ResponseCashShopBuyMessage.Error>
{
    /// <summary>The entry that was bought.</summary>
    public int dataId;

    /// <summary>What is left.</summary>
    public int cash;

    protected override void SerializeData(ByteWriter writer)
    {
        writer.Int32(dataId);
        writer.Int32(cash);
    }

    protected override void DeserializeData(ByteReader reader)
    {
        dataId = reader.Int32();
        cash = reader.Int32();
    }

    public enum Error : byte
    {
        None = 0,
        NotAvailable = 1,
        UserNotFound = 2,
        ItemNotFound = 3,
        NotEnoughCash = 4,
        CannotCarryAllRewards = 5,
    }
}
