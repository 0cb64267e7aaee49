using Vantrel.MMO;
using Vantrel.StandIns;

namespace Vantrel.Gallery;

/// <summary>The home screen with accounts, against a stand-in central server in the same world.</summary>
public class AccountPages : Page
{
    private SceneObject home = null!;

    [Test]
    public void Accounts()
    {
        World.Rendering.MainCamera!.IsEnabled = false;
        Hour = null;
        World.LoadScene("StartAccounts");
        while (World.ActiveScene.Name != "AccountRoom")
            Pass(0.02);
        home = World.FindAll<UIMmoSceneHome>()[0].SceneObject;
        var central = new SceneObject("Central").Add<StandInCentralServer>();
        var link = central.SceneObject.Add<MemoryTransportFactory>();
        central.transportFactory = MMOClientInstance.Singleton!.CentralNetworkManager.transportFactory = link;
        central.networkPort = World.Asset<MmoNetworkSetting>("LocalServer").networkPort;
        central.StartServer();
        Look("Menu", 0.5);

        Click("Menu/Ways/Online");
        central.IsEnabled = false;
        Click("Servers/Window/Body/Connect");
        Look("Servers");
        central.IsEnabled = true;
        WaitFor("Login/Window/Body/Register");
        Click("Login/Window/Body/Register");
        Type("Register/Window/Body/Name", "mirela");
        Type("Register/Window/Body/Password", "reeds");
        Look("Register");
        Type("Register/Window/Body/Confirm", "reeds");
        Click("Register/Window/Body/Register");
        WaitFor("Login/Window/Body/Login");
        home.Find("Login/Window/Body/Auto")!.SetActive(true);
        Type("Login/Window/Body/Password", "reeds");
        Look("Login");
        central.IsEnabled = false;
        Click("Login/Window/Body/Login");
        Look("Busy", 0.6);
        central.IsEnabled = true;
        WaitFor("Characters/Window/Body/Create");
        Click("Characters/Window/Body/Create");
        Type("NewCharacter/Name/Field", "Mirela");
        Click("NewCharacter/Name/Create");
        WaitFor("Characters/Choice/Start");
        Look("Characters", 0.6);
    }

    /// <summary>On a busy machine the server takes longer to answer.</summary>
    private void WaitFor(string path)
    {
        RealTime.Until(() => home.Find(path)!.ActiveInHierarchy, Pass);
        Pass(0.1);
    }

    private void Type(string path, string text)
    {
        Click(path);
        Hand.Type(text);
    }

    private void Click(string path)
    {
        Pass(0.02);
        Hand.Click(home.Find(path)!);
    }
}
