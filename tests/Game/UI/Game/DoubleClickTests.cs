using Vantrel.Game.Tests.Control;

namespace Vantrel.Game.Tests.UI;

/// <summary>All buttons in their real layouts: a second quick click must not hit what the first one has brought.</summary>
public class DoubleClickTests : HomeTest
{
    /// <summary>With all that the blade's last two levels cost.</summary>
    private static readonly (string Item, short Level, short Amount)[] Carried =
    [
        ("WatchBlade", 4, 1), ("WatchCap", 1, 1), ("HoneyDraught", 1, 5), ("AmberBead", 1, 3),
        ("BogIron", 1, 30), ("Charcoal", 1, 30), ("MothDust", 1, 9),
    ];

    [Test]
    public void InPlay([Values(0, 1)] int guests)
    {
        using var session = new Session(guests);
        var seat = session.Seats[guests];
        session.Peers.FrameSeconds = FRAME;
        var windows = seat.Hud.Children.Where(static part => !part.IsActive && part.Get<UIBase>() != null).ToList();
        var people = seat.Do(() => seat.World.FindAll<NpcEntity>().ConvertAll(static person => person.Title));
        var clicker = new DoubleClicker(seat.World, seat.Hand, session.Run)
        {
            Exits = ["SystemMenu/Box/Ways/Home", "Talk/Menu/Take me there."],
            Belongings = () => Describe(seat.ServerCopy),
            Reset = () =>
            {
                seat.Do(() =>
                {
                    windows.ForEach(static window => window.Get<UIBase>()!.Hide());
                    UISceneGlobal.Singleton!.uiMessageDialog!.Hide();
                    UISceneGlobal.Singleton!.uiInputDialog!.Hide();
                });
                seat.OnServer(GiveBack);
            },
        };
        clicker.Explore(static () => { });
        people.ForEach(person => clicker.Explore(() => seat.TalkTo(person)));
        windows.ForEach(window => clicker.Explore(() => seat.Do(window.Get<UIBase>()!.Show)));
        const string CHOICE = "Inventory/Body/Slots/View/Slots/Item(Clone)";
        clicker.Explore(() => seat.TalkTo("Nell Oakum"), "Talk/Menu/Show me the goods.", CHOICE);
        clicker.Explore(
            () => seat.TalkTo("Osk Brasswick"),
            "Talk/Menu/Can you refine this?", "Talk/Menu/I'll pick something to refine.", CHOICE,
            "Inventory/Details/Ways/Refine");

        Assert.That(clicker.Tried, Is.SupersetOf(new[] { "Refine/Do", "Shop/Offer/Buy", "Inventory/Details/Ways/Sell" }));
        var quick = from attribute in (string[])["Brawn", "Deftness", "Wits", "Grit"]
                    select $"Sheet/Body/Person/{attribute}/Add";
        Assert.That(
            clicker.Slips, Is.EquivalentTo(quick.Append("Pickup/List/View/Page/Slots/ItemPlain(Clone)")),
            "only points are spent quickly, and only what lies on the ground is taken quickly");
    }

    [Test]
    public void AtHome()
    {
        var home = OpenHome();
        var clicker = new DoubleClicker(World, new Hand(World, () => World.Frame(FRAME)), Run)
        {
            Exits = ["Home/Menu/Ways/Exit", "Home/Characters/Choice/Start", "Home/Credits/Body/Link"],
            Belongings = () => string.Join(' ', World.Files.List("*.sav").Order()),
            Reset = () =>
            {
                home.ClearHistory();
                UISceneGlobal.Singleton!.uiMessageDialog!.Hide();
                SaveThree();
            },
        };
        clicker.Explore(static () => { });
        Assert.That(clicker.Tried, Does.Contain("Home/Characters/Window/Body/Delete"));
        Assert.That(clicker.Slips, Is.Empty);
    }

    [TestCase(KeyCode.Return, KeyCode.Tab)]
    [TestCase(KeyCode.GamepadSouth, KeyCode.GamepadLeft)]
    public void NobodyIsDeletedBeforeYesIsChosen(KeyCode press, KeyCode choose)
    {
        var home = OpenHome().SceneObject;
        SaveThree();
        var hand = new Hand(World, () => World.Frame(FRAME));
        hand.Click(home.Find("Menu/Ways/Alone")!);
        Run(0.5);
        foreach (int left in (int[])[3, 2])
        {
            // The first use of a gamepad only brings its focus.
            Tap(choose);
            var delete = home.Find("Characters/Window/Body/Delete")!;
            World.Ui.SelectFirst(delete);
            World.Ui.Selected = delete;
            Tap(press);
            Assert.That(UISceneGlobal.Singleton!.uiMessageDialog!.IsVisible());
            if (left < 3)
                Tap(choose);
            Tap(press);
            Assert.That(World.Files.List("*.sav").Count(), Is.EqualTo(left));
        }

        void Tap(KeyCode key)
        {
            hand.Tap(key);
            Run(0.5);
        }
    }

    /// <summary>On foes up to 10 m away.</summary>
    [TestCase("HillWayfarer", 1280, 720)]
    [TestCase("HillWayfarer", 1024, 768)]
    [TestCase("HillDuellist", 1280, 720)]
    public void WhoeverGoesOnFightingAfterDeathDoesntWake(string body, int width, int height)
    {
        using var session = new Session(body: body);
        var seat = session.Host;
        seat.World.ScreenSize = new Vector2(width, height);
        Kill(seat);
        for (int i = 0; i < 24; i++)
        {
            var (sin, cos) = float.SinCos(i * float.Tau / 8);
            var foe = seat.Player.Transform.Position + new Vector3(sin, 0, cos) * (2 + i / 8 * 4) + Vector3.UnitY;
            seat.Hand.Press(seat.PointOf(foe));
            seat.Hand.Release();
            session.Run(0.2);
        }
        Assert.That(seat.Player.IsDead() && seat.Shows("Death"));
    }

    [Test]
    public void TheDeathNoticeTakesNoClickBeforeItIsSeen()
    {
        using var session = new Session();
        var seat = session.Host;
        Kill(seat);
        var button = Hand.MiddleOf(seat["Death/Box/Buttons/Respawn"]);
        double death = seat.World.RealTime;
        while (seat.Player.IsDead())
        {
            seat.Hand.Press(button);
            seat.Hand.Release();
            session.Run(0.1);
        }
        Assert.That(seat.World.RealTime - death, Is.InRange(1.8, 2.5));
    }

    private static void Kill(Seat seat) => seat.OnServer(static player =>
    {
        player.CurrentHp = 0;
        player.ValidateRecovery();
    });

    private static void GiveBack(BasePlayerCharacterEntity player)
    {
        player.NonEquipItems.Clear();
        foreach (var (item, level, amount) in Carried)
            player.IncreaseItems(CharacterItem.Create(player.World.Asset<BaseItem>(item), level, amount));
        (player.Gold, player.StatPoint, player.SkillPoint) = (100_000, 9, 9);
    }

    private static string Describe(BasePlayerCharacterEntity player) => string.Join(' ',
        from item in player.NonEquipItems.Concat(player.EquipItems)
        select $"{item.dataId}+{item.level}×{item.amount}") + $" {player.Gold} {player.StatPoint} {player.SkillPoint}";
}
