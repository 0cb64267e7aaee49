/*
 * Works the windows for refining, repairing, dismantling, sockets, the cash shop and mail over the
 * game that BeginPlay has started. Items are put straight into the player's bag with Give, then
 * found again by name with FindInBag, whose index also serves as the slot's place in the window.
 * Press and the waits around it give the windows time to follow each change, as they show it only
 * after some frames.
 */
using Vantrel.Game.Network;

namespace Vantrel.Gallery;

// The windows of the smith, the banker, the cash shop and the mail.
public partial class PlayPages
{
    /// <summary>
    /// Read anew at each use. An item that is not in the bag gives index -1, so the test stops
    /// there with an exception.
    /// </summary>
    private IReadOnlyList<SceneObject> BagSlots => hud.Find("Inventory/Body/Slots/View/Slots")!.Children;

    [Test]
    public void Smith()
    {
        var screen = BaseUISceneGameplay.Singleton!;
        Player.Gold = 315;
        Give("WatchCoat", "WatchCap", "AshBow", "BogIron");
        // The worn weapon is damaged beforehand, so that the repair window has something to offer.
        Player.EquipWeapons.rightHand.durability = 120;
        // Opened directly, without the walk to the smith that Services takes. It starts with the
        // worn weapon; the clicks in the bag then choose other items.
        screen.ShowRefineItemDialog(InventoryType.EquipWeaponRight, 0);
        Pass(0.1);
        Hand.Click(BagSlots[FindInBag("WatchCoat")]);
        Look("Refine");
        Hand.Click(BagSlots[FindInBag("WatchCoat")]);
        // Press, move and release are separate steps, so that a picture can be taken while the cap
        // is still being dragged.
        Hand.Press(BagSlots[FindInBag("WatchCap")]);
        Hand.MoveTo(hud.Find("Refine/Item/Line")!);
        Look("Drag");
        Hand.Release();
        Press("Refine/Close");

        screen.ShowRepairItemDialog(InventoryType.EquipWeaponRight, 0);
        Pass(0.1);
        Press("Equipment/Body/Sets/First/Right");
        Look("Repair");
        Press("Repair/Close");
        Press("Equipment/Close");

        screen.ShowDismantleItemDialog(InventoryType.NonEquipItems, FindInBag("WatchCoat"));
        Look("Dismantle");
        // Switches from one item to several, after which clicks in the bag gather items; coat and
        // bow are both chosen for the last picture.
        Press("Dismantle/One/Several");
        Hand.Click(BagSlots[FindInBag("WatchCoat")]);
        Hand.Click(BagSlots[FindInBag("AshBow")]);
        Look("DismantleMany");
    }

    [Test]
    public void Sockets()
    {
        Give("AmberBead", "JetBead", "AshBow", "GooseArrow");
        Hand.Tap(KeyCode.U);
        Press("Equipment/Body/Sets/First/Right");
        Press("Equipment/Details/Ways/Sockets");
        // This list shows the bag in its own order, so FindInBag gives the right place here too.
        var beads = hud.Find("Sockets/Item/Bag/View/Slots")!.Children;
        Hand.Click(beads[FindInBag("AmberBead")]);
        Pass(0.1);
        Press("Sockets/Item/Chosen/Do");
        // The index is looked up again because using the first bead can shift the items behind it.
        Hand.Click(beads[FindInBag("JetBead")]);
        Pass(0.1);
        Hand.Click(hud.Find("Sockets/Item/Applied")!.Children[0]);
        Look();
    }

    [Test]
    public void SheetBesideGear()
    {
        Give("FlashlockCarbine", "FlashCartridge");
        // The server call takes a place in the bag, so the carbine must have been given first.
        Player.CallServerEquipItem((short)FindInBag("FlashlockCarbine"), InventoryType.EquipWeaponRight, 0);
        // The keys for the character sheet, the equipment and the bag, to see that all three
        // windows fit side by side.
        Hand.Tap(KeyCode.H, KeyCode.U, KeyCode.I);
        Look();
    }

    [Test]
    public void CashShop()
    {
        Hand.Tap(KeyCode.B);
        Pass(0.2);
        Hand.Click(hud.Find("CashShop/Body/List/View/Rows")!.Children[2]);
        Look();
    }

    /// <summary>No play mode keeps mail, so the page fills the windows itself.</summary>
    [Test]
    public void Mail()
    {
        Hand.Tap(KeyCode.M);
        Press("Mails/Body/Write");
        Look("Write");
        Press("NewMail/Close");
        // The list row and the details are filled from this one mail, so they agree. Currencies
        // and items are keyed by the ids made from their names.
        var mail = new Mail
        {
            SenderName = "Marda Tallowhand",
            Title = "For the hares",
            Content = "The candles burn straight again.\nHere is what I promised, and something warm for the way.",
            Gold = 1250,
            Currencies = { [BaseGameData.MakeDataId("WaxMark")] = 5 },
            Items = { [BaseGameData.MakeDataId("WillowTea")] = 3, [BaseGameData.MakeDataId("WatchCap")] = 1 },
            SentTimestamp = (int)DateTimeOffset.UtcNow.AddHours(-5).ToUnixTimeSeconds(),
        };
        World.Instantiate(World.Asset<UIMailListEntry>("MailRow"), hud.Find("Mails/Body/List/View/Rows")).Data =
            new MailListEntry { SenderName = mail.SenderName, Title = mail.Title, SentTimestamp = mail.SentTimestamp };
        var details = hud.Find("Mails/Details")!.Get<UIMail>()!;
        details.Show();
        details.UpdateData(mail);
        Look();
    }

    /// <summary>
    /// Adds one of each item at its default level and then waits, so that the slots are up to date
    /// when the caller clicks them.
    /// </summary>
    private void Give(params string[] items)
    {
        foreach (string item in items)
            Player.IncreaseItems(CharacterItem.Create(World.Asset<BaseItem>(item)));
        Pass(0.1);
    }

    /// <summary>
    /// Waits before the click for a window that is just opening, and after it for the result.
    /// </summary>
    private void Press(string path)
    {
        Pass(0.1);
        Hand.Click(hud.Find(path)!);
        Pass(0.1);
    }
}
