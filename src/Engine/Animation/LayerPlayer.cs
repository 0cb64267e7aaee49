namespace Vantrel.Engine.Animation;

/// <summary>Plays one graph layer for one animator: the current state and the one that is fading out.</summary>
internal sealed class LayerPlayer
{
    private readonly LayerPlan plan;
    private readonly Rig rig;
    private readonly float[] shares;
    private readonly BonePose[] pose;
    private readonly BonePose[] leftPose;
    private readonly BonePose[] sample;
    private float[] weights = [];

    private int state;
    private float phase;

    /// <summary>The state that is fading out; -1 for a pose frozen in <see cref="leftPose"/>.</summary>
    private int left;
    private float leftPhase;
    private float leftCover;
    private float fade;
    private float fadeLength;

    public LayerPlayer(LayerPlan plan, Rig rig)
    {
        (this.plan, this.rig) = (plan, rig);
        (pose, leftPose, sample) = (new BonePose[rig.Count], new BonePose[rig.Count], new BonePose[rig.Count]);
        shares = plan.Source.bones.Count == 0 ? [] : new float[rig.Count];
        for (int i = 0; i < shares.Length; i++)
            shares[i] = plan.Source.bones.Exists(bone => rig.IsBelow(i, bone)) ? 1 : 0;
    }

    /// <summary>How much this layer contributes to the pose; 0 in a state without motions.</summary>
    public float Cover { get; private set; }

    /// <summary>The root bone's displacement in this frame.</summary>
    public Vector3 RootMotion { get; private set; }

    /// <summary>What a sprite renderer shows, if the layer plays sprites.</summary>
    public AnimationClip2D? Sprites { get; private set; }

    public Sprite? Sprite { get; private set; }

    /// <summary>All layers of the animator, this one included.</summary>
    public LayerPlayer[] Layers { get; set; } = [];

    public void Play(int hash)
    {
        int found = hash == 0 ? state : Array.FindIndex(plan.States, candidate => candidate.Hash == hash);
        if (found < 0)
            return;
        Freeze();
        (state, phase, fade, fadeLength) = (found, 0, 0, plan.States[found].EntryFade);
    }

    public void Advance(float seconds, float[] values, ClipOverrides? overrides)
    {
        if (plan.States.Length == 0)
            return;
        Leave(values);
        fade += seconds;
        RootMotion = default;
        Cover = Step(state, ref phase, seconds, values, overrides, pose, isCurrent: true);
        if (fade >= fadeLength)
            return;
        if (left >= 0)
            leftCover = Step(left, ref leftPhase, seconds, values, overrides, leftPose, isCurrent: false);
        float share = fade / fadeLength;
        if (Cover == 0)
            leftPose.CopyTo(pose, 0);
        else if (leftCover > 0)
            Rig.Blend(pose, leftPose, 1 - share);
        Cover = float.Lerp(leftCover, Cover, share);
    }

    public void AddTo(Span<BonePose> figure)
    {
        if (Cover > 0)
            Rig.Blend(figure, pose, Cover * plan.Source.weight, shares);
    }

    private void Leave(float[] values)
    {
        foreach (var transition in plan.FromAnywhere)
        {
            if ((transition.To != state || transition.HasTrigger) && Take(transition, values))
                return;
        }
        foreach (var transition in plan.States[state].Transitions)
        {
            if (Take(transition, values))
                return;
        }
    }

    private bool Take(TransitionPlan transition, float[] values)
    {
        if (phase < transition.ExitTime || !transition.IsOpen(values))
            return false;
        transition.UseUpTriggers(values);
        bool isFading = fade < fadeLength;
        if (isFading || transition.To == state)
            Freeze();
        else
            (left, leftPhase) = (state, phase);
        (state, phase) = (transition.To, transition.Joins ? FindPhase(transition.To) : 0);
        (fade, fadeLength) = (0, transition.Fade);
        return true;
    }

    private float FindPhase(int joined)
    {
        int hash = plan.States[joined].Hash;
        return Array.Find(Layers, layer => layer != this && layer.plan.States[layer.state].Hash == hash)?.phase ?? 0;
    }

    /// <summary>Freezes the current pose to fade out from, so that at most two states are ever blended.</summary>
    private void Freeze()
    {
        pose.CopyTo(leftPose, 0);
        (left, leftCover) = (-1, Cover);
    }

    /// <returns>1 when there was a clip to sample, else 0.</returns>
    private float Step(
        int index, ref float progress, float seconds, float[] values, ClipOverrides? overrides, BonePose[] into,
        bool isCurrent)
    {
        var playing = plan.States[index];
        var motions = playing.Motions;
        if (motions.Count == 0)
        {
            progress += seconds;
            return 0;
        }
        FindWeights(playing, values);
        float length = 0;
        for (int i = 0; i < motions.Count; i++)
            length += weights[i] * ClipOf(motions[i], overrides).Length / MathF.Max(motions[i].speed, 1e-3f);
        float before = progress;
        float speed = playing.Speed < 0 ? 1 : values[playing.Speed];
        progress += length > 0 ? seconds * speed / length : 1;
        if (isCurrent)
            ShowSprites(playing, overrides, progress);
        float total = 0;
        for (int i = 0; i < motions.Count; i++)
        {
            if (weights[i] <= 0 || ClipOf(motions[i], overrides) is not BoneClip clip)
                continue;
            total += weights[i];
            rig.Sample(clip, Round(playing, progress), total == weights[i] ? into : sample);
            if (total != weights[i])
                Rig.Blend(into, sample, weights[i] / total);
            if (isCurrent)
                RootMotion += rig.RootMotion(clip, Limit(playing, before), Limit(playing, progress)) * weights[i];
        }
        return total > 0 ? 1 : 0;
    }

    private static float Limit(StatePlan playing, float progress) =>
        playing.IsLooping ? progress : MathF.Min(progress, 0.9999f);

    private static float Round(StatePlan playing, float progress) =>
        playing.IsLooping ? progress - MathF.Floor(progress) : Math.Clamp(progress, 0, 1);

    private static Clip ClipOf(GraphMotion motion, ClipOverrides? overrides) =>
        motion.clip == null ? Nothing : overrides?.InPlaceOf(motion.clip) ?? motion.clip;

    private static readonly Clip Nothing = new();

    private void ShowSprites(StatePlan playing, ClipOverrides? overrides, float progress)
    {
        int nearest = 0;
        for (int i = 1; i < playing.Motions.Count; i++)
        {
            if (weights[i] > weights[nearest])
                nearest = i;
        }
        Sprites = ClipOf(playing.Motions[nearest], overrides) as AnimationClip2D;
        Sprite = Sprites?.At(Round(playing, progress) * Sprites.Length);
    }

    /// <summary>
    /// Gradient band interpolation: a motion's weight falls as the blend point moves from it towards any other motion. In
    /// one dimension that is a linear blend of the two neighbours.
    /// </summary>
    private void FindWeights(StatePlan playing, float[] values)
    {
        var motions = playing.Motions;
        if (weights.Length < motions.Count)
            weights = new float[motions.Count];
        var point =
            new Vector2(playing.BlendX < 0 ? 0 : values[playing.BlendX], playing.BlendY < 0 ? 0 : values[playing.BlendY]);
        float total = 0;
        for (int i = 0; i < motions.Count; i++)
        {
            float weight = 1;
            for (int j = 0; j < motions.Count; j++)
            {
                var offset = motions[j].at - motions[i].at;
                if (j != i && offset != default)
                    weight = MathF.Min(weight, 1 - Vector2.Dot(point - motions[i].at, offset) / offset.LengthSquared());
            }
            total += weights[i] = MathF.Max(weight, 0);
        }
        for (int i = 0; i < motions.Count; i++)
            weights[i] = total > 0 ? weights[i] / total : i == 0 ? 1 : 0;
    }
}
