using System.Runtime.CompilerServices;

namespace Vantrel.Engine.Physics;

/// <summary>A bounding volume hierarchy over a mesh's triangles.</summary>
internal sealed class TriangleTree : Triangles
{
    private const int LEAF_SIZE = 4;

    private static readonly ConditionalWeakTable<Mesh, TriangleTree> Known = [];

    private readonly Vector3[] points;
    private readonly Corners[] triangles;
    private readonly Node[] nodes;

    /// <param name="indices">In the renderer's winding; collision triangles use the opposite one.</param>
    private TriangleTree(Vector3[] points, int[] indices)
    {
        this.points = points;
        triangles = new Corners[indices.Length / 3];
        for (int i = 0; i < triangles.Length; i++)
            triangles[i] = new Corners(indices[i * 3], indices[i * 3 + 2], indices[i * 3 + 1]);
        var made = new List<Node> { default };
        Build(made, 0, 0, triangles.Length);
        nodes = [.. made];
    }

    public override Vector3 Min => nodes[0].Min;

    public override Vector3 Max => nodes[0].Max;

    /// <summary>Built once per mesh and cached while the mesh lives.</summary>
    public static TriangleTree Of(Mesh mesh) =>
        Known.GetValue(mesh, static mesh => new TriangleTree(mesh.Positions, mesh.Indices));

    public override void Find(Vector3 min, Vector3 max, List<Triangle> found) => Find(0, min, max, found);

    public override bool Raycast(Vector3 origin, Vector3 direction, float side, ref float reach, out Vector3 normal)
    {
        normal = default;
        float before = reach;
        Raycast(0, origin, direction, Inverse(direction), side, ref reach, ref normal);
        return reach < before;
    }

    private void Find(int at, Vector3 min, Vector3 max, List<Triangle> found)
    {
        var node = nodes[at];
        if (!Touch(node.Min, node.Max, min, max))
            return;
        if (node.Count == 0)
        {
            Find(node.First, min, max, found);
            Find(node.First + 1, min, max, found);
            return;
        }
        for (int i = node.First; i < node.First + node.Count; i++)
        {
            var triangle = this[i];
            if (Touch(Low(triangle), High(triangle), min, max))
                found.Add(triangle);
        }
    }

    private void Raycast(
        int at, Vector3 origin, Vector3 direction, Vector3 inverse, float side, ref float reach, ref Vector3 normal)
    {
        var node = nodes[at];
        for (int i = node.First; i < node.First + node.Count; i++)
            Meets(this[i], origin, direction, side, ref reach, ref normal);
        if (node.Count > 0)
            return;
        int near = node.First, far = near + 1;
        float toNear = EntryDistance(near, origin, inverse, reach), toFar = EntryDistance(far, origin, inverse, reach);
        if (toFar < toNear)
            (near, toNear, far, toFar) = (far, toFar, near, toNear);
        if (toNear <= reach)
            Raycast(near, origin, direction, inverse, side, ref reach, ref normal);
        if (toFar <= reach)
            Raycast(far, origin, direction, inverse, side, ref reach, ref normal);
    }

    private float EntryDistance(int at, Vector3 origin, Vector3 inverse, float reach) =>
        Enters(nodes[at].Min, nodes[at].Max, origin, inverse, reach, out float enter) ? enter : float.PositiveInfinity;

    private Triangle this[int i] => new(points[triangles[i].A], points[triangles[i].B], points[triangles[i].C]);

    private void Build(List<Node> made, int at, int first, int count)
    {
        Vector3 min = new(float.MaxValue), max = new(float.MinValue), least = min, most = max;
        for (int i = first; i < first + count; i++)
        {
            var triangle = this[i];
            (min, max) = (Vector3.Min(min, Low(triangle)), Vector3.Max(max, High(triangle)));
            var middle = Middle(triangle);
            (least, most) = (Vector3.Min(least, middle), Vector3.Max(most, middle));
        }
        int split = count > LEAF_SIZE ? Split(first, count, least, most) : 0;
        if (split == 0)
        {
            made[at] = new Node(min, max, first, count);
            return;
        }
        int left = made.Count;
        made[at] = new Node(min, max, left, 0);
        made.Add(default);
        made.Add(default);
        Build(made, left, first, split);
        Build(made, left + 1, first + split, count - split);
    }

    /// <summary>Partitions a range at the middle of its longest axis; returns the size of the first part.</summary>
    private int Split(int first, int count, Vector3 least, Vector3 most)
    {
        var size = most - least;
        int axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        float border = (least[axis] + most[axis]) / 2;
        int low = first, high = first + count;
        while (low < high)
        {
            if (Middle(this[low])[axis] < border)
                low++;
            else
            {
                high--;
                (triangles[low], triangles[high]) = (triangles[high], triangles[low]);
            }
        }
        int split = low - first;
        // All centres coincide: split evenly.
        return split == 0 || split == count ? count / 2 : split;
    }

    private static Vector3 Middle(in Triangle triangle) => triangle.A + triangle.B + triangle.C;

    private static Vector3 Low(in Triangle triangle) => Vector3.Min(triangle.A, Vector3.Min(triangle.B, triangle.C));

    private static Vector3 High(in Triangle triangle) => Vector3.Max(triangle.A, Vector3.Max(triangle.B, triangle.C));

    private readonly record struct Corners(int A, int B, int C);

    /// <summary>A leaf holds triangles; an inner node has two adjacent children.</summary>
    private readonly record struct Node(Vector3 Min, Vector3 Max, int First, int Count);
}
