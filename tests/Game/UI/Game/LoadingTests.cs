namespace Vantrel.Game.Tests.UI;

public class LoadingTests : UITest
{
    /// <summary>The scenes have no camera, as a home screen of nothing but windows.</summary>
    protected override bool HasGraphics => true;

    [Test]
    public void TheScreenCoversOneLoadAfterAnother()
    {
        World.ReadContent("""
            <content><scene name="Moor"/><scene name="Fen"/>
              <template name="Loading"><UISceneLoading rootObject="#View" uiTextProgress="#View/Text"/>
                <object name="View"><object name="Text"><Text/><TextWrapper/></object></object></template></content>
            """);
        var screen = World.Instantiate(World.Asset<UISceneLoading>("Loading"));
        var second = World.Instantiate(World.Asset<UISceneLoading>("Loading"));
        Assert.That((screen.rootObject!.IsActive, second.IsAlive()), Is.EqualTo((false, false)));

        World.TimeScale = 0;
        screen.LoadScene("Moor");
        Assert.That((screen.rootObject.IsActive, Text()), Is.EqualTo((true, "0.00%")));
        Run(0.2);
        Assert.That((World.ActiveScene.Name, screen.rootObject.IsActive, Text()), Is.EqualTo(("Moor", true, "100.00%")));
        screen.LoadScene("Fen");
        Run(0.2);
        Assert.That(screen.rootObject.IsActive, "the end of the first doesn't hide the second");
        Run(0.3);
        screen.LoadScene("Fen");
        Assert.That((World.ActiveScene.Name, screen.rootObject.IsActive), Is.EqualTo(("Fen", false)));

        string Text() => screen.uiTextProgress!.text;

        void Run(double seconds)
        {
            for (; seconds > 0.001; seconds -= 0.02)
                Frame();
        }
    }
}
