namespace Vantrel.Engine.Tests.Physics;

/// <summary>A test world with helpers for placing colliders.</summary>
internal sealed class Level : IDisposable
{
    private readonly World.Entry entry;

    public Level()
    {
        entry = World.Enter();
    }

    public World World { get; } = new();

    public PhysicsSpace Physics => World.Physics;

    public void Dispose()
    {
        entry.Dispose();
        World.Dispose();
    }

    public T Put<T>(Vector3 position, Vector3 euler = default, SceneObject? parent = null, int layer = 0)
        where T : Component, new()
    {
        var holder = new SceneObject(typeof(T).Name, parent) { Layer = layer };
        holder.Transform.LocalPosition = position;
        holder.Transform.LocalRotation = MathEx.Euler(euler);
        return holder.Add<T>();
    }

    /// <param name="top">The centre of its top face, about which it is rotated.</param>
    public BoxCollider Box(Vector3 top, Vector3 size, Vector3 euler = default)
    {
        var box = Put<BoxCollider>(top, euler);
        box.size = size;
        box.center = new Vector3(0, -size.Y / 2, 0);
        return box;
    }

    public BoxCollider Floor() => Box(Vector3.Zero, new Vector3(200, 10, 200));

    /// <summary>Stairs that rise along z from the given line, with a landing behind them.</summary>
    public void Stairs(float x, float z, int steps, float rise, float run)
    {
        for (int i = 1; i <= steps; i++)
            Box(new Vector3(x, i * rise, z + (i - 0.5f) * run + 10), new Vector3(3, i * rise, run + 20));
    }

    /// <summary>A box as a mesh, for testing triangle collisions.</summary>
    public static Mesh BoxMesh(Vector3 size)
    {
        var corners = new Vector3[8];
        for (int i = 0; i < 8; i++)
            corners[i] = (new Vector3(i & 1, i >> 1 & 1, i >> 2) - new Vector3(0.5f)) * size;
        // Anticlockwise as seen from outside.
        int[] indices =
        [
            0, 1, 3, 0, 3, 2, 5, 4, 6, 5, 6, 7, 4, 0, 2, 4, 2, 6,
            1, 5, 7, 1, 7, 3, 2, 3, 7, 2, 7, 6, 4, 5, 1, 4, 1, 0,
        ];
        return new Mesh { Positions = corners, Indices = indices };
    }
}
