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

    /// <summary>Also of one that falls meanwhile. Quick clicks beyond the last don't reach the world.</summary>
    /// <param name="place">Of twelve, in three columns.</param>
    /// <param name="pause">Seconds from every other click to the next.</param>
    [TestCase("mouse", 0)]
    [TestCase("mouse", 4)]
    [TestCase("mouse", 11)]
    [TestCase("finger", 0)]
    [TestCase("finger", 11)]
    [TestCase("gamepad", 0)]
    [TestCase("gamepad", 11)]
    [TestCase("mouse", 0, 1.2)]
    [TestCase("finger", 0, 1.2)]
    public void EachClickOnTheThingsInReachTakesOne(string device, int place, double pause = 0.25)
    {
        Join(startScene: device == "finger" ? "StartTouch" : "Start");
        seat.OnServer(static player =>
        {
            foreach (string item in (string[])["WillowTea", "AshBow", "WatchCoat", "BogIron"])
            {
                for (int i = 0; i < 3; i++)
                    Drop(player, item);
            }
        });
        int left = CountDrops();
        var row = seat.Rows("Pickup/List/View/Page/Slots")[place];
        var point = Hand.MiddleOf(row);
        if (device == "mouse")
            seat.Hand.MoveTo(point);
        else if (device == "gamepad")
        {
            seat.Tap(KeyCode.GamepadLeft);
            seat.Do(() => seat.World.Ui.SelectFirst(row));
        }
        session.Run(0.5);
        var (start, way) = (seat.Player.Transform.Position, 0f);
        for (int i = 0; i < (pause < 1 ? 15 : 13); i++)
        {
            if (i == 7)
                seat.OnServer(static player => Drop(player, "Flax"));
            Click(device, point, i % 2 == 0 ? pause : 0.4);
            way = Math.Max(way, Vector3.Distance(start, seat.Player.Transform.Position));
        }
        session.Run(1.5);
        Assert.That((left - CountDrops(), way < 0.1f, seat.Shows("Pickup/List")), Is.EqualTo((12, true, false)));

        static void Drop(BasePlayerCharacterEntity player, string item) => ItemDropEntity.DropItem(
            player, CharacterItem.Create(player.World.Asset<BaseItem>(item)), [player.ObjectId]);

        int CountDrops() => seat.Do(seat.World.FindAll<ItemDropEntity>).Count;
    }

    /// <summary>However often they click where the list has been.</summary>
    [Test]
    public void ClicksAfterTheLastThingSoonReachTheWorld()
    {
        Join();
        seat.OnServer(static player => ItemDropEntity.DropItem(
            player, CharacterItem.Create(player.World.Asset<BaseItem>("WillowTea")), [player.ObjectId]));
        var place = Hand.MiddleOf(seat.Rows("Pickup/List/View/Page/Slots")[0]);
        var start = seat.Player.Transform.Position;
        for (int i = 0; i < 6; i++)
            Click("mouse", place, 0.5);
        Assert.That(Vector3.Distance(start, seat.Player.Transform.Position), Is.GreaterThan(1));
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
            Click("mouse", place, pauses[i % pauses.Length]);
        session.Run(0.5);
    }

    /// <param name="pause">Seconds until the next press.</param>
    private void Click(string device, Vector2 place, double pause)
    {
        double due = seat.World.RealTime + pause;
        if (device == "mouse")
            seat.Hand.Press(place);
        else if (device == "finger")
            seat.Hand.Touch(1, place);
        else
            seat.World.Input.Next.WentDown.Add(KeyCode.GamepadSouth);
        session.Run(0.06);
        if (device == "mouse")
            seat.Hand.Release();
        else if (device == "finger")
            seat.Hand.Lift(1);
        else
            seat.World.Input.Next.WentUp.Add(KeyCode.GamepadSouth);
        session.Run(due - seat.World.RealTime);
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
