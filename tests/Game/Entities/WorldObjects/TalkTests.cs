using System.Globalization;
using Vantrel.Game.Tests.Network;

namespace Vantrel.Game.Tests.Entities;

/// <summary>A guest's NPC dialogs, shop trades and quests, as its client sees them.</summary>
public class TalkTests
{
    private const string CONTENT = """
        <template name="Nell"><NpcEntity/><SphereCollider isTrigger="true"/></template>
        <template name="Quill"><NpcEntity startDialog="Weather"/><SphereCollider isTrigger="true"/></template>
        <template name="Marda"><NpcEntity/><SphereCollider isTrigger="true"/></template>
        <NpcDatabase name="People"><maps><item mapInfo="Moor"><npcs>
          <item entityTemplate="Nell" title="Nell" position="5 0 0" startDialog="Shop"/>
          <item entityTemplate="Quill" title="Quill" position="5 0 0"/>
          <item entityTemplate="Marda" title="Marda" position="5 0 0" startDialog="Weather" graph="Marda"/>
        </npcs></item></maps></NpcDatabase>
        <NpcDialog name="Shop" type="Shop">
          <sellItems>
            <item item="Tallow" sellPrice="10"/><item item="Gem" sellPrice="2000000000"/><item item="Stone"/>
            <item item="Wick"/>
          </sellItems>
        </NpcDialog>
        <NpcDialog name="Weather"><menus><item title="Bye" isCloseMenu="true"/></menus></NpcDialog>
        <NpcDialog name="Thanks"/>
        <NpcDialogGraph name="Marda">
          <nodes>
            <NpcDialog name="Hello">
              <menus>
                <item title="Wax" dialog="Wax"/><item title="Hares" dialog="Hares"/>
                <item title="Bye" dialog="Hidden" isCloseMenu="true"/>
              </menus>
            </NpcDialog>
            <NpcDialog name="Wax" type="Quest" quest="Wax" questAcceptedDialog="Hello" questCompletedDialog="Hello"/>
            <NpcDialog name="Hares" type="Quest" quest="Hares" questAcceptedDialog="Hello" questCompletedDialog="Hello"/>
            <NpcDialog name="Hidden" type="Quest" quest="Hidden"/>
          </nodes>
        </NpcDialogGraph>
        <Quest name="Wax" rewardGold="50">
          <tasks>
            <item taskType="CollectItem"><itemAmount item="Tallow" amount="5"/></item>
            <item taskType="TalkToNpc" npcEntity="Quill" talkToNpcDialog="Thanks" completeAfterTalked="true"/>
          </tasks>
          <rewardItems><item item="Gem" amount="1"/></rewardItems>
        </Quest>
        <Quest name="Hares" rewardGold="7" canRepeat="true">
          <tasks><item><monsterCharacterAmount monster="Hare" amount="1"/></item></tasks>
        </Quest>
        <Quest name="Hidden"/>
        <JunkItem name="Tallow" maxStack="20" sellPrice="4"/><JunkItem name="Gem"/><JunkItem name="Stone" weight="200"/>
        <JunkItem name="Wick"/>
        """;

    // A number selects a menu entry. The last three characters are the quest marks over Marda, Nell and Quill:
    // ! for a new quest, ? for one in progress.
    [TestCase("Nell, buy 0 3", ExpectedResult = "Shop; 70 gold; Tallow 3; ; !--")]
    [TestCase("Nell, buy 0 11", ExpectedResult = "Shop; 100 gold; ; ; !--", Description = "too expensive")]
    [TestCase("Nell, buy 1 3", ExpectedResult = "Shop; 100 gold; ; ; !--", Description = "the total price overflows")]
    [TestCase("Nell, buy 0 -3, buy 0 0, buy 9 1, buy -1 1", ExpectedResult = "Shop; 100 gold; ; ; !--")]
    [TestCase("Nell, buy 0 5, sell 0 2", ExpectedResult = "Shop; 58 gold; Tallow 3; ; !--")]
    [TestCase("Nell, buy 0 5, sell 0 6, sell 0 -1, sell 3 1", ExpectedResult = "Shop; 50 gold; Tallow 5; ; !--")]
    [TestCase("Nell, buy 0 5, sell all", ExpectedResult = "Shop; 70 gold; ; ; !--")]
    [TestCase("Nell, buy 3 3, sell all", ExpectedResult = "Shop; 100 gold; Wick 1; ; !--", Description = "each index once")]
    [TestCase("Nell, buy 0 5, Quill, sell 0 5, buy 0 1",
        ExpectedResult = "Weather; 50 gold; Tallow 5; ; !--", Description = "she keeps no shop")]
    [TestCase("buy 0 1, 0", ExpectedResult = "; 100 gold; ; ; !--")]
    [TestCase("Quill, 0", ExpectedResult = "the end; 100 gold; ; ; !--")]
    [TestCase("leave, Nell, buy 0 1", ExpectedResult = "; 100 gold; ; ; !--")]
    [TestCase("Marda, 0, 0", ExpectedResult = "Marda 0; 100 gold; ; Wax; ?-?")]
    [TestCase("Marda, 0, 0, 0, 0", ExpectedResult = "Marda 0; 100 gold; ; Wax; ?-?", Description = "once")]
    [TestCase("Marda, 0, 0, 0, 2", ExpectedResult = "the end; 100 gold; ; ; !--", Description = "given up")]
    [TestCase("Marda, 0, 0, 0, 3", ExpectedResult = "Marda 1; 100 gold; ; Wax; ?-?", Description = "nothing is done yet")]
    [TestCase("Marda, 0, 0, Quill", ExpectedResult = "Thanks; 100 gold; ; Wax; ?--")]
    [TestCase("Marda, 0, 0, Nell, buy 0 6, Quill", ExpectedResult = "Thanks; 90 gold; Tallow 1,Gem 1; Wax done; !--")]
    [TestCase("Marda, 0, 0, Nell, buy 0 6, Quill, Quill, Marda, 0",
        ExpectedResult = "the end; 90 gold; Tallow 1,Gem 1; Wax done; !--", Description = "once")]
    [TestCase("Marda, 0, 0, Nell, buy 0 6, buy 2 1, Quill, Marda",
        ExpectedResult = "Marda 0; 40 gold; Tallow 6,Stone 1; Wax; ?--", Description = "no room for the gem")]
    [TestCase("Marda, 1, 0, kill", ExpectedResult = "Marda 0; 100 gold; ; Hares; ?--")]
    [TestCase("Marda, 1, 0, kill, 1, 3",
        ExpectedResult = "Marda 0; 107 gold; ; ; !--", Description = "may be taken on again")]
    public string ATalk(string steps)
    {
        using var hamlet = new Hamlet(
            guests: 1, CONTENT,
            prepare: static peer => GameInstance.AddMapNpcs(peer.World.Asset<NpcDatabase>("People").maps));
        var (game, guest, bob) = (hamlet.Game, hamlet.Game.Clients[0], hamlet.Find("Bob"));
        var own = Hamlet.OwnOf(guest)!;
        string page = "";
        own.onShowNpcDialog += id => page = id == 0 ? "the end" : GameInstance.NpcDialogs[id].Id;
        bob.Gold = 100;
        var people = guest.Do(() => guest.World.FindAll<NpcEntity>().ToDictionary(static npc => npc.Title));
        foreach (string step in steps.Split(", "))
        {
            string[] words = step.Split(' ');
            short Number(int place) => short.Parse(words[place], CultureInfo.InvariantCulture);
            guest.Do(() => words[0] switch
            {
                "buy" => own.CallServerBuyNpcItem(Number(1), Number(2)),
                "sell" when words[1] == "all" => own.CallServerSellItems([0, 1, 7, 0]),
                "sell" => own.CallServerSellItem(Number(1), Number(2)),
                "kill" or "leave" => true,
                _ when byte.TryParse(words[0], out byte choice) => own.CallServerSelectNpcDialogMenu(choice),
                _ => own.CallServerNpcActivate(people[words[0]].ObjectId),
            });
            hamlet.Host.Do(() =>
            {
                if (words[0] == "kill")
                    bob.OnKillMonster(hamlet.Host.Spawn<MonsterCharacterEntity>("Hare"));
                if (words[0] == "leave")
                    bob.Teleport(new Vector3(50, 0, 50));
            });
            game.Run(0.3);
        }
        Assert.That(own.Quests.Select(static quest => quest.WriteKilledMonsters()),
            Is.EqualTo(bob.Quests.Select(static quest => quest.WriteKilledMonsters())));
        return guest.Do(() =>
        {
            var bag = own.NonEquipItems.Where(item => !item.IsEmptySlot())
                .Select(item => $"{item.GetItem()!.Id} {item.amount}");
            var quests = own.Quests.Select(quest => quest.GetQuest()!.Id + (quest.isComplete ? " done" : ""));
            var marks = people.Values.OrderBy(npc => npc.Title)
                .Select(npc => npc.HaveInProgressQuests(own) ? '?' : npc.HaveNewQuests(own) ? '!' : '-');
            return $"{page}; {own.Gold} gold; {string.Join(',', bag)}; {string.Join(',', quests)}; {string.Concat(marks)}";
        });
    }
}
