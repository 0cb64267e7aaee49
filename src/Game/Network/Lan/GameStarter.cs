using System.Net;

namespace Vantrel.Game.Network;

/// <summary>
/// Starts a game from the start scene without the menus, and creates a character if there is none. For servers, tests,
/// benchmarks and the command line.
/// </summary>
public sealed class GameStarter
{
    private const double LONGEST_SEARCH = 10;

    public GameStartType StartType { get; init; }

    /// <summary>The host's address; null searches the LAN.</summary>
    public string? Address { get; init; }

    /// <summary>Null uses the game's network setting.</summary>
    public int? Port { get; init; }

    /// <summary>Null selects the character that was played last.</summary>
    public string? CharacterName { get; init; }

    /// <summary>Of a new character.</summary>
    public string? ClassName { get; init; }

    /// <summary>The template of a new character.</summary>
    public string? BodyName { get; init; }

    /// <summary>Moves the character to this map; null keeps its saved map.</summary>
    public string? MapName { get; init; }

    /// <summary>The error message when the start failed. The world has quit by then.</summary>
    public string? Failure { get; private set; }

    /// <summary>The player's character stands on its map, and no loading screen covers it.</summary>
    public static bool IsMapUp =>
        BasePlayerCharacterController.OwningCharacter != null
        && UINetworkSceneLoading.Singleton?.rootObject?.IsActive != true;

    private static LanRpgNetworkManager Manager => (LanRpgNetworkManager)BaseGameNetworkManager.Singleton;

    private static World World => World.Current;

    /// <summary>Loads the start scene and goes on from there by itself.</summary>
    public void Begin(string startScene)
    {
        World.ActiveSceneChanged += Prepare;
        World.LoadScene(startScene);
    }

    /// <summary>Runs when the scene's objects exist but haven't started yet.</summary>
    private void Prepare()
    {
        World.ActiveSceneChanged -= Prepare;
        if (World.Singleton<GameInstance>() == null)
        {
            Fail($"No game starts in the scene \"{World.ActiveScene.Name}\". Name the map by --map.");
            return;
        }
        if (World.Singleton<BaseGameNetworkManager>() is not LanRpgNetworkManager)
        {
            Fail($"The scene \"{World.ActiveScene.Name}\" has no game of its own to start, host or join.");
            return;
        }
        GameInstance.Singleton.DoNotLoadHomeScene = true;
        GameInstance.Singleton.onGameDataLoaded += Start;
    }

    private void Start()
    {
        try
        {
            var character = FindCharacter() ?? MakeCharacter();
            Manager.SelectedCharacter = character;
            Manager.startType = StartType;
            GameInstance.Singleton.NetworkSetting.networkPort = Port ?? GameInstance.Singleton.NetworkSetting.networkPort;
            if (MapName != null)
                GoTo(character, MapName);
            Manager.onClientDisconnected += Report;
            if (StartType == GameStartType.Client && Address == null)
                Search();
            else
                Play(Address ?? "");
        }
        catch (ArgumentException fault)
        {
            Fail(fault.Message);
        }
        catch (IOException fault)
        {
            Fail($"Saves can't be kept in {World.Folder}: {fault.Message}");
        }
    }

    private PlayerCharacterData? FindCharacter() =>
        GameInstance.Singleton.SaveSystem.LoadCharacters()
            .Where(character => GameInstance.PlayerCharacters.ContainsKey(character.DataId)
                && GameInstance.PlayerCharacterEntities.ContainsKey(character.EntityId)
                && character.CharacterName == (CharacterName ?? character.CharacterName))
            .MaxBy(static character => character.LastUpdate);

    private PlayerCharacterData MakeCharacter()
    {
        foreach (var body in FindBodies())
        {
            var database = body.CharacterDatabases.FirstOrDefault(database => database.Id == (ClassName ?? database.Id));
            if (database == null)
                continue;
            var character = new PlayerCharacterData { Id = GenericUtils.GetUniqueId() };
            character.SetNewPlayerCharacterData(CharacterName ?? "Wayfarer", database.DataId, body.Identity.TemplateId);
            if (RecordCheck.FindFault(character, isHosts: true) is { } fault)
                throw new ArgumentException($"This character can't be made: {fault}.");
            GameInstance.Singleton.SaveSystem.SaveCharacter(character);
            // Reloaded, to get the time of saving.
            return FindCharacter() ?? character;
        }
        var known = GameInstance.PlayerCharacterEntities.Values
            .SelectMany(static body => body.CharacterDatabases).Distinct();
        throw new ArgumentException(
            $"There is no class \"{ClassName}\". Known: {string.Join(", ", known.Select(static database => database.Id))}.");
    }

    private List<BasePlayerCharacterEntity> FindBodies()
    {
        var all = GameInstance.PlayerCharacterEntities.Values.ToList();
        var named = all.FindAll(body => body.SceneObject.Name == (BodyName ?? body.SceneObject.Name));
        return named.Count > 0 ? named : throw new ArgumentException(
            $"There is no body \"{BodyName}\". "
            + $"Known: {string.Join(", ", all.Select(static body => body.SceneObject.Name))}.");
    }

    private static void GoTo(PlayerCharacterData character, string mapName)
    {
        if (!GameInstance.MapInfos.TryGetValue(mapName, out var mapInfo))
        {
            throw new ArgumentException(
                $"There is no map \"{mapName}\". Known: {string.Join(", ", GameInstance.GetGameMapIds())}.");
        }
        if (character.CurrentMapName == mapName)
            return;
        (character.CurrentMapName, character.CurrentPosition) = (mapName, mapInfo.StartPosition);
    }

    private void Search()
    {
        var discovery = Manager.CacheDiscovery;
        var giveUp = World.CallLater(Manager, LONGEST_SEARCH, () =>
            Fail("No host answers on this network. Name its address, if it has one."));
        discovery.Found += OnFound;
        discovery.StartSearching();

        void OnFound(IPEndPoint host, string text)
        {
            if (!DiscoveryData.TryRead(text, out var data))
                return;
            giveUp.Stop();
            discovery.Found -= OnFound;
            NetLog.Info(Manager, $"{data.characterName} hosts at {host.Address}");
            Play(host.Address.ToString());
        }
    }

    private void Play(string address)
    {
        Manager.networkAddress = address;
        if (Manager.StartGame())
            return;
        Fail(Manager.CharacterRefusal
            ?? $"Port {Manager.networkPort} is taken, perhaps by another game on this machine. Choose another one.");
    }

    /// <summary>Fails with the disconnect reason, unless the player is in the game and gets a dialog.</summary>
    private void Report(DisconnectInfo info)
    {
        if (Failure != null || BasePlayerCharacterController.OwningCharacter != null && World.HasGraphics)
            return;
        string host = $"{Manager.networkAddress}:{Manager.networkPort}";
        Fail(Refusal.Describe(info) ?? info.Reason switch
        {
            DisconnectReason.InvalidProtocol => $"The game at {host} is of another version.",
            DisconnectReason.Rejected => $"The game at {host} is full.",
            DisconnectReason.Dropped => $"The host at {host} has ended the connection.",
            DisconnectReason.UnknownContent => $"The game at {host} has other content than this one.",
            DisconnectReason.UnknownAddress => $"There is no address \"{Manager.networkAddress}\".",
            DisconnectReason.RemoteClosed or DisconnectReason.Stopped => "The game has ended.",
            _ => $"Nobody answers at {host}.",
        });
    }

    private void Fail(string reason)
    {
        Failure = reason;
        World.Quit();
    }
}
