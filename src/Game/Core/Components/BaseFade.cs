namespace Vantrel.Game.Core;

/// <summary>Fades in or out over time; starts opaque.</summary>
public abstract class BaseFade : Component
{
    public FadeState currentFadeState;

    /// <summary>Alpha per second.</summary>
    public float fadeSpeed = 0.2f;

    protected float Alpha { get; private set; } = 1;

    public enum FadeState
    {
        None = 0,
        FadeIn = 1,
        FadeOut = 2,
    }

    public void FadeIn() => currentFadeState = FadeState.FadeIn;

    public void FadeOut() => currentFadeState = FadeState.FadeOut;

    protected override void OnFrame()
    {
        float goal = currentFadeState switch
        {
            FadeState.FadeIn => 1,
            FadeState.FadeOut => 0,
            _ => Alpha,
        };
        if (Alpha == goal)
            return;
        float step = World.DeltaTime * fadeSpeed;
        Alpha = Math.Clamp(goal, Alpha - step, Alpha + step);
        Show(Alpha);
    }

    protected abstract void Show(float alpha);
}

/// <summary>Fades a black image that covers the screen.</summary>
public sealed class SimpleFade : BaseFade
{
    [Authored] private Image? cover;

    protected override void OnCreate() => Show(Alpha);

    protected override void Show(float alpha) => cover?.color = Color.Black with { A = alpha };
}

/// <summary>Fades the materials of its object and all children.</summary>
public sealed class SimpleFadeStandardMaterial : BaseFade
{
    private List<MeshRenderer> renderers = [];

    protected override void OnCreate()
    {
        renderers = SceneObject.GetAllInChildren<MeshRenderer>();
        // Copied, so that other objects with the same materials don't fade.
        foreach (var renderer in renderers)
            renderer.materials = renderer.materials.Count == 0
                ? [new Material()]
                : [.. renderer.materials.Select(static material => material.Copy())];
        Show(Alpha);
    }

    protected override void Show(float alpha)
    {
        foreach (var material in renderers.SelectMany(static renderer => renderer.materials))
            material.color = material.color with { A = alpha };
    }
}
