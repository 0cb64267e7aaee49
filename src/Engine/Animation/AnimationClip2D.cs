namespace Vantrel.Engine.Animation;

/// <summary>A sequence of sprite frames, shown by a model's sprite renderer.</summary>
public sealed class AnimationClip2D : Clip
{
    public List<Sprite> frames = [];
    public float framesPerSec = 5;

    /// <summary>For models that step their sprite frames without a graph: when off, the last sprite stays.</summary>
    public bool loop = true;
    public bool flipX;
    public bool flipY;

    /// <summary>0 without frames or rate.</summary>
    public override float Length => framesPerSec > 0 ? frames.Count / framesPerSec : 0;

    /// <summary>Seconds. Writing it sets the frame rate.</summary>
    public float length
    {
        get => Length;
        set => framesPerSec = value > 0 ? frames.Count / value : 0;
    }

    internal Sprite? At(float time) =>
        frames.Count == 0 ? null : frames[Math.Clamp((int)(time * framesPerSec), 0, frames.Count - 1)];
}
