/*
 * Checks that a grandchild's world position follows changes to the transforms above it, and that
 * its Moved event fires once for all changes between two readings of the position.
 */
namespace Vantrel.Engine.Tests.Objects;

public class TransformTests
{
    [Test]
    public void ADeepChildFollowsEveryChangeAboveIt()
    {
        using var world = new World();
        using var entered = world.Enter();
        var ship = new SceneObject("Ship");
        var deck = new SceneObject("Deck", ship);
        var lamp = new SceneObject("Lamp", deck);
        lamp.Transform.LocalPosition = new Vector3(0, 0, 2);
        int movedEvents = 0;
        lamp.Transform.Moved += () => movedEvents++;
        var places = new List<Vector3> { lamp.Transform.Position };

        deck.Transform.LocalPosition = Vector3.UnitY;
        ship.Transform.LocalPosition = Vector3.UnitX;
        places.Add(lamp.Transform.Position);
        ship.Transform.LocalRotation = MathEx.Euler(0, 90, 0);
        ship.Transform.LocalScale = new Vector3(2);
        // With the turn and the doubled size, the lamp's offset (0, 1, 2) from the ship becomes
        // (4, 2, 0), and the ship's own X of 1 makes it (5, 2, 0).
        places.Add(lamp.Transform.Position);
        lamp.SetParent(null, keepPlace: false);
        places.Add(lamp.Transform.Position);

        Assert.That(places, Is.EqualTo(new Vector3[] { new(0, 0, 2), new(1, 1, 2), new(5, 2, 0), new(0, 0, 2) })
            .Using<Vector3>((a, b) => Vector3.Distance(a, b) < 1e-5f));
        Assert.That(movedEvents, Is.EqualTo(3), "once between two readings");
    }
}
