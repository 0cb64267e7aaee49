using System.Runtime.CompilerServices;
using Jitter2.Collision;
using Jitter2.DataStructures;

namespace Vantrel.Engine.Physics;

/// <summary>The spatial queries shared by 3D and 2D physics; 2D shapes all lie at z = 0.</summary>
/// <param name="hooks">The zone hooks of this space.</param>
/// <param name="notify">Calls a zone hook: with the component, the other collider, and whether it enters or exits.</param>
/// <param name="reshape">Called when a collider has changed, with whether it still exists.</param>
internal sealed class ShapeSearch(
    Hooks hooks, Action<Component, AnyCollider, bool> notify, Action<ColliderEntry, bool> reshape)
{
    private readonly List<ColliderEntry> candidates = [];
    private readonly List<Triangle> near = [];
    private readonly Stack<int> open = new();

    /// <summary>
    /// Static colliders: ground, houses, trees. They have their own tree, or they would slow down every search among the
    /// dynamic ones.
    /// </summary>
    public DynamicTree Level { get; } = new(static (_, _) => false);

    /// <summary>Dynamic colliders: those with a body.</summary>
    public DynamicTree Live { get; } = new(static (_, _) => false);

    public List<ColliderEntry> Changed { get; } = [];

    public LayerRules Layers { get; } = World.Current.Get<LayerRules>();

    private Zones Zones => field ??= new Zones(hooks, FindInZone, notify);

    /// <summary>Applies the collider changes made since the last query.</summary>
    public void Refresh()
    {
        for (int i = 0; i < Changed.Count; i++)
            Changed[i].Refresh();
        Changed.Clear();
    }

    public void Reshaped(ColliderEntry entry, bool exists)
    {
        Zones.Refresh(entry, exists && entry.Collider.isTrigger);
        reshape(entry, exists);
    }

    public void StepZones()
    {
        Refresh();
        Zones.Step();
    }

    /// <summary>Finds the colliders whose bounds overlap a box.</summary>
    public void Find(Vector3 min, Vector3 max, int mask, TriggerMode triggers, List<ColliderEntry> found)
    {
        Refresh();
        found.Clear();
        var search = new BoxSearch(min, max, mask, triggers, found);
        Level.Query(ref search, new(min, max));
        Live.Query(ref search, new(min, max));
    }

    /// <summary>The colliders that overlap a sphere. The next query reuses the list.</summary>
    public List<ColliderEntry> Overlap(Vector3 center, float radius, int mask, TriggerMode triggers)
    {
        var ball = ConvexShape.Ball(center, radius);
        Find(center - ball.Reach, center + ball.Reach, mask, triggers, candidates);
        int count = 0;
        for (int i = 0; i < candidates.Count; i++)
        {
            if (Overlap(candidates[i], ball))
                candidates[count++] = candidates[i];
        }
        candidates.RemoveRange(count, candidates.Count - count);
        return candidates;
    }

    public List<AnyCollider> FindOverlapping(ColliderEntry trigger)
    {
        Refresh();
        var found = new List<ColliderEntry>();
        FindInZone(trigger, found);
        return found.ConvertAll(static entry => entry.Collider);
    }

    /// <summary>The colliders whose bounds lie in the path of a shape that starts at the ray's origin.</summary>
    /// <param name="isLevelOnly">Leaves out all that belong to a body.</param>
    public List<ColliderEntry> Trace(
        Ray ray, in ConvexShape shape, float distance, int mask, TriggerMode triggers, bool isLevelOnly = false)
    {
        Refresh();
        candidates.Clear();
        Trace(Level, ray, shape.Reach, distance, mask, triggers);
        if (!isLevelOnly)
            Trace(Live, ray, shape.Reach, distance, mask, triggers);
        return candidates;
    }

    /// <summary>Moves a shape along the ray towards one collider.</summary>
    /// <param name="reach">The maximum distance; after a hit, the distance to it.</param>
    public bool Cast(ColliderEntry entry, Ray ray, in ConvexShape shape, ref float reach, out Vector3 normal)
    {
        if (entry.Triangles == null)
        {
            var obstacle = entry.Shape with { Center = entry.Shape.Center - ray.Origin };
            return ShapeCast.Against(shape, ray.Direction, ref reach, obstacle, out normal) == CastResult.Hit;
        }
        if (shape.IsPoint)
            return entry.Raycast(ray, ref reach, out normal);
        normal = default;
        var (start, end) = (ray.Origin, ray.At(reach));
        near.Clear();
        entry.Find(Vector3.Min(start, end) - shape.Reach, Vector3.Max(start, end) + shape.Reach, ray.Origin, near);
        bool isHit = false;
        float nearest = reach;
        foreach (var triangle in near)
        {
            var result = ShapeCast.Against(shape, ray.Direction, ref nearest, triangle, out var found);
            if (result == CastResult.Overlap)
                return false;
            if (result != CastResult.Hit)
                continue;
            normal = found;
            isHit = true;
        }
        reach = nearest;
        return isHit;
    }

    private void FindInZone(ColliderEntry trigger, List<ColliderEntry> found)
    {
        Find(trigger.Min, trigger.Max, -1, TriggerMode.Include, candidates);
        foreach (var entry in candidates)
        {
            // Static triggers aren't tested against meshes or terrain.
            bool isPossible = entry.Triangles == null || trigger is { Triangles: null, Carrier: not null };
            if (isPossible && !entry.BelongsWith(trigger) && Layers.Meet(entry.Object, trigger.Object)
                && (trigger.Triangles == null ? Overlap(entry, trigger.Shape) : Overlap(trigger, entry.Shape)))
                found.Add(entry);
        }
    }

    private bool Overlap(ColliderEntry entry, in ConvexShape shape)
    {
        if (entry.Triangles == null)
            return Touch(entry.Shape with { Center = entry.Shape.Center - shape.Center }, shape);
        near.Clear();
        entry.Find(shape.Center - shape.Reach, shape.Center + shape.Reach, shape.Center, near);
        foreach (var triangle in near)
        {
            if (Touch(triangle, shape))
                return true;
        }
        return false;
    }

    /// <param name="obstacle">Relative to the shape.</param>
    private static bool Touch<T>(in T obstacle, in ConvexShape shape) where T : struct, IObstacle =>
        obstacle.Distance(shape with { Center = default }, out _) <= obstacle.Radius + shape.Radius;

    private void Trace(DynamicTree tree, Ray ray, Vector3 margin, float distance, int mask, TriggerMode triggers)
    {
        if (tree.Root == DynamicTree.NullNode)
            return;
        var nodes = tree.Nodes;
        var inverse = Triangles.Inverse(ray.Direction);
        open.Push(tree.Root);
        while (open.TryPop(out int at))
        {
            ref readonly var node = ref nodes[at];
            if (!Triangles.Enters(
                node.ExpandedBox.Min - margin, node.ExpandedBox.Max + margin, ray.Origin, inverse, distance, out _))
                continue;
            if (!node.IsLeaf)
            {
                open.Push(node.Left);
                open.Push(node.Right);
            }
            else if (Unsafe.As<ColliderEntry>(node.Proxy!) is var entry && entry.Matches(mask, triggers)
                && Triangles.Enters(entry.Min - margin, entry.Max + margin, ray.Origin, inverse, distance, out _))
                candidates.Add(entry);
        }
    }

    private readonly struct BoxSearch(Vector3 min, Vector3 max, int mask, TriggerMode triggers, List<ColliderEntry> found)
        : ISink<IDynamicTreeProxy>
    {
        public void Add(in IDynamicTreeProxy proxy)
        {
            var entry = Unsafe.As<ColliderEntry>(proxy);
            if (entry.Matches(mask, triggers) && Triangles.Touch(entry.Min, entry.Max, min, max))
                found.Add(entry);
        }
    }
}
