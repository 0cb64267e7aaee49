namespace Vantrel.Game.Tests.Core;

public class QuestTests : GameTest
{
    private readonly Quest first = new() { Name = "SmallFlames" };
    private readonly PlayerCharacter warden = new() { Name = "Warden" };

    [TestCase(3, "Warden", true, null, ExpectedResult = true)]
    [TestCase(3, "Warden", true, false, ExpectedResult = true, Description = "whoever has it already may be offered it")]
    [TestCase(3, "Warden", true, true, ExpectedResult = false)]
    [TestCase(2, "Warden", true, null, ExpectedResult = false)]
    [TestCase(3, "Fowler", true, null, ExpectedResult = false)]
    [TestCase(3, "Warden", false, null, ExpectedResult = false)]
    [TestCase(3, "Warden", null, null, ExpectedResult = false, Description = "also when it was repeatable and done before")]
    public bool AQuestIsOfferedTo(short level, string className, bool? firstIsDone, bool? isDone)
    {
        var oath = new Quest
        {
            Name = "Oath",
            requirement = new QuestRequirement { level = 3, character = warden, completedQuests = [first] },
        };
        var character = new PlayerCharacterData { Level = level, DataId = BaseGameData.MakeDataId(className) };
        Record(character, first, firstIsDone);
        Record(character, oath, isDone);
        return oath.CanReceiveQuest(character);
    }

    [Test]
    public void TalksComeInTheirOrder()
    {
        var quill = new SceneObject("Quill").Add<NpcEntity>();
        var page = new NpcDialog { Name = "Thanks" };
        var wax = new Quest
        {
            Name = "Wax",
            tasks =
            [
                new() { taskType = QuestTaskType.KillMonster },
                new() { taskType = QuestTaskType.TalkToNpc, npcEntity = quill },
                new()
                {
                    taskType = QuestTaskType.TalkToNpc,
                    npcEntity = quill,
                    talkToNpcDialog = page,
                    completeAfterTalked = true,
                },
            ],
        };
        var character = new PlayerCharacterData();
        Assert.That(
            wax.HaveToTalkToNpc(character, quill, out int taskIndex, out var dialog, out bool completeAfterTalked),
            Is.False);
        Record(character, wax, false);
        Assert.That(wax.HaveToTalkToNpc(character, quill, out taskIndex, out _, out _));
        Assert.That(taskIndex, Is.EqualTo(1));
        character.Quests[0].CompletedTasks.Add(1);
        Assert.That(wax.HaveToTalkToNpc(character, quill, out taskIndex, out dialog, out completeAfterTalked));
        Assert.That((taskIndex, dialog, completeAfterTalked), Is.EqualTo((2, page, true)));
        character.Quests[0].CompletedTasks.Add(2);
        Assert.That(wax.HaveToTalkToNpc(character, quill, out taskIndex, out _, out _), Is.False);
    }

    [Test]
    public void APersonOfAMapsOwnFileMayHaveAnotherName()
    {
        World.ReadContent("""
            <content>
              <template name="Quill"><NpcEntity/></template>
              <scene name="Chapel"><use template="Quill" name="KeeperOfTheCandle"/></scene>
              <Quest name="Wax"><tasks><item taskType="TalkToNpc" npcEntity="Quill"/></tasks></Quest>
            </content>
            """);
        var wax = World.Asset<Quest>("Wax")!;
        var character = new PlayerCharacterData { Quests = { CharacterQuest.Create(wax) } };
        var loading = World.LoadScene("Chapel");
        while (!loading.IsDone)
            World.Frame(0.1);
        var keeper = World.FindAll<NpcEntity>().Single();
        Assert.That(wax.HaveToTalkToNpc(character, keeper, out _, out _, out _));
    }

    [Test]
    public void OnlyKillsThatAreAskedForCount()
    {
        var hare = new MonsterCharacter { Name = "SootHare" };
        var moth = new MonsterCharacter { Name = "AshMoth" };
        var quest = new Quest { tasks = [Kill(hare, 5), Kill(moth, 0), Kill(null, 5)] };
        Assert.That(quest.CacheKillMonsterIds, Is.EqualTo(new[] { hare.DataId }));

        static QuestTask Kill(MonsterCharacter? monster, short amount) =>
            new() { monsterCharacterAmount = new MonsterCharacterAmount { monster = monster, amount = amount } };
    }

    [TestCase(4, false, "Train: 4/5")]
    [TestCase(5, true, "Train: 5/5")]
    public void TrainingIsMeasuredByPointsSpent(short spent, bool isComplete, string text)
    {
        var brawn = new Attribute { Name = "Brawn" };
        var task = new AttributeQuestTask { attribute = brawn, amount = 5, description = "Train: {0}/{1}" };
        var character = new PlayerCharacterData { Attributes = { CharacterAttribute.Create(brawn, spent) } };
        int progress = task.GetTaskProgress(character, out bool isDone);
        Assert.That((isDone, task.GetTaskDescription(character, progress)), Is.EqualTo((isComplete, text)));
    }

    private static void Record(PlayerCharacterData character, Quest quest, bool? isComplete)
    {
        if (isComplete == null)
            return;
        var record = CharacterQuest.Create(quest);
        record.isComplete = isComplete.Value;
        character.Quests.Add(record);
    }
}
