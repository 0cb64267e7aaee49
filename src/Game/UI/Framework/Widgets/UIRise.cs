namespace Vantrel.Game.UI;

/// <summary>
/// Animates a combat number up and to a random side, clear of its entity and the previous number, and fades it out.
/// </summary>
public sealed class UIRise : Component
{
    /// <summary>In pixels, as is the sideways drift.</summary>
    public float height = 60;
    public float drift = 55;

    /// <summary>In seconds; it fades during the last third.</summary>
    public float duration = 1.2f;

    /// <summary>The initial scale, which quickly returns to 1.</summary>
    public float startScale = 1.5f;

    private float age;
    private float side;
    private OpacityGroup opacity = null!;

    protected override void OnCreate()
    {
        side = World.Random.Float(0.5f, 1) * (World.Random.Int(0, 2) == 0 ? -1 : 1);
        opacity = SceneObject.GetOrAdd<OpacityGroup>();
        Show();
    }

    protected override void OnFrame()
    {
        age += World.DeltaTime;
        Show();
    }

    private void Show()
    {
        float progress = Math.Min(age / duration, 1);
        float rise = 1 - MathF.Pow(1 - progress, 3);
        SceneObject.GetOrAdd<RectTransform>().anchoredPosition = new Vector2(side * drift, height) * rise;
        Transform.LocalScale = new Vector3(float.Lerp(startScale, 1, Math.Min(age / 0.15f, 1)));
        opacity.alpha = Math.Clamp((1 - progress) * 3, 0, 1);
    }
}
