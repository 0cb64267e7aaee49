using System.Net;
using System.Net.Sockets;

namespace Vantrel.Game.Tests.UI;

/// <summary>A guest waits on the home screen for a host that is too busy to answer.</summary>
public class JoiningTests : HomeTest
{
    private UdpClient busyHost = null!;

    [SetUp]
    public void OpenPort() => busyHost = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));

    [TearDown]
    public void ClosePort() => busyHost.Dispose();

    [TestCase("", ExpectedResult = true)]
    [TestCase("another character", ExpectedResult = false)]
    [TestCase("Back", ExpectedResult = false)]
    [TestCase("New character", ExpectedResult = false)]
    public bool OnlyTheCharacterThatHasSetOutJoins(string choice)
    {
        var home = OpenHome().SceneObject;
        SaveThree();
        var hand = new Hand(World, () => World.Frame(FRAME));
        GameInstance.Singleton.NetworkSetting.networkPort = ((IPEndPoint)busyHost.Client.LocalEndPoint!).Port;
        Click("Menu/Ways/Together");
        home.Find("Lan/Window/Body/Address/Field")!.Get<InputField>()!.text = "127.0.0.1";
        Click("Lan/Window/Body/Address/Join");
        var note = home.Find("Characters/Choice/Joining")!;
        Assert.That(note.ActiveInHierarchy, Is.False);
        Click("Characters/Choice/Start");
        Assert.That((note.ActiveInHierarchy, Manager.IsClient), Is.EqualTo((true, true)));
        var chosen = Manager.SelectedCharacter;
        if (choice == "another character")
            hand.Click(home.Find("Characters/Window/Body/List/View/Rows")!.Children[2]);
        else if (choice.Length > 0)
            Click(choice == "Back" ? "Characters/Window/Close" : "Characters/Window/Body/Create");
        Run(0.5);
        Assert.That(note.ActiveInHierarchy, Is.EqualTo(Manager.IsClient));
        Assert.That(Manager.SelectedCharacter == chosen, Is.EqualTo(choice != "another character"));
        return Manager.IsClient;

        void Click(string path)
        {
            hand.Click(home.Find(path)!);
            Run(0.5);
        }
    }
}
