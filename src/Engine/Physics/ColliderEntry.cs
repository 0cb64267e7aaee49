using Jitter2.Collision;
using Jitter2.DataStructures;
using Jitter2.LinearMath;

namespace Vantrel.Engine.Physics;

/// <summary>A collider's place among the others, as it was when somebody last asked.</summary>
internal sealed class ColliderEntry(AnyCollider collider, ShapeSearch search) : IDynamicTreeProxy
{
    /// <summary>Within this the tree needn't hear of a move.</summary>
    private const float MARGIN = 0.3f;

    /// <summary>Beyond it numbers can't tell places apart, and the tree gives up.</summary>
    private const float END_OF_THE_WORLD = 1e6f;

    private static ulong lastId;

    private DynamicTree? tree;
    private bool isChanged;
    private int componentsSeen = -1;
    private bool isHeard;

    // Of the space in which the triangles lie.
    private Vector3 position, scale;
    private Quaternion rotation;
    private float side;

    public AnyCollider Collider => collider;

    public SceneObject Object => collider.SceneObject;

    /// <summary>Decides which side of a pair comes first, equally in equal worlds.</summary>
    public ulong Id { get; } = Interlocked.Increment(ref lastId);

    /// <summary>Counts how often the collider was switched on: off and on again is a way out of a zone and a way in.</summary>
    public int Life { get; private set; }

    /// <summary>Searched after every step.</summary>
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

    /// <param name="mask">Asks the layer of the collider's own object.</param>
    public bool Answers(int mask, TriggerMode triggers) =>
        (mask & 1 << collider.SceneObject.Layer) != 0 && !collider.IsGone
        && (triggers != TriggerMode.Ignore || !collider.isTrigger);

    /// <summary>Whether anybody beside the collider or beside its body overrides one of these hooks.</summary>
    public bool IsHeard(Hooks hooks)
    {
        int components = Object.Components.Count + (Carrier?.SceneObject.Components.Count ?? 0);
        if (components != componentsSeen)
        {
            componentsSeen = components;
            isHeard = Overrides(Object, hooks) || Carrier != null && Overrides(Carrier.SceneObject, hooks);
        }
        return isHeard;
    }

    /// <summary>Parts of one thing are no zones for each other.</summary>
    public bool BelongsWith(ColliderEntry other) =>
        Carrier == null ? Object == other.Object : Carrier == other.Carrier;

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
        search.Reshaped(this, exists: false);
    }

    /// <summary>Its place, shape or body may be another one now; looked at before the next question.</summary>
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
        // What has no size, or no place that can be told, meets nobody.
        if (bounds.Size == Vector3.Zero
            || !Vector3.LessThanOrEqualAll(new(-END_OF_THE_WORLD), Min) || !Vector3.LessThanOrEqualAll(Max, new(END_OF_THE_WORLD)))
        {
            Remove();
            return;
        }
        var wanted = Carrier == null ? search.Level : search.Live;
        bool isInside = Vector3.LessThanOrEqualAll(WorldBoundingBox.Min, Min) && Vector3.LessThanOrEqualAll(Max, WorldBoundingBox.Max);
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

    private Vector3 ToWorld(Vector3 point, Vector3 origin) => Vector3.Transform(point * scale, rotation) + (position - origin);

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
