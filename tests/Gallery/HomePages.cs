/*
 * Loads the start scene, waits for the home screen and then works its panels as a player would, by
 * clicking and typing. GoHome finds the home object once; Click resolves paths below it and lets a
 * frame pass before each click, so that a panel opened by the click before is ready. Several tests
 * build on that order: a character must exist before one can be chosen for joining, and a row must
 * be selected before it can be deleted.
 */
using Vantrel.Game.Network;

namespace Vantrel.Gallery;

/// <summary>From the start of the program to the game: every panel of the home screen, by its own buttons.</summary>
public class HomePages : Page
{
    private SceneObject home = null!;

    [SetUp]
    public void GoHome()
    {
        World.Rendering.MainCamera!.IsEnabled = false;
        Hour = null;
        World.LoadScene("Start");
        // The start scene moves on by itself while frames pass; the home object can be found only
        // once LampRoom is active.
        while (World.ActiveScene.Name != "LampRoom")
            Pass(0.02);
        // Search messages for LAN games go to this machine only, so that hosts in the real network
        // cannot add rows to the list.
        home = World.FindAll<UISceneHome>()[0].SceneObject;
        ((LanRpgNetworkManager)BaseGameNetworkManager.Singleton).CacheDiscovery.Targets = [System.Net.IPAddress.Loopback];
        Pass(0.5);
    }

    [Test]
    public void Home() => Look();

    [Test]
    public void Settings()
    {
        Click("Menu/Ways/Settings");
        var german = home.Find("Settings/Body/Language/German")!;
        Look();
        Hand.Click(german);
        Look("German");
        Assert.That(LanguageManager.CurrentLanguageKey, Is.EqualTo("GER"));
        Click("Settings/Close");
        // Closing the settings has to bring the menu back.
        Assert.That(home.Find("Menu")!.ActiveInHierarchy);
    }

    [Test]
    public void Credits()
    {
        Click("Menu/Ways/Credits");
        Look();
    }

    [Test]
    public void Network()
    {
        Click("Menu/Ways/Together");
        var lan = home.Find("Lan")!.Get<UILanConnection>()!;
        (string, string, short)[] answers = [("a", "Mirela", 7), ("b", "<color=red>Anselm", 12), ("a", "Mirela", 8)];
        foreach (var (id, name, level) in answers)
            lan.OnReceivedBroadcast(
                new(System.Net.IPAddress.Parse($"10.0.0.{(int)id[0]}"), 19050),
                new DiscoveryData(id, name, level).ToString());
        Pass(0.02);
        Hand.Click(home.Find("Lan/Window/Body/Hosts/View/Rows")!.Children[1]);
        // Another answer from host "a", now from a different address, arrives after "b" was
        // selected. It must neither move the selection nor change the address that Join uses.
        lan.OnReceivedBroadcast(new(System.Net.IPAddress.Loopback, 19050), new DiscoveryData("a", "Mirela", 8).ToString());
        Look();
        Click("Lan/Window/Body/Buttons/Join");
        Assert.That(
            ((LanRpgNetworkManager)BaseGameNetworkManager.Singleton).networkAddress,
            Is.EqualTo("10.0.0.98"),
            "the one chosen before the last answer");
    }

    [Test]
    public void Characters()
    {
        Click("Menu/Ways/Alone");
        Look("Nobody");
        // One name is too long, one has spaces around it and one is short; the number picks the
        // class by its place in the panel.
        foreach (var (name, kind) in ((string, int)[])[("Mirela of the Long Water", 2), (" Anselm ", 1), ("Bo", 0)])
        {
            Click("Characters/Window/Body/Create");
            Pass(0.02);
            Hand.Click(home.Find("NewCharacter/Window/Body/Classes")!.Children[kind]);
            Hand.Click(home.Find("NewCharacter/Name/Field")!);
            Hand.Type(name);
            Look("New");
            Click("NewCharacter/Name/Create");
        }
        Look();
        var rows = home.Find("Characters/Window/Body/List/View/Rows")!;
        Hand.Click(rows.Children[1]);
        Look("Selected");
        // Names are cut to 16 characters, so "Mirela of the Long Water" ends after "Lo", and outer
        // spaces are removed. The order of the rows is not checked.
        Assert.That(
            rows.Children.Select(row => row.Get<UICharacter>()!.Data.CharacterName),
            Is.EquivalentTo(new[] { "Bo", "Anselm", "Mirela of the Lo" }));
        Click("Characters/Window/Body/Delete");
        Look("Delete");
        Hand.Click(UISceneGlobal.Singleton!.uiMessageDialog!.buttonYes!.SceneObject);
        Pass(0.02);
        // Only active rows count, so a list that hides a spare row instead of removing it passes
        // too.
        Assert.That(rows.Children.Count(row => row.IsActive), Is.EqualTo(2));
    }

    /// <summary>The host is too busy to answer.</summary>
    [Test]
    public void Joining()
    {
        Click("Menu/Ways/Alone");
        Click("Characters/Window/Body/Create");
        Click("NewCharacter/Name/Field");
        Hand.Type("Bo");
        Click("NewCharacter/Name/Create");
        Click("Characters/Window/Close");
        // Port 0 lets the system choose a free one. The socket is held open to the end of the test
        // but never read, so the join gets no answer and the picture shows the waiting state.
        using var host = new System.Net.Sockets.UdpClient(new System.Net.IPEndPoint(System.Net.IPAddress.Loopback, 0));
        // Must be set before joining, so that the client calls the silent socket.
        GameInstance.Singleton.NetworkSetting.networkPort = ((System.Net.IPEndPoint)host.Client.LocalEndPoint!).Port;
        Click("Menu/Ways/Together");
        home.Find("Lan/Window/Body/Address/Field")!.Get<InputField>()!.text = "127.0.0.1";
        Click("Lan/Window/Body/Address/Join");
        Click("Characters/Choice/Start");
        Look();
    }

    /// <summary>Each body with its model and the description of its controls.</summary>
    [Test]
    public void Bodies()
    {
        Click("Menu/Ways/Alone");
        Click("Characters/Window/Body/Create");
        foreach (string race in (string[])["Hillfolk", "Reedfolk"])
        {
            Click($"NewCharacter/Window/Body/Races/{race}");
            Pass(0.02);
            foreach (var row in home.Find("NewCharacter/Window/Body/Bodies")!.Children.Where(static row => row.IsActive))
            {
                Hand.Click(row);
                // Without a name the pictures are numbered by Look, so each body keeps its own.
                Look();
                Assert.That(home.Find("NewCharacter/Window/Body/Steering")!.Get<Text>()!.text, Is.Not.Empty);
            }
        }
    }

    private void Click(string path)
    {
        Pass(0.02);
        // Names the missing path, which a plain null error would not do.
        Hand.Click(home.Find(path) ?? throw new ArgumentException($"Home has no {path}."));
    }
}
