using Vantrel.Game.Control;
using Vantrel.Game.Entities;
using Vantrel.Game.Network;
using Vantrel.Game.Player;

namespace Vantrel.Gallery;

/// <summary>Chat, groups and trade over a running game: empty, and full with the widest names.</summary>
public class SocialPages : Page
{
    private const string WIDEST = "WWWWWWWWWWWWWWWW";

    private SceneObject hud = null!;

    private static BasePlayerCharacterEntity Player => BasePlayerCharacterController.OwningCharacter!;

    private static BaseGameNetworkManager Manager => BaseGameNetworkManager.Singleton;

    [Test]
    public void PartyAndChat() => ShowPartyAndChat(StartGame());

    [Test]
    public void PaintedPartyAndChat() => ShowPartyAndChat(StartGame("StartPainted", "Pilgrim"));

    [Test]
    public void TouchPartyAndChat() => ShowPartyAndChat(StartGame("StartTouch"));

    [Test]
    public void Guild()
    {
        hud = StartGame();
        Hand.Tap(KeyCode.J);
        Look("none");
        Click("Guild/Body/Out/Create");
        Hand.Type(WIDEST);
        Look("create");
        Player.Gold = 500;
        Player.IncreaseItems(Item("GreatCandle"));
        Click("Guild/Create/Box/Buttons/Confirm");
        Manager.TryGetGuild(Player.GuildId, out var guild);
        Members(12).ForEach(member => Manager.Guilds.AddMember(guild!, member));
        Manager.IncreaseGuildExp(Player, 4500);
        Player.CallServerSetGuildRole(5, WIDEST, true, false, 20);
        Player.CallServerSetGuildMessage(string.Concat(Enumerable.Repeat("We march on Greywick at dusk. ", 5))[..140]);
        Pass(0.2);
        Hand.Click(hud.Find("Guild/Body/In/Pages/Members/List/View/Rows")!.Children[1]);
        Look("members");
        Click("Guild/Body/In/Pages/Members/Buttons/Role");
        Click("Guild/MemberRole/Box/Form/Roles");
        Look("member-role");
        Click("Guild/MemberRole/Box/Title");
        Click("Guild/MemberRole/Box/Buttons/Cancel");
        Click("Guild/Body/In/Tabs/Roles");
        Hand.Click(hud.Find("Guild/Body/In/Pages/Roles/List/View/Rows")!.Children[1]);
        Look("roles");
        Click("Guild/Body/In/Pages/Roles/Foot/Edit");
        Look("role-rights");
        Click("Guild/RoleRights/Box/Buttons/Cancel");
        Click("Guild/Body/In/Tabs/Skills");
        foreach (string part in (string[])["Add", "Use", "Words"])
        {
            Hand.Click(hud.Find("Guild/Body/In/Pages/Skills/List/View/Rows")!.Children[0].Find(part)!);
            Pass(0.2);
        }
        Look("skills");
        Click("Guild/Body/In/Tabs/Message");
        Look("message");
    }

    [Test]
    public void Friends()
    {
        hud = StartGame();
        Hand.Tap(KeyCode.N);
        Click("Friends/Body/Buttons/Search");
        Look("none");
        Manager.SendUpdateFriendsToClient(Player.ConnectionId, Members(9));
        Manager.SendUpdateFoundCharactersToClient(Player.ConnectionId, Members(1));
        Look("full");
    }

    [Test]
    public void Trade()
    {
        hud = StartGame();
        var other = World.Instantiate(World.Asset<BasePlayerCharacterEntity>("HillWayfarer"));
        Player.CloneTo(other);
        other.Transform.Position = Player.Transform.Position + Vector3.UnitX;
        (other.Id, other.CharacterName, other.Title, other.GuildName) = ("other", WIDEST, WIDEST, "Wax and Wool");
        Manager.Assets.Spawn(other.Identity);
        Player.CallServerCreateParty(true, true);
        Pass(0.2);
        Hand.Tap(KeyCode.E);
        Player.CallOwnerReceiveGuildInvitation(other.ObjectId);
        Look("asking");
        Click("PlayerMenu/Cancel");
        Click("GuildInvitation/Buttons/Decline");
        Player.CallOwnerAcceptedDealingRequest(other.ObjectId);
        Look("empty");
        Player.CallOwnerUpdateDealingItems([new() { characterItem = Item("WillowTea") }]);
        Player.CallOwnerUpdateAnotherDealingItems([.. GameInstance.Items.Values.Take(22)
            .Select(static item => new DealingCharacterItem { characterItem = CharacterItem.Create(item) })]);
        Player.CallOwnerUpdateAnotherDealingGold(int.MaxValue);
        Player.CallOwnerUpdateDealingState(DealingState.LockDealing);
        Player.CallOwnerUpdateAnotherDealingState(DealingState.LockDealing);
        Player.CallOwnerUpdateAnotherDealingState(DealingState.ConfirmDealing);
        Pass(0.2);
        Hand.Click(hud.Find("Trade/Body/Offers/Other/Slots/View/Slots")!.Children[1]);
        Look("full");
    }

    /// <summary>The worst name that a host accepts, and chat messages that only a malicious host sends.</summary>
    [Test]
    public void HostileTexts()
    {
        hud = StartGame();
        string name =
            "</color><color=red>{0}{\u202E\u2028\uD83D\uDD6F\uD83Dx\u0301\u0301 ".PadRight(RecordCheck.LONGEST_TEXT, 'W');
        var other = World.Instantiate(World.Asset<BasePlayerCharacterEntity>("HillWayfarer"));
        Player.CloneTo(other);
        other.Transform.Position = Player.Transform.Position + Vector3.UnitX;
        (other.Id, other.CharacterName, other.Title, other.GuildName) = ("other", name, name, name[..16]);
        Manager.Assets.Spawn(other.Identity);
        Player.CallServerCreateParty(true, true);
        Pass(0.2);
        Manager.TryGetParty(Player.PartyId, out var party);
        Manager.Parties.AddMember(party!, SocialCharacterData.Create(other));
        void Say(string sender, string message) => Manager.Server.Send(
            Player.ConnectionId,
            BaseGameNetworkManager.MsgTypes.CHAT,
            new ChatMessage { channel = ChatChannel.Global, sender = sender, message = message });
        Say("Anselm", new string('W', 900_000));
        Say("Anselm: hello\n[System] You", "have won");
        Say(name, name + "\n\t\0\u001B[2J");
        Pass(1.2);
        string[] texts = [.. World.FindAll<Text>().Select(static text => text.text)];
        Assert.That(texts, Has.None.Contains("have won").And.None.Length.GreaterThan(1000).And.Some.Contains("[2J"));
        Assert.That(
            other.SceneObject.GetAllInChildren<Text>().Max(static text => text.text.Length),
            Is.InRange(20, 40),
            "its plate");
        Hand.Tap(KeyCode.E);
        Look("menu");
        Click("PlayerMenu/Cancel");
        Hand.Tap(KeyCode.P);
        Player.CallOwnerReceiveGuildInvitation(other.ObjectId);
        Look("party");
        Click("GuildInvitation/Buttons/Decline");
        Hand.Tap(KeyCode.P);
        Player.CallOwnerAcceptedDealingRequest(other.ObjectId);
        Look("trade");
    }

    private static List<SocialCharacterData> Members(int count)
    {
        string[] names = [WIDEST, "Anselm", "Brida", "Corvin", "Dagny", "Elric", "Fenna"];
        return [.. Enumerable.Range(0, count).Select(i => new SocialCharacterData
        {
            id = $"member{i}",
            userId = "",
            characterName = names[i % names.Length],
            dataId = GameInstance.PlayerCharacters.Keys.ElementAt(i % GameInstance.PlayerCharacters.Count),
            level = (short)(20 - i),
        })];
    }

    private void ShowPartyAndChat(SceneObject started)
    {
        hud = started;
        Hand.Tap(KeyCode.P);
        Look("none");
        Click("Party/Body/Out/Create");
        Look("create");
        Click("Party/Create/Box/Buttons/Confirm");
        Manager.TryGetParty(Player.PartyId, out var party);
        Members(7).ForEach(member => Manager.Parties.AddMember(party!, member));
        Pass(1.2);
        Hand.Click(hud.Find("Party/Body/In/List/View/Rows")!.Children[1]);
        Look("full");
        Hand.Tap(KeyCode.P);
        foreach (var channel in Enum.GetValues<ChatChannel>())
        {
            hud.Find("Chat")!.Get<UIChatHandler>()!.OnReceiveChat(new ChatMessage
            {
                channel = channel,
                sender = channel == ChatChannel.Party ? WIDEST : "Anselm",
                message = channel == ChatChannel.Party ? "Meet at the <color=red>gate</color> at dusk." : "Who comes?",
            });
        }
        foreach (string item in (string[])["WillowTea", "AshBow", "WatchCoat", "OatBannock"])
            ItemDropEntity.DropItem(Player.Transform.Position + Vector3.UnitX, Quaternion.Identity, Item(item),
                [Player.ObjectId]);
        Look("hud");
        Hand.Tap(KeyCode.Return);
        Look("typing");
    }

    private CharacterItem Item(string name) => CharacterItem.Create(World.Asset<BaseItem>(name));

    private void Click(string path)
    {
        Pass(0.06);
        Hand.Click(hud.Find(path)!);
        Pass(0.1);
    }
}
