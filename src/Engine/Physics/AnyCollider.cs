namespace Vantrel.Engine.Physics;

/// <summary>The base of 3D and 2D colliders.</summary>
public abstract class AnyCollider : Component
{
    private ColliderEntry? entry;

    /// <summary>Blocks nothing, but calls the zone hooks of both objects when another collider enters or leaves.</summary>
    [Authored] public bool isTrigger { get; set => Set(ref field, value); }

    /// <summary>In world space. Also valid on servers and on inactive objects.</summary>
    public Bounds Bounds
    {
        get
        {
            if (Triangles is { } triangles)
            {
                var (size, matrix) = (triangles.Max - triangles.Min, Transform.Matrix);
                matrix.Translation = Origin;
                return new Bounds(triangles.Min + size / 2, size).Transform(matrix);
            }
            var shape = Shape;
            return new Bounds(shape.Center, shape.Reach * 2);
        }
    }

    /// <summary>The body it belongs to.</summary>
    internal abstract Component? Carrier { get; }

    /// <summary>The object's position in physics space; z is 0 in 2D.</summary>
    internal virtual Vector3 Origin => Transform.Position;

    internal virtual ConvexShape Shape => ConvexShape.Ball(Origin, 0);

    /// <summary>Used instead of a convex shape; in local space.</summary>
    internal virtual Triangles? Triangles => null;

    private protected abstract ShapeSearch Search { get; }

    /// <summary>Those that a trigger's zone hooks would report after the next physics step; none while it is off.</summary>
    public List<AnyCollider> FindOverlapping() => IsActivated ? Search.FindOverlapping(entry!) : [];

    /// <summary>Whether it is on one of these objects or below it.</summary>
    internal bool BelongsTo(List<SceneObject> objects)
    {
        for (var part = SceneObject; part != null && objects.Count > 0; part = part.Parent)
        {
            if (objects.Contains(part))
                return true;
        }
        return false;
    }

    /// <summary>Marks its shape, position or body as changed.</summary>
    internal void Change() => entry?.Change();

    protected internal override void OnActivated()
    {
        entry ??= new ColliderEntry(this, Search);
        Transform.Moved += entry.Change;
        entry.Add();
    }

    protected internal override void OnDeactivated()
    {
        Transform.Moved -= entry!.Change;
        entry.Remove();
    }

    /// <summary>Setter for shape properties, which may change at any time.</summary>
    private protected void Set<T>(ref T field, T value)
    {
        field = value;
        Change();
    }
}
