using System.Reflection;
using Vantrel.Game.Tests.Network;

namespace Vantrel.Game.Tests.Entities;

public class VehicleTests
{
    private const string CONTENT = """
        <template name="Cart">
          <VehicleEntity moveSpeedType="BasedOnDriverMoveSpeed" canBeAttacked="true" level="3">
            <hp baseAmount="80" amountIncreaseEachLevel="10"/>
            <seats><item exitTransform="#Step"/><item exitTransform="#Step"/></seats>
          </VehicleEntity>
          <SphereCollider radius="0.5"/><object name="Step" position="2 0 0"/>
        </template>
        <use template="Cart" name="Rock"><VehicleEntity canBeAttacked="false"/></use>
        <template name="Wagon">
          <VehicleEntity><seats><item passengingTransform="#Bench" canAttack="true"/></seats></VehicleEntity>
          <SphereCollider radius="2"/><object name="Bench" position="0 0.5 -0.5"/>
          <object name="Boards" position="0 1 1"><BoxCollider size="2 2 0.1"/></object>
        </template>
        <use template="Wagon" name="WarWagon">
          <VehicleEntity canBeAttacked="true"><hp baseAmount="100"/></VehicleEntity>
        </use>
        """;

    /// <summary>The cart has 100 HP. The wreck stays for 2 seconds and respawns 5 real-time seconds later.</summary>
    [TestCase("Cart", 60, ExpectedResult = "40 of 100, ridden")]
    [TestCase("Cart", 60, 60, ExpectedResult = "0 of 100, empty; gone; 100 of 100, empty")]
    [TestCase("Rock", 60, 60, ExpectedResult = "1 of 1, ridden")]
    public string ADestroyedVehicleEjectsItsRidersAndRespawns(string kind, params int[] hits)
    {
        using var arena = new Arena(
            clients: 1, CONTENT, scene: $"""<use template="{kind}" name="Cart" position="9 0 0"/>""");
        var (game, server) = (arena.Game, arena.Game.Server);
        var (driver, guest) = (arena.Spawn(0, Vector3.Zero), arena.Spawn(-1, Vector3.Zero));
        var cart = server.World.FindAll<VehicleEntity>().Single();
        server.Do(() =>
        {
            Assert.That((cart.CanMove(), cart.GetMoveSpeed()), Is.EqualTo((false, 0f)), "nobody drives");
            Assert.That(driver.EnterVehicle(cart, 0) && guest.EnterVehicle(cart, 1));
        });
        game.Run(0.2);
        Assert.That(server.Do(() => (cart.CanMove(), cart.GetMoveSpeed())),
            Is.EqualTo((true, server.Do(driver.GetMoveSpeed) * 1.5f)));
        foreach (int damage in hits)
        {
            server.Do(() => cart.HitBoxes[0].ReceiveDamage(
                Vector3.Zero, null,
                new() { [server.World.Asset<DamageElement>("Blow")!] = new MinMaxFloat { min = damage, max = damage } },
                null, null, 0));
        }
        string seen = Look();
        if (!cart.IsDead())
            return seen;
        game.Run(2.5);
        seen += $"; {Look()}";
        server.World.TimeScale = 0.1f;
        game.Run(5);
        return $"{seen}; {Look()}";

        string Look() => server.Do(() => server.World.FindAll<VehicleEntity>().Any()
            ? $"{cart.CurrentHp} of {cart.MaxHp}, {(driver.IsRiding || guest.IsRiding ? "ridden" : "empty")}"
            : "gone");
    }

    /// <summary>
    /// A foe stands 5 m before a wagon and a friend behind it, to one side. The collider is round the rider, but stops what
    /// is meant for the friend.
    /// </summary>
    /// <returns>Who was hit.</returns>
    [TestCase("Wagon", "Bow", "rider", "foe", ExpectedResult = "foe")]
    [TestCase("Wagon", "Burst", "rider", "foe", ExpectedResult = "foe")]
    [TestCase("Wagon", "Gun", "rider", "friend", ExpectedResult = "friend")]
    [TestCase("WarWagon", "Bow", "rider", "friend", ExpectedResult = "friend")]
    [TestCase("WarWagon", "Blade", "rider", "foe", ExpectedResult = "", Description = "nobody strikes what carries him")]
    [TestCase("Wagon", "Bow", "foe", "rider", ExpectedResult = "rider")]
    [TestCase("Wagon", "Burst", "foe", "rider", ExpectedResult = "rider")]
    [TestCase("Wagon", "Seeker", "foe", "rider", ExpectedResult = "rider")]
    [TestCase("Wagon", "Gun", "foe", "rider", ExpectedResult = "rider")]
    [TestCase("WarWagon", "Bow", "foe", "rider", ExpectedResult = "rider")]
    [TestCase("WarWagon", "Gun", "foe", "rider", ExpectedResult = "rider")]
    [TestCase("Wagon", "Bow", "foe", "friend", ExpectedResult = "")]
    [TestCase("WarWagon", "Bow", "foe", "friend", ExpectedResult = "wagon")]
    [TestCase("WarWagon", "Bow", "foe", "wagon", ExpectedResult = "wagon")]
    [TestCase("WarWagon", "Gun", "foe", "wagon", ExpectedResult = "wagon")]
    [TestCase("WarWagon", "Seeker", "foe", "wagon", ExpectedResult = "wagon")]
    [TestCase("Wagon", "Bow", "foe", "friend", false, ExpectedResult = "", Description = "cover, also when it is parked")]
    public string ShotsPassAVehicleFromItsRidersAndToThem(
        string kind, string weapon, string shooter, string target, bool isRidden = true)
    {
        using var arena = new Arena(
            clients: 1, CONTENT, scene: $"""<use template="{kind}" name="Wagon" position="0 0 0"/>""");
        var (game, server) = (arena.Game, arena.Game.Server);
        var all = new Dictionary<string, DamageableEntity>
        {
            ["rider"] = arena.Spawn(-1, Vector3.UnitX * 50, weapon, 5, 5),
            ["foe"] = arena.Spawn(-1, Vector3.UnitZ * 5, weapon, 5, 5),
            ["friend"] = arena.Spawn(-1, new Vector3(3, 0, -5)),
            ["wagon"] = server.World.FindAll<VehicleEntity>().Single(),
        };
        var attacker = (Duellist)all[shooter];
        server.Do(() => Assert.That(!isRidden || ((Duellist)all["rider"]).EnterVehicle((VehicleEntity)all["wagon"], 0)));
        game.Run(0.3);
        var before = all.Values.Select(static entity => entity.CurrentHp).ToList();
        server.Do(() =>
        {
            attacker.SetTargetEntity(all[target]);
            (attacker.HasAimPosition, attacker.AimPosition) = (true, all[target].Transform.Position + Vector3.UnitY);
            attacker.ServerAttack(false);
        });
        game.Run(1.5);
        return string.Join(' ', all.Keys.Where((name, i) => all[name].CurrentHp < before[i]));
    }

    /// <summary>The exit is 2 m to the right. Whoever stood up inside a wall would end on top of it.</summary>
    [TestCase(2, ExpectedResult = "right")]
    [TestCase(2, 90, ExpectedResult = "left")]
    [TestCase(1.2f, 90, ExpectedResult = "left", Description = "or it would stand behind the wall")]
    [TestCase(2, 90, 270, ExpectedResult = "behind")]
    [TestCase(2, 90, 270, 180, ExpectedResult = "in front")]
    [TestCase(2, 90, 270, 180, 0, ExpectedResult = "between")]
    public string APassengerGetsOffWhereThereIsRoom(float distance, params int[] walls)
    {
        using var hamlet = new Hamlet(
            more: CONTENT, prepare: static peer => GameInstance.AddVehicleEntities(peer.World.Assets<VehicleEntity>()));
        var ann = hamlet.Find("Ann");
        var cart = hamlet.Host.Spawn<VehicleEntity>("Cart");
        hamlet.Host.Do(() =>
        {
            foreach (int yaw in walls)
            {
                var wall = new SceneObject("Wall").Add<BoxCollider>();
                wall.Transform.Rotation = MathEx.Euler(0, yaw, 0);
                wall.Transform.Position = Vector3.Transform(new Vector3(0, 1, distance), wall.Transform.Rotation);
                wall.size = new Vector3(4, 4, 0.4f);
            }
            ann.Teleport(Vector3.Zero);
            ann.EnterVehicle(cart, 1);
        });
        hamlet.Game.Run(0.3);
        hamlet.Host.Do(ann.ExitVehicle);
        hamlet.Game.Run(0.3);
        Assert.That(ann.Transform.Position.Y, Is.Zero.Within(0.2));
        return ann.Transform.Position switch
        {
            { X: > 1.8f } => "right",
            { X: < -1.8f } => "left",
            { Z: < -1.8f } => "behind",
            { Z: > 1.8f } => "in front",
            _ => "between",
        };
    }

    [Test]
    public void RidersOfARemovedVehicleGetOff()
    {
        using var arena = new Arena(clients: 1, CONTENT);
        var (driver, guest) = (arena.Spawn(0, Vector3.Zero), arena.Spawn(-1, Vector3.Zero));
        var cart = arena.Game.Server.Spawn<VehicleEntity>("Cart");
        arena.Game.Server.Do(() => Assert.That(driver.EnterVehicle(cart, 0) && guest.EnterVehicle(cart, 1)));
        arena.Game.Run(0.3);
        arena.Game.Server.Do(() => cart.Identity.Leave());
        arena.Game.Run(0.3);
        Assert.That((driver.IsRiding, guest.IsRiding), Is.EqualTo((false, false)));
    }

    /// <summary>Some maps revive the dead at once, before they fall off.</summary>
    [Test]
    public void WhoeverIsSentAwayLeavesTheVehicleToTheOthers()
    {
        using var hamlet = new Hamlet(
            guests: 1, CONTENT, prepare: static peer => GameInstance.AddVehicleEntities(peer.World.Assets<VehicleEntity>()));
        var (ann, bob) = (hamlet.Find("Ann"), hamlet.Find("Bob"));
        var cart = hamlet.Host.Spawn<VehicleEntity>("Cart");
        hamlet.Host.Do(() => Assert.That(ann.EnterVehicle(cart, 0) && bob.EnterVehicle(cart, 1)));
        hamlet.Game.Run(0.3);
        hamlet.Host.Do(() => hamlet.Host.Manager.SendAway(bob, "Moor", new Vector3(40, 0, 40)));
        hamlet.Game.Run(0.3);
        Assert.That((ann.IsRiding, bob.IsRiding, cart.Transform.Position.X < 10, bob.Transform.Position.X > 30),
            Is.EqualTo((true, false, true, true)));
    }

    [Test]
    public void AnArchTurnsTheVehicleOfWhoeverComesThrough()
    {
        using var hamlet = new Hamlet(
            more: CONTENT, prepare: static peer => GameInstance.AddVehicleEntities(peer.World.Assets<VehicleEntity>()));
        var ann = hamlet.Find("Ann");
        var cart = hamlet.Host.Spawn<VehicleEntity>("Cart");
        hamlet.Host.Do(() => Assert.That(ann.EnterVehicle(cart, 0)));
        hamlet.Game.Run(0.3);
        hamlet.Host.Do(() => hamlet.Host.Manager.WarpCharacter(
            ann, "", new Vector3(9, 0, 9), overrideRotation: true, new Vector3(0, 90, 0)));
        hamlet.Game.Run(0.3);
        Assert.That(cart.Transform.EulerAngles.Y, Is.EqualTo(90).Within(1));
    }

    [TestCase(2, ExpectedResult = true)]
    [TestCase(300, ExpectedResult = false)]
    public bool AVehicleBoardsAnotherOnlyWithinReach(float distance)
    {
        using var arena = new Arena(clients: 1, CONTENT);
        var (server, client) = (arena.Game.Server, arena.Game.Clients[0]);
        var cart = server.Spawn<VehicleEntity>("Cart");
        var other = server.Spawn<VehicleEntity>("Cart", set: other => other.Transform.Position = Vector3.UnitX * distance);
        server.Do(() => arena.Spawn(0, Vector3.Zero).EnterVehicle(cart, 0));
        arena.Game.Run(0.3);
        client.Do(() => client.CopyOf(cart).CallServerEnterVehicle(other.ObjectId));
        arena.Game.Run(0.3);
        return cart.IsRiding;
    }

    [Test]
    public void AForgedSeatIsIgnored([Values] bool isRing)
    {
        using var arena = new Arena(clients: 1, CONTENT);
        var (server, client) = (arena.Game.Server, arena.Game.Clients[0]);
        var (cart, rider) = (server.Spawn<VehicleEntity>("Cart"), arena.Spawn(0, Vector3.Zero));
        server.Do(() =>
        {
            rider.EnterVehicle(cart, 0);
            var seat = (SyncField<PassengingVehicle>)typeof(BaseGameEntity)
                .GetField("passengingVehicle", BindingFlags.Instance | BindingFlags.NonPublic)!
                .GetValue(isRing ? cart : rider)!;
            seat.Value = new PassengingVehicle { objectId = cart.ObjectId, seatIndex = (byte)(isRing ? 1 : 200) };
        });
        arena.Game.Run(0.3);
        var copy = client.CopyOf(rider);
        Assert.That(client.Do(() => copy.CameraTargetTransform), Is.SameAs(copy.Transform));
    }
}
