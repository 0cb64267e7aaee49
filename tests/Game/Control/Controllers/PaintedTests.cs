using Vantrel.Game.Tests.Entities;

namespace Vantrel.Game.Tests.Control;

/// <summary>2D characters that move by pathfinding, with a wall between them.</summary>
public class PaintedTests
{
    private const string SCENE = """
        <object name="Wall" position="3 0 0"><BoxCollider2D size="1 6"/></object>
        <object name="Fence" position="0 -6 0"><BoxCollider2D size="4 0.2"/></object>
        <object name="Ways"><NavigationGrid2D size="30 20"/></object>
        """;

    private const string CONTENT = """
        <DamageElement name="Blow"/>
        <WeaponType name="Blade"><damageInfo hitDistance="1.5" hitFov="120"/></WeaponType>
        <WeaponItem name="Blade" weaponType="Blade">
          <damageAmount damageElement="Blow"><amount><baseAmount min="30" max="30"/></amount></damageAmount>
        </WeaponItem>
        <SimpleAreaAttackSkill name="Drip" areaDamageEntity="Puddle">
          <castDistance baseAmount="5"/><areaDuration baseAmount="2.2"/><applyDuration baseAmount="1"/>
          <damageAmount damageElement="Blow"><amount><baseAmount min="5" max="5"/></amount></damageAmount>
        </SimpleAreaAttackSkill>
        <template name="Puddle"><AreaDamageEntity/><CircleCollider2D radius="1" isTrigger="true"/></template>
        <PlayerCharacter name="Pilgrim">
          <stats><baseStats hp="100" mp="100" stamina="100" food="100" water="100" atkSpeed="1" moveSpeed="4"/></stats>
        </PlayerCharacter>
        <MonsterCharacter name="Hare"><stats><baseStats hp="50" moveSpeed="1"/></stats></MonsterCharacter>
        <MonsterCharacter name="Gutterling" characteristic="Aggressive" visualRange="9">
          <stats><baseStats hp="50" moveSpeed="4" atkSpeed="1" criDmgRate="1"/></stats>
          <damageInfo hitDistance="1.2" hitFov="120"/>
          <damageAmount damageElement="Blow"><amount><baseAmount min="5" max="5"/></amount></damageAmount>
        </MonsterCharacter>
        <template name="Pilgrim" layer="Character">
          <Duellist controllerTemplate="Clicks"/>
          <Puppet length="0.4" hits="0.1"/>
          <CircleCollider2D radius="0.3"/>
          <AstarCharacterMovement2D/>
        </template>
        <template name="Hare" layer="Character">
          <MonsterCharacterEntity2D characterDatabase="Hare"/>
          <Puppet/>
          <CircleCollider2D radius="0.3"/>
          <AstarCharacterMovement2D/>
        </template>
        <template name="Gutterling" layer="Character">
          <MonsterCharacterEntity2D characterDatabase="Gutterling"/><Puppet/><CircleCollider2D radius="0.3"/>
          <MonsterActivityComponent2DAI randomWanderDistance="0.1"/><AstarCharacterMovement2D/>
        </template>
        <template name="Ram" layer="Character">
          <VehicleEntity><seats><item passengingTransform="#Saddle" canAttack="true"/></seats></VehicleEntity>
          <CircleCollider2D radius="0.4"/><RigidBodyEntityMovement2D/><object name="Saddle" position="0 0.5 0"/>
        </template>
        <template name="View"><Camera orthographic="true"/><FollowCameraControls startZoomDistance="10"/></template>
        <template name="Clicks">
          <PlayerCharacterController2DAI controllerMode="PointClick" pointClickSetTargetImmediately="true"
              gameplayCameraTemplate="View"/>
        </template>
        """;

    private PeerGroup<GameManager> game = null!;
    private Duellist pilgrim = null!;

    private PeerWorld<GameManager> Client => game.Clients[0];

    private Duellist Own => Client.CopyOf(pilgrim);

    [SetUp]
    public void SendSomebodyIntoThePicture()
    {
        game = Moor.Start(CONTENT, clients: 1, scene: SCENE, rule: new SureRule(), dimension: DimensionType.Dimension2D);
        pilgrim = game.Server.Spawn<Duellist>("Pilgrim", game.Server.Manager.Players.First().ConnectionId,
            static character => character.Begin("Pilgrim", "Blade"));
        game.Run(1);
    }

    [TearDown]
    public void End() => game.Dispose();

    [Test]
    public void AClickedPointIsReachedRoundTheWall()
    {
        ClickOn(new Vector3(6, 0, 0));
        float highest = 0;
        for (int i = 0; i < 50; i++)
        {
            game.Run(0.1);
            highest = MathF.Max(highest, MathF.Abs(Own.Transform.Position.Y));
        }
        Assert.That(Vector3.Distance(Own.Transform.Position, new Vector3(6, 0, 0)), Is.LessThan(0.5f));
        Assert.That(highest, Is.GreaterThan(3));
    }

    [Test]
    public void AKeyHeldAgainstAFenceDoesNotLeadRoundIt()
    {
        float farthest = 0;
        for (int i = 0; i < 120; i++)
        {
            Client.Do(() => Own.KeyMovement(-Vector3.UnitY, MovementState.Forward));
            game.Run(1 / 30.0);
            farthest = MathF.Max(farthest, MathF.Abs(Own.Transform.Position.X));
        }
        Assert.That((farthest, Own.Transform.Position.Y), Is.EqualTo((0, -5.5f)).Within(0.5f));
    }

    [Test]
    public void AClickedEnemyIsAttackedOnlyAtTheEndOfThePath()
    {
        var hare = Spawn("Hare", new Vector3(6, 0, 0));
        ClickOn(hare.Transform.Position);
        while (hare.CurrentHp == 50 && game.Server.World.Time < 20)
            game.Run(0.05);
        Assert.That(Vector3.Distance(pilgrim.Transform.Position, hare.Transform.Position), Is.InRange(0.5f, 2));
        Assert.That(Client.Do(() => ((AstarCharacterMovement2D)Own.Movement!).ReachedEndOfPath));
        game.Run(2);
        Assert.That(hare.IsDead());
    }

    [Test]
    public void WhoeverMountsOnAClickedWayStrikesFromTheSaddle()
    {
        var ram = game.Server.Spawn<VehicleEntity>("Ram", set: static copy => copy.Transform.Position = new(-2, 1, 0));
        ClickOn(new Vector3(-8, 0, 0));
        game.Run(0.5);
        Client.Do(() => Own.CallServerEnterVehicle(ram.ObjectId));
        game.Run(0.5);
        var hare = Spawn("Hare", new Vector3(-5, 0, 0));
        ClickOn(hare.Transform.Position);
        game.Run(4);
        Assert.That(hare.CurrentHp, Is.LessThan(50));
    }

    [Test]
    public void MonstersHuntRoundTheWallAndStrike()
    {
        var gutterling = Spawn("Gutterling", new Vector3(6, 0, 0));
        game.Run(8);
        Assert.That(pilgrim.CurrentHp, Is.InRange(1, 95));
        var towards = pilgrim.Transform.Position - gutterling.Transform.Position;
        foreach (var copy in new[] { gutterling, Client.CopyOf(gutterling) })
            Assert.That(MathEx.Angle(new Vector3(copy.Direction2D, 0), towards), Is.LessThan(5), "it faces whom it strikes");
    }

    [Test]
    public void PaintHurtsWhoStandsInIt()
    {
        var (near, far) = (Spawn("Hare", new Vector3(-4, 0, 0)), Spawn("Hare", new Vector3(-4, 3, 0)));
        int skill = BaseGameData.MakeDataId("Drip");
        game.Server.Do(() => pilgrim.Skills.Add(CharacterSkill.Create(skill, 1)));
        Client.World.Input.Next.Pointer = PointOf(near.Transform.Position);
        game.Run(0.3);
        var aimed = Client.Do(() => GameInstance.Skills[skill].UpdateAimControls(default, 1))!.Value;
        Assert.That(aimed, Is.EqualTo(near.Transform.Position).Using<Vector3>((a, b) => Vector3.Distance(a, b) < 0.1f));
        Assert.That(Client.Do(() => Own.CallServerUseSkill(skill, false, aimed)));
        game.Run(4);
        Assert.That((near.CurrentHp, far.CurrentHp), Is.EqualTo((40, 50)));
    }

    private BaseMonsterCharacterEntity Spawn(string name, Vector3 position)
    {
        var monster = game.Server.Spawn<BaseMonsterCharacterEntity>(name, set: copy => copy.Transform.Position = position);
        game.Run(0.3);
        return monster;
    }

    private Vector2 PointOf(Vector3 place) => Client.Do(
        () => BasePlayerCharacterController.Singleton!.CacheGameplayCamera!.WorldToScreenPoint(place).AsVector2());

    private void ClickOn(Vector3 place)
    {
        var hand = new Hand(Client.World, () => game.Run(1 / 60.0));
        hand.Press(PointOf(place));
        hand.Release();
    }
}
