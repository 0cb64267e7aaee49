namespace Vantrel.Game.Tests.UI;

/// <summary>On the real home screen.</summary>
public abstract class HomeTest : GameTest
{
    protected const double FRAME = 0.05;

    protected static LanRpgNetworkManager Manager => (LanRpgNetworkManager)BaseGameNetworkManager.Singleton;

    protected static void SaveThree()
    {
        int body = GameInstance.PlayerCharacterEntities.Values.First().Identity.TemplateId;
        foreach (string name in (string[])["Ann", "Bob", "Cid"])
        {
            GameInstance.Singleton.SaveSystem.SaveCharacter(new PlayerCharacterData { Id = $"id-{name}" }
                .SetNewPlayerCharacterData(name, BaseGameData.MakeDataId("Warden"), body));
        }
    }

    protected UISceneHome OpenHome()
    {
        // The start scene brings its own.
        World.DestroyNow(Game.SceneObject);
        World.LoadContent(GameContent.Folder);
        World.LoadScene("Start");
        while (World.FindAll<UISceneHome>().Count == 0)
            World.Frame(FRAME);
        // Games that run elsewhere meanwhile stay out of its list.
        Manager.CacheDiscovery.Targets = [];
        // The loading screen still covers it.
        Run(1);
        return World.FindAll<UISceneHome>().Single();
    }

    protected void Run(double seconds)
    {
        for (double end = World.RealTime + seconds; World.RealTime < end;)
            World.Frame(FRAME);
    }
}
