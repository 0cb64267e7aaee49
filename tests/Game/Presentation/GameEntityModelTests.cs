namespace Vantrel.Game.Tests.Presentation;

public class GameEntityModelTests : GameTest
{
    private const string BODY = """
        <content>
          <template name="Body">
            <GameEntityModel hiddingObjects="#Cloak" hiddingRenderers="#Skin" fpsHiddingObjects="#Head"
                fpsHiddingRenderers="#Hair">
              <effectContainers>
                <item effectSocket="Chest"/>
                <item effectSocket="Chest" transform="#Cloak"/>
                <item effectSocket="Chest" transform="#Head"/>
              </effectContainers>
            </GameEntityModel>
            <object name="Cloak"/>
            <object name="Skin"><MeshRenderer/></object>
            <object name="Head"/>
            <object name="Hair"><MeshRenderer/></object>
          </template>
        </content>
        """;

    private GameEntityModel model = null!;

    [SetUp]
    public void MakeBody()
    {
        World.ReadContent(BODY);
        model = World.Instantiate(World.Asset<GameEntityModel>("Body"));
    }

    [TestCase(EVisibleState.Invisible, ExpectedResult = "")]
    [TestCase(EVisibleState.Fps, ExpectedResult = "Cloak Skin")]
    [TestCase(EVisibleState.Visible, ExpectedResult = "Cloak Skin Head Hair")]
    public string EachStateShowsItsParts(EVisibleState state)
    {
        model.SetVisibleState(state == EVisibleState.Invisible ? EVisibleState.Fps : EVisibleState.Invisible);
        model.SetVisibleState(state);
        return string.Join(
            ' ', model.SceneObject.Children.Where(part => part.IsActive && !part.IsForcedOff).Select(part => part.Name));
    }

    [Test]
    public void TheFirstValidContainerOfASocketIsUsedAndSettersRenameTheirs()
    {
        Assert.That(model.CacheEffectContainers["Chest"].transform, Is.EqualTo(model.SceneObject.Children[0].Transform));
        Assert.That(model.InstantiateEffect([]), Is.Null);
        Assert.That(model.InstantiateEffect([new GameEffect { effectSocket = "Tail" }, new GameEffect()]), Is.Empty);

        var setter = model.SceneObject.Children[2].Add<EffectContainerSetter>();
        setter.ApplyToCharacterModel(model);
        setter.ApplyToCharacterModel(model);
        Assert.That(model.effectContainers.Select(container => container.effectSocket),
            Is.EqualTo(new[] { "Chest", "Chest", "Head" }));
    }
}
