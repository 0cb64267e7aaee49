using SharpGLTF.Schema2;

namespace Vantrel.Engine.Animation;

/// <summary>Reads the clips of a glTF file, mirrored as its meshes are.</summary>
internal static class ClipReader
{
    public static IReadOnlyList<Clip> Read(ModelRoot file)
    {
        var moved = file.LogicalAnimations.SelectMany(static clip => clip.Channels)
            .Select(static channel => channel.TargetNode)
            .Distinct().OrderBy(static node => node.LogicalIndex).ToArray();
        string[] names = [.. moved.Select(ModelReader.NameOf)];
        return [.. file.LogicalAnimations.Select(clip => Read(clip, moved, names))];
    }

    private static BoneClip Read(SharpGLTF.Schema2.Animation source, Node[] moved, string[] names)
    {
        int count = (int)MathF.Round(source.Duration * BoneClip.RATE) + 1;
        var frames = new BonePose[count * moved.Length];
        for (int bone = 0; bone < moved.Length; bone++)
        {
            var node = moved[bone];
            var rest = node.LocalTransform.GetDecomposed();
            var positions = Resample(
                source.FindTranslationChannel(node)?.GetTranslationSampler(), rest.Translation, count, Vector3.Lerp);
            var rotations =
                Resample(source.FindRotationChannel(node)?.GetRotationSampler(), rest.Rotation, count, Quaternion.Slerp);
            var scales = Resample(source.FindScaleChannel(node)?.GetScaleSampler(), rest.Scale, count, Vector3.Lerp);
            for (int frame = 0; frame < count; frame++)
                frames[frame * moved.Length + bone] =
                    new BonePose(BonePose.Mirrored(positions[frame]), BonePose.Mirrored(rotations[frame]), scales[frame]);
        }
        return new BoneClip { Name = source.Name ?? "", Length = source.Duration, Bones = names, Frames = frames };
    }

    /// <summary>One pass over the keys: the library's curve samplers are ten times slower.</summary>
    private static T[] Resample<T>(IAnimationSampler<T>? source, T rest, int count, Func<T, T, float, T> mix)
    {
        var result = new T[count];
        if (source == null)
        {
            Array.Fill(result, rest);
            return result;
        }
        if (source.InterpolationMode == AnimationInterpolationMode.CUBICSPLINE)
            throw new InvalidDataException("A clip has curved keys: export it with sampled ones.");
        var keys = source.GetLinearKeys().ToArray();
        bool isStepped = source.InterpolationMode == AnimationInterpolationMode.STEP;
        for (int frame = 0, key = 0; frame < count; frame++)
        {
            float time = frame / BoneClip.RATE;
            while (key < keys.Length - 1 && keys[key + 1].Key <= time + 1e-4f)
                key++;
            var (from, to) = (keys[key], keys[Math.Min(key + 1, keys.Length - 1)]);
            float share = isStepped || to.Key <= from.Key ? 0 : Math.Clamp((time - from.Key) / (to.Key - from.Key), 0, 1);
            result[frame] = share == 0 ? from.Value : mix(from.Value, to.Value, share);
        }
        return result;
    }
}
