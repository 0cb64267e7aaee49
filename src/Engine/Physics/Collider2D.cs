namespace Vantrel.Engine.Physics;

/// <summary>A 2D collision shape, which ignores z. Otherwise like <see cref="Collider"/>.</summary>
public abstract class Collider2D : AnyCollider
{
    [Authored] public Vector2 center { get; set => Set(ref field, value); }

    public Body2D? Body => SceneObject.GetInParents<Body2D>();

    internal override Component? Carrier => Body;

    internal override Vector3 Origin => Transform.Position with { Z = 0 };

    private protected override ShapeSearch Search => World.Physics2D.Search;

    private protected ConvexShape Flat(Vector2 half, float radius) => new(
        Transform.ToWorld(new Vector3(center, 0)) with { Z = 0 },
        Quaternion.CreateFromAxisAngle(Vector3.UnitZ, Body2D.Angle(Transform)),
        new Vector3(half, 0),
        radius);
}

public sealed class BoxCollider2D : Collider2D
{
    [Authored] public Vector2 size { get; set => Set(ref field, value); } = Vector2.One;

    internal override ConvexShape Shape =>
        Flat(Vector2.Abs(size * new Vector2(Transform.Scale.X, Transform.Scale.Y)) / 2, 0);
}

public sealed class CircleCollider2D : Collider2D
{
    [Authored] public float radius { get; set => Set(ref field, value); } = 0.5f;

    internal override ConvexShape Shape =>
        Flat(Vector2.Zero, radius * MathF.Max(MathF.Abs(Transform.Scale.X), MathF.Abs(Transform.Scale.Y)));
}

/// <summary>The solid tiles of the <see cref="TileMap"/> on the same object.</summary>
public sealed class TileMapCollider2D : Collider2D
{
    internal TileField? Tiles => field ??= SceneObject.Get<TileMap>() is { } map ? new TileField(map) : null;

    internal override Triangles? Triangles => Tiles is { Blocks.Count: > 0 } ? Tiles : null;
}
