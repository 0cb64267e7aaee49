namespace Vantrel.Game.Network;

/// <summary>What the cash shop has, and what the player could pay.</summary>
public sealed class ResponseCashShopInfoMessage : ServiceResponse<ResponseCashShopInfoMessage.Error>
{
    public int cash;
    public List<int> cashShopItemIds = [];

    protected override void SerializeData(ByteWriter writer)
    {
        writer.Int32(cash);
        writer.Value(cashShopItemIds);
    }

    protected override void DeserializeData(ByteReader reader)
    {
        cash = reader.Int32();
        cashShopItemIds = reader.Value<List<int>>();
    }

    public enum Error : byte
    {
        None = 0,
        NotAvailable = 1,
        UserNotFound = 2,
    }
}
