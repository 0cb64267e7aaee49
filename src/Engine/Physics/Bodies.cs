using Jitter2.Collision;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Vantrel.Engine.Physics;

/// <summary>
/// The dynamic 3D bodies. The simulation holds only them; contacts with nearby static and kinematic colliders are added
/// each step.
/// </summary>
internal sealed class Bodies(PhysicsSpace space) : IDisposable, IBroadPhaseFilter
{
    /// <summary>
    /// A contact whose normal matches the triangle's better than this cosine is on the face, not on an edge.
    /// </summary>
    private const float FLAT = 0.999f;

    private readonly List<Body> moving = [];
    private readonly List<ColliderEntry> near = [];
    private readonly List<Triangle> triangles = [];
    private readonly List<(JVector Own, JVector Other, JVector Normal)> edges = [];
    private readonly List<Triangle> faces = [];
    private readonly List<(Body Body, Vector3 Impulse)> touches = [];

    /// <summary>The colliders that have moved, changed or gone since the last step.</summary>
    private readonly HashSet<ulong> changed = [];
    private readonly List<Arbiter> outdated = [];
    private Jitter2.World? simulation;

    public void Dispose() => simulation?.Dispose();

    /// <summary>Creates, updates or removes the simulated body to match the component.</summary>
    public void Refresh(Body body)
    {
        if (body.isKinematic || !body.IsActivated)
        {
            Remove(body);
            return;
        }
        if (body.Rigid == null)
            Add(body);
        var rigid = body.Rigid!;
        rigid.AffectedByGravity = body.useGravity;
        rigid.AllowedMotion = (body.frozen.HasFlag(FrozenMotion.Position) ? MotionAxes.None : MotionAxes.Linear)
            | (body.frozen.HasFlag(FrozenMotion.Rotation) ? MotionAxes.None : MotionAxes.Angular);
        float lost = Math.Clamp(body.drag * body.World.PhysicsDelta, 0, 1);
        rigid.Damping = (lost, lost);
        rigid.SetMassInertia(MathF.Max(body.mass, 1e-3f));
        rigid.SetActivationState(true);
        body.IsStirred = true;
    }

    /// <summary>A collider has changed its shape, its body or whether it is solid.</summary>
    public void Reshape(ColliderEntry entry, bool exists)
    {
        if (moving.Count > 0)
            changed.Add(entry.Id);
        bool isPart = exists && entry.Triangles == null && !entry.Collider.isTrigger;
        var body = isPart && entry.Carrier is Body { Rigid: not null } carrier ? carrier : null;
        if (entry.Part is RigidPart part)
        {
            if (body != null && part.RigidBody == body.Rigid && part.Fits(entry))
                return;
            part.RigidBody?.RemoveShape(part, MassInertiaUpdateMode.Preserve);
            entry.Part = null;
        }
        if (body == null)
            return;
        part = new RigidPart(entry, body.Transform);
        entry.Part = part;
        body.Rigid!.AddShape(part, MassInertiaUpdateMode.Preserve);
        body.Rigid.SetMassInertia(MathF.Max(body.mass, 1e-3f));
    }

    public void Step(float seconds)
    {
        if (simulation == null || moving.Count == 0)
            return;
        space.Search.Refresh();
        foreach (var body in moving)
        {
            ForgetContacts(body);
            var (position, rotation) = (body.Transform.Position, body.Transform.Rotation);
            if (body.Left != (position, rotation))
            {
                (body.Rigid!.Position, body.Rigid.Orientation) = (position, rotation);
                body.IsStirred = true;
            }
            if (!body.Rigid!.IsActive && !body.IsStirred)
                continue;
            body.IsStirred = false;
            foreach (var shape in body.Rigid.Shapes)
                Push(body, (RigidPart)shape);
        }
        changed.Clear();
        simulation.Gravity = space.Gravity;
        simulation.Step(seconds, multiThread: false);
        foreach (var body in moving)
        {
            var transform = body.Transform;
            if (body.Rigid!.IsActive)
                (transform.Position, transform.Rotation) = (body.Rigid.Position, body.Rigid.Orientation);
            body.IsSettled = Vector3.Distance(body.Left.Position, transform.Position) < 5e-3f;
            body.Left = (transform.Position, transform.Rotation);
            if (body.HasTouchListeners)
                CollectTouches(body);
        }
    }

    /// <summary>Raised after the zone hooks, since handlers may change the world.</summary>
    public void RaiseTouches()
    {
        for (int i = 0; i < touches.Count; i++)
        {
            if (touches[i].Body.IsAlive())
                touches[i].Body.Touch(touches[i].Impulse);
        }
        touches.Clear();
    }

    public bool Filter(IDynamicTreeProxy proxyA, IDynamicTreeProxy proxyB) =>
        proxyA is RigidPart a && proxyB is RigidPart b
            && space.Search.Layers.Meet(a.Collider.SceneObject, b.Collider.SceneObject)
            && !space.Search.Layers.IsCreature(a.Collider.SceneObject)
            && !space.Search.Layers.IsCreature(b.Collider.SceneObject);

    private void Add(Body body)
    {
        simulation ??= new Jitter2.World { BroadPhaseFilter = this, NullBody = { Friction = 0 } };
        var rigid = simulation.CreateRigidBody();
        // With friction, characters pressing against a wall in mid-air would stick to it.
        rigid.Friction = 0;
        (rigid.Position, rigid.Orientation) = (body.Transform.Position, body.Transform.Rotation);
        body.Left = (body.Transform.Position, body.Transform.Rotation);
        rigid.Velocity = body.Velocity;
        body.Rigid = rigid;
        moving.Add(body);
    }

    private void Remove(Body body)
    {
        if (body.Rigid == null)
            return;
        simulation!.Remove(body.Rigid);
        body.Rigid = null;
        body.Velocity = default;
        moving.Remove(body);
    }

    /// <summary>
    /// The simulation keeps a contact where it was registered for as long as the body presses against it, even if nothing
    /// is there any more.
    /// </summary>
    private void ForgetContacts(Body body)
    {
        foreach (var contact in body.Rigid!.Contacts)
        {
            if (contact.Body2 == simulation!.NullBody && changed.Contains(contact.Handle.Data.Key.Key2))
                outdated.Add(contact);
        }
        foreach (var contact in outdated)
            simulation!.Remove(contact);
        outdated.Clear();
    }

    /// <summary>
    /// Registers contacts with the solid colliders that aren't in the simulation, and with all creatures, which the
    /// simulation leaves to it.
    /// </summary>
    private void Push(Body body, RigidPart part)
    {
        var box = part.WorldBoundingBox;
        space.Search.Find(box.Min, box.Max, -1, TriggerMode.Ignore, near);
        foreach (var entry in near)
        {
            bool isCreature = space.Search.Layers.IsCreature(entry.Object);
            if (entry.Carrier == body || entry.Collider.BelongsTo(body.Ignored)
                || entry.Part != null && !isCreature && !space.Search.Layers.IsCreature(part.Collider.SceneObject)
                || !space.Search.Layers.Meet(entry.Object, part.Collider.SceneObject))
                continue;
            if (isCreature && entry.Triangles == null)
                PushAside(part, entry);
            else if (entry.Triangles != null)
                PushOffTriangles(part, entry);
            else if (Touches(part, entry.Shape, out var own, out var other, out var normal))
                Register(part, entry.Id, own, other, normal);
        }
    }

    private void PushAside(RigidPart part, ColliderEntry creature)
    {
        var shape = part.Placed;
        float apart = creature.Shape.SideDistance(shape.Center, out var away);
        // Two on one spot choose at random, or both would go the same way.
        if (away == Vector3.Zero)
            away = Vector3.Transform(Vector3.UnitX, MathEx.Euler(0, creature.Object.World.Random.Float(0, 360), 0));
        float reach = shape.Extent(away);
        if (apart < reach)
            Register(part, creature.Id, shape.Center - away * reach, shape.Center - away * apart, -away);
    }

    /// <summary>
    /// A shape on one triangle also touches the edges of the adjacent ones, which would snag it: edge contacts count only
    /// where no face has a contact.
    /// </summary>
    private void PushOffTriangles(RigidPart part, ColliderEntry entry)
    {
        triangles.Clear();
        faces.Clear();
        edges.Clear();
        var box = part.WorldBoundingBox;
        entry.Find(box.Min, box.Max, default, triangles);
        foreach (var triangle in triangles)
        {
            if (!TouchesTriangle(part, triangle, out var own, out var other, out var normal))
                continue;
            float facing = -Vector3.Dot(normal, triangle.Normal);
            if (facing > FLAT)
            {
                faces.Add(triangle);
                Register(part, entry.Id, own, other, normal);
            }
            else if (facing > -FLAT)
                edges.Add((own, other, normal));
        }
        foreach (var (own, other, normal) in edges)
        {
            if (!LiesOnFace(other))
                Register(part, entry.Id, own, other, normal);
        }
    }

    private bool LiesOnFace(Vector3 point)
    {
        foreach (var face in faces)
        {
            if (face.Distance(ConvexShape.Ball(point, 0), out _) < 0.01f)
                return true;
        }
        return false;
    }

    /// <summary>
    /// Uses the exact distance to a round shape's core: a slightly tilted normal would make a frictionless character drift.
    /// </summary>
    private static bool TouchesTriangle(
        RigidPart part, in Triangle triangle, out JVector own, out JVector other, out JVector normal)
    {
        var shape = part.Placed;
        var (center, radius) = (shape.Center, shape.Radius);
        var near = new Triangle(triangle.A - center, triangle.B - center, triangle.C - center);
        NarrowPhase.Distance(
            near, new ConvexShape.Core(shape.Half), shape.Rotation, JVector.Zero,
            out other, out own, out var away, out float apart);
        // Falls back to the general test: a box has no inner core, and deep penetration gives no direction.
        if (apart < 1e-3f)
            return Touches(part, triangle, out own, out other, out normal);
        own += center - away * radius;
        other += center;
        normal = -away;
        return apart < radius;
    }

    private static bool Touches<T>(RigidPart part, in T other, out JVector own, out JVector others, out JVector normal)
        where T : ISupportMappable
    {
        ref var data = ref part.RigidBody.Data;
        return NarrowPhase.MprEpa(
            part, other, data.Orientation, JQuaternion.Identity, data.Position, JVector.Zero,
            out own, out others, out normal, out _);
    }

    private void Register(RigidPart part, ulong id, in JVector own, in JVector other, in JVector normal) =>
        simulation!.RegisterContact(part.ShapeId, id, part.RigidBody, simulation.NullBody, own, other, normal);

    private void CollectTouches(Body body)
    {
        foreach (var arbiter in body.Rigid!.Contacts)
        {
            ref var data = ref arbiter.Handle.Data;
            var impulse = Vector3.Zero;
            Sum(ContactData.MaskContact0, data.Contact0, data.UsageMask, ref impulse);
            Sum(ContactData.MaskContact1, data.Contact1, data.UsageMask, ref impulse);
            Sum(ContactData.MaskContact2, data.Contact2, data.UsageMask, ref impulse);
            Sum(ContactData.MaskContact3, data.Contact3, data.UsageMask, ref impulse);
            touches.Add((body, arbiter.Body1 == body.Rigid ? -impulse : impulse));
        }
    }

    private static void Sum(uint mask, in ContactData.Contact contact, uint used, ref Vector3 impulse)
    {
        if ((used & mask) != 0)
            impulse += (Vector3)contact.Normal * contact.Impulse;
    }
}
