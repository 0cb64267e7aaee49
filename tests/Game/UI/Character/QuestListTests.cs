using Vantrel.Game.Tests.Network;

namespace Vantrel.Game.Tests.UI;

public class QuestListTests
{
    private const string SCREEN = """
        <Quest name="Ropes" title="Ropes">
          <tasks><item taskType="CollectItem"><itemAmount item="Flax" amount="2"/></item></tasks>
        </Quest>
        <screen name="Screen">
          <UICharacterQuests uiCharacterQuestTemplate="Row" uiCharacterQuestContainer="#Rows"/><object name="Rows"/>
        </screen>
        <template name="Row">
          <UICharacterQuest uiTextTitle="#Title"/><object name="Title"><Text/><TextWrapper/></object>
        </template>
        """;

    [Test]
    public void AnOpenListShowsWhenAllIsCollected()
    {
        using var hamlet =
            new Hamlet(more: SCREEN, prepare: static peer => GameInstance.AddQuests(peer.World.Assets<Quest>()));
        var (host, ann) = (hamlet.Host, hamlet.Find("Ann"));
        var list = host.Do(() =>
        {
            ann.Quests.Add(CharacterQuest.Create(host.World.Asset<Quest>("Ropes")));
            return World.Current.Instantiate(World.Current.Asset<UICharacterQuests>("Screen"));
        });
        hamlet.Game.Run(0.2);
        Assert.That(Title(), Is.EqualTo("Ropes (Ongoing)"));
        host.Do(() => ann.NonEquipItems.Add(CharacterItem.Create(BaseGameData.MakeDataId("Flax"), 1, 2)));
        hamlet.Game.Run(0.2);
        Assert.That(Title(), Is.EqualTo("Ropes (Task Completed)"));

        string Title() => list.SceneObject.Find("Rows")!.Children.Single().Find("Title")!.Get<Text>()!.text;
    }
}
