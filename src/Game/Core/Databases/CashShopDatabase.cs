namespace Vantrel.Game.Core;

/// <summary>What the cash shop offers.</summary>
public sealed class CashShopDatabase : DataAsset
{
    public List<CashShopItem> cashStopItems = [];
}
