using Jitter2.Collision;
using Jitter2.DataStructures;
using Jitter2.LinearMath;

namespace Vantrel.Engine.Physics;

/// <summary>A collider's broad-phase entry, as of the last query.</summary>
internal sealed class ColliderEntry(AnyCollider collider, ShapeSearch search) : IDynamicTreeProxy
{
    /// <summary>Moves within this margin need no tree update.</summary>
    private const float MARGIN = 0.3f;

    /// <summary>Beyond this, floats are too imprecise and the tree fails.</summary>
    private const float MAX_COORDINATE = 1e6f;

    private static ulong lastId;

    private DynamicTree? tree;
    private bool isChanged;
    private int componentsSeen = -1;
    private bool hasListener;

    // The transform of the triangles' local space.
    private Vector3 position, scale;
    private Quaternion rotation;
    private float side;

    public AnyCollider Collider => collider;

    public SceneObject Object => collider.SceneObject;

    /// <summary>Orders the two sides of a pair deterministically.</summary>
    public ulong Id { get; } = Interlocked.Increment(ref lastId);

    /// <summary>Counts activations, so that switching off and on again exits and re-enters a zone.</summary>
    public int Life { get; private set; }

    /// <summary>Tested for overlaps after every step.</summary>
    public bool IsZone { get; set; }

    /// <summary>The body it belongs to.</summary>
    public Component? Carrier { get; private set; }

    /// <summary>Its counterpart in the simulation of bodies.</summary>
    public object? Part { get; set; }

    public ConvexShape Shape { get; private set; }

    public Triangles? Triangles { get; private set; }

    public Vector3 Min { get; private set; }

    public Vector3 Max { get; private set; }

    int IPartitionedSetIndex.SetIndex { get; set; } = -1;

    int IDynamicTreeProxy.NodePtr { get; set; }

    public JVector Velocity => default;

    public JBoundingBox WorldBoundingBox { get; private set; }

    /// <param name="mask">Tested against the layer of the collider's own object.</param>
    public bool Matches(int mask, TriggerMode triggers) =>
        (mask & 1 << collider.SceneObject.Layer) != 0 && !collider.IsGone
        && (triggers != TriggerMode.Ignore || !collider.isTrigger);

    /// <summary>Whether a component on the collider's or its body's object overrides one of these hooks.</summary>
    public bool HasListener(Hooks hooks)
    {
        int components = Object.Components.Count + (Carrier?.SceneObject.Components.Count ?? 0);
        if (components != componentsSeen)
        {
            componentsSeen = components;
            hasListener = Overrides(Object, hooks) || Carrier != null && Overrides(Carrier.SceneObject, hooks);
        }
        return hasListener;
    }

    /// <summary>Colliders of the same body or object don't trigger each other.</summary>
    public bool BelongsWith(ColliderEntry other) =>
        Carrier == null ? Object == other.Object : Carrier == other.Carrier;

    /// <summary>Adds the triangles whose boxes touch a box.</summary>
    /// <param name="origin">The triangles are returned relative to this point.</param>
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

    /// <summary>Hits front faces only.</summary>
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
        search.Reshaped(this, exists: false);
    }

    /// <summary>Marks position, shape or body as changed; the entry is refreshed before the next query.</summary>
    public void Change()
    {
        if (isChanged)
            return;
        isChanged = true;
        search.Changed.Add(this);
    }

    public void Refresh()
    {
        isChanged = false;
        if (!collider.IsActivated || collider.IsGone)
            return;
        Carrier = collider.Carrier;
        Triangles = collider.Triangles;
        Shape = collider.Shape;
        var transform = collider.Transform;
        (position, rotation, scale) = (collider.Origin, transform.Rotation, transform.Scale);
        side = MathF.Sign(scale.X * scale.Y * scale.Z);
        var bounds = collider.Bounds;
        (Min, Max) = (bounds.Min, bounds.Max);
        // A collider without size, or with an invalid or huge position, collides with nothing.
        if (bounds.Size == Vector3.Zero
            || !Vector3.LessThanOrEqualAll(new(-MAX_COORDINATE), Min)
            || !Vector3.LessThanOrEqualAll(Max, new(MAX_COORDINATE)))
        {
            Remove();
            return;
        }
        var wanted = Carrier == null ? search.Level : search.Live;
        bool isInside = Vector3.LessThanOrEqualAll(WorldBoundingBox.Min, Min)
            && Vector3.LessThanOrEqualAll(Max, WorldBoundingBox.Max);
        search.Reshaped(this, exists: true);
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

    private Vector3 ToWorld(Vector3 point, Vector3 origin) =>
        Vector3.Transform(point * scale, rotation) + (position - origin);

    private static bool Overrides(SceneObject sceneObject, Hooks hooks)
    {
        foreach (var component in sceneObject.Components)
        {
            if ((ComponentType.Of(component).Hooks & hooks) != 0)
                return true;
        }
        return false;
    }
}
