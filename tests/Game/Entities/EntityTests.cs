namespace Vantrel.Game.Tests.Entities;

public class EntityTests
{
    private const string CONTENT = """
        <template name="Post"><Post/><Noter name="a"/><Noter name="b"/></template>
        <template name="Crate"><Post/></template>
        <template name="Cart">
          <VehicleEntity><seats>
            <item exitTransform="#Step" passengingTransform="#Bench"/><item passengingTransform="#Bench"/>
          </seats></VehicleEntity>
          <SphereCollider radius="4.5"/><object name="Bench" position="0 1 0"/><object name="Step" position="2 0 0"/>
        </template>
        """;

    [Test]
    public void AnEntityDrivesItsComponentsInOrder()
    {
        using var game = Moor.Start(CONTENT);
        Post.Notes.Clear();
        var post = game.Server.Spawn<Post>("Post");
        game.Run(0.05);
        Assert.That(Post.Notes, Is.EqualTo(new[]
        {
            "a awake", "a on", "b awake", "b on", "awake", "a start", "b start", "start", "a update", "b update", "update",
        }));
        var first = post.SceneObject.Get<Noter>()!;
        Post.Notes.Clear();
        first.Enabled = true;
        first.Enabled = false;
        game.Run(0.05);
        post.IsAsleep = true;
        game.Run(0.05);
        game.Server.Do(() => game.Server.World.DestroyNow(post.SceneObject));
        Assert.That(Post.Notes, Is.EqualTo(new[] { "a off", "b update", "update", "update", "a end", "b end", "end" }));
    }

    [Test]
    public void TheDriverOwnsAVehicleThatIsDestroyedOnExit()
    {
        using var game = Moor.Start(CONTENT, clients: 1);
        long player = game.Server.Manager.Players.Single().ConnectionId;
        var driver = game.Server.Spawn<Post>("Post", player, post => post.CurrentHp = 1);
        var guest = game.Server.Spawn<Post>("Crate");
        var cart = game.Server.Spawn<VehicleEntity>("Cart", set: cart => cart.Transform.Position = new Vector3(5, 0, 0));
        game.Run(0.3);
        game.Clients[0].Do(() => game.Clients[0].CopyOf(driver).CallServerEnterVehicleToSeat(cart.ObjectId, 0));
        game.Run(0.3);
        game.Server.Do(() =>
        {
            Assert.That(guest.EnterVehicle(cart, 0), Is.False, "taken");
            Assert.That(guest.EnterVehicle(cart, 1), Is.True);
            Assert.That(cart.EnterVehicle(cart, 1), Is.False);
        });
        game.Run(0.3);
        Assert.That(cart.ConnectionId, Is.EqualTo(player));
        Assert.That(game.Clients[0].CopyOf(driver).Transform.Position, Is.EqualTo(new Vector3(5, 1, 0)));
        var late = game.AddClient();
        game.Run(2);
        late.Do(() => Assert.That(late.CopyOf(driver).CameraTargetTransform, Is.SameAs(late.CopyOf(cart).Transform)));

        game.Clients[0].Do(() => game.Clients[0].CopyOf(driver).CallServerExitVehicle());
        game.Run(0.5);
        Assert.That((driver.IsRiding, guest.IsRiding, cart.IsAlive()), Is.EqualTo((false, false, false)));
        Assert.That(late.Sees(cart), Is.False);
    }

    [TestCase(0, 0, ExpectedResult = DirectionType2D.Down, Description = "no direction faces down")]
    [TestCase(0, -1, ExpectedResult = DirectionType2D.Down)]
    [TestCase(-1, 0, ExpectedResult = DirectionType2D.Left)]
    [TestCase(1, 0, ExpectedResult = DirectionType2D.Right)]
    [TestCase(0, 1, ExpectedResult = DirectionType2D.Up)]
    [TestCase(-1, -1, ExpectedResult = DirectionType2D.DownLeft)]
    [TestCase(1, 1, ExpectedResult = DirectionType2D.UpRight)]
    [TestCase(-0.4f, -1, ExpectedResult = DirectionType2D.Down, Description = "21.8 degrees")]
    [TestCase(-0.42f, -1, ExpectedResult = DirectionType2D.DownLeft, Description = "22.8 degrees")]
    [TestCase(0.42f, -1, ExpectedResult = DirectionType2D.DownRight)]
    public DirectionType2D ADirectionMapsToOneOfEightSides(float x, float y) =>
        GameplayUtils.GetDirectionTypeByVector2(new Vector2(x, y));
}
