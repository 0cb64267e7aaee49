namespace Vantrel.Game.Tests.UI;

/// <summary>Parties and guilds, led by a guest through the real windows.</summary>
public class GroupScreenTests
{
    private const string PARTY = "Party/Body/In";
    private const string GUILD = "Guild/Body/In";
    private const string NAME = "Words/Head/Name";

    private Session session = null!;
    private Seat ann = null!;
    private Seat bob = null!;
    private Seat cid = null!;

    [SetUp]
    public void Join()
    {
        session = new Session(guests: 2);
        (ann, bob, cid) = (session.Seats[0], session.Seats[1], session.Seats[2]);
    }

    [TearDown]
    public void Leave() => session.Dispose();

    [Test]
    public void APartyIsCreatedFilledHandedOnAndLeft()
    {
        const string ROWS = $"{PARTY}/List/View/Rows";
        bob.Tap(KeyCode.E);
        Assert.That((bob.Shows("PlayerMenu/Trade"), bob.Shows("PlayerMenu/Party")), Is.EqualTo((true, false)));
        bob.Click("PlayerMenu/Cancel");
        bob.Click("SocialMenu/Party");
        bob.Click("Party/Body/Out/Create");
        bob.Click("Party/Create/Box/Form/Shared/Exp");
        bob.Click("Party/Create/Box/Buttons/Confirm");
        bob.Invite(ann, "Party");
        bob.Invite(cid, "Party");
        bob.Click($"{PARTY}/Buttons/Setting");
        bob.Click("Party/Setting/Box/Form/Shared/Items");
        bob.Click("Party/Setting/Box/Buttons/Confirm");

        cid.Tap(KeyCode.P);
        cid.Click($"{PARTY}/Shared/Exp");
        Assert.That(cid[$"{PARTY}/Shared"].Children.Select(static box => box.Get<Toggle>()!.isOn), Is.All.True);
        Assert.That(cid.Rows($"{PARTY}/Buttons").Select(static button => button.Name), Is.EqualTo(new[] { "Leave" }));
        bob.OnServer(static player => player.CurrentHp /= 2);
        session.Run(1.2);
        Assert.That(cid.RowTexts("Gauges/Party/Rows", "Head/Name"), Is.EqualTo(new[] { "Bob", "Ann", "Cid" }));
        Assert.That(cid.Rows("Gauges/Party/Rows")[0].Find("Health/Fill")!.Get<Image>()!.fill, Is.EqualTo(0.5).Within(0.1));

        KillAMonster();
        Assert.That((cid.Player.Exp, cid.Player.Gold), Is.EqualTo((bob.Player.Exp, bob.Player.Gold)));
        Assert.That(new[] { cid.Player.Exp, cid.Player.Gold - 300 }, Is.All.Positive);

        bob.Click(bob.Rows(ROWS)[2]);
        session.Run(1.2);
        Assert.That((bob.Shows("Party/Details"), bob.TextOf("Party/Details/Head/Words/Title")), Is.EqualTo((true, "Cid")));
        bob.Click($"{PARTY}/Buttons/Lead");
        Assert.That(bob.AnswerMessage(), Does.Contain("Cid"));
        Assert.That(cid.RowTexts(ROWS, NAME), Is.EqualTo(new[] { "Cid", "Bob", "Ann" }));

        // The question doesn't pass to the member who takes the place of the first.
        Assert.That(cid[$"{PARTY}/Buttons/Kick"].Get<Button>()!.interactable, Is.False, "nobody is selected");
        cid.Click(cid.Rows(ROWS)[1]);
        cid.Click($"{PARTY}/Buttons/Kick");
        Assert.That(cid.IsAsked());
        bob.Click($"{PARTY}/Buttons/Leave");
        bob.AnswerMessage();
        Assert.That(cid.IsAsked(), Is.False);
        Assert.That(cid.RowTexts(ROWS, NAME), Is.EqualTo(new[] { "Cid", "Ann" }));
        Assert.That((bob.Shows("Party/Body/Out"), bob.Shows("Party/Details")), Is.EqualTo((true, false)));
        Assert.That(bob.Rows("Gauges/Party/Rows"), Is.Empty);
        cid.Click($"{PARTY}/Buttons/Kick");
        cid.AnswerMessage();
        Assert.That(ann.Player.PartyId, Is.Zero);
        cid.Click($"{PARTY}/Buttons/Leave");
        Assert.That(cid.AnswerMessage(), Does.Contain("ends for everybody"));
    }

    /// <summary>When the leader leaves, it ends for all. Whoever was asked otherwise must not answer that.</summary>
    [Test]
    public void AQuestionWhetherToLeaveClosesWhenTheLeadChangesHands([Values("Party", "Guild")] string group)
    {
        bool isParty = group == "Party";
        if (isParty)
            bob.Do(() => bob.Player.CallServerCreateParty(shareExp: false, shareItem: false));
        else
            FoundGuild("Wax");
        bob.Invite(cid, group);
        foreach (var seat in (Seat[])[bob, cid])
        {
            if (!seat.Shows(group))
                seat.Tap(isParty ? KeyCode.P : KeyCode.J);
            seat.Click(isParty ? $"{PARTY}/Buttons/Leave" : $"{GUILD}/Pages/Members/Buttons/Leave");
        }
        Assert.That(bob.IsAsked() && cid.IsAsked());
        string next = cid.Player.Id;
        bob.Do(() => _ = isParty
            ? bob.Player.CallServerChangePartyLeader(next) : bob.Player.CallServerChangeGuildLeader(next));
        session.Run(0.3);
        Assert.That((bob.IsAsked(), cid.IsAsked()), Is.EqualTo((false, false)));
    }

    [Test]
    public void TheLeaderSetsRolesAndTheMessageAndHandsTheGuildOn()
    {
        const string MEMBERS = $"{GUILD}/Pages/Members", FIELD = $"{GUILD}/Pages/Message/Edit/Field";
        FoundGuild("<color=red>Wax");
        bob.Ask(cid, "Guild");
        Assert.That(cid.TextOf("GuildInvitation/Guild"), Is.EqualTo(Markup.Escape("<color=red>Wax")));
        cid.Click("GuildInvitation/Buttons/Accept");
        cid.Click("SocialMenu/Guild");

        bob.Click($"{GUILD}/Tabs/Message");
        bob.Enter(FIELD, "<color=red>Hi");
        session.Run(1.2);
        bob.Click($"{GUILD}/Pages/Message/Edit/Foot/Save");
        Assert.That(cid.TextOf($"{GUILD}/Message"), Is.EqualTo(Markup.Escape("<color=red>Hi")),
            "updates left what was typed");

        bob.Click($"{GUILD}/Tabs/Roles");
        bob.ChooseLanguage("German");
        bob.Click(bob.Rows($"{GUILD}/Pages/Roles/List/View/Rows")[3]);
        bob.Click($"{GUILD}/Pages/Roles/Foot/Edit");
        bob.ChooseLanguage("English");
        bob.Click("Guild/RoleRights/Box/Buttons/Confirm");
        Assert.That(bob.Do(static () => UIGuild.Guild!.GetRole(3).roleName), Is.EqualTo("Member 3"), "not its translation");
        bob.Click(bob.Rows($"{GUILD}/Pages/Roles/List/View/Rows")[2]);
        bob.Click($"{GUILD}/Pages/Roles/Foot/Edit");
        bob.Enter("Guild/RoleRights/Box/Form/Name", "Reeve");
        bob.Click("Guild/RoleRights/Box/Form/Kick");
        bob.Do(static () => GameInstance.Singleton.SocialSystemSetting.maxShareExpPercentage = 15);
        bob.Enter("Guild/RoleRights/Box/Form/Share/Field", "16");
        bob.Tap(KeyCode.Return);
        Assert.That(bob.AnswerMessage(), Does.Contain("from 0 to 15"));
        bob.Enter("Guild/RoleRights/Box/Form/Share/Field", "15");
        bob.Click("Guild/RoleRights/Box/Buttons/Confirm");
        Assert.That(bob.RowTexts($"{GUILD}/Pages/Roles/List/View/Rows", "Rights/Share")[2], Does.Contain("15"));

        bob.Click($"{GUILD}/Tabs/Members");
        bob.Click(bob.Rows($"{MEMBERS}/List/View/Rows")[1]);
        bob.Click($"{MEMBERS}/Buttons/Role");
        ChooseRole(0);
        Assert.That(bob.AnswerMessage(), Is.EqualTo("Invalid role"));
        ChooseRole(2);
        Assert.That(cid.RowTexts($"{MEMBERS}/List/View/Rows", "Role"), Is.EqualTo(new[] { "Master", "Reeve" }));
        Assert.That(cid.Rows($"{MEMBERS}/Buttons").Select(static button => button.Name),
            Is.EqualTo(new[] { "Kick", "Leave" }));

        bob.Invite(ann, "Guild");
        bob.Click($"{MEMBERS}/Buttons/Lead");
        bob.AnswerMessage();
        Assert.That(cid.TextOf($"{GUILD}/Facts/Leader"), Is.EqualTo("Leader: Cid"));
        cid.Click(cid.Rows($"{MEMBERS}/List/View/Rows")[2]);
        cid.Click($"{MEMBERS}/Buttons/Kick");
        cid.AnswerMessage();
        bob.Click($"{MEMBERS}/Buttons/Leave");
        bob.AnswerMessage();
        Assert.That((ann.Player.GuildId, bob.Shows("Guild/Body/Out"), bob.Shows("Guild/MemberDetails")),
            Is.EqualTo((0, true, false)));
    }

    [Test]
    public void OnlyTheLeaderLearnsAGuildSkillAndEveryMemberUsesIt()
    {
        const string SKILLS = $"{GUILD}/Pages/Skills/List/View/Rows";
        static bool[] Shown(Seat seat, string button) => [.. seat.Rows(SKILLS).Select(row => row.Find(button)!.IsActive)];
        FoundGuild("Wax");
        bob.Invite(cid, "Guild");
        cid.Tap(KeyCode.J);
        bob.OnServer(static player => BaseGameNetworkManager.Singleton.IncreaseGuildExp(player, 1700));
        bob.Click($"{GUILD}/Tabs/Skills");
        cid.Click($"{GUILD}/Tabs/Skills");
        Assert.That(Shown(cid, "Add").Concat(Shown(cid, "Use")), Is.All.False);

        bob.Rows(SKILLS).ForEach(row => bob.Click(row.Find("Add")!));
        Assert.That(Shown(bob, "Add"), Is.All.False, "no point is left");
        Assert.That(Shown(cid, "Use"), Is.EqualTo(new[] { true, false }), "the second one is passive");
        cid.Click(cid.Rows(SKILLS)[0].Find("Use")!);
        Assert.That(cid.Player.Buffs, Has.Count.EqualTo(1));
        Assert.That(int.Parse(cid.RowTexts(SKILLS, "Picture/Rest")[0]), Is.InRange(298, 300));

        cid.Click(cid.Rows(SKILLS)[1]);
        Assert.That(cid.TextOf("Guild/SkillDetails/Next/Members"), Does.Contain("+10"));
        Assert.That((cid.Shows("Guild/SkillDetails/Now/Gold"), cid.TextOf($"{GUILD}/Facts/Count")),
            Is.EqualTo((false, "Members: 2/55")));
    }

    [Test]
    public void SharedLootIsThePartysAlone()
    {
        const string SLOTS = "Pickup/List/View/Page/Slots";
        bob.Do(() => bob.Player.CallServerCreateParty(shareExp: false, shareItem: true));
        bob.Invite(cid, "Party");
        var brawler = ann.World.Asset<MonsterCharacter>("GutterlingBrawler");
        brawler.CacheRandomItems.Clear();
        brawler.CacheRandomItems.Add(new() { item = ann.World.Asset<BaseItem>("AshBow"), amount = 1, dropRate = 1 });
        KillAMonster();
        var place = ann.World.FindAll<ItemDropEntity>().Single(static drop => drop.Looters.Any()).Transform.Position;
        foreach (var seat in (Seat[])[ann, cid])
        {
            seat.OnServer(player => player.Teleport(place));
            seat.Click(seat.Rows(SLOTS).Single());
        }
        Assert.That((ann.IndexInBag("AshBow") >= 0, cid.IndexInBag("AshBow") >= 0), Is.EqualTo((false, true)));
    }

    [Test]
    public void DetailsLieOverTheWindowBesideThemUntilAnotherOneOpens()
    {
        string Front() => bob.Hud.Children[^1].Name;
        FoundGuild("Wax");
        bob.Tap(KeyCode.P);
        Assert.That((bob.Shows("Guild"), Front()), Is.EqualTo((true, "Party")));
        bob.Click(bob.Rows($"{GUILD}/Pages/Members/List/View/Rows")[0]);
        Assert.That((bob.Shows("Guild/MemberDetails"), Front()), Is.EqualTo((true, "Guild")));
        cid.Ask(bob, "Trade");
        session.Run(1.2);
        Assert.That(Front(), Is.EqualTo("TradeRequest"), "a refill doesn't bring the window back to the front");
    }

    private void KillAMonster()
    {
        var monster = session.Peers.Server.Spawn<BaseMonsterCharacterEntity>(
            "GutterlingBrawler", set: static monster => monster.Transform.Position = new Vector3(0, 0, -30));
        // Out of the market's safe area.
        bob.OnServer(static player => player.Teleport(new Vector3(0, 0, -27)));
        bob.OnServer(killer =>
        {
            var blow = killer.World.Asset<DamageElement>("Blow");
            var damage = new Dictionary<DamageElement, MinMaxFloat> { [blow] = new(99, 99) };
            for (int hits = 0; hits < 100 && !monster.IsDead(); hits++)
                monster.HitBoxes[0].ReceiveDamage(Vector3.Zero, killer, damage, null, null, 0);
        });
    }

    private void FoundGuild(string name)
    {
        bob.Give("GreatCandle");
        bob.OnServer(static player => player.Gold = 500);
        bob.Tap(KeyCode.J);
        bob.Click("Guild/Body/Out/Create");
        Assert.That(bob.TextOf("Guild/Create/Box/Form/Gold"), Does.Contain("500").And.Not.Contain("red"));
        bob.Hand.Type(name);
        bob.Tap(KeyCode.Return);
        Assert.That((bob.TextOf($"{GUILD}/Head/Name"), bob.Shows("Chat/Field")), Is.EqualTo((Markup.Escape(name), false)));
    }

    private void ChooseRole(int index)
    {
        var choice = bob["Guild/MemberRole/Box/Form/Roles"];
        bob.Click(choice);
        bob.Click(choice.Get<DropDown>()!.list!.Children[index]);
        bob.Click("Guild/MemberRole/Box/Buttons/Confirm");
    }
}
