namespace Vantrel.Game.Tests.Network;

public class ChatTests
{
    /// <summary>Bob speaks; Cid stands beside him, Ann far off.</summary>
    [TestCase(ChatChannel.Local, "", "Cid Bob")]
    [TestCase(ChatChannel.Global, "", "Ann Bob Cid")]
    [TestCase(ChatChannel.Whisper, "Ann", "Ann Bob")]
    [TestCase(ChatChannel.Whisper, "Bob", "Bob Bob")]
    [TestCase(ChatChannel.Whisper, "Nobody", "Bob")]
    [TestCase(ChatChannel.Party, "", "", Description = "he is in none")]
    [TestCase(ChatChannel.System, "", "", Description = "he is no game master")]
    [TestCase((ChatChannel)99, "", "")]
    public void TheChannelSelectsTheRecipients(ChatChannel channel, string receiver, string listeners)
    {
        using var hamlet = new Hamlet(guests: 2);
        var game = hamlet.Game;
        var (heard, told) = (new List<string>(), new List<GameMessage.Type>());
        foreach (var peer in game.Clients.Prepend(hamlet.Host))
        {
            peer.Manager.onClientReceiveChat += message =>
                heard.Add($"{Hamlet.OwnOf(peer)!.CharacterName}: {message.sender} {message.message}");
            peer.Manager.onClientReceiveGameMessage += message => told.Add(message.type);
        }
        hamlet.Find("Ann").Transform.Position = new Vector3(60, 0, 60);
        hamlet.Find("Bob").UserLevel = 0;
        hamlet.Find("Cid").CurrentHp = 0;
        // The server replaces the forged sender name with the real one.
        game.Clients[0].Do(() => game.Clients[0].Manager.EnterChat(channel, "psst", "Ann", receiver));
        game.Run(0.5);
        Assert.That(heard, Is.EquivalentTo(
            listeners.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(listener => $"{listener}: Bob psst")));
        Assert.That(told, receiver == "Nobody" ? Is.EqualTo(new[] { GameMessage.Type.NotFoundCharacter }) : Is.Empty);
    }

    [TestCase("Bob", ExpectedResult = "Cid")]
    [TestCase("Cid", ExpectedResult = "Bob")]
    public string AWhisperReachesWhoIsLeftOfTwoWithOneName(string leaving)
    {
        using var hamlet = new Hamlet(guests: 2, prepare: static peer =>
        {
            var character = peer.Manager.SelectedCharacter!;
            character.CharacterName = character.CharacterName == "Ann" ? "Ann" : "Wayfarer";
        });
        var heard = new List<string>();
        foreach (var guest in hamlet.Game.Clients)
            guest.Manager.onClientReceiveChat += _ => heard.Add(Hamlet.OwnOf(guest)!.Id[3..]);
        var left = hamlet.Game.Clients.Single(guest => Hamlet.OwnOf(guest)!.Id == $"id-{leaving}");
        left.Do(left.Manager.StopClient);
        hamlet.Game.Run(0.5);
        hamlet.Host.Do(() => hamlet.Host.Manager.EnterChat(ChatChannel.Whisper, "psst", "Ann", "Wayfarer"));
        hamlet.Game.Run(0.5);
        return string.Join(' ', heard);
    }

    /// <summary>Orders aren't counted. The sender learns of each line that nobody gets.</summary>
    [Test]
    public void OnlyAFewLinesASecondAreSent()
    {
        using var hamlet = new Hamlet(guests: 1);
        var (heard, told) = (new List<string>(), new List<GameMessage.Type>());
        var guest = hamlet.Game.Clients[0].Manager;
        hamlet.Host.Manager.onClientReceiveChat += message => heard.Add(message.message);
        guest.onClientReceiveGameMessage += message => told.Add(message.type);
        hamlet.Host.Do(() => hamlet.Find("Bob").UserLevel = 1);
        hamlet.Game.Clients[0].Do(() =>
        {
            foreach (string line in "/gold 1,/gold 2,a,b,/gold 3,c,d,/gold 500".Split(','))
                guest.EnterChat(ChatChannel.Local, line, "Bob", "");
        });
        hamlet.Game.Run(1.1);
        hamlet.Game.Clients[0].Do(() => guest.EnterChat(ChatChannel.Local, "e", "Bob", ""));
        hamlet.Game.Run(0.2);
        Assert.That(heard, Is.EqualTo(new[] { "a", "b", "c", "e" }));
        Assert.That(told, Is.EqualTo(new[] { GameMessage.Type.TooManyChatLines }));
        Assert.That(hamlet.Find("Bob").Gold, Is.EqualTo(500));
    }

    [Test]
    public void SystemAnnouncementsReachClients()
    {
        using var hamlet = new Hamlet(guests: 1);
        var heard = new List<string>();
        hamlet.Game.Clients[0].Manager.onClientReceiveChat += message => heard.Add($"{message.sender} {message.message}");
        hamlet.Host.Do(() => hamlet.Host.Manager.SendSystemAnnounce("The Hush comes"));
        hamlet.Game.Run(0.2);
        Assert.That(heard, Is.EqualTo(new[] { "SYSTEM_ANNOUNCER The Hush comes" }));
    }

    /// <summary>A command from an ordinary player is sent on as chat.</summary>
    [Test]
    public void OnlyGameMastersRunCommands([Values] bool isMaster)
    {
        using var hamlet = new Hamlet(guests: 1);
        var (bob, heard) = (hamlet.Find("Bob"), new List<string>());
        hamlet.Host.Manager.onClientReceiveChat += message => heard.Add(message.message);
        hamlet.Host.Do(() => bob.UserLevel = isMaster ? (byte)1 : (byte)0);
        hamlet.Game.Clients[0].Do(() => hamlet.Game.Clients[0].Manager.EnterChat(ChatChannel.Local, "/gold 500", "Bob", ""));
        hamlet.Game.Run(0.2);
        Assert.That((bob.Gold, heard.Count), Is.EqualTo(isMaster ? (500, 0) : (0, 1)));
    }

    /// <summary>Bob begins with level 1, 10 points of both kinds and 100 gold, Ann with 100 gold.</summary>
    [TestCase("/level 7", ExpectedResult = "7 10 10 100 , Ann 100 ")]
    [TestCase("/level 0", ExpectedResult = "1 10 10 100 , Ann 100 ")]
    [TestCase("/level  7", ExpectedResult = "1 10 10 100 , Ann 100 ", Description = "two spaces")]
    [TestCase("/statpoint 3", ExpectedResult = "1 3 10 100 , Ann 100 ")]
    [TestCase("/skillpoint 3", ExpectedResult = "1 10 3 100 , Ann 100 ")]
    [TestCase("/gold 500", ExpectedResult = "1 10 10 500 , Ann 100 ")]
    [TestCase("/gold 40000", ExpectedResult = "1 10 10 100 , Ann 100 ")]
    [TestCase("/give_gold Ann -30", ExpectedResult = "1 10 10 100 , Ann 70 ")]
    [TestCase("/give_gold Ann -300", ExpectedResult = "1 10 10 100 , Ann 0 ")]
    [TestCase("/give_gold Eve 30", ExpectedResult = "1 10 10 100 , Ann 100 ")]
    [TestCase("/add_item Flax 50", ExpectedResult = "1 10 10 100 Flax 20, Ann 100 ")]
    [TestCase("/add_item Flax -1", ExpectedResult = "1 10 10 100 , Ann 100 ")]
    [TestCase("/add_item Gems 5", ExpectedResult = "1 10 10 100 , Ann 100 ")]
    [TestCase("/give_item Ann Flax 5", ExpectedResult = "1 10 10 100 , Ann 100 Flax 5")]
    public string GmCommandsCheckAndApplyTheirArguments(string order)
    {
        using var hamlet = new Hamlet(guests: 1);
        var (ann, bob) = (hamlet.Find("Ann"), hamlet.Find("Bob"));
        return hamlet.Host.Do(() =>
        {
            (bob.Level, bob.StatPoint, bob.SkillPoint, bob.Gold, ann.Gold) = (1, 10, 10, 100, 100);
            GameInstance.Singleton.GMCommands.HandleGMCommand(hamlet.Host.Manager, bob, order);
            return $"{bob.Level} {bob.StatPoint} {bob.SkillPoint} {bob.Gold} {Bag(bob)}, Ann {ann.Gold} {Bag(ann)}";
        });

        static string Bag(BasePlayerCharacterEntity character) =>
            string.Join(' ', character.NonEquipItems.Select(item => $"{item.GetItem()?.Id} {item.amount}"));
    }
}
