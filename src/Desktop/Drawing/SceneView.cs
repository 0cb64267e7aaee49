namespace Vantrel.Desktop.Drawing;

/// <summary>
/// A view frustum and its matrix. Rendering is camera-relative, which avoids jitter far from the origin. Depth runs from -1
/// to 1 as in GL; the projections of <see cref="System.Numerics"/> give 0 to 1.
/// </summary>
internal readonly struct SceneView
{
    private readonly Vector4 x;
    private readonly Vector4 y;
    private readonly Vector4 z;
    private readonly Vector4 w;

    public SceneView(Vector3 eye, Vector3 right, Vector3 up, in Matrix4x4 matrix, int layers)
    {
        (Eye, Right, Up, Matrix, Layers) = (eye, right, up, matrix, layers);
        x = new Vector4(matrix.M11, matrix.M21, matrix.M31, matrix.M41);
        y = new Vector4(matrix.M12, matrix.M22, matrix.M32, matrix.M42);
        z = new Vector4(matrix.M13, matrix.M23, matrix.M33, matrix.M43);
        w = new Vector4(matrix.M14, matrix.M24, matrix.M34, matrix.M44);
    }

    public Vector3 Eye { get; }

    /// <summary>The camera's right axis in world space.</summary>
    public Vector3 Right { get; }

    public Vector3 Up { get; }

    /// <summary>From camera-relative positions to clip space.</summary>
    public Matrix4x4 Matrix { get; }

    /// <summary>The mask of visible layers.</summary>
    public int Layers { get; }

    public static SceneView Of(Camera camera)
    {
        var place = camera.Transform;
        var (near, far) = (camera.nearClipPlane, camera.farClipPlane);
        float aspect = camera.Aspect, depth = far - near;
        var turn = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(place.Rotation));
        Matrix4x4 projection;
        if (camera.orthographic)
        {
            float scale = 1 / camera.orthographicSize;
            projection = new Matrix4x4(
                scale / aspect, 0, 0, 0, 0, scale, 0, 0, 0, 0, 2 / depth, 0, 0, 0, -(far + near) / depth, 1);
        }
        else
        {
            float scale = 1 / MathF.Tan(camera.fieldOfView * MathF.PI / 360);
            projection = new Matrix4x4(
                scale / aspect, 0, 0, 0, 0, scale, 0, 0, 0, 0, (far + near) / depth, 1, 0, 0, -2 * far * near / depth, 0);
        }
        return new SceneView(place.Position, place.Right, place.Up, turn * projection, camera.layers);
    }

    /// <summary>
    /// Moves a position towards the camera, and returns the scale that keeps its apparent size. Orthographic views leave it
    /// unchanged.
    /// </summary>
    /// <param name="place">Relative to the camera.</param>
    public (Vector3 Place, float Share) PutInFront(Vector3 place, float distance)
    {
        if (Matrix.M44 != 0)
            return (place, 1);
        float share = MathF.Max(1 - distance / MathF.Max(place.Length(), 0.1f), 0.5f);
        return (place * share, share);
    }

    /// <summary>The same view, flipped vertically.</summary>
    public SceneView Flipped() => new(Eye, Right, Up, Matrix * Matrix4x4.CreateScale(1, -1, 1), Layers);

    /// <summary>
    /// The part of the picture that holds this box, in shares from its bottom left corner; all of it for a box that reaches
    /// behind the eye.
    /// </summary>
    public (Vector2 From, Vector2 To) Find(Bounds box)
    {
        var (from, to) = (Vector2.One, Vector2.Zero);
        for (int i = 0; i < 8; i++)
        {
            var corner = box.Min + box.Size * new Vector3(i & 1, i >> 1 & 1, i >> 2);
            var place = Vector4.Transform(corner - Eye, Matrix);
            if (place.W <= 0)
                return (Vector2.Zero, Vector2.One);
            var share = new Vector2(place.X, place.Y) / place.W / 2 + new Vector2(0.5f);
            (from, to) = (Vector2.Min(from, share), Vector2.Max(to, share));
        }
        return (Vector2.Max(from, Vector2.Zero), Vector2.Min(to, Vector2.One));
    }

    /// <summary>Frustum test: false only for a sphere that is wholly outside.</summary>
    public bool Sees(Vector3 center, float radius)
    {
        center -= Eye;
        return IsInside(w + x, center, radius) && IsInside(w - x, center, radius)
            && IsInside(w + y, center, radius) && IsInside(w - y, center, radius)
            && IsInside(w + z, center, radius) && IsInside(w - z, center, radius);
    }

    /// <summary>
    /// False also from inside the body that hides them, as in first person: in front of it they would fill the picture.
    /// </summary>
    public bool Sees(ParticleSystem system) =>
        Sees(system.Transform.Position, system.Bounds.Size.X / 2)
        && Vector3.DistanceSquared(system.Transform.Position, Eye) >= system.inFront * system.inFront;

    public bool Sees(SceneObject seen) => (Layers & (1 << seen.Layer)) != 0;

    private static bool IsInside(Vector4 plane, Vector3 point, float radius) =>
        Vector4.Dot(plane, new Vector4(point, 1)) >= -radius * new Vector3(plane.X, plane.Y, plane.Z).Length();
}
