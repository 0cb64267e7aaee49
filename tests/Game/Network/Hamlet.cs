using Vantrel.Game.Tests.Entities;

namespace Vantrel.Game.Tests.Network;

/// <summary>A host and guests who play with characters of their own, on two small maps.</summary>
internal sealed class Hamlet : IDisposable
{
    /// <summary>Includes a start scene for tests that use GameStarter.</summary>
    public const string CONTENT = """
        <content>
          <scene name="Start">
            <object name="Game">
              <GameInstance gameDatabase="Hamlet" characterLayer="Character" defaultControllerTemplate="Controller"
                  expTree="100 200"/>
            </object>
            <object name="Network"><LanRpgNetworkManager/></object>
          </scene>
          <GameDatabase name="Hamlet" mapInfos="Moor Fen" items="Flax" playerCharacterEntities="Body"
              monsterCharacterEntities="Hare"/>
          <layer name="Character" index="8"/>
          <scene name="Moor"><object name="Ground" position="0 -1 0"><BoxCollider size="200 2 200"/></object></scene>
          <scene name="Fen"><object name="Ground" position="0 -1 0"><BoxCollider size="200 2 200"/></object></scene>
          <MapInfo name="Moor" scene="Moor" startPosition="5 0 0"/>
          <MapInfo name="Fen" scene="Fen" startPosition="-5 0 0"/>
          <PlayerCharacter name="Warden" startMap="Moor">
            <stats>
              <baseStats hp="100" mp="50" stamina="100" food="100" water="100" atkSpeed="1" moveSpeed="4" weightLimit="100"/>
            </stats>
          </PlayerCharacter>
          <JunkItem name="Flax" maxStack="20"/>
          <DamageElement name="Blow"/>
          <WeaponType name="Fists"><damageInfo hitDistance="3" hitFov="360"/></WeaponType>
          <WeaponItem name="BareFists" weaponType="Fists">
            <damageAmount damageElement="Blow"><amount><baseAmount min="60" max="60"/></amount></damageAmount>
          </WeaponItem>
          <template name="Body" layer="Character">
            <PlayerCharacterEntity characterDatabases="Warden"/><InstantModel/>
            <GridVisibleChecker range="45"/>
            <CapsuleCollider radius="0.4" height="1.8" center="0 0.9 0"/>
            <RigidBodyEntityMovement/>
          </template>
          <MonsterCharacter name="Hare" randomExpMin="120" randomExpMax="121">
            <stats><baseStats hp="50"/></stats>
          </MonsterCharacter>
          <template name="Hare" layer="Character">
            <MonsterCharacterEntity characterDatabase="Hare"/><InstantModel/>
            <CapsuleCollider radius="0.3" height="0.8" center="0 0.4 0"/>
            <RigidBodyEntityMovement/>
          </template>
          <template name="Controller"><PlayerCharacterController/></template>
        </content>
        """;

    private static readonly string[] NAMES = ["Ann", "Bob", "Cid", "Dot"];

    private readonly string more;
    private int characters;

    /// <param name="more">Further content.</param>
    /// <param name="isLoaded">Whether to wait until the map is populated and all players have spawned.</param>
    public Hamlet(int guests = 0, string more = "", bool isLoaded = true, Action<PeerWorld<LanManager>>? prepare = null)
    {
        this.more = more;
        Game = new PeerGroup<LanManager>(guests, isHost: true, prepare: peer =>
        {
            Prepare(peer);
            prepare?.Invoke(peer);
        });
        if (isLoaded)
            WaitFor(guests + 1);
    }

    public PeerGroup<LanManager> Game { get; }

    public PeerWorld<LanManager> Host => Game.Server;

    public void Dispose() => Game.Dispose();

    public void WaitFor(int players)
    {
        Game.Until(() => Host.Manager.GetPlayerCharacters().Count == players, $"{players} play");
        Game.Run(0.5);
    }

    /// <summary>The host's copy of a character, by its name.</summary>
    public BasePlayerCharacterEntity Find(string name)
    {
        Assert.That(Host.Manager.TryGetPlayerCharacterByName(name, out var character), $"{name} isn't here.");
        return character!;
    }

    public static BasePlayerCharacterEntity? OwnOf(PeerWorld<LanManager> peer) =>
        peer.Do(static () => BasePlayerCharacterController.OwningCharacter);

    /// <summary>20 by 20 metres round the map's start, for structures of type "Ground". On the host.</summary>
    public void AddPlot() => Host.Do(() =>
    {
        var plot = new SceneObject("Plot").Add<BuildingArea>();
        (plot.buildingType, plot.Transform.Position) = ("Ground", new Vector3(5, 0, 0));
        // The layer 0 is that of all that isn't set here, such as drops.
        plot.SceneObject.Layer = 10;
        var collider = plot.SceneObject.Add<BoxCollider>();
        (collider.isTrigger, collider.size) = (true, new Vector3(20, 0.1f, 20));
    });

    public PlayerCharacterData MakeCharacter(string name) =>
        new PlayerCharacterData { Id = $"id-{name}" }.SetNewPlayerCharacterData(
            name, BaseGameData.MakeDataId("Warden"), BaseGameData.MakeDataId("Body"));

    private void Prepare(PeerWorld<LanManager> peer)
    {
        peer.World.ReadContent(CONTENT);
        if (more.Length > 0)
            peer.World.ReadContent($"<content>{more}</content>");
        // The start scene without its manager: the peer has one.
        var game = new SceneObject("Game").Add<GameInstance>();
        game.DoNotLoadHomeScene = true;
        game.characterLayer.Set(8);
        game.expTree = [100, 200];
        game.gameplayRule = new SureRule();
        game.defaultWeaponItem = peer.World.Asset<WeaponItem>("BareFists");
        game.defaultControllerTemplate = peer.World.Asset<BasePlayerCharacterController>("Controller");
        game.gameDatabase = peer.World.Asset<GameDatabase>("Hamlet");
        game.GameDatabase.LoadData(game);
        peer.Manager.SelectedCharacter = MakeCharacter(NAMES[characters++]);
        peer.Manager.SetMapInfo("Moor");
        peer.Manager.onlineScene = "Moor";
    }
}

/// <summary>Can send forged ready data in place of its character.</summary>
public sealed class LanManager : LanRpgNetworkManager
{
    public Action<ByteWriter>? Forgery { get; set; }

    public DisconnectReason? End { get; private set; }

    /// <summary>What the player reads when the host refuses the character.</summary>
    public string? Refusal { get; private set; }

    /// <summary>Runs whenever a character has joined this host.</summary>
    public Action? Joined { get; set; }

    /// <summary>Simulates an extension that delays the spawning of the map's entities.</summary>
    public bool IsHeldUp { get; set; }

    [DevExtMethods("UpdateReadyToInstantiateObjectsStates")]
    internal void HoldUp() => readyToInstantiateObjectsStates["TEST"] = !IsHeldUp;

    public override void RegisterPlayerCharacter(BasePlayerCharacterEntity? playerCharacter)
    {
        base.RegisterPlayerCharacter(playerCharacter);
        Joined?.Invoke();
    }

    protected override void SerializeClientReadyData(ByteWriter writer) =>
        (Forgery ?? base.SerializeClientReadyData)(writer);

    protected override void OnClientDisconnected(DisconnectInfo info)
    {
        (End, Refusal) = (info.Reason, Game.Network.Refusal.Describe(info));
        base.OnClientDisconnected(info);
    }
}
