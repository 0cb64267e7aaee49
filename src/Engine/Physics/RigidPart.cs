using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Vantrel.Engine.Physics;

/// <summary>A collider as a shape of a simulated body, at a fixed offset.</summary>
internal sealed class RigidPart : RigidBodyShape
{
    private readonly ConvexShape shape;
    private readonly Vector3 center;

    public RigidPart(ColliderEntry entry, Transform body)
    {
        Collider = (Collider)entry.Collider;
        center = Collider.center;
        var turned = Quaternion.Conjugate(body.Rotation);
        shape = entry.Shape with
        {
            Center = Vector3.Transform(entry.Shape.Center - body.Position, turned),
            Rotation = turned * entry.Shape.Rotation,
        };
        UpdateWorldBoundingBox();
    }

    public Collider Collider { get; }

    /// <summary>The shape in world space, at the simulated body's pose.</summary>
    public ConvexShape Placed => shape with
    {
        Center = RigidBody.Position + Vector3.Transform(shape.Center, RigidBody.Orientation),
        Rotation = (Quaternion)RigidBody.Orientation * shape.Rotation,
    };

    public bool Fits(ColliderEntry entry) =>
        center == Collider.center && shape.Half == entry.Shape.Half && shape.Radius == entry.Shape.Radius;

    public override void SupportMap(in JVector direction, out JVector result) => shape.SupportMap(direction, out result);

    public override void GetCenter(out JVector point) => point = shape.Center;

    /// <summary>Approximated by its bounding box, at density 1.</summary>
    public override void CalculateMassInertia(out JSymmetricMatrix inertia, out JVector com, out float mass)
    {
        var half = shape.Half + new Vector3(shape.Radius);
        var squares = half * half;
        mass = 8 * half.X * half.Y * half.Z;
        com = shape.Center;
        inertia = JSymmetricMatrix.CreateScale(
            new JVector(squares.Y + squares.Z, squares.X + squares.Z, squares.X + squares.Y) * (mass / 3));
    }
}
