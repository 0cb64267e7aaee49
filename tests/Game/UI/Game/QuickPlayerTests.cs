using Vantrel.Game.Tests.Control;

namespace Vantrel.Game.Tests.UI;

/// <summary>Each press of a quick player counts, alone and as a guest with 60 ms there and back.</summary>
[TestFixture(0)]
[TestFixture(1)]
public class QuickPlayerTests(int guests)
{
    private Session session = null!;
    private Seat seat = null!;

    [TearDown]
    public void Leave() => session.Dispose();

    [Test]
    public void EachClickOnTheThingsInReachTakesOne()
    {
        Join();
        seat.OnServer(static player =>
        {
            foreach (string item in (string[])["WillowTea", "AshBow", "WatchCoat", "BogIron"])
            {
                for (int i = 0; i < 3; i++)
                {
                    ItemDropEntity.DropItem(
                        player, CharacterItem.Create(player.World.Asset<BaseItem>(item)), [player.ObjectId]);
                }
            }
        });
        int left = CountDrops();
        // As long as anything is left, something lies at the bottom left of its three columns.
        ClickQuickly(seat.Rows("Pickup/List/View/Page/Slots")[^3], 12, 0.25, 0.4);
        Assert.That(left - CountDrops(), Is.EqualTo(12));

        int CountDrops() => seat.Do(seat.World.FindAll<ItemDropEntity>).Count;
    }

    [Test]
    public void EachClickPays([Values("Shop/Offer/Buy", "Recipes/Details/Make")] string button)
    {
        Join();
        string made = "Hatchet";
        if (button.StartsWith("Shop"))
        {
            seat.OnServer(static player => player.Gold = 9000);
            seat.TalkTo("Nell Oakum");
            seat.Answer(0);
            seat.Do(() => seat["Shop/Body/Wares/View/Rows"].GetAllInChildren<UINpcSellItem>()
                .Find(ware => ware.Data.item?.Id == made)!.OnClickSelect());
        }
        else
        {
            var bench = seat.World.FindAll<WorkbenchEntity>().First();
            var recipe = seat.Do(() => bench.CacheItemCrafts.Values.First());
            made = recipe.craftingItem!.Id;
            seat.MoveTo(bench.Transform.Position + Vector3.UnitX);
            foreach (var (item, amount) in recipe.CacheCraftRequirements)
                seat.Give(item.Id, (short)(6 * amount));
            seat.Do(() => BaseUISceneGameplay.Singleton!.ShowWorkbenchDialog(bench));
            session.Run(0.2);
            seat.Click(seat["Recipes/Body/List/View/Rows"].Children[0]);
        }
        session.Run(0.2);
        int before = Count();
        ClickQuickly(seat[button], 6, 0.4);
        Assert.That(Count() - before, Is.EqualTo(6));

        int Count() => seat.Player.NonEquipItems.Where(item => item.GetItem()?.Id == made).Sum(static item => item.amount);
    }

    /// <summary>An extension's row says nothing about what its button acts on.</summary>
    [Test]
    public void AButtonCountsHoweverOftenItsRowIsFilledAnew()
    {
        Join();
        int clicks = 0;
        var row = seat.Do(() =>
        {
            var holder = seat.World.Instantiate(seat.World.Asset<SceneObject>("TextButton"), seat.Hud);
            holder.Get<Button>()!.onClick.Add(() => clicks++);
            return holder.Add<Row>();
        });
        session.Run(0.5);
        ClickQuickly(row.SceneObject, 20, 0.4);
        Assert.That(clicks, Is.EqualTo(20));
    }

    /// <summary>The second press comes 0.2 s after the one that closes the window, and stays.</summary>
    [TestCase("Inventory/Close", "view", "HillWayfarer")]
    [TestCase("Talk/Close", "fire", "ReedMarksman")]
    [TestCase("amount", "stick", "HillWayfarer")]
    public void WhatIsHeldRightAfterAClickActs(string closing, string held, string body)
    {
        Join(body, held == "stick" ? "StartTouch" : "Start");
        SceneObject button;
        if (closing == "amount")
        {
            var dialog = seat.Do(static () => UISceneGlobal.Singleton!.uiInputDialog!);
            seat.Do(() => dialog.Show("", "", (Action<int>?)null));
            button = dialog.buttonConfirm!.SceneObject;
        }
        else
        {
            button = seat[closing];
            seat.Do(button.Parent!.Get<UIBase>()!.Show);
        }
        session.Run(0.5);
        var place = Hand.MiddleOf(button);
        var view = seat.Controller<BasePlayerCharacterController>().CacheGameplayCameraControls!;
        var (start, yaw, shots) = (seat.Player.Transform.Position, view.yRotation, 0);
        seat.Player.onAttackRoutine += (_, _, _, _, _, _, _) => shots++;
        if (held == "stick")
        {
            var stick = seat["Ground/Controls/Stick"];
            stick.Transform.Position = new Vector3(place, 0);
            seat.Hand.Touch(1, place);
            seat.Hand.Lift(1);
            session.Run(0.16);
            seat.Hand.Touch(2, place);
            session.Run(0.2);
            seat.Hand.Touch(2, place + new Vector2(60, 0));
        }
        else
        {
            seat.Hand.Press(place);
            seat.Hand.Release();
            session.Run(0.16);
            seat.Hand.Press(place, held == "view" ? KeyCode.Mouse1 : KeyCode.Mouse0);
            seat.World.Input.Next.PointerMove = new Vector2(200, 0);
        }
        session.Run(1);
        Assert.That(button.ActiveInHierarchy, Is.False);
        Assert.That(held switch
        {
            "view" => MathF.Abs(MathEx.AngleChange(yaw, view.yRotation)) / 20,
            "fire" => shots,
            _ => Vector3.Distance(seat.Player.Transform.Position, start),
        }, Is.GreaterThanOrEqualTo(1));
    }

    private void Join(string? body = null, string startScene = "Start")
    {
        session = new Session(guests, body: body, startScene: startScene);
        seat = session.Seats[guests];
        session.Peers.Network.Delay = 0.03;
    }

    /// <param name="pauses">Seconds from press to press, in turns.</param>
    private void ClickQuickly(SceneObject button, int times, params double[] pauses)
    {
        var place = Hand.MiddleOf(button);
        seat.Hand.MoveTo(place);
        session.Run(0.5);
        for (int i = 0; i < times; i++)
        {
            double due = seat.World.RealTime + pauses[i % pauses.Length];
            seat.Hand.Press(place);
            session.Run(0.06);
            seat.Hand.Release();
            session.Run(due - seat.World.RealTime);
        }
        session.Run(0.5);
    }

    public sealed class Row : UISelectionEntry<object>
    {
        private double due;

        protected override void UpdateData() { }

        protected override void OnFrame()
        {
            base.OnFrame();
            if (World.RealTime < due)
                return;
            due = World.RealTime + 0.25;
            Data = new object();
        }
    }
}
