/*
 * Plays short scripts of item requests as a guest and compares the gold, bag, hotkeys and notices
 * that result. Each case gives a bag and a script; the bag is written on the server, Cast.Play
 * runs the script through the verbs in Acts, and the outcome is turned into one line of text. That
 * line is read from the guest's own copy, so a case passes only if the server's answer has also
 * come back. Time must run between filling the bag and playing the script, because the verbs act
 * on the guest's copy.
 */
using System.Globalization;

namespace Vantrel.Game.Tests.Player;

/// <summary>A guest's requests to use, move, refine, repair, socket and dismantle items.</summary>
public class ItemRequestTests
{
    /// <summary>
    /// The expected results follow from these numbers. Refining takes 10 gold and 2 Iron, a repair
    /// 5 gold, and a broken Bow returns 7 gold and 12 Iron. Smashing two Bows beside 6 Iron thus
    /// gives 100 + 14 gold and 6 + 24 = 30 Iron, three full stacks, and the slot named twice counts
    /// once. Moving 7 Iron onto 8 fills that stack to 10 and leaves 5 behind.
    /// </summary>
    private const string CONTENT = """
        <PotionItem name="Ale" maxStack="10"><buff><duration baseAmount="9"/></buff></PotionItem>
        <JunkItem name="Iron" maxStack="10"/><JunkItem name="Boulder" maxStack="1"/>
        <SocketEnhancerItem name="Bead"/>
        <ItemRefine name="Make">
          <levels>
            <item successRate="1" requireGold="10"><requireItems><item item="Iron" amount="2"/></requireItems></item><item/>
          </levels>
          <repairPrices><item durabilityRate="1" requireGold="5"/></repairPrices>
        </ItemRefine>
        <AmmoType name="Arrow"/><WeaponType name="Bow" requireAmmoType="Arrow"/>
        <WeaponItem name="Bow" weaponType="Bow" itemRefine="Make" maxDurability="100" maxSocket="1" dismantleReturnGold="7">
          <dismantleReturnItems><item item="Iron" amount="12"/></dismantleReturnItems>
        </WeaponItem>
        <ArmorType name="Head"/><ArmorItem name="Cap" armorType="Head" itemRefine="Make" maxDurability="100"/>
        <Skill name="Volley" skillAttackType="Normal"/><Skill name="Hum" skillType="Active"/>
        <SkillItem name="Horn" usingSkill="Volley" usingSkillLevel="1" maxStack="5"/>
        <SkillItem name="Whistle" usingSkill="Hum" usingSkillLevel="1" maxStack="5"/>
        """;

    /// <summary>
    /// Each verb of a script maps to an action that gets the words after it, so "Bob moves 2 0"
    /// passes "2" and "0". Most verbs send a request from the guest's own body. "wears" and
    /// "spends" instead change the server's copy directly, to set up worn items or an empty purse.
    /// "gulps" joins its two calls with a single &amp;, so the second is made even if the first
    /// returns false.
    /// </summary>
    private static readonly Dictionary<string, Action<Actor, string[]>> Acts = new()
    {
        ["uses"] = static (actor, words) => actor.Own.CallServerUseItem(Short(words[0])),
        ["gulps"] = static (actor, words) =>
            _ = actor.Own.CallServerUseItem(Short(words[0])) & actor.Own.CallServerUseItem(Short(words[0])),
        ["blows"] = static (actor, words) => actor.Own.CallServerUseSkillItem(Short(words[0]), false),
        ["moves"] = static (actor, words) => actor.Own.CallServerSwapOrMergeItem(Short(words[0]), Short(words[1])),
        ["refines"] = static (actor, words) => actor.Own.CallServerRefineItem(Place(words[0]), Short(words[1])),
        ["repairs"] = static (actor, words) => actor.Own.CallServerRepairItem(Place(words[0]), Short(words[1])),
        ["mends"] = static (actor, _) => actor.Own.CallServerRepairEquipItems(),
        ["sets"] = static (actor, words) => actor.Own.CallServerEnhanceSocketItem(
            Place(words[0]), Short(words[1]), BaseGameData.MakeDataId("Bead"), Short(words[2])),
        ["frees"] = static (actor, words) =>
            actor.Own.CallServerRemoveEnhancerFromItem(Place(words[0]), Short(words[1]), Short(words[2])),
        ["breaks"] = static (actor, words) => actor.Own.CallServerDismantleItem(Short(words[0]), Short(words[1])),
        ["smashes"] = static (actor, words) => actor.Own.CallServerDismantleItems([.. words.Select(Short)]),
        ["binds"] = static (actor, words) => actor.Own.AssignItemHotkey(words[0], actor.Own.NonEquipItems[Short(words[1])]),
        ["wields"] = static (actor, words) => actor.Own.CallServerEquipWeapon(Short(words[0]), 0, false),
        ["dons"] = static (actor, words) => actor.Own.CallServerEquipArmor(Short(words[0]), 0),
        ["wears"] = static (actor, _) => actor.OnServer(() => actor.Served.NonEquipItems[0].durability = 50),
        ["spends"] = static (actor, words) => actor.OnServer(() => actor.Served.Gold -= Short(words[0])),
    };

    /// <summary>Bob has 100 gold and 6 slots.</summary>
    [TestCase("Ale 3", "Bob uses 0, Bob uses 7, Bob uses -1", ExpectedResult = "100: Ale 2")]
    [TestCase("Ale 3", "Bob gulps 0", ExpectedResult = "100: Ale 2", Description = "the second use comes too soon")]
    [TestCase("Iron 3", "Bob uses 0", ExpectedResult = "100: Iron 3")]
    [TestCase("Horn 2, Whistle 2", "Bob blows 0, Bob blows 1", ExpectedResult = "100: Horn 1, Whistle 1")]
    [TestCase("Bow, Horn 2", "Bob wields 0, Bob blows 1",
        ExpectedResult = "100: -, Horn 2 [NoAmmo]", Description = "no arrows")]
    [TestCase("Iron 8, Bow, Iron 7", "Bob moves 2 0", ExpectedResult = "100: Iron 10, Bow 1, Iron 5")]
    [TestCase("Iron 8, Bow, Iron 2, Ale 1", "Bob moves 2 0, Bob moves 1 3, Bob moves 0 0, Bob moves 0 9",
        ExpectedResult = "100: Iron 10, Ale 1, -, Bow 1")]
    [TestCase("Bow, Iron 5", "Bob refines NonEquipItems 0, Bob refines NonEquipItems 9, Bob refines StorageItems 0",
        ExpectedResult = "90: Bow+2 1, Iron 3 [RefineSuccess CannotRefine]")]
    [TestCase("Bow, Iron 5", "Bob wields 0, Bob refines EquipWeaponRight 0, Bob mends",
        ExpectedResult = "90: -, Iron 3 [RefineSuccess RepairSuccess]")]
    [TestCase("Bow", "Bob mends, Bob wears, Bob repairs NonEquipItems 0",
        ExpectedResult = "95: Bow 1 [CannotRepair RepairSuccess]")]
    [TestCase("Bow", "Bob wears, Bob wields 0, Bob mends", ExpectedResult = "95:  [RepairSuccess]")]
    [TestCase("Bow, Cap", "Bob wears, Bob wields 0, Bob dons 1, Bob spends 96, Bob mends",
        ExpectedResult = "4:  [NotEnoughGold]", Description = "the cap is whole")]
    [TestCase("Cap, Bow", "Bob wears, Bob dons 0, Bob wields 1, Bob spends 96, Bob mends",
        ExpectedResult = "4:  [NotEnoughGold]", Description = "the bow is whole")]
    [TestCase("Bow, Bead", "Bob sets NonEquipItems 0 0, Bob sets NonEquipItems 0 0, Bob frees NonEquipItems 0 5, "
        + "Bob frees NonEquipItems 0 0",
        ExpectedResult = "50: Bow 1, Bead 1 [None SocketNotEmpty CannotRemoveEnhancer None]")]
    [TestCase("Bow, Iron 5", "Bob breaks 0 1, Bob breaks 0 -1, Bob breaks 1 1", ExpectedResult = "107: Iron 7, Iron 10")]
    [TestCase("Bow, Boulder, Boulder, Bow, Boulder, Boulder", "Bob breaks 0 1, Bob smashes 0 3",
        ExpectedResult = "100: Bow 1, Boulder 1, Boulder 1, Bow 1, Boulder 1, "
            + "Boulder 1 [CannotCarryAnymore CannotCarryAnymore]")]
    [TestCase("Bow, Iron 6, Bow", "Bob smashes 2 0 2 99 -1", ExpectedResult = "114: Iron 10, Iron 10, Iron 10")]
    [TestCase("Bow, Ale 3", "Bob binds q 0, Bob binds w 0, Bob binds w 1",
        ExpectedResult = "100: Bow 1, Ale 3; q its own, w Ale")]
    public string Requests(string bag, string script)
    {
        using var cast = new Cast(guests: 1, Acts, CONTENT, static peer =>
        {
            // Six slots make a full bag easy to reach. With two Bows and four Boulders, breaking
            // one Bow frees one slot, but 12 Iron need two; smashing both frees two, but 24 Iron
            // need three. Both requests are refused and the bag stays as it was.
            var game = GameInstance.Singleton;
            (game.inventorySystem, game.baseSlotLimit) = (InventorySystem.LimitSlots, 6);
            // Taking out a Bead costs 50 gold and gives it back, which is why that case ends with
            // 50 gold and a Bead in the bag.
            game.enhancerRemoval = new EnhancerRemoval { returnEnhancerItem = true, requireGold = 50 };
            GameInstance.AddItems(peer.World.Assets<BaseItem>());
        });
        var bob = cast["Bob"];
        cast.Hamlet.Host.Do(() =>
        {
            bob.Served.Gold = 100;
            // Items are written into slots by position, so the slots must exist already and a bag
            // may list at most six entries. An entry without a number has an amount of 1.
            foreach (var (i, entry) in bag.Split(", ").Index())
            {
                string[] words = entry.Split(' ');
                bob.Served.NonEquipItems[i] = CharacterItem.Create(
                    BaseGameData.MakeDataId(words[0]), 1, words.Length > 1 ? Short(words[1]) : (short)1);
            }
        });
        // The guest needs its copy of the bag before the script starts; "binds", for one, reads
        // the item from it.
        cast.Hamlet.Game.Run(0.2);
        cast.Play(script);
        return bob.Peer.Do(() =>
        {
            // An empty slot shows as "-", and a level only when it is above 1, as in "Bow+2 1".
            var slots = bob.Own.NonEquipItems.Select(static item => item.IsEmptySlot() ? "-"
                : $"{item.GetItem()!.Id}{(item.level > 1 ? $"+{item.level}" : "")} {item.amount}");
            // An item's own id is not known when the case is written, so a hotkey bound to the
            // very item in slot 0 is printed as "its own". The Bow is bound that way, the Ale by
            // its item id. Binding w twice leaves only the later item.
            var hotkeys = bob.Own.Hotkeys.Select(hotkey =>
                $"{hotkey.hotkeyId} {(hotkey.relateId == bob.Own.NonEquipItems[0].id ? "its own" : hotkey.relateId)}");
            string bound = string.Join(", ", hotkeys);
            // Empty slots at the end are cut off, while those in front of an item stay, as in "-,
            // Horn 2". A wholly empty bag becomes an empty text, hence the two spaces in "95:
            // [RepairSuccess]".
            string carried = string.Join(", ", slots).TrimEnd('-', ',', ' ');
            return $"{bob.Own.Gold}: {carried}{(bound.Length > 0 ? "; " : "")}{bound}{bob.Notices}";
        });
    }

    /// <summary>
    /// A word that names no inventory type throws, so a misspelt script fails instead of testing
    /// something else.
    /// </summary>
    private static InventoryType Place(string word) => Enum.Parse<InventoryType>(word);

    /// <summary>
    /// Negative numbers parse, as scripts use them for bad slots; a number too large for a short
    /// throws.
    /// </summary>
    private static short Short(string word) => short.Parse(word, CultureInfo.InvariantCulture);
}
