using Jitter2.Collision;
using Jitter2.DataStructures;
using Jitter2.LinearMath;

namespace Vantrel.Engine.Physics;

/// <summary>A collider's place among the others, as it was when somebody last asked.</summary>
internal sealed class ColliderEntry(Collider collider, PhysicsSpace space) : ZoneSide(collider), IDynamicTreeProxy
{
    /// <summary>Within this the tree needn't hear of a move.</summary>
    private const float MARGIN = 0.3f;

    private DynamicTree? tree;
    private bool isChanged;

    // Of the space in which the triangles lie.
    private Vector3 position, scale;
    private Quaternion rotation;
    private float side;

    public Collider Collider => collider;

    /// <summary>Set while it is a solid part of a simulated body.</summary>
    public RigidPart? Part { get; set; }

    public Body? Body { get; private set; }

    public override Component? Carrier => Body;

    public ConvexShape Shape { get; private set; }

    public Triangles? Triangles { get; private set; }

    public Vector3 Min { get; private set; }

    public Vector3 Max { get; private set; }

    int IPartitionedSetIndex.SetIndex { get; set; } = -1;

    int IDynamicTreeProxy.NodePtr { get; set; }

    public JVector Velocity => default;

    public JBoundingBox WorldBoundingBox { get; private set; }

    /// <param name="mask">Asks the layer of the collider's own object.</param>
    public bool Answers(int mask, TriggerMode triggers) =>
        (mask & 1 << collider.SceneObject.Layer) != 0 && !collider.IsGone
        && (triggers != TriggerMode.Ignore || !collider.isTrigger);

    /// <summary>Adds the triangles whose boxes touch a box.</summary>
    /// <param name="origin">They come relative to this point.</param>
    public void Find(Vector3 min, Vector3 max, Vector3 origin, List<Triangle> found)
    {
        var (middle, half) = ((min + max) / 2, (max - min) / 2);
        var inverse = Quaternion.Conjugate(rotation);
        middle = Vector3.Transform(middle - position, inverse) / scale;
        half = new ConvexShape(default, inverse, half, 0).Reach / Vector3.Abs(scale);
        int first = found.Count;
        Triangles!.Find(middle - half, middle + half, found);
        for (int i = first; i < found.Count; i++)
        {
            var (a, b, c) = found[i];
            (a, b, c) = (ToWorld(a, origin), ToWorld(b, origin), ToWorld(c, origin));
            found[i] = side > 0 ? new Triangle(a, b, c) : new Triangle(a, c, b);
        }
    }

    /// <summary>Against the fronts of the triangles.</summary>
    public bool Raycast(Ray ray, ref float reach, out Vector3 normal)
    {
        var inverse = Quaternion.Conjugate(rotation);
        var origin = Vector3.Transform(ray.Origin - position, inverse) / scale;
        var direction = Vector3.Transform(ray.Direction, inverse) / scale;
        bool isHit = Triangles!.Raycast(origin, direction, side, ref reach, out normal);
        normal = MathEx.Normalize(Vector3.Transform(normal / scale, rotation));
        return isHit;
    }

    public void Add()
    {
        Life++;
        Change();
    }

    public void Remove()
    {
        tree?.RemoveProxy(this);
        tree = null;
        space.Zones.Remove(this);
        space.Bodies.Reshape(this, null);
    }

    /// <summary>Its place, shape or body may be another one now; looked at before the next question.</summary>
    public void Change()
    {
        if (isChanged)
            return;
        isChanged = true;
        space.Changed.Add(this);
    }

    public void Refresh()
    {
        isChanged = false;
        if (!collider.IsActivated || collider.IsGone)
            return;
        Body = collider.Body;
        Triangles = collider.Triangles;
        Shape = collider.Shape;
        var transform = collider.Transform;
        (position, rotation, scale) = (transform.Position, transform.Rotation, transform.Scale);
        side = MathF.Sign(scale.X * scale.Y * scale.Z);
        var bounds = collider.Bounds;
        (Min, Max) = (bounds.Min, bounds.Max);
        // What has no size, or no place that can be told, meets nobody.
        if (bounds.Size == Vector3.Zero || !float.IsFinite(Vector3.Dot(Min, Max)))
        {
            Remove();
            return;
        }
        var wanted = Body == null ? space.Level : space.Live;
        bool isInside = Vector3.LessThanOrEqualAll(WorldBoundingBox.Min, Min) && Vector3.LessThanOrEqualAll(Max, WorldBoundingBox.Max);
        space.Bodies.Reshape(this, Body);
        if (collider.isTrigger)
            space.Zones.Add(this);
        else
            space.Zones.Remove(this);
        if (tree == wanted && isInside)
            return;
        WorldBoundingBox = new JBoundingBox(Min - new Vector3(MARGIN), Max + new Vector3(MARGIN));
        if (tree == wanted)
            tree.Update(this);
        else
        {
            tree?.RemoveProxy(this);
            tree = wanted;
            tree.AddProxy(this, active: false);
        }
    }

    private Vector3 ToWorld(Vector3 point, Vector3 origin) => Vector3.Transform(point * scale, rotation) + (position - origin);
}
