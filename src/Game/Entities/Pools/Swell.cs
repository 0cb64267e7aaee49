namespace Vantrel.Game.Entities;

/// <summary>
/// Lets a part of an effect grow when it begins and fade when it ends: its size, its lamps and its marks on the ground. On
/// clients; without an effect round it, from its activation on.
/// </summary>
public sealed class Swell : Component
{
    /// <summary>Seconds.</summary>
    public float growTime = 0.25f;
    public float fadeTime = 0.3f;

    /// <summary>Seconds after which it fades by itself; below 0 it waits for the effect's end.</summary>
    public float holdTime = -1;

    /// <summary>At first and at last, as a share of its usual size.</summary>
    public float startSize;
    public float endSize;

    private Vector3 size;
    private (Light Lamp, float Intensity)[] lamps = [];
    private (GroundMark Mark, float Alpha)[] marks = [];
    private double begin;
    private double end;

    /// <summary>Restarts from the start size.</summary>
    public void Begin()
    {
        begin = World.Time;
        end = holdTime < 0 ? double.PositiveInfinity : begin + growTime + holdTime;
        Show();
    }

    public void End() => end = Math.Min(end, World.Time);

    protected override void OnCreate()
    {
        size = Transform.LocalScale;
        lamps = [.. SceneObject.GetAllInChildren<Light>().Select(static lamp => (lamp, lamp.intensity))];
        marks = [.. SceneObject.GetAllInChildren<GroundMark>().Select(static mark => (mark, mark.color.A))];
    }

    protected override void OnActivated() => Begin();

    protected override void OnFrame()
    {
        if (World.HasGraphics)
            Show();
    }

    private void Show()
    {
        float grown = GetShare(begin, growTime), faded = GetShare(end, fadeTime);
        // Ease out, or the effect would seem delayed.
        float share = float.Lerp(float.Lerp(startSize, 1, 1 - (1 - grown) * (1 - grown)), endSize, faded);
        float strength = MathF.Min(grown * 3, 1) * (1 - faded);
        Transform.LocalScale = size * share;
        foreach (var (lamp, intensity) in lamps)
            lamp.intensity = intensity * strength;
        foreach (var (mark, alpha) in marks)
            mark.color = mark.color with { A = alpha * strength };
    }

    private float GetShare(double since, float duration) =>
        duration <= 0 ? World.Time >= since ? 1 : 0 : (float)Math.Clamp((World.Time - since) / duration, 0, 1);
}
