namespace Vantrel.Game.Tests.Network;

public class CashShopTests
{
    private const string CONTENT = """
        <CashShopItem name="Bundle" sellPrice="50" receiveGold="10">
          <receiveItems><item item="Flax" amount="50"/></receiveItems>
        </CashShopItem>
        <CashShopDatabase name="Shop" cashStopItems="Bundle"/>
        """;

    [TestCase("Bundle", 60, ExpectedResult = "Success None, 10 cash, 10 gold, 20 20 10 Flax")]
    [TestCase("Bundle", 49, ExpectedResult = "Error NotEnoughCash, 49 cash, 0 gold,  Flax")]
    [TestCase("Moon", 60, ExpectedResult = "Error ItemNotFound, 60 cash, 0 gold,  Flax")]
    public string APurchaseNeedsEnoughCashAndAKnownOffer(string offer, int cash)
    {
        using var hamlet = new Hamlet(guests: 1, CONTENT, prepare: peer =>
            GameInstance.Singleton.cashShopDatabase = peer.World.Asset<CashShopDatabase>("Shop"));
        var (guest, bob) = (hamlet.Game.Clients[0], hamlet.Find("Bob"));
        hamlet.Host.Do(() => bob.UserCash = cash);
        (AckResponseCode Code, ResponseCashShopBuyMessage? Response) answer = default;
        guest.Do(() => guest.Manager.RequestCashShopBuy(
            BaseGameData.MakeDataId(offer), (code, response) => answer = (code, response)));
        hamlet.Game.Run(0.3);
        string flax = string.Join(' ', bob.NonEquipItems.Select(static stack => stack.amount));
        return $"{answer.Code} {answer.Response?.error}, {bob.UserCash} cash, {bob.Gold} gold, {flax} Flax";
    }
}
