namespace Vantrel.Game.Tests.UI;

/// <summary>Presses that a quick player means, each of which must count: alone, and as a guest with 60 ms there and back.</summary>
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
                    ItemDropEntity.DropItem(player, CharacterItem.Create(player.World.Asset<BaseItem>(item)), [player.ObjectId]);
            }
        });
        int left = CountDrops();
        // As long as anything is left, something lies at the bottom left of its three columns.
        ClickQuickly(seat.Rows("Pickup/List/View/Page/Slots")[^3], 12, 0.25, 0.4);
        Assert.That(left - CountDrops(), Is.EqualTo(12));

        int CountDrops() => seat.Do(seat.World.FindAll<ItemDropEntity>).Count;
    }

    [TestCase("Shop/Offer/Buy", "Hatchet")]
    [TestCase("Recipes/Details/Make", "")]
    public void EachClickPays(string button, string thing)
    {
        Join();
        if (thing.Length > 0)
        {
            seat.OnServer(static player => player.Gold = 9000);
            seat.TalkTo("Nell Oakum");
            seat.Answer(0);
            seat.Do(() => seat["Shop/Body/Wares/View/Rows"].GetAllInChildren<UINpcSellItem>()
                .Find(ware => ware.Data.item?.Id == thing)!.OnClickSelect());
        }
        else
        {
            var bench = seat.World.FindAll<WorkbenchEntity>().First();
            var recipe = seat.Do(() => bench.CacheItemCrafts.Values.First());
            thing = recipe.craftingItem!.Id;
            seat.OnServer(player => player.Teleport(bench.Transform.Position + Vector3.UnitX));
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

        int Count() => seat.Player.NonEquipItems.Where(item => item.GetItem()?.Id == thing).Sum(static item => item.amount);
    }

    /// <summary>An extension's row says nothing about what its button acts on.</summary>
    [Test]
    public void AButtonCountsHoweverOftenItsRowIsFilledAnew([Values(1, 0.25)] double every)
    {
        Join();
        int clicks = 0;
        var row = seat.Do(() =>
        {
            var holder = seat.World.Instantiate(seat.World.Asset<SceneObject>("TextButton"), seat.Hud);
            holder.Get<Button>()!.onClick.Add(() => clicks++);
            return holder.Add<Row>();
        });
        row.Every = every;
        session.Run(0.5);
        ClickQuickly(row.SceneObject, 20, 0.4);
        Assert.That(clicks, Is.EqualTo(20));
    }

    /// <summary>The second press comes 0.2 s after the one that closes the window.</summary>
    [Test]
    public void WhatIsHeldRightAfterAClickActs(
        [Values("Inventory/Close", "Talk/Close", "amount")] string closed, [Values("view", "shots", "stick")] string held)
    {
        Join(
            held == "shots" ? "Fowler" : "Warden", held == "shots" ? "ReedMarksman" : "HillWayfarer",
            held == "stick" ? "StartTouch" : "Start");
        seat.TalkTo("Nell Oakum");
        if (closed != "Talk/Close")
            seat.Do(seat["Talk"].Get<UIBase>()!.Hide);
        if (closed == "Inventory/Close")
            seat.Do(seat["Inventory"].Get<UIBase>()!.Show);
        int amount = 0;
        if (closed == "amount")
            seat.Do(() => UISceneGlobal.Singleton!.uiInputDialog!.Show("How many?", "", answer => amount = answer, 1, 9, 3));
        session.Run(0.5);
        var button = closed == "amount"
            ? seat.Do(static () => UISceneGlobal.Singleton!.uiInputDialog!.buttonConfirm!.SceneObject)
            : seat[closed];
        var place = Hand.MiddleOf(button);
        var view = seat.Do(static () => BasePlayerCharacterController.Singleton!.CacheGameplayCameraControls!);
        int shots = 0;
        seat.Player.onAttackRoutine += (_, _, _, _, _, _, _) => shots++;
        switch (held)
        {
            case "stick":
                // The stick lies wherever the thumb has tapped.
                seat.Do(() => seat["Ground/Controls/Stick"].Transform.Position = new Vector3(place, 0));
                var start = seat.Player.Transform.Position;
                seat.Hand.Touch(1, place);
                seat.Hand.Lift(1);
                session.Run(0.16);
                seat.Hand.Touch(2, place);
                session.Run(0.2);
                seat.Hand.Touch(2, place + new Vector2(60, 0));
                session.Run(1);
                Assert.That(Vector3.Distance(seat.Player.Transform.Position, start), Is.GreaterThan(1.5f));
                break;
            case "shots":
                Tap();
                seat.Hand.Press(place);
                session.Run(1.5);
                Assert.That(shots, Is.GreaterThan(0));
                break;
            default:
                Tap();
                float yaw = view.yRotation;
                seat.Hand.Press(place, KeyCode.Mouse1);
                for (int i = 0; i < 20; i++)
                {
                    seat.World.Input.Next.PointerMove = new Vector2(10, 0);
                    session.Run(Seat.FRAME);
                }
                Assert.That(Math.Abs(MathEx.AngleChange(yaw, view.yRotation)), Is.GreaterThan(20));
                break;
        }
        Assert.That((button.ActiveInHierarchy, amount), Is.EqualTo((false, closed == "amount" ? 3 : 0)));

        void Tap()
        {
            seat.Hand.Press(place);
            seat.Hand.Release();
            session.Run(0.16);
        }
    }

    private void Join(string className = "Warden", string? body = null, string startScene = "Start")
    {
        session = new Session(guests, className: className, body: body, startScene: startScene);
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

        public double Every { get; set; }

        protected override void UpdateData() { }

        protected override void OnFrame()
        {
            base.OnFrame();
            if (World.RealTime < due)
                return;
            due = World.RealTime + Every;
            Data = new object();
        }
    }
}
