namespace Vantrel.Game.Tests.UI;

/// <summary>
/// A host and its guests in one process, with the game's own content, maps and layouts. Tests press the real buttons of
/// each <see cref="Seat"/> and read what the screens show.
/// </summary>
public class Session<TManager> : IDisposable where TManager : LanRpgNetworkManager, new()
{
    private static readonly string[] NAMES = ["Ann", "Bob", "Cid", "Dot", "Eve", "Fay", "Gus", "Hob"];

    private readonly List<Seat> seats = [];

    /// <param name="body">The template of all players; null takes the first that offers the class.</param>
    /// <param name="startScene">Its game instance is used, without its network manager.</param>
    /// <param name="prepare">Runs in each peer's world when the game data is loaded and the character is chosen.</param>
    public Session(
        int guests = 0, string map = "Candlewharf", string className = "Warden", string? body = null,
        string startScene = "Start", Action<PeerWorld<TManager>>? prepare = null)
    {
        int made = 0;
        Peers = new PeerGroup<TManager>(guests, isHost: true, prepare: peer =>
        {
            Start(peer, startScene);
            var mapInfo = GameInstance.MapInfos[map];
            var character = MakeCharacter(NAMES[made++], className, body);
            (character.CurrentMapName, character.CurrentPosition) =
                (map, mapInfo.StartPosition + Vector3.UnitX * (made - 1));
            peer.Manager.SelectedCharacter = character;
            peer.Manager.SetMapInfo(mapInfo);
            peer.Manager.onlineScene = mapInfo.GetSceneName();
            prepare?.Invoke(peer);
        });
        foreach (var peer in Peers.Clients.Prepend(Peers.Server))
            seats.Add(new Seat(peer.World, Peers.Server.Manager, Run, () => Run(Peers.FrameSeconds)));
        Peers.Until(() => seats.All(static seat => seat.IsPlaying), "all have a character and a HUD");
        Peers.FrameSeconds = Seat.FRAME;
        Run(0.6);
    }

    public PeerGroup<TManager> Peers { get; }

    public Seat Host => seats[0];

    /// <summary>The host, then its guests: Ann, Bob, Cid, Dot.</summary>
    public IReadOnlyList<Seat> Seats => seats;

    public void Run(double seconds) => Peers.Run(seconds);

    public void Dispose() => Peers.Dispose();

    private static void Start(PeerWorld<TManager> peer, string startScene)
    {
        var world = peer.World;
        world.LoadContent(GameContent.Folder);
        bool isLoaded = false;
        world.ActiveSceneChanged += StayAway;
        world.LoadScene(startScene);
        while (!isLoaded)
            world.Frame(Seat.FRAME);

        void StayAway()
        {
            world.ActiveSceneChanged -= StayAway;
            GameInstance.Singleton.DoNotLoadHomeScene = true;
            GameInstance.Singleton.onGameDataLoaded += () => isLoaded = true;
        }
    }

    private static PlayerCharacterData MakeCharacter(string name, string className, string? body)
    {
        var template = GameInstance.PlayerCharacterEntities.Values.First(entity =>
            entity.SceneObject.Name == (body ?? entity.SceneObject.Name)
            && entity.CharacterDatabases.Any(database => database.Id == className));
        return new PlayerCharacterData { Id = $"id-{name}" }
            .SetNewPlayerCharacterData(name, BaseGameData.MakeDataId(className), template.Identity.TemplateId);
    }
}

/// <inheritdoc/>
public sealed class Session(
    int guests = 0, string map = "Candlewharf", string className = "Warden", string? body = null,
    string startScene = "Start", Action<PeerWorld<LanRpgNetworkManager>>? prepare = null)
    : Session<LanRpgNetworkManager>(guests, map, className, body, startScene, prepare);
