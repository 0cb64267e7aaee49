namespace Vantrel.Game.Tests.UI;

/// <summary>The chat panel of the real HUD.</summary>
public class ChatScreenTests
{
    private const string LINES = "Chat/Log/View/Page/Rows";

    [Test]
    public void TheFirstWordChoosesTheChannelAndStaysInTheField()
    {
        using var session = new Session(
            guests: 2, prepare: static peer => peer.Manager.enableGmCommands = EnableGmCommandType.HostOnly);
        var (ann, bob, cid) = (session.Seats[0], session.Seats[1], session.Seats[2]);
        ann.Do(() => ann.Player.CallServerCreateParty(false, false));
        ann.Invite(bob, "Party");
        (string Typed, string Left, string Line, bool ReachesCid)[] cases =
        [
            ("  hello there ", "", "(LOCAL) Bob: hello there", true),
            ("/a all  of you", "/a ", "(GLOBAL) Bob: all  of you", true),
            ("/w Ann two words", "/w Ann ", "(WHISPER) Bob: two words", false),
            ("/p here", "/p ", "(PARTY) Bob: here", false),
            ("/w Ann", "", "(LOCAL) Bob: /w Ann", true),
            ("/a </color><color=orange>{0}", "/a ", $"Bob: {Markup.Escape("</color><color=orange>{0}")}", true),
        ];
        foreach (var (typed, left, line, reachesCid) in cases)
        {
            Say(bob, typed);
            Assert.That((Chat(bob).EnterChatMessage, bob.Shows("Chat/Field")), Is.EqualTo((left, false)), typed);
            Assert.That(ann.RowTexts(LINES, "Text")[^1], Does.Contain(line));
            Assert.That(cid.RowTexts(LINES, "Text")[^1].Contains(line), Is.EqualTo(reachesCid), typed);
            bob.Tap(KeyCode.Return);
            bob.Tap(KeyCode.Return);
            Assert.That(
                cid.RowTexts(LINES, "Text")[^1].Contains(line), Is.EqualTo(reachesCid), "a command alone isn't sent again");
        }

        ann.Click(ann.Rows(LINES)[^1]);
        ann.Tap(KeyCode.Return);
        ann.Hand.Type("yes");
        ann.Tap(KeyCode.Return);
        Assert.That(bob.RowTexts(LINES, "Text")[^1], Does.Contain("(WHISPER) Ann: yes"));
        ann.Do(() => session.Peers.Server.Manager.SendSystemAnnounce("The keep falls."));
        session.Run(0.2);
        ann.Click(ann.Rows(LINES)[^1]);
        Assert.That(ann.Shows("Chat/Field"), Is.False, "an announcement can't be answered");
        Say(ann, "/gold 77");
        Say(bob, "/gold 77");
        Assert.That((ann.Player.Gold, bob.Player.Gold), Is.EqualTo((77, 300)), "only the host is a game master");
    }

    [Test]
    public void WhatOthersWriteOrAskIsHeard()
    {
        using var session = new Session(guests: 1);
        var (ann, bob) = (session.Host, session.Seats[1]);
        Say(bob, "hello");
        Assert.That((Hears(ann), Hears(bob)), Is.EqualTo((true, false)));
        session.Run(2);
        Assert.That(Hears(ann), Is.False);
        bob.Ask(ann, "Trade");
        Assert.That((Hears(ann), Hears(bob)), Is.EqualTo((true, false)));

        static bool Hears(Seat seat) => seat.World.Audio.Voices.Any(static voice => voice.Clip.Path == "sounds/Message.ogg");
    }

    [TestCase(25, ExpectedResult = true, Description = "across the market")]
    [TestCase(40, ExpectedResult = false)]
    public bool LocalChatReachesAsFarAsNamesAreSeen(float distance)
    {
        using var session = new Session(guests: 1);
        var (ann, bob) = (session.Host, session.Seats[1]);
        bob.OnServer(player => player.Teleport(ann.Player.Transform.Position + Vector3.UnitZ * distance));
        session.Run(0.5);
        Say(ann, "Over here!");
        return bob.RowTexts(LINES, "Text").Exists(static line => line.Contains("Over here!"));
    }

    [Test]
    public void TypedKeysReachNeitherTheCharacterNorOtherWindows()
    {
        using var session = new Session();
        var ann = session.Host;
        ann.OnServer(static player => player.Hotkeys.Add(
            new CharacterHotkey { hotkeyId = "1", type = HotkeyType.Item, relateId = "OatBannock" }));
        var before = (ann.Player.Transform.Position, ann.Player.NonEquipItems[0].amount);
        ann.Tap(KeyCode.I);
        ann.Tap(KeyCode.Return);
        ann.World.Input.Next.WentDown.AddRange([KeyCode.W, KeyCode.Space, KeyCode.Digit1, KeyCode.P, KeyCode.I]);
        session.Run(1.5);
        Assert.That(ann.Player.Transform.Position.Z, Is.EqualTo(before.Position.Z).Within(0.01));
        Assert.That((ann.Player.NonEquipItems[0].amount, ann.Shows("Party")), Is.EqualTo((before.amount, false)));

        ann.Tap(KeyCode.Return);
        Assert.That(ann.Shows("Chat/Field"), "an empty field stays open");
        ann.Tap(KeyCode.Escape);
        Assert.That((ann.Shows("Chat/Field"), ann.Shows("Inventory"), ann.Shows("SystemMenu")),
            Is.EqualTo((false, true, false)));
        ann.Tap(KeyCode.Digit1);
        session.Run(1.5);
        Assert.That(ann.Player.NonEquipItems[0].amount, Is.EqualTo(before.amount - 1), "the hotkey works again");

        ann.Tap(KeyCode.Escape);
        ann.Tap(KeyCode.Escape);
        ann.Tap(KeyCode.Return);
        Assert.That((ann.Shows("SystemMenu"), ann.Shows("Chat/Field")), Is.EqualTo((false, false)), "a button took Return");
    }

    [Test]
    public void TheLastThirtyLinesOutlastAMapChangeButNotTheirReader()
    {
        using var session = new Session();
        var (ann, manager) = (session.Host, session.Peers.Server.Manager);
        for (int i = 1; i <= 31; i++)
            ann.Do(() => manager.SendSystemAnnounce($"line {i}."));
        session.Run(0.2);
        var oldHud = ann.Hud;
        ann.Do(() => manager.WarpCharacter(
            ann.Player, "Reedmoor", GameInstance.MapInfos["Reedmoor"].StartPosition, false, default));
        session.Peers.Until(() => ann.IsPlaying && ann.Hud != oldHud, "the next map is up");
        session.Run(0.2);
        Assert.That(ann.RowTexts(LINES, "Text"), Has.Count.EqualTo(30).And.ItemAt(0).Contains("line 2."));
        Assert.That(ann["Chat/Log"].Get<RectTransform>()!.Contains(Hand.MiddleOf(ann.Rows(LINES)[^1])), "shows the end");

        ann.Do(() =>
        {
            manager.StopHost();
            manager.SelectedCharacter = new PlayerCharacterData().LoadPersistentCharacterDataById("id-Ann");
            manager.SelectedCharacter.Id = "id-Eve";
            manager.SetMapInfo("Reedmoor");
            manager.StartHost();
        });
        session.Peers.Until(() => ann.IsPlaying && ann.Player.Id == "id-Eve", "another character plays");
        session.Run(0.2);
        Assert.That(ann.RowTexts(LINES, "Text"), Is.Empty);
    }

    private static UIChatHandler Chat(Seat seat) => seat["Chat"].Get<UIChatHandler>()!;

    private static void Say(Seat seat, string text)
    {
        seat.Tap(KeyCode.Return);
        seat.Do(() => Chat(seat).EnterChatMessage = "");
        seat.Hand.Type(text);
        seat.Tap(KeyCode.Return);
    }
}
