using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Dynamics;
using nkast.Aether.Physics2D.Dynamics.Contacts;
using PolygonTools = nkast.Aether.Physics2D.Common.PolygonTools;
using Rigid = nkast.Aether.Physics2D.Dynamics.Body;
using Simulation = nkast.Aether.Physics2D.Dynamics.World;
using Vector2 = nkast.Aether.Physics2D.Common.Vector2;
using Vertices = nkast.Aether.Physics2D.Common.Vertices;

namespace Vantrel.Engine.Physics;

/// <summary>
/// The 2D simulation: dynamic bodies and all solid colliders, each collider as a fixture of its body or of a static body of
/// its own.
/// </summary>
internal sealed class Bodies2D
{
    private const float GRAVITY = -9.81f;

    private readonly List<Body2D> moving = [];
    private readonly ShapeSearch search;
    private readonly Simulation simulation = new(Vector2.Zero);

    public Bodies2D(ShapeSearch search)
    {
        this.search = search;
        simulation.ContactManager.ContactFilter = (a, b) =>
            search.Layers.Meet(((ColliderEntry)a.Tag).Object, ((ColliderEntry)b.Tag).Object);
        // In each step, since the filter isn't asked again while two touch.
        simulation.ContactManager.PreSolve = (Contact contact, ref Manifold _) => contact.Enabled &=
            !Ignores(contact.FixtureA, contact.FixtureB) && !Ignores(contact.FixtureB, contact.FixtureA);
    }

    /// <summary>Creates, updates or removes the simulated body to match the component.</summary>
    public void Refresh(Body2D body)
    {
        if (body.IsMoved && body.Rigid == null)
        {
            var velocity = body.Velocity;
            body.Left = (body.Transform.Position, Body2D.Angle(body.Transform));
            body.Rigid = simulation.CreateBody(Flat(body.Transform.Position), body.Left.Angle, BodyType.Dynamic);
            body.Rigid.LinearVelocity = new Vector2(velocity.X, velocity.Y);
            moving.Add(body);
        }
        else if (!body.IsMoved && body.Rigid != null)
        {
            simulation.Remove(body.Rigid);
            moving.Remove(body);
            body.Rigid = null;
            body.Velocity = default;
        }
        body.Rigid?.FixedRotation = body.frozen.HasFlag(FrozenMotion.Rotation);
    }

    /// <summary>A collider has changed its shape, its place, its body or whether it is solid.</summary>
    public void Reshape(ColliderEntry entry, bool exists)
    {
        var carrier = exists && !entry.Collider.isTrigger ? (entry.Carrier as Body2D)?.Rigid : null;
        if (entry.Part is Part part)
        {
            if (exists && !entry.Collider.isTrigger && part.Fits(entry, carrier))
            {
                if (carrier == null)
                    part.Place(entry);
                return;
            }
            part.Remove(simulation);
            entry.Part = null;
        }
        if (exists && !entry.Collider.isTrigger)
            entry.Part = new Part(entry, carrier, simulation);
    }

    public void Step(float seconds)
    {
        if (moving.Count == 0)
            return;
        foreach (var body in moving)
        {
            var (position, angle) = (body.Transform.Position, Body2D.Angle(body.Transform));
            if (body.Left != (position, angle))
                body.Rigid!.SetTransform(Flat(position), angle);
            if (body.gravityScale != 0)
                body.Rigid!.LinearVelocity += new Vector2(0, GRAVITY * body.gravityScale * seconds);
        }
        simulation.Step(seconds);
        foreach (var body in moving)
        {
            var transform = body.Transform;
            var position = body.Rigid!.Position;
            transform.Position = new Vector3(position.X, position.Y, transform.Position.Z);
            if (!body.Rigid.FixedRotation)
                transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, body.Rigid.Rotation);
            body.Left = (transform.Position, Body2D.Angle(transform));
        }
    }

    private static bool Ignores(Fixture fixture, Fixture other) =>
        ((ColliderEntry)fixture.Tag).Carrier is Body2D body && ((ColliderEntry)other.Tag).Collider.BelongsTo(body.Ignored);

    private static Vector2 Flat(Vector3 vector) => new(vector.X, vector.Y);

    /// <summary>One solid collider in the simulation.</summary>
    private sealed class Part
    {
        private readonly Rigid rigid;
        private readonly List<Fixture> fixtures = [];
        private readonly bool isAlone;
        private readonly (Vector3 Half, float Radius, Triangles? Tiles) shape;

        public Part(ColliderEntry entry, Rigid? carrier, Simulation simulation)
        {
            shape = (entry.Shape.Half, entry.Shape.Radius, entry.Triangles);
            isAlone = carrier == null;
            rigid = carrier ?? simulation.CreateBody();
            if (isAlone)
                Place(entry);
            foreach (var outline in Outlines(entry))
            {
                var fixture = new Fixture(outline) { Tag = entry, Friction = 0 };
                rigid.Add(fixture);
                fixtures.Add(fixture);
            }
        }

        public bool Fits(ColliderEntry entry, Rigid? carrier) =>
            (carrier ?? (isAlone ? rigid : null)) == rigid
            && shape == (entry.Shape.Half, entry.Shape.Radius, entry.Triangles);

        public void Place(ColliderEntry entry)
        {
            var at = entry.Triangles == null ? entry.Shape.Center : entry.Collider.Origin;
            var position = Flat(at);
            rigid.SetTransformIgnoreContacts(ref position, Body2D.Angle(entry.Collider.Transform));
        }

        public void Remove(Simulation simulation)
        {
            if (isAlone)
                simulation.Remove(rigid);
            else if (rigid.World != null)
                fixtures.ForEach(rigid.Remove);
        }

        private IEnumerable<Shape> Outlines(ColliderEntry entry)
        {
            if (entry.Collider is TileMapCollider2D { Tiles: { } tiles } map)
            {
                var scale = new System.Numerics.Vector2(map.Transform.Scale.X, map.Transform.Scale.Y);
                foreach (var (min, max) in tiles.Blocks)
                {
                    var (low, high) = (min * scale, max * scale);
                    yield return new PolygonShape(
                        new Vertices([new(low.X, low.Y), new(high.X, low.Y), new(high.X, high.Y), new(low.X, high.Y)]), 1);
                }
                yield break;
            }
            // Uses the objects' transforms: the simulated body is only synced at the next step.
            var holder = isAlone ? entry.Collider.Transform : entry.Carrier!.Transform;
            var offset = entry.Shape.Center - (isAlone ? entry.Shape.Center : holder.Position with { Z = 0 });
            var middle = Flat(System.Numerics.Vector3.Transform(offset, Quaternion.Conjugate(holder.Rotation)));
            if (entry.Shape.Radius > 0)
            {
                yield return new CircleShape(entry.Shape.Radius, 1) { Position = middle };
                yield break;
            }
            var half = entry.Shape.Half;
            var corners = PolygonTools.CreateRectangle(half.X, half.Y);
            corners.Rotate(Body2D.Angle(entry.Collider.Transform) - Body2D.Angle(holder));
            corners.Translate(ref middle);
            yield return new PolygonShape(corners, 1);
        }
    }
}
