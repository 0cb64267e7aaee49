using Vantrel.Game.Tests.Entities;

namespace Vantrel.Game.Tests.Control;

/// <summary>A client with mouse, keyboard and the game's key settings, whose character is on a server's map.</summary>
internal sealed class Steered : IDisposable
{
    private const string SCENE = """
        <object name="Floor" position="0 -5 0"><BoxCollider size="100 10 100"/></object>
        <object name="Wall" position="0 1 8"><BoxCollider size="8 2 1"/></object>
        <object name="Ways"><NavigationMesh size="98 20 98"/></object>
        """;

    private const string CONTENT = """
        <DamageElement name="Blow"/>
        <WeaponType name="Blade"><damageInfo hitDistance="2" hitFov="120"/></WeaponType>
        <WeaponItem name="Blade" weaponType="Blade">
          <damageAmount damageElement="Blow"><amount><baseAmount min="30" max="30"/></amount></damageAmount>
        </WeaponItem>
        <PlayerCharacter name="Warden">
          <stats><baseStats hp="100" mp="100" stamina="100" food="100" water="100" atkSpeed="1" moveSpeed="4"/></stats>
        </PlayerCharacter>
        <MonsterCharacter name="Hare"><stats><baseStats hp="50" moveSpeed="1"/></stats></MonsterCharacter>
        <template name="Wayfarer" layer="Character">
          <Duellist controllerTemplate="Steering" meleeDamageTransform="#Chest" opponentAimTransform="#Chest"/>
          <Puppet length="0.4" hits="0.1"/>
          <CapsuleCollider radius="0.4" height="1.8" center="0 0.9 0"/>
          <RigidBodyEntityMovement/>
          <object name="Chest" position="0 1 0"/>
        </template>
        <template name="Hare" layer="Character">
          <MonsterCharacterEntity characterDatabase="Hare" opponentAimTransform="#Chest"/><InstantModel/>
          <CapsuleCollider radius="0.4" height="1.2" center="0 0.6 0"/>
          <RigidBodyEntityMovement/>
          <object name="Chest" position="0 0.6 0"/>
        </template>
        <template name="View"><Camera/><FollowCameraControls startXRotation="70" startZoomDistance="20"/></template>
        <template name="Steering"><Steering controllerMode="Both" gameplayCameraTemplate="View"/></template>
        """;

    private readonly PeerGroup<GameManager> game;

    public Steered(MovementSecure secure = MovementSecure.NotSecure, int framesASecond = 60, string content = "")
    {
        game = Moor.Start(CONTENT + content, clients: 1, scene: SCENE, rule: new SureRule());
        game.FrameSeconds = 1.0 / framesASecond;
        foreach (var peer in game.Clients.Prepend(game.Server))
            peer.World.ReadContent(File.ReadAllText(Path.Combine(GameContent.Folder, "input.xml")));
        Server = game.Server.Spawn<Duellist>("Wayfarer", game.Server.Manager.Players.First().ConnectionId, character =>
        {
            character.MovementSecure = secure;
            character.Begin("Warden", "Blade");
        });
        game.Run(0.3);
        Own.MovementSecure = secure;
        game.Run(0.5);
    }

    public MemoryNetwork Network => game.Network;

    public PeerWorld<GameManager> Client => game.Clients[0];

    public PeerWorld<GameManager> Home => game.Server;

    public World World => Client.World;

    public Duellist Server { get; }

    public Duellist Own => Client.CopyOf(Server);

    public Steering Controller => Client.Do(() => (Steering)BasePlayerCharacterController.Singleton!);

    public Hand Hand => field ??= new Hand(World, () => game.Run(game.FrameSeconds));

    public void Dispose() => game.Dispose();

    public void Run(double seconds) => game.Run(seconds);

    public void OnServer(Action action) => Home.Do(action);

    public void ClickOn(Vector3 place)
    {
        Hand.Press(PointOf(place));
        Hand.Release();
    }

    /// <summary>The screen position of a world point.</summary>
    public Vector2 PointOf(Vector3 place)
    {
        var point = Controller.CacheGameplayCamera!.WorldToScreenPoint(place);
        return new Vector2(point.X, point.Y);
    }

    /// <summary>Returns the client's copy.</summary>
    public MonsterCharacterEntity SpawnHare(Vector3 position)
    {
        var hare = game.Server.Spawn<MonsterCharacterEntity>("Hare", set: copy => copy.Transform.Position = position);
        game.Run(0.3);
        return Client.CopyOf(hare);
    }
}

/// <summary>Exposes the controller's protected state to tests.</summary>
public sealed class Steering : PlayerCharacterController
{
    public bool IsAfterTarget => IsFollowingTarget;

    public new Vector3? Destination => base.Destination;

    public bool HasQueuedSkill => QueueUsingSkill != null;
}
