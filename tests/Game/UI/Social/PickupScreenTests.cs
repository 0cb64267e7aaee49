namespace Vantrel.Game.Tests.UI;

/// <summary>The pick-up list of the real HUD.</summary>
public class PickupScreenTests
{
    private const string SLOTS = "Pickup/List/View/Page/Slots";

    [Test]
    public void DropsInReachAreListedAndOnlyAClickPicksThemUp()
    {
        using var session = new Session(guests: 1);
        var bob = session.Seats[1];
        int refusals = 0;
        bob.Do(() => BaseGameNetworkManager.Singleton.onClientReceiveGameMessage += _ => refusals++);
        void Drop(string item, short amount, float distance, Seat looter) => bob.OnServer(player =>
            ItemDropEntity.DropItem(
                player.Transform.Position + Vector3.UnitZ * distance, Quaternion.Identity,
                CharacterItem.Create(player.World.Asset<BaseItem>(item), 1, amount), [looter.Player.ObjectId]));

        Drop("WatchCoat", 1, 1.2f, session.Host);
        bob.Click(bob.Rows(SLOTS)[0]);
        Drop("WillowTea", 3, 0.5f, bob);
        Drop("AshBow", 1, 0.9f, bob);
        Assert.That(refusals, Is.EqualTo(1), "a refill doesn't repeat the refused pick-up");
        Assert.That(bob.RowTexts(SLOTS, "Amount"), Has.Count.EqualTo(3).And.ItemAt(0).EqualTo("3"));

        bob.Click(bob.Rows(SLOTS)[1]);
        Assert.That(bob.IndexInBag("AshBow"), Is.Not.EqualTo(-1));
        session.Run(6);
        bob.Click("Pickup/List/All");
        session.Run(1.2);
        Assert.That((bob.IndexInBag("WatchCoat") >= 0, bob.Shows("Pickup/List")), Is.EqualTo((true, false)));
    }

    /// <summary>In a layout whose list has the bag's entries. Their indexes aren't those of the bag.</summary>
    [Test]
    public void ADropIsNotTakenForWhatIsCarriedInItsPlace()
    {
        using var session = new Session(prepare: static peer =>
            GameInstance.Singleton.uiSceneGameplayTemplate!.SceneObject.Find("Pickup/List")!.Get<UIPickupItemList>()!
                .uiTemplate = peer.World.Asset<UICharacterItem>("Item"));
        var ann = session.Host;
        ann.Tap(KeyCode.I);
        for (int i = 0; i < 2; i++)
        {
            ann.OnServer(static player => ItemDropEntity.DropItem(
                player, CharacterItem.Create(player.World.Asset<BaseItem>("AshBow")), [player.ObjectId]));
        }
        var drop = ann.Rows(SLOTS)[0];
        string[] Bag() => [.. ann.Player.NonEquipItems.Select(static item => item.id)];
        var before = Bag();
        var slots = ann["Inventory/Body/Slots/View/Slots"].Children;
        ann.Drag(drop, slots[12]);
        ann.Drag(slots[3], drop);
        Assert.That(Bag(), Is.EqualTo(before));
        ann.Do(drop.Get<UICharacterItem>()!.OnClickSetDismantleItem);
        Assert.That(ann.Do(static () => BaseUISceneGameplay.Singleton!.IsDismantleItemDialogVisible()), Is.False);
    }

    [Test]
    public void TheNearestOfManyDropsStaysInViewBesideTheOpenBag()
    {
        using var session = new Session(className: "Fowler", body: "ReedMarksman");
        var ann = session.Host;
        ann.OnServer(static player =>
        {
            var tea = player.World.Asset<BaseItem>("WillowTea");
            for (int i = 0; i < 40; i++)
                ItemDropEntity.DropItem(player, CharacterItem.Create(tea), [player.ObjectId]);
        });
        ann.Tap(KeyCode.I);
        var rows = ann.Rows(SLOTS);
        Assert.That(rows, Has.Count.EqualTo(40));
        foreach (var widget in (SceneObject[])[rows[0], ann["Pickup/List/All"]])
        {
            var top = ann.Do(() => ann.World.Ui.HitsAt(Hand.MiddleOf(widget))[0].SceneObject);
            Assert.That(top == widget || top.Parent == widget, $"{top} covers {widget}");
        }
    }
}
