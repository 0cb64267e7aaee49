namespace Vantrel.Engine.Animation;

/// <summary>
/// The bones below one player of clips, found by name. Only those that some clip moves are written, so that others may turn
/// a figure's remaining objects.
/// </summary>
internal sealed class Rig
{
    private readonly List<Transform> bones = [];
    private readonly BonePose[] rest;
    private readonly Dictionary<string, int> indices = [];

    /// <summary>By the list of bones that all clips of a file share: the place of each in this rig, or -1.</summary>
    private readonly Dictionary<string[], int[]> maps = new(ReferenceEqualityComparer.Instance);
    private readonly bool[] isMoved;

    /// <summary>
    /// Nearest first: armour brings a skeleton of its own along and hangs deeper than the bone whose name it repeats. What
    /// bends is no bone, though it may be called as one.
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

    /// <summary>As the model was made.</summary>
    public ReadOnlySpan<BonePose> Rest => rest;

    /// <summary>Carries the figure's way over the ground; -1 without one.</summary>
    public int RootBone { get; }

    public int Find(string name) => indices.GetValueOrDefault(name, -1);

    /// <summary>Whether a bone is the named one or hangs below it.</summary>
    public bool IsBelow(int bone, string name)
    {
        for (var place = bones[bone].SceneObject; place != null; place = place.Parent)
        {
            if (place.Name == name)
                return true;
        }
        return false;
    }

    /// <param name="phase">The share of the clip's length.</param>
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

    /// <summary>
    /// How far the clip carries its root bone between two moments; the later one may lie in further rounds.
    /// </summary>
    public Vector3 RootWay(BoneClip clip, float fromPhase, float toPhase)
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

    /// <summary>For a bone that somebody turns by hand.</summary>
    public void Claim(int bone) => isMoved[bone] = true;

    /// <param name="shares">By bone; none means all alike.</param>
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
