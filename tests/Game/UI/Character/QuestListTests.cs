using Vantrel.Game.Tests.Network;

namespace Vantrel.Game.Tests.UI;

public class QuestListTests
{
    private const string SCREEN = """
        <Quest name="Ropes" title="Ropes">
          <tasks><item taskType="CollectItem"><itemAmount item="Flax" amount="2"/></item></tasks>
        </Quest>
        <Savings name="FiveGold"/>
        <Quest name="Thrift" title="Thrift"><tasks><item taskType="Custom" customQuestTask="FiveGold"/></tasks></Quest>
        <screen name="Screen">
          <UICharacterQuests uiCharacterQuestTemplate="Row" uiCharacterQuestContainer="#Rows"/><object name="Rows"/>
        </screen>
        <template name="Row">
          <UICharacterQuest uiTextTitle="#Title"/><object name="Title"><Text/><TextWrapper/></object>
        </template>
        """;

    [TestCase("Ropes", 0.2)]
    [TestCase("Thrift", 0.6)]
    public void AnOpenListShowsWhenAllIsDone(string quest, double seconds)
    {
        using var hamlet =
            new Hamlet(more: SCREEN, prepare: static peer => GameInstance.AddQuests(peer.World.Assets<Quest>()));
        var (host, ann) = (hamlet.Host, hamlet.Find("Ann"));
        var list = host.Do(() =>
        {
            ann.Quests.Add(CharacterQuest.Create(host.World.Asset<Quest>(quest)));
            return World.Current.Instantiate(World.Current.Asset<UICharacterQuests>("Screen"));
        });
        hamlet.Game.Run(0.2);
        Assert.That(Title(), Is.EqualTo($"{quest} (Ongoing)"));
        host.Do(() =>
        {
            if (quest == "Thrift")
                ann.Gold = 5;
            else
                ann.NonEquipItems.Add(CharacterItem.Create(BaseGameData.MakeDataId("Flax"), 1, 2));
        });
        hamlet.Game.Run(seconds);
        Assert.That(Title(), Is.EqualTo($"{quest} (Task Completed)"));

        string Title() => list.SceneObject.Find("Rows")!.Children.Single().Find("Title")!.Get<Text>()!.text;
    }
}

public sealed class Savings : BaseCustomQuestTask
{
    public override string GetTaskDescription(IPlayerCharacterData character, int progress) => $"{progress}/5";

    public override int GetTaskProgress(IPlayerCharacterData character, out bool isComplete)
    {
        isComplete = character.Gold >= 5;
        return character.Gold;
    }
}
