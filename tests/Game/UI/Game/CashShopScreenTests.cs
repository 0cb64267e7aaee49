using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Vantrel.Game.Tests.UI;

public class CashShopScreenTests
{
    private const string ROWS = "CashShop/Body/List/View/Rows";

    [Test]
    public void APurchaseIsRefusedWithoutCashAndPaidWithIt()
    {
        using var session = new Session(guests: 1);
        var guest = session.Seats[1];
        int gold = guest.Player.Gold;
        guest.Tap(KeyCode.B);
        guest.Click(guest[ROWS].Children.Single(static row => row.Get<UICashShopItem>()!.Data!.Id == "PurseOfGold"));
        guest.Click("CashShop/Details/Buy");
        Assert.That((guest.TakeMessage(), guest.Player.Gold), Is.EqualTo(("Not enough cash", gold)));

        guest.OnServer(static player => player.UserCash = 45);
        guest.Hand.Click(guest["CashShop/Details/Buy"]);
        guest.Click("CashShop/Details/Buy");
        Assert.That(guest.TakeMessage(), Is.Not.Null);
        Assert.That(
            (guest.Player.Gold, guest.TextOf("CashShop/Body/Cash/Text")), Is.EqualTo((gold + 500, "Cash: 25")),
            "two clicks buy once");
        Assert.That(guest.Shows("CashShop/Details"), "the refresh keeps the selection");

        var free = guest.Do(static () =>
            GameInstance.CashShopItems.Values.Where(static offer => offer.sellPrice == 0).ToList());
        Assert.That(
            free.Sum(static offer => offer.receiveGold + offer.receiveItems.Sum(static given => given.item!.sellPrice)),
            Is.Zero, "a free item can be bought repeatedly");
    }

    [Test]
    public void ARefusalThatComesAtOnceDoesNotBlockTheShop()
    {
        using var session = new Session<ClosedShop>();
        session.Host.Tap(KeyCode.B);
        session.Host.Click(session.Host[ROWS].Children[0]);
        for (int click = 0; click < 2; click++)
        {
            session.Host.Click("CashShop/Details/Buy");
            Assert.That(session.Host.TakeMessage(), Is.EqualTo("Not enough cash"));
        }
    }

    [Test]
    public void ABadIconLinkCostsThatIconOnly()
    {
        byte[] icon = File.ReadAllBytes(Path.Combine(GameContent.Folder, "icons/PurseOfGold.png"));
        byte[] wide = [.. icon];
        BinaryPrimitives.WriteInt32BigEndian(wide.AsSpan(16), 8000);
        var files = new Dictionary<string, byte[]>
        {
            ["/good"] = icon,
            ["/long"] = [.. icon, .. new byte[2 << 20]],
            ["/wide"] = wide,
            ["/broken"] = "no picture"u8.ToArray(),
        };
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        _ = Task.Run(() => Serve(server, files));

        using var session = new Session();
        var host = session.Host;
        host.Tap(KeyCode.B);
        var entry = host[ROWS].Children[0].Get<UICashShopItem>()!;
        foreach (string path in (string[])["/good", "/missing", "/long", "/wide", "/broken", "/good"])
        {
            var loading = host.Do(() =>
            {
                entry.Data!.externalIconUrl = $"http://{server.LocalEndpoint}{path}";
                entry.ForceUpdate();
                return entry.LoadExternalIcon();
            });
            while (!loading.IsCompleted)
                session.Run(Seat.FRAME);
            Assert.That(loading.IsCompletedSuccessfully && entry.imageIcon!.SceneObject.IsActive, path);
            Assert.That(
                entry.rawImageExternalIcon!.texture?.File.Length, Is.EqualTo(path == "/good" ? icon.Length : null), path);
        }
    }

    /// <summary>A minimal web server. It stops with its listener.</summary>
    private static async Task Serve(TcpListener server, Dictionary<string, byte[]> files)
    {
        while (true)
        {
            using var client = await server.AcceptTcpClientAsync();
            using var reader = new StreamReader(client.GetStream());
            var file = files.GetValueOrDefault((await reader.ReadLineAsync())!.Split(' ')[1]);
            while (await reader.ReadLineAsync() is { Length: > 0 }) { }
            string head = $"HTTP/1.0 {(file == null ? 404 : 200)} -\r\nContent-Length: {file?.Length ?? 0}\r\n\r\n";
            try
            {
                await client.GetStream().WriteAsync((byte[])[.. Encoding.ASCII.GetBytes(head), .. file ?? []]);
            }
            catch (IOException)
            {
                // The game closes the connection on a file that is too long.
            }
        }
    }

    /// <summary>Answers without asking the server.</summary>
    private sealed class ClosedShop : LanRpgNetworkManager
    {
        public override bool RequestCashShopBuy(int dataId, ResponseHandler<ResponseCashShopBuyMessage> callback)
        {
            callback(AckResponseCode.Error, new() { error = ResponseCashShopBuyMessage.Error.NotEnoughCash });
            return true;
        }
    }
}
