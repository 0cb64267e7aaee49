namespace Vantrel.Engine.Physics;

/// <summary>What colliders of the solid and of the flat world have in common.</summary>
public abstract class AnyCollider : Component
{
    private ColliderEntry? entry;

    /// <summary>Stops nobody, but has zones: components here and on the other side hear who comes and goes.</summary>
    [Authored] public bool isTrigger { get; set => Set(ref field, value); }

    /// <summary>In the world. Right on servers and on inactive objects too.</summary>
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

    /// <summary>Where the object stands among the shapes.</summary>
    internal virtual Vector3 Origin => Transform.Position;

    internal virtual ConvexShape Shape => ConvexShape.Ball(Origin, 0);

    /// <summary>Instead of a shape, in the object's own space.</summary>
    internal virtual Triangles? Triangles => null;

    private protected abstract ShapeSearch Search { get; }

    /// <summary>Its shape, its body or what it is part of may be another one now.</summary>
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

    /// <summary>For the fields of the shapes, which may change at any time.</summary>
    private protected void Set<T>(ref T field, T value)
    {
        field = value;
        Change();
    }
}
