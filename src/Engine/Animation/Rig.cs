namespace Vantrel.Engine.Animation;

/// <summary>
/// The bones below an animator or clip player, found by name. Only animated bones are written, so other code may move the
/// model's remaining objects.
/// </summary>
internal sealed class Rig
{
    private readonly List<Transform> bones = [];
    private readonly BonePose[] rest;
    private readonly Dictionary<string, int> indices = [];

    /// <summary>Keyed by the bone list that all clips of a file share: each bone's index in this rig, or -1.</summary>
    private readonly Dictionary<string[], int[]> maps = new(ReferenceEqualityComparer.Instance);
    private readonly bool[] isMoved;

    /// <summary>
    /// Breadth first: armour brings its own skeleton with the same bone names, deeper in the tree. Skinned meshes are
    /// skipped even if they are named like a bone.
    /// </summary>
    public Rig(SceneObject root)
    {
        var waiting = new Queue<SceneObject>(root.Children);
        while (waiting.TryDequeue(out var found))
        {
            if (found.Get<Animator>() != null || found.Get<ClipPlayer>() != null)
                continue;
            if (found.Get<SkinnedMeshRenderer>() == null && indices.TryAdd(found.Name, bones.Count))
                bones.Add(found.Transform);
            foreach (var child in found.Children)
                waiting.Enqueue(child);
        }
        rest = [.. bones.Select(static bone => new BonePose(bone.LocalPosition, bone.LocalRotation, bone.LocalScale))];
        isMoved = new bool[bones.Count];
        RootBone = Find("Root");
    }

    public int Count => bones.Count;

    /// <summary>The rest pose.</summary>
    public ReadOnlySpan<BonePose> Rest => rest;

    /// <summary>The bone that carries root motion; -1 without one.</summary>
    public int RootBone { get; }

    public int Find(string name) => indices.GetValueOrDefault(name, -1);

    /// <summary>Whether a bone is the named one or a descendant of it.</summary>
    public bool IsBelow(int bone, string name)
    {
        for (var place = bones[bone].SceneObject; place != null; place = place.Parent)
        {
            if (place.Name == name)
                return true;
        }
        return false;
    }

    /// <param name="phase">Normalized time, 0 to 1.</param>
    public void Sample(BoneClip clip, float phase, Span<BonePose> into)
    {
        float at = phase * clip.Length * BoneClip.RATE;
        int first = (int)at;
        var from = clip.Frame(first);
        var to = clip.Frame(first + 1);
        int[] map = MapOf(clip.Bones);
        rest.CopyTo(into);
        for (int i = 0; i < map.Length; i++)
        {
            if (map[i] >= 0)
                into[map[i]] = BonePose.Lerp(from[i], to[i], at - first);
        }
    }

    /// <summary>The root bone's displacement between two phases, which may lie in different loops.</summary>
    public Vector3 RootMotion(BoneClip clip, float fromPhase, float toPhase)
    {
        int track = RootBone < 0 ? -1 : Array.IndexOf(MapOf(clip.Bones), RootBone);
        if (track < 0)
            return default;
        Vector3 At(float phase)
        {
            float at = (phase - MathF.Floor(phase)) * clip.Length * BoneClip.RATE;
            var place =
                Vector3.Lerp(clip.Frame((int)at)[track].Position, clip.Frame((int)at + 1)[track].Position, at - (int)at);
            return place + (clip.Frame(int.MaxValue)[track].Position - clip.Frame(0)[track].Position) * MathF.Floor(phase);
        }
        return At(toPhase) - At(fromPhase);
    }

    public void Apply(ReadOnlySpan<BonePose> pose)
    {
        for (int i = 0; i < pose.Length; i++)
        {
            if (!isMoved[i] || !bones[i].IsAlive())
                continue;
            var bone = bones[i];
            bone.LocalPosition =
                i == RootBone ? pose[i].Position with { X = rest[i].Position.X, Z = rest[i].Position.Z } : pose[i].Position;
            bone.LocalRotation = MathEx.Normalize(pose[i].Rotation);
            bone.LocalScale = pose[i].Scale;
        }
    }

    /// <summary>Marks a bone as animated, for one that code rotates.</summary>
    public void Claim(int bone) => isMoved[bone] = true;

    /// <param name="shares">A mask with a weight per bone; empty for all bones.</param>
    public static void Blend(
        Span<BonePose> pose, ReadOnlySpan<BonePose> other, float weight, ReadOnlySpan<float> shares = default)
    {
        for (int i = 0; i < pose.Length; i++)
        {
            float share = shares.IsEmpty ? weight : weight * shares[i];
            if (share > 0)
                pose[i] = BonePose.Lerp(pose[i], other[i], share);
        }
    }

    private int[] MapOf(string[] clipBones)
    {
        if (maps.TryGetValue(clipBones, out int[]? map))
            return map;
        map = [.. clipBones.Select(Find)];
        foreach (int bone in map.Where(static bone => bone >= 0))
            isMoved[bone] = true;
        maps.Add(clipBones, map);
        return map;
    }
}
