namespace Vantrel.Game.UI;

/// <summary>Lets a number leap up and aside from where it appears, past its owner and the number before, and fade.</summary>
public sealed class UIRise : Component
{
    /// <summary>In pixels, as is the drift to either side.</summary>
    public float height = 60;
    public float drift = 55;

    /// <summary>In seconds, the last third of which it fades.</summary>
    public float duration = 1.2f;

    /// <summary>How large it appears before it takes its size.</summary>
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
        float way = Math.Min(age / duration, 1);
        float rise = 1 - MathF.Pow(1 - way, 3);
        SceneObject.GetOrAdd<RectTransform>().anchoredPosition = new Vector2(side * drift, height) * rise;
        Transform.LocalScale = new Vector3(float.Lerp(startScale, 1, Math.Min(age / 0.15f, 1)));
        opacity.alpha = Math.Clamp((1 - way) * 3, 0, 1);
    }
}
