/*
 * Starts a real single-player game for each test and pictures the gameplay windows over it. The
 * tests set the player's values directly, open windows by key, by talking to NPCs or by a call to
 * the screen, and then use the mouse through Hand. TalkTo and Choose lead through conversations,
 * FindInBag turns an item's name into its slot, and Spawn and MakeBuff supply other characters and
 * effects. The waits between steps matter, since requests and windows need frames to take effect.
 */
using Vantrel.Game.Control;
using Vantrel.Game.Entities;
using Vantrel.Game.Network;
using Vantrel.Game.Player;

namespace Vantrel.Gallery;

/// <summary>The gameplay screens over a running game.</summary>
public partial class PlayPages : Page
{
    private SceneObject hud = null!;

    private static BasePlayerCharacterEntity Player => BasePlayerCharacterController.OwningCharacter!;

    /// <summary>
    /// StartGame returns only once the player's character exists, so Player can be used in the
    /// tests without a null check.
    /// </summary>
    [SetUp]
    public void BeginPlay() => hud = StartGame();

    [Test]
    public void Hud()
    {
        (Player.CurrentHp, Player.CurrentMp, Player.CurrentFood, Player.StatPoint) = (71, 22, 38, 3);
        Player.Buffs.Add(MakeBuff(BuffType.PotionBuff, "WillowTea", 8));
        Player.Buffs.Add(MakeBuff(BuffType.SkillBuff, "ThickSkin", 0.5f));
        // Longer than the 0.5 seconds left of ThickSkin, while WillowTea still has more than 7 to
        // go.
        Pass(0.6);
        var screen = hud.Get<UISceneGameplay>()!;
        // One text of each type, 0.12 seconds apart, so that they spread out instead of covering
        // each other.
        foreach (var type in Enum.GetValues<CombatAmountType>())
        {
            screen.PrepareCombatText(Player, type, 12);
            Pass(0.12);
        }
        // Only one more frame, since the usual wait would let the texts fade further.
        Look("", 0.02);
    }

    /// <summary>Beside another player, hungry, thirsty and hurt.</summary>
    [Test]
    public void Hints()
    {
        (Player.CurrentHp, Player.CurrentFood, Player.CurrentWater, Player.Exp) = (33, 22, 6, 1);
        Spawn<BasePlayerCharacterEntity>("HillWayfarer", new Vector3(1, 0, 0.5f), other => Player.CloneTo(other));
        Pass(1);
        Look();
        // Collects the visible signs that carry text, hints before warnings. With these values
        // food 22 and health 33 count as low and water 6 as critical; a changed threshold shows up
        // in the expected list.
        var signs = new[] { "Hints", "Warnings" }.SelectMany(part => hud.Find(part)!.Children)
            .Where(sign => sign.IsActive && sign.GetInChildren<Text>() != null).Select(sign => sign.Name);
        Assert.That(signs, Is.EqualTo(new[] { "Arrival", "Bar", "Activate", "HungerLow", "ThirstCritical", "HealthLow" }));
    }

    /// <summary>Name plates and the target plate.</summary>
    [Test]
    public void Plates()
    {
        var brute = Spawn<BaseMonsterCharacterEntity>("TallowBrute", new Vector3(-1.6f, 0, 3.5f));
        Spawn<BaseMonsterCharacterEntity>("SootHare", new Vector3(0.4f, 0, 5));
        Spawn<BasePlayerCharacterEntity>("HillWayfarer", new Vector3(1.8f, 0, 2.5f), other =>
        {
            // The copy comes first and the differing values after it, as copying would overwrite
            // them.
            Player.CloneTo(other);
            (other.Id, other.CharacterName, other.Title, other.TitleB) = ("other", "Anselm", "Anselm", "Wax and Wool");
        });
        brute.Buffs.Add(MakeBuff(BuffType.SkillDebuff, "ChokingAsh", 5));
        brute.CurrentHp -= 40;
        // Selecting the brute fills the target plate, whose title is checked below; wounds and
        // debuff were set before, so that they show there.
        BasePlayerCharacterController.Singleton!.SelectedEntity = brute;
        Pass(1);
        Look();
        Assert.That(hud.Find("Targets/Character/Head/Title")!.Get<Text>()!.text, Is.EqualTo("Tallow Brute"));
    }

    [Test]
    public void Sheet()
    {
        (Player.StatPoint, Player.Gold, Player.Exp) = (3, 12450, 60);
        Player.Currencies.Add(CharacterCurrency.Create(BaseGameData.MakeDataId("WaxMark"), 12));
        Pass(0.1);
        Hand.Tap(KeyCode.H);
        Look();
    }

    [Test]
    public void Bag()
    {
        string[] items = ["WatchBlade", "AshBow", "WatchCoat", "WatchCap", "TinRing", "GooseArrow", "SmokedEel", "BogIron"];
        foreach (string name in items)
            Player.IncreaseItems(
                CharacterItem.Create(World.Asset<BaseItem>(name), 1, (short)(name is "GooseArrow" ? 120 : 1)));
        Player.Gold = 12450;
        Hand.Tap(KeyCode.I);
        Pass(0.2);
        var slots = hud.Find("Inventory/Body/Slots/View/Slots")!.Children;
        // The fixed slot numbers count on what a new character already carries. Slot 9 is dragged
        // to the coat's place, and the coat is third in the list above, so seven stacks must come
        // before the given ones. Changing the starting items moves these numbers.
        Hand.Click(slots[6]);
        Look();
        // With the equipment open, the next item can be compared with the one worn.
        Hand.Tap(KeyCode.U);
        Hand.Click(slots[7]);
        Look("Compare");
        Hand.Drag(slots[9], hud.Find("Equipment/Body/Figure/Coat")!);
        Pass(0.2);
        Hand.Click(hud.Find("Equipment/Body/Figure/Coat")!);
        Look("Worn");
        Hand.Click(hud.Find("Equipment/Details/Ways/TakeOff")!);
        Hand.Press(slots[0]);
        // A point at 42 percent of width and height, such as 806 by 454 on a screen of 1920 by
        // 1080. The item is pictured while carried and again after it is let go.
        Hand.MoveTo(World.ScreenSize * 0.42f);
        Look("Drag");
        Hand.Release();
        Look("Drop");
    }

    /// <summary>A skill is learned, bound to a hotkey and used.</summary>
    [Test]
    public void Skills()
    {
        (Player.Level, Player.SkillPoint, Player.CurrentFood) = (4, 3, 20);
        var (skills, bar) = (hud.Find("Skills/Body/List/View/Rows")!.Children, hud.Find("Hotkeys")!.Children);
        Hand.Tap(KeyCode.K);
        Pass(0.2);
        // Learning spends a skill point and has to be done before the skill can be used from the
        // bar.
        Hand.Click(skills[0].Find("Add")!);
        Pass(0.2);
        Hand.Click(skills[0]);
        Hand.Drag(skills[0].Find("Picture")!, bar[0]);
        Hand.Drag(skills[2].Find("Picture")!, bar[1]);
        Hand.Tap(KeyCode.I);
        Pass(0.2);
        Hand.Drag(hud.Find("Inventory/Body/Slots/View/Slots")!.Children[0], bar[3]);
        Pass(0.2);
        // Moves the skill from the first place to the fifth, which is why Digit5 uses it below;
        // Digit4 uses the bag item in the fourth place.
        Hand.Drag(bar[0], bar[4]);
        Pass(0.2);
        Hand.Tap(KeyCode.Digit4);
        Pass(0.2);
        Hand.Tap(KeyCode.Digit5);
        Look("", 0.5);
        // The other mouse button on an empty place opens the choice of what to put there.
        Hand.Click(bar[6], KeyCode.Mouse1);
        Look("Choose");
    }

    [Test]
    public void Aim()
    {
        Player.Skills.Add(CharacterSkill.Create(BaseGameData.MakeDataId("EmberRain"), 2));
        Player.AssignSkillHotkey("1", World.Asset<BaseSkill>("EmberRain"));
        // The pointer is placed first and away from the middle, so that the area aimed at is
        // clearly apart from the player. Nothing confirms the target, so the picture shows the
        // aiming itself.
        Hand.MoveTo(World.ScreenSize * new Vector2(0.62f, 0.45f));
        Pass(0.2);
        Hand.Tap(KeyCode.Digit1);
        Look();
    }

    /// <summary>An NPC dialog, a purchase and a quest offer.</summary>
    [Test]
    public void Talk()
    {
        Player.Gold = 100;
        TalkTo("Nell Oakum");
        Look("Hello");
        Choose(0);
        Hand.Click(hud.Find("Shop/Body/Wares/View/Rows")!.Children[1]);
        Look("Shop");
        Hand.Click(hud.Find("Shop/Offer/Buy")!);
        // Buying asks for an amount; the preset one is accepted.
        Hand.Click(UISceneGlobal.Singleton!.uiInputDialog!.buttonConfirm!.SceneObject);
        Pass(0.3);
        Look("Bought", 0);
        Pass(0.2);
        // Looked up only now, since the purchase may have changed the bag.
        Hand.Click(hud.Find("Inventory/Body/Slots/View/Slots")!.Children[FindInBag("WillowTea")]);
        Look("Sell");

        TalkTo("Marda Tallowhand");
        Choose(0);
        Look("Quest");
        // The same answer number on the next page: the first choice leads to the quest, the second
        // accepts it.
        Choose(0);
        Hand.Tap(KeyCode.L);
        Pass(0.2);
        Hand.Click(hud.Find("Quests/Body/List/View/Rows")!.Children[0]);
        Look("Quests");
    }

    [Test]
    public void Death()
    {
        Hand.Tap(KeyCode.Escape);
        Look("Menu");
        Hand.Click(hud.Find("SystemMenu/Box/Ways/On")!);
        Player.CurrentHp = 0;
        // Setting health to 0 does not run the death by itself; this call makes the game act on
        // it.
        Player.ValidateRecovery(Player);
        Look("", 2.5);
        foreach (var (window, key) in (ReadOnlySpan<(string, KeyCode)>)
            [("Party", KeyCode.P), ("Guild", KeyCode.J), ("Menu", KeyCode.Escape)])
        {
            Hand.Tap(key);
            Look($"Before{window}");
            // Party and guild are closed by the same key that opened them. The menu stays open
            // because its Settings button is clicked next.
            if (key != KeyCode.Escape)
                Hand.Tap(key);
        }
        Hand.Click(hud.Find("SystemMenu/Box/Ways/Settings")!);
        Look("BeforeSettings");
    }

    /// <summary>
    /// Stands the player one unit beside the NPC and asks the server for the talk. The wait after
    /// the teleport lets the new place take effect before the request. An unknown title throws.
    /// </summary>
    private void TalkTo(string title)
    {
        var person = World.FindAll<NpcEntity>().First(person => person.Title == title);
        Player.Teleport(person.Transform.Position + Vector3.UnitX);
        Pass(0.2);
        Player.CallServerNpcActivate(person.ObjectId);
        Pass(0.2);
    }

    /// <summary>
    /// Place of the first stack with this id, or -1 without one. Empty places count, so the result
    /// matches the slot in the window.
    /// </summary>
    private static int FindInBag(string item) =>
        Player.NonEquipItems.ToList().FindIndex(carried => carried.GetItem()?.Id == item);

    /// <summary>
    /// Answers are counted from 0 on the page now shown. The wait brings up the next page, so that
    /// calls can follow each other.
    /// </summary>
    private void Choose(int answer)
    {
        Hand.Click(hud.Find("Talk/Menu")!.Children[answer]);
        Pass(0.2);
    }

    /// <summary>A blade is refined at the smith and put into storage.</summary>
    [Test]
    public void Services()
    {
        Player.Gold = 1000;
        Player.IncreaseItems(CharacterItem.Create(World.Asset<BaseItem>("WatchBlade"), 1, 1));
        // Five pieces of iron and ample gold, so that the refining can be paid for.
        Player.IncreaseItems(CharacterItem.Create(World.Asset<BaseItem>("BogIron"), 1, 5));
        TalkTo("Osk Brasswick");
        Choose(1);
        Choose(0);
        // Used for both drags. It stays right because refining leaves the blade in its place and
        // the iron lies behind it.
        int blade = FindInBag("WatchBlade");
        var slots = hud.Find("Inventory/Body/Slots/View/Slots")!.Children;
        Hand.Drag(slots[blade], hud.Find("Refine")!);
        Look("Refine");
        Hand.Click(hud.Find("Refine/Do")!);
        Pass(0.3);
        // Ends the talk with the smith before the next one begins.
        BaseUISceneGameplay.Singleton!.HideNpcDialog();

        TalkTo("Tobin Sealwax");
        Choose(0);
        Choose(0);
        Hand.Drag(slots[blade], hud.Find("Storage/Body/Slots/View/Slots")!.Children[2]);
        Look("Storage");
    }

    [Test]
    public void Campfire()
    {
        // The fire is created from save data, the way a stored building would be, one unit beside
        // the player and so within reach.
        var fire = (CampFireEntity)BaseGameNetworkManager.Singleton.CreateBuildingEntity(
            new BuildingSaveData
            {
                Id = "fire",
                EntityId = World.Asset<CampFireEntity>("CookFire").Identity.TemplateId,
                CurrentHp = 100,
                Position = Player.Transform.Position + Vector3.UnitX,
            },
            initialize: false)!;
        Pass(0.1);
        Player.CallServerOpenStorage(fire.ObjectId, "");
        Pass(0.2);
        // The logs must be moved from the bag into the fire's storage before Light has anything to
        // burn.
        Player.IncreaseItems(CharacterItem.Create(World.Asset<BaseItem>("AlderLog"), 1, 3));
        Pass(0.2);
        Hand.Drag(
            hud.Find("Inventory/Body/Slots/View/Slots")!.Children[FindInBag("AlderLog")],
            hud.Find("Campfire/Body/Slots/View/Slots")!.Children[0]);
        Pass(0.2);
        Hand.Click(hud.Find("Campfire/Body/Ways/Light")!);
        Look("", 2);
    }

    [Test]
    public void Workbench()
    {
        var bench = World.FindAll<WorkbenchEntity>().First();
        Player.Teleport(bench.Transform.Position + Vector3.UnitX);
        var recipe = bench.CacheItemCrafts.Values.First();
        // Gives exactly the gold and materials of the first recipe, so that it can be crafted; the
        // click below expects the same recipe in the first row.
        Player.Gold = recipe.requireGold;
        foreach (var (item, amount) in recipe.CacheCraftRequirements)
            Player.IncreaseItems(CharacterItem.Create(item, 1, amount));
        BaseUISceneGameplay.Singleton!.ShowWorkbenchDialog(bench);
        Pass(0.2);
        Hand.Click(hud.Find("Recipes/Body/List/View/Rows")!.Children[0]);
        Look();
    }

    /// <summary>Builds from the bag, with the usual aiming and confirmation.</summary>
    [Test]
    public void Build()
    {
        Hand.MoveTo(World.ScreenSize * new Vector2(0.5f, 0.55f));
        Hand.Tap(KeyCode.I);
        Pass(0.2);
        // Nothing is given in this test, so slot 4 must hold a building among the starting items.
        Hand.Click(hud.Find("Inventory/Body/Slots/View/Slots")!.Children[4]);
        Pass(0.1);
        Hand.Click(hud.Find("Inventory/Details/Ways/Use")!);
        // Closes the bag, so that it does not lie over the ground where the building is placed.
        Hand.Tap(KeyCode.I);
        // Lower than where the pointer was, so the building has to follow before the release.
        Hand.Press(World.ScreenSize * new Vector2(0.5f, 0.6f));
        Hand.Release();
        Look("", 0.4);
    }

    /// <param name="place">Offset from the player: sideways and forward.</param>
    private T Spawn<T>(string template, Vector3 place, Action<T>? set = null) where T : BaseCharacterEntity
    {
        var copy = World.Instantiate(World.Asset<T>(template));
        // The offset is turned with the player, so that "forward" is ahead of the character
        // whichever way it faces.
        copy.Transform.Position = Player.Transform.Position + Vector3.Transform(place, Player.Transform.Rotation);
        // Runs before the network spawn, so that the character appears with its final values.
        set?.Invoke(copy);
        BaseGameNetworkManager.Singleton.Assets.Spawn(copy.Identity);
        return copy;
    }

    private static CharacterBuff MakeBuff(BuffType type, string name, float rest)
    {
        var buff = CharacterBuff.Create(type, BaseGameData.MakeDataId(name), 1);
        // Overrides the duration that the buff's own data would give, so that tests decide how
        // long it lasts.
        buff.buffRemainsDuration = rest;
        return buff;
    }
}
