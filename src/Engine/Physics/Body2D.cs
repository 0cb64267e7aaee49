using Rigid = nkast.Aether.Physics2D.Dynamics.Body;

namespace Vantrel.Engine.Physics;

/// <summary>A rigid body made of the 2D colliders on its object and below it. It rotates only about z.</summary>
public sealed class Body2D : Component
{
    private Vector2 velocity;

    [Authored] public float gravityScale { get; set; } = 1;

    /// <summary>Moved by code only: nothing pushes it.</summary>
    [Authored] public bool isKinematic { get; set => Set(ref field, value); }
    [Authored] public FrozenMotion frozen { get; set => Set(ref field, value); }

    /// <summary>Objects that it passes through, with their descendants, such as those that it carries.</summary>
    public List<SceneObject> Ignored { get; } = [];

    public Vector2 Velocity
    {
        get => Rigid == null ? velocity : new Vector2(Rigid.LinearVelocity.X, Rigid.LinearVelocity.Y);
        set
        {
            velocity = value;
            Rigid?.LinearVelocity = new(value.X, value.Y);
        }
    }

    /// <summary>Its counterpart in the simulation, while forces may move it.</summary>
    internal Rigid? Rigid { get; set; }

    /// <summary>The pose after the last step, used to detect that code has moved the object.</summary>
    internal (Vector3 Position, float Angle) Left { get; set; }

    internal bool IsMoved => IsActivated && !isKinematic && !frozen.HasFlag(FrozenMotion.Position);

    /// <summary>The rotation about z, in radians.</summary>
    internal static float Angle(Transform transform)
    {
        var right = transform.Right;
        return right.Y == 0 && right.X > 0 ? 0 : MathF.Atan2(right.Y, right.X);
    }

    protected internal override void OnActivated() => Follow();

    protected internal override void OnDeactivated() => Follow();

    private void Follow()
    {
        World.Physics2D.Bodies.Refresh(this);
        foreach (var collider in SceneObject.GetAllInChildren<Collider2D>())
            collider.Change();
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (IsActivated)
            Follow();
    }
}
