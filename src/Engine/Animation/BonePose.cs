namespace Vantrel.Engine.Animation;

/// <summary>A bone's transform relative to its parent.</summary>
internal record struct BonePose(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    /// <summary>Neither turned, scaled nor moved, but for rounding errors.</summary>
    public bool IsPlain => Position.Length() < 1e-4f && MathF.Abs(Rotation.W) > 1 - 1e-6f
        && Vector3.Distance(Scale, Vector3.One) < 1e-4f;

    /// <summary>From a right-handed model file.</summary>
    public static BonePose Mirrored(SharpGLTF.Transforms.AffineTransform source)
    {
        source = source.GetDecomposed();
        return new BonePose(Mirrored(source.Translation), Mirrored(source.Rotation), source.Scale);
    }

    public static Vector3 Mirrored(Vector3 position) => position with { X = -position.X };

    public static Quaternion Mirrored(Quaternion rotation) => rotation with { Y = -rotation.Y, Z = -rotation.Z };

    public static BonePose Lerp(in BonePose from, in BonePose to, float share) => new(
        Vector3.Lerp(from.Position, to.Position, share),
        Quaternion.Lerp(from.Rotation, to.Rotation, share),
        Vector3.Lerp(from.Scale, to.Scale, share));
}
