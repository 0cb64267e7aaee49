using static Vantrel.MMO.MMORequestTypes;
using CreateError = Vantrel.MMO.ResponseCreateCharacterMessage.Error;
using DeleteError = Vantrel.MMO.ResponseDeleteCharacterMessage.Error;
using SelectError = Vantrel.MMO.ResponseSelectCharacterMessage.Error;

namespace Vantrel.Servers.Tests;

public class AccountScreenTests
{
    private const string TIMEOUT = "Connection timeout";

    private Cluster cluster = null!;
    private StandInCentralServer central = null!;

    [SetUp]
    public void Start()
    {
        cluster = new Cluster();
        central = cluster.StartCentral();
    }

    [TearDown]
    public void End() => cluster.Dispose();

    [Test]
    public void EachAccountErrorIsShownAndCanBeCorrected()
    {
        Connect().SignUp("ann");
        var client = Connect();
        (string Name, string Password, string Again, string Text)[] registrations =
        [
            ("", "pw", "pw", "Username is empty"),
            ("bob", "", "", "Password is empty"),
            ("bob", "pw", "pW", "The two passwords differ"),
            ("b", "pw", "pw", "Username is too short"),
            (new string('b', 25), "pw", "pw", "Username is too long"),
            ("bob", "p", "p", "Password is too short"),
            ("ann", "pw", "pw", "Username already exists"),
        ];
        foreach (var (name, password, again, text) in registrations)
        {
            client.SendRegister(name, password, again);
            Assert.That(client.ReadDialog(), Is.EqualTo(text));
        }
        client.Click("Register/Window/Close");
        foreach (var (name, password, text) in new[]
        {
            ("ann", "", "Password is empty"),
            ("ann", "guess", "Invalid username or password"),
            ("ann", AccountClient.PASSWORD, "User already logged in"),
        })
        {
            client.SendLogin(name, password);
            Assert.That(client.ReadDialog(), Is.EqualTo(text));
        }
        Assert.That(client.Shows("Login/Window/Body/Auto"), Is.False, "There is no keyring.");
        client.SignUp("bob");

        client.Click("Characters/Logout");
        client.WaitFor("Login");
        Assert.That(client.Identity, Is.EqualTo(("", "", "")));
        Assert.That(client["Login"].Get<UIMmoLogin>()!.Password, Is.Empty);
        client.Click("Login/Window/Close");
        client.WaitFor("Menu");
        Assert.That(client.Dialog, Is.Null);
    }

    [Test]
    public void CharactersAreCreatedListedAndDeletedAtTheServer()
    {
        var client = Connect();
        client.Do(static () => GameInstance.Singleton.maxCharacterSaves = 2);
        client.SignUp("ann");
        Assert.That(client.Shows("Characters/Window/Body/List/Nobody"));
        client.Create(" Ann ");
        central.maxCharacterNameLength = 5;
        foreach (var (name, text) in new[]
        {
            ("A", "Character name is too short"),
            ("Annabel", "Character name is too long"),
            ("Ann", "Character name already exists"),
        })
        {
            client.SendCreate(name);
            Assert.That(client.ReadDialog(), Is.EqualTo(text));
        }
        client.Create("Amy");
        Assert.That(client.ListedNames, Is.EquivalentTo(new[] { "Ann", "Amy" }));
        Assert.That(client.Shows("Characters/Window/Body/Full") && !client.Shows("Characters/Window/Body/Create"));

        client.Click("Characters/Choice/Start");
        Assert.That(client.ReadDialog(), Is.EqualTo("Map server is not ready"));
        string other = client.ListedNames.Last();
        client.Delete();
        client.WaitFor("Characters/Window/Body/Create");
        Assert.That(client.ListedNames, Is.EqualTo(new[] { other }));
        Assert.That(client.World.Files.List("*.sav"), Is.Empty);

        // Errors that only a server with other data, or an expired login, causes.
        foreach (var (error, text) in
            new[] { (1, "Not logged in"), (2, "A character is already selected"), (3, "Invalid character data") })
        {
            Refuse(REQUEST_SELECT_CHARACTER, new ResponseSelectCharacterMessage { error = (SelectError)error });
            client.Click("Characters/Choice/Start");
            Assert.That(client.ReadDialog(), Is.EqualTo(text));
        }
        Refuse(REQUEST_DELETE_CHARACTER, new ResponseDeleteCharacterMessage { error = DeleteError.NotLoggedin });
        client.Delete();
        Assert.That(client.ReadDialog(), Is.EqualTo("Not logged in"));
        foreach (var (error, text) in new[] { (1, "Not logged in"), (2, "Invalid data"), (99, "") })
        {
            Refuse(REQUEST_CREATE_CHARACTER, new ResponseCreateCharacterMessage { error = (CreateError)error });
            client.SendCreate("Ada");
            Assert.That(client.ReadDialog(), Is.EqualTo(text));
        }
        Refuse(REQUEST_CHARACTERS, new ResponseCharactersMessage { error = ResponseCharactersMessage.Error.NotLoggedin });
        client.Click("NewCharacter/Window/Close");
        Assert.That(client.ReadDialog(), Is.EqualTo("Not logged in"));
        Assert.That(client.Shows("Characters/Window/Body/List/Nobody"));
    }

    /// <summary>Such as by a request that was answered too late.</summary>
    [Test]
    public void ACharacterThatIsDeletedAlreadyLeavesTheListWhenItIsChosen()
    {
        var client = Connect();
        client.SignUp("ann");
        client.Create("Ann");
        string id = client["Characters/Window/Body/List/View/Rows"].GetInChildren<UICharacter>()!.Data.Id;
        Assert.That(client.Do(() => client.Instance.RequestDeleteCharacter(id, null)));
        client.Click("Characters/Choice/Start");
        Assert.That(client.ReadDialog(), Is.EqualTo("Invalid character data"));
        client.WaitFor("Characters/Window/Body/List/Nobody");
    }

    [Test]
    public void EachTimeoutIsShownAndLeavesTheScreenUsable()
    {
        var client = Connect();
        client.SignUp("ann");
        client.Create("Ann");
        // From now on the server receives requests and answers none.
        int requests = 0;
        central.Server.EnableRequests(50, 51);
        central.Server.Handle(MMOMessageTypes.REQUEST, (_, _) => requests++);

        TimeOut(() => client.Delete());
        TimeOut(() => Twice(() => client.Click("Characters/Choice/Start")));
        TimeOut(() => Twice(() => client.SendCreate("Amy")));
        TimeOut(() => client.Click("NewCharacter/Window/Close"));
        TimeOut(() => client.Click("Characters/Logout"));
        Assert.That(client.Identity, Is.EqualTo(("", "", "")));
        TimeOut(() => Twice(() => client.SendLogin("ann")));
        TimeOut(() => Twice(() => client.SendRegister("bob")));

        central.Server.EnableRequests(MMOMessageTypes.REQUEST, MMOMessageTypes.RESPONSE);
        client.SignUp("bob");

        void TimeOut(Action send)
        {
            requests = 0;
            send();
            cluster.Run(1);
            Assert.That((client.IsBusy, requests), Is.EqualTo((true, 1)));
            client.World.Frame(30);
            Assert.That(client.ReadDialog(), Is.EqualTo(TIMEOUT));
            cluster.Run(0.6);
            Assert.That(client.IsBusy, Is.False);
        }

        static void Twice(Action send)
        {
            send();
            send();
        }
    }

    [Test]
    public void ALoginThatIsCutOffCanBeTriedAgain()
    {
        int port = central.Server.Port;
        var client = Connect();
        central.Server.HandleRequest<EmptyMessage, EmptyMessage>(REQUEST_USER_LOGIN, static (_, _, _) => { });
        client.SendLogin("ann");
        client.Click("Login/Window/Close");
        Assert.That(client.Dialog, Is.Null, "after leaving by choice");

        client.Connect();
        client.SendLogin("ann");
        cluster.End(central.World);
        Assert.That(client.ReadDialog(), Is.EqualTo("Server has been closed"));
        client.Click("Menu/Ways/Online");
        client.Click("Servers/Window/Body/Connect");
        Assert.That(client.ReadDialog(), Is.EqualTo("Cannot connect to the server"));
        cluster.StartCentral(port: port);
        client.Connect();
        client.SignUp("ann");
    }

    [Test]
    public void AutoLoginLastsFromStartToStartAndLetsAResumedLoginBe()
    {
        var keyring = new MemoryKeyring();
        cluster.StartMap(central, "Candlewharf");
        var client = Connect(keyring);
        client.WaitFor("Login/Window/Body/Auto");
        client.Click("Login/Window/Body/Auto");
        client.SignUp("ann");
        client.Create("Ann");
        client.Enter("Candlewharf");
        client.GoHome();
        cluster.Run(1);
        Assert.That((client.Dialog, client.Identity.UserId.Length > 0), Is.EqualTo(((string?)null, true)));
        string token = client.Identity.Token;

        for (int start = 0; start < 2; start++)
        {
            cluster.End(client.World);
            client = Connect(keyring);
            client.WaitFor("Characters/Choice/Start");
        }
        string preferences = System.Text.Encoding.UTF8.GetString(client.World.Files.Read("preferences.json"));
        Assert.That(preferences, Does.Contain("ann").And.Not.Contain("tallow").And.Not.Contain(token));

        client.Click("Characters/Logout");
        client.WaitFor("Login");
        client.SendLogin("");
        Assert.That(client.ReadDialog(), Is.EqualTo("Username is empty"));
        Assert.That((keyring.Secret, client.World.Preferences.GetText("_USERNAME_", "")), Is.EqualTo(("", "")));
    }

    [Test]
    public void AnotherServerGetsNeitherTheKeptPasswordNorTheToken()
    {
        var keyring = new MemoryKeyring();
        var other = cluster.StartCentral(hasGameData: false);
        int requests = 0;
        other.Server.EnableRequests(50, 51);
        other.Server.Handle(MMOMessageTypes.REQUEST, (_, _) => requests++);
        var client = Connect(keyring);
        client.WaitFor("Login/Window/Body/Auto");
        client.Click("Login/Window/Body/Auto");
        client.SignUp("ann");

        central.Server.Drop(central.Server.ConnectionIds.Single());
        client.ReadDialog();
        client.Connect(other.Server.Port);
        ExpectNothing("after a lost connection");

        cluster.End(client.World);
        client = new AccountClient(cluster, other.Server.Port, "profile", keyring);
        ExpectNothing("at the next start");

        cluster.End(client.World);
        Connect(keyring).WaitFor("Characters/Window/Body/Create");

        void ExpectNothing(string when)
        {
            client.WaitFor("Login/Window/Body/Auto");
            cluster.Run(1);
            Assert.That((requests, client["Login"].Get<UIMmoLogin>()!.Password), Is.EqualTo((0, "")), when);
        }
    }

    /// <param name="isAnswered">False: the map server is there before the logout's answer.</param>
    [Test]
    public void LoggingOutStopsAConnectionToAMapServerThatIsStillBeingMade([Values] bool isAnswered)
    {
        var map = cluster.Add<NetManager>();
        Cluster.Do(map, () =>
        {
            map.StartServer();
            map.SceneObject.SetActive(false);
        });
        central.Server.HandleRequest<EmptyMessage, ResponseSelectCharacterMessage>(
            REQUEST_SELECT_CHARACTER,
            (_, _, answer) => answer(AckResponseCode.Success, new() { networkPort = map.Server.Port }));
        if (!isAnswered)
            central.Server.HandleRequest<EmptyMessage, EmptyMessage>(REQUEST_USER_LOGOUT, static (_, _, _) => { });
        var client = Connect();
        client.SignUp("ann");
        client.Create("Ann");
        client.Click("Characters/Choice/Start");
        cluster.Until(() => client.Instance.MapNetworkManager.IsClient);
        client.Click("Characters/Logout");
        cluster.Run(1);
        Cluster.Do(map, () => map.SceneObject.SetActive(true));
        cluster.Run(1);
        Assert.That(client.Instance.MapNetworkManager.IsClient, Is.False);
        Assert.That(client.Shows(isAnswered ? "Login" : "Menu"));
    }

    [Test]
    public void ASelectionAnsweredAfterTheLogoutStartsNoGame()
    {
        Action? answerSelection = null;
        central.Server.HandleRequest<EmptyMessage, ResponseSelectCharacterMessage>(
            REQUEST_SELECT_CHARACTER,
            (_, _, answer) => answerSelection = () => answer(AckResponseCode.Success, new() { networkPort = 1 }));
        var client = Connect();
        client.SignUp("ann");
        client.Create("Ann");
        client.Click("Characters/Choice/Start");
        cluster.Until(() => answerSelection != null);
        client.Click("Characters/Logout");
        client.WaitFor("Login");
        Cluster.Do(central, answerSelection!);
        cluster.Run(1);
        Assert.That(client.Instance.MapNetworkManager.IsClient, Is.False);
    }

    private AccountClient Connect(Keyring? keyring = null) =>
        new(cluster, central.Server.Port, keyring == null ? null : "profile", keyring);

    private void Refuse<TResponse>(ushort requestType, TResponse response) where TResponse : NetSerializable =>
        central.Server.HandleRequest<EmptyMessage, TResponse>(
            requestType, (_, _, answer) => answer(AckResponseCode.Error, response));

    private sealed class MemoryKeyring() : Keyring("")
    {
        public string Secret { get; private set; } = "";

        public override Task<bool> IsAvailable() => Task.FromResult(true);

        public override Task<string> Read(string key) => Task.FromResult(Secret);

        public override Task Keep(string key, string secret) => Task.FromResult(Secret = secret);
    }
}
