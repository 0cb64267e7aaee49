namespace Vantrel.Engine.Physics;

/// <summary>A 3D collision shape. It follows the object's transform and belongs to the nearest body above it.</summary>
public abstract class Collider : AnyCollider
{
    [Authored] public Vector3 center { get; set => Set(ref field, value); }

    public Body? Body => SceneObject.GetInParents<Body>();

    internal override Component? Carrier => Body;

    private protected override ShapeSearch Search => World.Physics.Search;
}

public sealed class BoxCollider : Collider
{
    [Authored] public Vector3 size { get; set => Set(ref field, value); } = Vector3.One;

    internal override ConvexShape Shape =>
        new(Transform.ToWorld(center), Transform.Rotation, Vector3.Abs(size * Transform.Scale) / 2, 0);
}

public sealed class SphereCollider : Collider
{
    [Authored] public float radius { get; set => Set(ref field, value); } = 0.5f;

    internal override ConvexShape Shape
    {
        get
        {
            var scale = Vector3.Abs(Transform.Scale);
            return ConvexShape.Ball(
                Transform.ToWorld(center), radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
        }
    }
}

public sealed class CapsuleCollider : Collider
{
    [Authored] public float radius { get; set => Set(ref field, value); } = 0.5f;

    /// <summary>From end to end, caps included.</summary>
    [Authored] public float height { get; set => Set(ref field, value); } = 2;
    [Authored] public Axis direction { get; set => Set(ref field, value); } = Axis.Y;

    internal override ConvexShape Shape
    {
        get
        {
            var scale = Vector3.Abs(Transform.Scale);
            int along = (int)direction;
            float thick = radius * MathF.Max(scale[(along + 1) % 3], scale[(along + 2) % 3]);
            var line = Vector3.Zero;
            line[along] = MathF.Max(0, height * scale[along] / 2 - thick);
            return new ConvexShape(Transform.ToWorld(center), Transform.Rotation, line, thick);
        }
    }
}

/// <summary>Never moved by forces. Rays hit a triangle from its front only.</summary>
public sealed class MeshCollider : Collider
{
    [Authored] public Mesh? mesh { get; set => Set(ref field, value); }

    internal override Triangles? Triangles => mesh is { Indices.Length: > 0 } ? TriangleTree.Of(mesh) : null;
}

/// <summary>The surface of the <see cref="Terrain"/> on the same object.</summary>
public sealed class TerrainCollider : Collider
{
    internal override Triangles? Triangles => SceneObject.Get<Terrain>()?.Surface;
}

public enum Axis
{
    X,
    Y,
    Z,
}
