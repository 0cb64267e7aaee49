namespace Vantrel.Game.Tests.Core;

public class DialogTests : GameTest
{
    private BarePlayer player = null!;

    [SetUp]
    public void MeetMarda()
    {
        World.ReadContent("""
            <content>
              <NpcDialogGraph name="Marda">
                <nodes>
                  <NpcDialog name="Hello" title="Marda">
                    <menus>
                      <item title="Is there work?" dialog="Work">
                        <showConditions><item conditionType="LevelMoreThanOrEqual" level="5"/></showConditions>
                      </item>
                      <item title="A bead, please." dialog="Bead">
                        <showConditions><item conditionType="LevelLessThanOrEqual" level="5"/></showConditions>
                      </item>
                      <item title="May I stay?" dialog="Stay"/>
                      <item title="Farewell." dialog="Hello" isCloseMenu="true"/>
                      <item title="To the moon!" dialog="Moon"/>
                    </menus>
                  </NpcDialog>
                  <NpcDialog name="Work" type="Quest" quest="SmallFlames"/>
                  <NpcDialog name="Bead" type="CraftItem" craftDoneDialog="Hello" craftCancelDialog="Stay"
                             craftNotMeetRequirementsDialog="Work" craftItemWillOverwhelmingDialog="Bead">
                    <itemCraft craftingItem="AmberBead">
                      <craftRequirements><item item="Tallow" amount="2"/></craftRequirements>
                    </itemCraft>
                  </NpcDialog>
                  <NpcDialog name="Stay" type="SaveRespawnPoint" saveRespawnMap="Candlewharf" saveRespawnPosition="1 2 3"
                             saveRespawnConfirmDialog="Hello"/>
                  <NpcDialog name="Moon" type="Warp"/>
                </nodes>
              </NpcDialogGraph>
              <Quest name="SmallFlames"/>
              <JunkItem name="Tallow" maxStack="20"/>
              <SocketEnhancerItem name="AmberBead"/>
              <MapInfo name="Candlewharf"/>
            </content>
            """);
        GameInstance.AddNpcDialogs(World.Asset<NpcDialogGraph>("Marda").nodes);
        player = new SceneObject("Player").Add<BarePlayer>();
        player.Level = 5;
        player.MarkToMakeCaches();
    }

    [Test]
    public void PagesAreIdentifiedByTheirPosition()
    {
        Assert.That(GameInstance.NpcDialogs.Values.Select(page => page.Id),
            Is.EqualTo(new[] { "Marda 0", "Marda 1", "Marda 2", "Marda 3", "Marda 4" }));
        Assert.That(GameInstance.Items.Values.Select(item => item.Id), Is.EqualTo(new[] { "AmberBead", "Tallow" }));
        Assert.That(GameInstance.Quests, Has.Count.EqualTo(1));
    }

    [Test]
    public void FollowUpPagesOutsideAGraphAreKnownToo()
    {
        var page = new NpcDialog { Name = "Offer" };
        var fields = typeof(NpcDialog).GetFields().Where(field => field.FieldType == typeof(BaseNpcDialog)).ToList();
        fields.ForEach(field => field.SetValue(page, new NpcDialog { Name = field.Name }));
        GameInstance.AddNpcDialogs([page]);
        Assert.That(
            GameInstance.NpcDialogs.Values.Select(known => known.Id), Is.SupersetOf(fields.Select(field => field.Name)));
    }

    [TestCase(0, 0, ExpectedResult = "Marda 1")]
    [TestCase(0, 1, ExpectedResult = "Marda 2")]
    [TestCase(0, 3, ExpectedResult = "", Description = "ends the talk wherever it leads")]
    [TestCase(0, 4, ExpectedResult = "", Description = "a journey to no map is never offered")]
    [TestCase(0, 200, ExpectedResult = "Marda 0", Description = "what the client invented changes nothing")]
    [TestCase(2, 0, ExpectedResult = "Marda 1", Description = "without tallow")]
    [TestCase(2, 1, ExpectedResult = "Marda 3")]
    [TestCase(2, 2, ExpectedResult = "")]
    [TestCase(3, 0, ExpectedResult = "Marda 0")]
    public string AChoiceLeadsTo(int page, byte menuIndex) => Choose(page, menuIndex);

    [Test]
    public void HiddenAnswersKeepTheirNumbersAndAreRefused()
    {
        player.Level = 4;
        Assert.That(
            ((NpcDialog)Page(0)).GetMenuActions(player).Select(action => action.menuIndex),
            Is.EqualTo(new[] { 1, 2, 3, 4 }));
        Assert.That(Choose(0, 0), Is.Empty);
    }

    [Test]
    public void ACompletedQuestIsOfferedNoMore()
    {
        var record = CharacterQuest.Create(World.Asset<Quest>("SmallFlames"));
        player.Quests.Add(record);
        Assert.That(Choose(0, 0), Is.EqualTo("Marda 1"));
        record.isComplete = true;
        Assert.That(Choose(0, 0), Is.Empty);
    }

    [Test]
    public void ConfirmingActs()
    {
        player.NonEquipItems.Add(CharacterItem.Create(World.Asset<BaseItem>("Tallow"), 1, 3));
        Assert.That(Choose(2, 0), Is.EqualTo("Marda 0"));
        Assert.That(
            player.NonEquipItems.Select(item => $"{item.amount} {item.GetItem()}"),
            Is.EqualTo(new[] { "1 Tallow", "1 AmberBead" }));
        Choose(3, 0);
        Assert.That((player.RespawnMapName, player.RespawnPosition), Is.EqualTo(("Candlewharf", new Vector3(1, 2, 3))));
    }

    [TestCase(NpcDialogConditionType.QuestNotStarted, ExpectedResult = "yes no no no no")]
    [TestCase(NpcDialogConditionType.QuestOngoing, ExpectedResult = "no yes no no no")]
    [TestCase(NpcDialogConditionType.QuestTasksCompleted, ExpectedResult = "no no yes yes no")]
    [TestCase(NpcDialogConditionType.QuestCompleted, ExpectedResult = "no no no yes yes")]
    public string ConditionsFollowAQuest(NpcDialogConditionType conditionType)
    {
        var quest = new Quest { Name = "Talk", tasks = [new QuestTask { taskType = QuestTaskType.TalkToNpc }] };
        GameInstance.AddQuests([quest]);
        var condition = new NpcDialogCondition { conditionType = conditionType, quest = quest };
        var record = CharacterQuest.Create(quest);
        string answers = Ask();
        player.Quests.Add(record);
        answers += Ask();
        record.CompletedTasks.Add(0);
        answers += Ask();
        record.isComplete = true;
        answers += Ask();
        // As when the quest has taken what it asked for.
        record.CompletedTasks.Clear();
        return (answers + Ask()).Trim();

        string Ask() => condition.IsPass(player) ? "yes " : "no ";
    }

    private static BaseNpcDialog Page(int index) => GameInstance.NpcDialogs.GetAt(index).Value;

    private string Choose(int page, byte menuIndex) => Page(page).GetNextDialog(player, menuIndex)?.Id ?? "";
}
