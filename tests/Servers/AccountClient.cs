namespace Vantrel.Servers.Tests;

/// <summary>A player at the real account screens, with mouse and keyboard.</summary>
public sealed class AccountClient
{
    public const string PASSWORD = "tallow & wick";

    private readonly Cluster cluster;
    private readonly Hand hand;

    /// <summary>Ends at the login panel.</summary>
    public AccountClient(Cluster cluster, int centralPort, string? profile = null, Keyring? keyring = null)
    {
        this.cluster = cluster;
        World = cluster.AddWorld(profile, keyring);
        hand = new Hand(World, () => cluster.Run(Cluster.FRAME));
        World.LoadContent(GameContent.Folder);
        using (World.Enter())
            World.LoadScene("StartAccounts");
        WaitFor("Menu");
        using (World.Enter())
        {
            cluster.Link(Instance.CentralNetworkManager);
            cluster.Link(Instance.MapNetworkManager);
        }
        Connect(centralPort);
    }

    public World World { get; }

    public MMOClientInstance Instance => Do(static () => MMOClientInstance.Singleton!);

    public (string UserId, string Token, string CharacterId) Identity =>
        Do(static () => (MMOClientInstance.UserId, MMOClientInstance.AccessToken, MMOClientInstance.SelectCharacterId));

    public BasePlayerCharacterEntity? Character =>
        Do(static () => BasePlayerCharacterController.OwningCharacter is { } own && own.IsAlive() ? own : null);

    /// <summary>The text of the open message dialog.</summary>
    public string? Dialog => MessageDialog.IsVisible() ? MessageDialog.uiTextDescription!.text : null;

    public bool IsBusy => Do(static () => UIMmoCentralAckLoading.Singleton!.rootObject!.IsActive);

    public IEnumerable<string> ListedNames => this["Characters/Window/Body/List/View/Rows"].Children
        .Where(static row => row.IsActive).Select(static row => row.Get<UICharacter>()!.Data.CharacterName);

    private UIMessageDialog MessageDialog => Do(static () => UISceneGlobal.Singleton!.uiMessageDialog!);

    private SceneObject? Home => Do(() => World.FindAll<UIMmoSceneHome>().FirstOrDefault()?.SceneObject);

    private bool IsCovered => Do(static () =>
        UISceneLoading.Singleton!.rootObject!.IsActive || UINetworkSceneLoading.Singleton!.rootObject!.IsActive);

    public SceneObject this[string path] => Home?.Find(path) ?? throw new AssertionException($"Home has no \"{path}\".");

    public T Do<T>(Func<T> action)
    {
        using (World.Enter())
            return action();
    }

    public bool Shows(string path) => Home?.Find(path)?.ActiveInHierarchy == true;

    public void WaitFor(string path) => cluster.Until(() => Shows(path) && !IsCovered);

    public void Click(string path)
    {
        cluster.Run(Cluster.FRAME);
        Assert.That(Shows(path), $"{path} isn't shown. Dialog: {Dialog}");
        hand.Click(this[path]);
    }

    /// <summary>Replaces what the field holds.</summary>
    public void Type(string path, string text)
    {
        Do(() => this[path].Get<InputField>()!.text = "");
        Click(path);
        hand.Type(text);
    }

    /// <summary>Deletes the chosen character, and confirms it.</summary>
    public void Delete()
    {
        Click("Characters/Window/Body/Delete");
        cluster.Run(Cluster.FRAME);
        hand.Click(MessageDialog.buttonYes!.SceneObject);
        cluster.Run(Cluster.FRAME);
    }

    /// <summary>Waits for the message dialog and closes it.</summary>
    public string ReadDialog()
    {
        cluster.Until(() => Dialog != null && !IsCovered);
        string text = Dialog!;
        cluster.Run(Cluster.FRAME);
        hand.Click(MessageDialog.buttonOkay!.SceneObject);
        return text;
    }

    public void Connect()
    {
        Click("Menu/Ways/Online");
        Click("Servers/Window/Body/Connect");
        cluster.Until(Instance.IsConnectedToCentralServer);
    }

    /// <summary>Points the server list's entry at this port and connects.</summary>
    public void Connect(int centralPort)
    {
        World.Asset<MmoNetworkSetting>("LocalServer").networkPort = centralPort;
        Connect();
    }

    public void SendRegister(string name, string password = PASSWORD, string? confirmation = null)
    {
        if (!Shows("Register"))
            Click("Login/Window/Body/Register");
        Type("Register/Window/Body/Name", name);
        Type("Register/Window/Body/Password", password);
        Type("Register/Window/Body/Confirm", confirmation ?? password);
        Click("Register/Window/Body/Register");
    }

    public void SendLogin(string name, string password = PASSWORD)
    {
        Type("Login/Window/Body/Name", name);
        Type("Login/Window/Body/Password", password);
        hand.Tap(KeyCode.Return);
    }

    public void SendCreate(string name)
    {
        if (!Shows("NewCharacter"))
            Click("Characters/Window/Body/Create");
        Type("NewCharacter/Name/Field", name);
        Click("NewCharacter/Name/Create");
    }

    public void SignUp(string name)
    {
        SendRegister(name);
        WaitFor("Login/Window/Body/Registered");
        SendLogin(name);
        WaitFor("Characters/Window/Body/Create");
    }

    public void Create(string name)
    {
        SendCreate(name);
        WaitFor("Characters/Choice/Start");
    }

    public void Enter(string mapId)
    {
        Click("Characters/Choice/Start");
        WaitForMap(mapId);
    }

    /// <summary>Steps into the portal to that map.</summary>
    public void Travel(string mapId)
    {
        Do(() => Character!.Transform.Position = GameInstance.MapWarpPortals[Instance.MapNetworkManager.CurrentMapInfo!.Id]
            .First(portal => portal.warpToMapInfo?.Id == mapId).position);
        WaitForMap(mapId);
    }

    public void GoHome()
    {
        using (World.Enter())
            World.FindAll<UISceneGameplay>()[0].OnClickExit();
        WaitFor("Characters/Choice/Start");
    }

    private void WaitForMap(string mapId)
    {
        cluster.Until(() => Dialog != null
            || Instance.MapNetworkManager.CurrentMapInfo?.Id == mapId && World.ActiveScene.Name == mapId
            && Character != null);
        Assert.That(Dialog, Is.Null);
    }
}
