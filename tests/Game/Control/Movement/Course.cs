namespace Vantrel.Game.Tests.Control;

/// <summary>A moving entity, and a level with every kind of obstacle.</summary>
public class Walker : BaseGameEntity
{
    public bool IsHeld { get; set; }

    public float Speed { get; set; } = 5;

    public MovementState Shown => ShownMovementState;

    public override bool CanMove() => !IsHeld;

    public override bool CanSprint() => true;

    public override bool CanCrouch() => true;

    public override bool CanCrawl() => true;

    public override float GetMoveSpeed() => Speed;
}

public sealed class TestManager : BareManager;

internal static class Course
{
    private const string CONTENT = """
        <content>
          <layer name="Character" index="8"/>
          <layer name="Item" index="9"/>
          <scene name="Course">
            <object name="Floor" position="0 -5 0"><BoxCollider size="80 10 80"/></object>
            <object name="Ramp" position="0 0.4 12" rotation="-30 0 0"><BoxCollider size="6 1 8.7"/></object>
            <object name="Terrace" position="0 1.5 20"><BoxCollider size="12 3.02 9"/></object>
            <object name="Wall" position="-8 2 6"><BoxCollider size="10 4 0.5"/></object>
            <object name="Lake" layer="Water" position="20 0 0">
              <BoxCollider isTrigger="true" size="16 10 20" center="0 1 0"/>
            </object>
            <object name="Bay" layer="Water" position="20 0 12">
              <BoxCollider isTrigger="true" size="16 10 20" center="0 1 0"/>
            </object>
            <object name="Roof" position="-30 3 30"><BoxCollider size="4 0.3 4"/></object>
            <object name="Ways"><NavigationMesh size="78 20 78"/></object>
            <object name="FlatWall" position="0 3 0"><BoxCollider2D size="1 16"/></object>
            <object name="FlatWays"><NavigationGrid2D size="40 40"/></object>
          </scene>
          <template name="Capsule" layer="Character">
            <Walker/>
            <CapsuleCollider radius="0.4" height="1.8" center="0 0.9 0"/>
            <RigidBodyEntityMovement/>
          </template>
          <use template="Capsule" name="Animated"><Animator/></use>
          <template name="Poser" layer="Character">
            <Walker/>
            <CapsuleCollider radius="0.4" height="1.8" center="0 0.9 0"/>
            <MovementColliderAdjustment>
              <standSettings radius="0.4" height="1.8" center="0 0.9 0"/>
              <crouchSettings radius="0.4" height="1.2" center="0 0.6 0"/>
              <crawlSettings radius="0.4" height="0.8" center="0 0.4 0"/>
              <swimSettings radius="0.4" height="1" center="0 0.5 0"/>
            </MovementColliderAdjustment>
            <RigidBodyEntityMovement/>
            <MovementTransformAdjustment targetTransform="#Eyes">
              <standSettings localPosition="0 1.6 0"/>
              <crouchSettings localPosition="0 1 0"/>
              <crawlSettings localPosition="0 0.5 0"/>
              <swimSettings localPosition="0 0.7 0"/>
            </MovementTransformAdjustment>
            <object name="Eyes"/>
          </template>
          <template name="Rigid" layer="Character">
            <Walker/>
            <CapsuleCollider radius="0.4" height="1.8" center="0 0.9 0"/>
            <LegacyRigidBodyEntityMovement/>
          </template>
          <template name="Agent" layer="Character">
            <Walker/>
            <CapsuleCollider radius="0.4" height="1.8" center="0 0.9 0"/>
            <NavMeshEntityMovement/>
            <NavigationAgent angularSpeed="720" stoppingDistance="0.1"/>
          </template>
          <template name="Turtle" layer="Character">
            <Walker/><BoxCollider size="4 0.4 4" center="0 0.2 0"/><NavMeshEntityMovement/>
          </template>
          <template name="Cart" layer="Character">
            <VehicleEntity movementSecure="ServerAuthoritative">
              <seats><item passengingTransform="#Bench"/><item passengingTransform="#Bench"/></seats>
            </VehicleEntity>
            <CapsuleCollider radius="1" height="2" center="0 1 0"/>
            <RigidBodyEntityMovement/>
            <object name="Bench" position="0 0.8 0"/>
          </template>
          <template name="RigidCart" layer="Character">
            <VehicleEntity movementSecure="ServerAuthoritative">
              <seats><item passengingTransform="#Bench"/></seats>
            </VehicleEntity>
            <CapsuleCollider radius="1" height="2" center="0 1 0"/>
            <LegacyRigidBodyEntityMovement/>
            <object name="Bench" position="0 0.8 0"/>
          </template>
          <template name="FlatCart" layer="Character">
            <VehicleEntity>
              <seats><item passengingTransform="#Bench"/></seats>
            </VehicleEntity>
            <CircleCollider2D radius="1"/>
            <RigidBodyEntityMovement2D/>
            <object name="Bench" position="0 0.8 0"/>
          </template>
          <template name="Flat" layer="Character"><Walker/><CircleCollider2D/><RigidBodyEntityMovement2D/></template>
          <template name="FlatPaths" layer="Character"><Walker/><CircleCollider2D/><AstarCharacterMovement2D/></template>
        </content>
        """;

    public static PeerGroup<TestManager> Start(int clients = 0, bool isHost = false) => new(clients, isHost, prepare: peer =>
    {
        peer.World.ReadContent(CONTENT);
        var game = new SceneObject("Game").Add<GameInstance>();
        game.DoNotLoadHomeScene = true;
        game.characterLayer.Set(8);
        game.itemDropLayer.Set(9);
        peer.Manager.onlineScene = "Course";
        foreach (var entity in peer.World.Assets<BaseGameEntity>())
            peer.Manager.Assets.Register(entity.Identity);
    })
    { FrameSeconds = 1 / 30.0 };

    /// <summary>Owned by the first client if there is one.</summary>
    public static Walker Spawn(
        PeerGroup<TestManager> game,
        string kind,
        Vector3 position,
        MovementSecure secure = MovementSecure.ServerAuthoritative)
    {
        long owner = game.Clients.Count > 0 ? game.Server.Manager.Players.First().ConnectionId : -1;
        var walker = game.Server.Spawn<Walker>(kind, owner, copy =>
        {
            copy.Transform.Position = position;
            copy.MovementSecure = secure;
        });
        game.Run(0.1);
        foreach (var client in game.Clients)
            client.CopyOf(walker).MovementSecure = secure;
        game.Run(0.5);
        return walker;
    }
}
